/*
 * Answers which instance, layer and manager a behaviour belongs to and where it lies, from one
 * cached set of values. InitValues fills the set: it finds the instance, measures the local point
 * against it, then looks for the layer and the manager. ActivateBehaviour calls it before any
 * hook, so hooks can rely on the cache. The unwrapped and world points are put together from the
 * cached local point and the spawn state of the instance.
 */
namespace Zelk.Backgrounds;

/// <summary>Where a behaviour is: in which instance and layer, and where on the track.</summary>
public abstract partial class BackgroundBehaviour
{
    // Copies take it along, turned to their own objects.
    [Stored] private InstanceValues _values;

    public virtual bool SpawnedInGameScene => _values.spawnedInGameScene;

    public virtual bool TemplateChanged =>
        _values.backgroundAssetInstance.Alive()?.TemplateChanged ?? _values.templateHandle.Changed;

    public BackgroundAssetInstance? BackgroundAssetInstance => _values.backgroundAssetInstance;

    /// <summary>
    /// Handed out unchecked, so it may be a layer that is gone; the properties below go through
    /// Alive() and give null then.
    /// </summary>
    public BackgroundActiveLayer? BackgroundLayer => _values.backgroundLayer;

    public BackgroundManager? BackgroundManager => _values.backgroundManager;

    public PlayState? PlayState => BackgroundLayer.Alive()?.PlayState;

    public PlayableTrackDataHandle? PlayableTrackDataHandle => BackgroundLayer.Alive()?.TrackDataHandle;

    public SplineTrackData? SplineData => BackgroundLayer.Alive()?.SplineData;

    public Background? Background => BackgroundLayer.Alive()?.Background;

    /// <summary>0 outside any instance.</summary>
    public int LocalIndex => BackgroundAssetInstance.Alive()?.SpawnState.localIndex ?? 0;

    /// <summary>Released instances may be used again.</summary>
    public bool HoldOntoInstances => SpawnedInGameScene && BackgroundLayer.Alive() is { } layer && layer.AllowPooling;

    public virtual SphereSizeSettings GetSphereSizeSettings() =>
        BackgroundAssetInstance.Alive()?.GetSphereSizeSettings() ?? default;

    /// <summary>Seen from the root of the instance.</summary>
    public OrientedScaledPoint GetLocalPointInAsset()
    {
        // Outside the game scene the point is measured on each call. Within it the value from
        // InitValues stays, so a later move of the object inside its instance doesn't show here.
        if (!SpawnedInGameScene) _values.localPointInAsset = MeasureLocalPoint();
        return _values.localPointInAsset;
    }

    /// <summary>Where it stands along the flat track.</summary>
    public OrientedScaledPoint GetUnwrappedPoint() => BackgroundAssetInstance.Alive() is { } instance
        ? instance.SpawnState.unwrappedPoint.TransformPoint(GetLocalPointInAsset()) : GetLocalPointInAsset();

    /// <summary>
    /// Worked out from the spawn state and not read from the transform, so it doesn't include what
    /// has moved the transform since.
    /// </summary>
    public OrientedScaledPoint GetWorldPoint() => BackgroundAssetInstance.Alive() is { } instance
        ? instance.SpawnState.worldPoint.TransformPoint(GetLocalPointInAsset()) : GetLocalPointInAsset();

    /// <summary>Finds out where it is, unless it knows.</summary>
    /// <returns>False in a template, where nothing may run.</returns>
    public bool InitValues(BackgroundAssetInstance? assetInstance)
    {
        // A copy can bring haveBeenSet along as true, so whether its instance may run is asked
        // again each time.
        _values.haveBeenSet = _values.haveBeenSet && CanActivateForInstance(_values.backgroundAssetInstance);
        if (_values.haveBeenSet && _values.assetInstanceTransform.IsAlive()) return true;

        // An instance counts as its own, whatever is passed in. Others take the one given, and
        // search their ancestors only when that one is missing or gone.
        var instance = this as BackgroundAssetInstance ?? assetInstance.Alive() ??
            SceneObject.FindInAncestors<BackgroundAssetInstance>();
        // Replaces the whole set, so no layer or manager from an earlier place is left. Without an
        // instance, the object's own transform is the root and it counts as spawned in the game
        // scene.
        _values = new InstanceValues
        {
            haveBeenSet = true,
            backgroundAssetInstance = instance,
            spawnedInGameScene = true,
            assetInstanceTransform = instance?.ReadOnlyValues.instanceTransform.Alive() ?? Transform,
        };
        // Can't move into the initialiser above: MeasureLocalPoint reads assetInstanceTransform
        // from _values, which has to be assigned first.
        _values.localPointInAsset = MeasureLocalPoint();
        if (instance != null)
        {
            _values.spawnedInGameScene = instance.SpawnedInGameScene;
            _values.backgroundLayer = instance.ReadOnlyValues.activeLayer;
            _values.templateHandle = BackgroundAssetInstance.GetTemplateHandle(instance.ReadOnlyValues.template);
        }
        else
            _values.templateHandle = BackgroundAssetInstance.GetTemplateHandle(
                _values.assetInstanceTransform.SceneObject);
        if (_values.spawnedInGameScene)
        {
            // The layer named by the instance wins; the ancestors are searched only if it is
            // missing or gone.
            _values.backgroundLayer = _values.backgroundLayer.Alive() ??
                SceneObject.FindInAncestors<BackgroundActiveLayer>();
            // Looks above the layer first, then above the instance, and takes the global manager
            // last.
            _values.backgroundManager = _values.backgroundLayer?.SceneObject.FindInAncestors<BackgroundManager>() ??
                instance?.SceneObject.FindInAncestors<BackgroundManager>() ?? BackgroundManager.Instance;
        }
        // In a template the values are filled but marked as not set, so the next call works them
        // out again.
        return _values.haveBeenSet = CanActivateForInstance(instance);
    }

    private static bool CanActivateForInstance(BackgroundAssetInstance? instance)
    {
        // Without a living instance there is no template to hold back, so the behaviour may run.
        if (!instance.IsAlive()) return true;
        instance.FindBehavioursAndApplyLayerIfNeeded();
        return instance.ReadOnlyValues.isActualInstance;
    }

    private OrientedScaledPoint MeasureLocalPoint() =>
        OrientedPointExtensions.GetLocalPointOfChild(_values.assetInstanceTransform, Transform);

    private struct InstanceValues
    {
        public bool haveBeenSet, spawnedInGameScene;
        public BackgroundAssetInstance? backgroundAssetInstance;
        public BackgroundActiveLayer? backgroundLayer;
        public BackgroundManager? backgroundManager;
        public Transform? assetInstanceTransform;
        public OrientedScaledPoint localPointInAsset;

        /// <summary>Only asked where there is no instance.</summary>
        [NotStored] public BackgroundAssetInstance.TemplateHandleRef templateHandle;
    }
}
