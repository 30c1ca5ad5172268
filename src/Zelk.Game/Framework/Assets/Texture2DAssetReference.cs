/*
 * Ties textures to their own handle, which tries the player's picture file before the base class's
 * way of loading.
 */
namespace Zelk.Framework;

/// <summary>Names a picture.</summary>
public class Texture2DAssetReference : AssetReference<Texture>
{
    public Texture2DAssetReference()
    {
    }

    public Texture2DAssetReference(AssetReference? other) : base(other)
    {
    }

    public override IAssetHandle CreateHandle() => new Texture2DAssetHandle(this);
}
