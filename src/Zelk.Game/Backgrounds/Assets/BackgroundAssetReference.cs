/*
 * Creates a BackgroundAssetHandle, so that unloading also clears the background's mesh cache.
 */
namespace Zelk.Backgrounds;

public class BackgroundAssetReference : AssetReference<Background>
{
    public override IAssetHandle CreateHandle() => new BackgroundAssetHandle(this);
}
