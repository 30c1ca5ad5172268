/*
 * Destroys the meshes cached by a background when its asset is unloaded.
 */
namespace Zelk.Backgrounds;

public class BackgroundAssetHandle(AssetReference reference) : AssetHandle<Background>(reference)
{
    protected override void OnUnloaded()
    {
        Asset.Alive()?.UnloadMeshCache();
        base.OnUnloaded();
    }
}
