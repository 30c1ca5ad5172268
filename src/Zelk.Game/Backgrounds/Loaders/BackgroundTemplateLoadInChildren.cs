/*
 * Spawns one copy of the template for each child that marks a place, under a container that is
 * itself the first child. Activation brings the reference list to the number of markers, places
 * the container, then spawns copy i for child i + 1. PlaceContainer stores the points from which
 * the copies' local places are worked out, so it has to run before them. The reactivation check
 * measures a new spawn point against the stored one.
 */
namespace Zelk.Backgrounds;

/// <summary>Places a copy at each of its children, which are there to mark the places.</summary>
public sealed class BackgroundTemplateLoadInChildren : BackgroundBehaviourWithTemplate
{
    public bool wrapChildren;

    private readonly List<BackgroundAssetInstance.Reference> _instances = [];
    private Transform? _instancesContainer;
    private OrientedScaledPoint _createdForUnwrappedPoint, _createdForWorldPoint;

    /// <summary>
    /// The container is a child as well and marks no place: four children with a living container
    /// call for three copies.
    /// </summary>
    private int ExpectedCount => Transform.ChildCount - (_instancesContainer.IsAlive() ? 1 : 0);

    /// <summary>Further along the track the copies stay; anywhere else they are placed anew.</summary>
    public override void ShouldDoFullReactivationForAssetSpawn(
        in SpawnState newSpawnState, ref OneWayBool shouldDoReactivation)
    {
        var newPoint = newSpawnState.unwrappedPoint.TransformPoint(GetLocalPointInAsset());
        // Z is left out of the comparison, so a shift along the track alone keeps the copies. A
        // lost container or a changed number of markers does not.
        if (!_instancesContainer.IsAlive() || _instances.Count != ExpectedCount ||
            !newPoint.IsAboutDisregardingZ(_createdForUnwrappedPoint))
        {
            shouldDoReactivation.Set();
            return;
        }
        foreach (var reference in _instances)
            if (reference.InstanceRecreatedOrTemplateChanged) shouldDoReactivation.Set();
            else if (reference.Value is { } claimed) claimed.CanBeReclaimed = false;
    }

    public override void OnTransformChanged() => PlaceContainer();

    protected override void OnActivatingBackgroundAsset()
    {
        if (!_instancesContainer.IsAlive())
        {
            var container = new SceneObject("Instances Container", Transform) { Layer = SceneObject.Layer };
            _instancesContainer = container.Transform;
            // Index 0 puts the markers at 1 and up, which GetChild(i + 1) relies on.
            _instancesContainer.SiblingIndex = 0;
        }
        // Surplus references go from the end, so those that stay keep their index and with it
        // their marker.
        while (_instances.Count > ExpectedCount)
        {
            BackgroundAssetInstance.DestroyAssetInstance(_instances[^1].Value);
            _instances.RemoveAt(_instances.Count - 1);
        }
        while (_instances.Count < ExpectedCount) _instances.Add(default);
        PlaceContainer();
        UnclaimedAssetsInTransforms(_instancesContainer);

        var (resolved, sphere) = (GetResolvedTemplate(), GetSphereSizeSettings());
        for (var i = 0; i < _instances.Count; i++)
        {
            // The container comes first.
            var place = _createdForUnwrappedPoint.TransformPoint(Transform.GetChild(i + 1).GetLocalOrientedPoint());
            if (wrapChildren) place = place.WrappedAroundSphere(sphere);
            // The place has to be relative to where the container stands: the wrapped point if
            // wrapping, otherwise the same point it was just transformed by, which gives back the
            // marker's own local place.
            var local = (wrapChildren ? _createdForWorldPoint : _createdForUnwrappedPoint).InverseTransformPoint(place);
            var reference = _instances[i];
            var state = GetSpawnStateInTransform(
                _instancesContainer, resolved, local, i, wrapChildren, SpawnState.UnknownTime);
            BackgroundAssetInstance.InstantiateBackgroundAsset(ref reference, state);
            // A list element can't be passed by ref, so the changed copy is written back.
            _instances[i] = reference;
        }
        DestroyUnclaimedAssetsInTransform(_instancesContainer);
    }

    protected override void OnDeactivatingBackgroundAsset()
    {
        if (_instancesContainer.IsAlive()) DeactivateAssetsInTransform(_instancesContainer);
    }

    private void PlaceContainer()
    {
        if (!_instancesContainer.IsAlive()) return;
        _createdForUnwrappedPoint = GetUnwrappedPoint();
        _createdForWorldPoint = wrapChildren
            ? _createdForUnwrappedPoint.WrappedAroundSphere(GetSphereSizeSettings()) : GetWorldPoint();
        // Unwrapped, the container rests at the default local point and follows its parent;
        // wrapped, it is set in the world again whenever the transform changes.
        if (wrapChildren) _instancesContainer.SetWorldOrientedPoint(_createdForWorldPoint);
        else _instancesContainer.SetLocalOrientedPoint(OrientedScaledPoint.Default);
    }
}
