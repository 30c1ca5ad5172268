/*
 * Spawns one copy of the resolved template at its own origin on activation, after the call that
 * unclaims the copies under it and before the one that destroys those still unclaimed;
 * deactivation puts them to rest.
 */
namespace Zelk.Backgrounds;

/// <summary>Places one copy where it stands itself.</summary>
public sealed class BackgroundTemplateLoader : BackgroundBehaviourWithTemplate
{
    private BackgroundAssetInstance.Reference _instance;

    protected override void OnActivatingBackgroundAsset()
    {
        UnclaimedAssetsInTransforms(Transform);
        BackgroundAssetInstance.InstantiateBackgroundAsset(
            ref _instance,
            GetSpawnState(GetResolvedTemplate(), OrientedScaledPoint.Default, 0, false, SpawnState.UnknownTime));
        DestroyUnclaimedAssetsInTransform(Transform);
    }

    protected override void OnDeactivatingBackgroundAsset() => DeactivateAssetsInTransform(Transform);
}
