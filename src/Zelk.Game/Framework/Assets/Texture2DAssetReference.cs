namespace Zelk.Framework;

public class Texture2DAssetReference : AssetReference<Texture>
{
    public Texture2DAssetReference()
    {
    }

    public Texture2DAssetReference(AssetReference? other) : base(other)
    {
    }
}
