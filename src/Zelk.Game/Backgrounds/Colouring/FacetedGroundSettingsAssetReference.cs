/*
 * Loads a colouring through a FacetedGroundSettingsAssetHandle, which counts the users of its
 * pictures.
 */
namespace Zelk.Backgrounds;

public class FacetedGroundSettingsAssetReference : AssetReference<FacetedGroundSettings>
{
    public override IAssetHandle CreateHandle() => new FacetedGroundSettingsAssetHandle(this);
}
