namespace Zelk.Backgrounds;

/// <summary>
/// How a behaviour places further objects: mark what is there as free to take, place again, which takes it back where
/// it fits, and destroy what nobody took.
/// </summary>
public abstract partial class BackgroundBehaviour
{
    public SpawnState GetSpawnState(
        SceneObjectAssetReference? template, in OrientedScaledPoint localPoint, int localIndex, bool isWrapped,
        float time) =>
        GetSpawnStateInTransform(Transform, template, localPoint, localIndex, isWrapped, time);

    public SpawnState GetSpawnStateInTransform(
        Transform inTransform, SceneObjectAssetReference? template, in OrientedScaledPoint localPoint, int localIndex,
        bool isWrapped, float time) =>
        new(BackgroundLayer, template, this, BackgroundAssetInstance, inTransform, localIndex, isWrapped, time,
            localPoint);

    /// <summary>Lets go of everything that was placed there.</summary>
    protected void DeactivateAssetsInTransform(Transform inTransform)
    {
        var holds = HoldOntoInstances;
        for (var i = inTransform.ChildCount - 1; i >= 0; i--)
        {
            if (inTransform.GetChild(i).Get<BackgroundAssetInstance>() is not { } instance) continue;
            if (holds) instance.CanBeReclaimed = true;
            else BackgroundAssetInstance.DestroyAssetInstance(instance);
        }
    }

    protected static void UnclaimedAssetsInTransforms(Transform inTransform)
    {
        for (var i = inTransform.ChildCount - 1; i >= 0; i--)
            if (inTransform.GetChild(i).Get<BackgroundAssetInstance>() is { } instance) instance.CanBeReclaimed = true;
    }

    protected static void DestroyUnclaimedAssetsInTransform(Transform inTransform)
    {
        for (var i = inTransform.ChildCount - 1; i >= 0; i--)
        {
            if (inTransform.GetChild(i).Get<BackgroundAssetInstance>() is not { CanBeReclaimed: true } instance)
                continue;
            // Or it would wake, and be kept, when its parent comes back from the pool.
            if (!instance.SceneObject.ActiveInHierarchy) instance.SceneObject.SetActive(false);
            BackgroundAssetInstance.DestroyAssetInstance(instance);
        }
    }
}
