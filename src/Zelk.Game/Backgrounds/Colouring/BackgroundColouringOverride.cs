/*
 * Registers itself with the living BackgroundLayer when its background asset is activated, and
 * deregisters when it is deactivated. Without a living layer both steps do nothing.
 * GetDependantAssets names the colouring to load beforehand.
 */
namespace Zelk.Backgrounds;

/// <summary>Lends the background another colouring while it is there.</summary>
public sealed class BackgroundColouringOverride : BackgroundBehaviour
{
    public float amount = 1f;
    public FacetedGroundSettingsAssetReference? groundSettingsAsset;

    public override ListPool<AssetReference>.OnDemandBlock GetDependantAssets(PlayableTrackDataHandle handle)
    {
        var needed = ListPool<AssetReference>.OnDemand;
        // An unset colouring adds nothing to the block.
        if (groundSettingsAsset.HasAsset()) needed.Add(groundSettingsAsset);
        return needed;
    }

    protected override void OnActivatingBackgroundAsset() => BackgroundLayer.Alive()?.RegisterColouringOverride(this);

    protected override void OnDeactivatingBackgroundAsset() =>
        BackgroundLayer.Alive()?.DeregisterColouringOverride(this);
}
