/*
 * Runs the life of one placed instance. ActivateAsset puts it at its spawn point and starts the
 * behaviours in its list, DeactivateAsset stops them and takes back the count, and RecreateAsset
 * chooses between a move and a full restart. OnEnable, OnDisable and OnDestroy lead into the same
 * methods, so the activation state decides whether a call does anything. RecreateAsset stores the
 * new spawn state after deactivating and before activating, so hooks see the old place on the way
 * out and the new one on the way in.
 */
namespace Zelk.Backgrounds;

/// <summary>
/// The root of everything that was placed in a background from a template. It knows what lives below it and brings that
/// to life, and to rest, as one.
/// </summary>
public sealed partial class BackgroundAssetInstance : BackgroundBehaviour
{
    /// <summary>
    /// ActivateAsset doesn't check this limit; SpawnState.CanCreate compares the count with it
    /// before anything is placed.
    /// </summary>
    public const int MaxInstanceCount = 10000;

    // Copies take them along, turned to their own objects.
    [Stored] private List<BackgroundBehaviour> _behaviours = [];
    [Stored] private List<ParticleSystem> _particleSystems = [];
    [Stored] private List<Renderer> _renderers = [];

    private SpawnState _spawnState;
    private ReadOnlyData _readOnlyValues;
    private ActivationState _activationState;

    // They grow whenever somebody else may have taken the instance over.
    private int _createOrDeleteCount, _parentChangeCount;
    private bool _canBeReclaimed;

    static BackgroundAssetInstance() => StaticState.OnReset(static () =>
    {
        ActiveLayers.Clear();
        ReclaimableInstances.Clear();
        TemplateHandles.Clear();
        CurrentCreationCount = 0;
    });

    /// <summary>How many are alive in all layers.</summary>
    public static int CurrentCreationCount { get; private set; }

    /// <summary>
    /// Handed out by reference, so a reference held across RecreateAsset shows the new place.
    /// </summary>
    public ref readonly SpawnState SpawnState => ref _spawnState;

    public ref readonly ReadOnlyData ReadOnlyValues => ref _readOnlyValues;

    public ActivationState ActivationState => _activationState;

    public IReadOnlyList<BackgroundBehaviour> Behaviours => _behaviours;

    public IReadOnlyList<ParticleSystem> ParticleSystems => _particleSystems;

    /// <summary>
    /// Read from the instance's own data, because InitValues asks the instance for this to fill the
    /// cached value that the base version returns.
    /// </summary>
    public override bool SpawnedInGameScene => _readOnlyValues.spawnedInGameScene;

    /// <summary>
    /// The base version asks the instance, which for an instance is itself: without this override
    /// the call would never end.
    /// </summary>
    public override bool TemplateChanged => _readOnlyValues.templateHandle.Changed;

    /// <summary>What a layer has placed itself is never pooled.</summary>
    public bool CanBePooled => _spawnState.parent.IsAlive() && SpawnedInGameScene;

    /// <summary>Nobody needs it any more; the next one who places its template may take it.</summary>
    public bool CanBeReclaimed
    {
        get => _canBeReclaimed;
        set
        {
            if (_canBeReclaimed == value) return;
            _canBeReclaimed = value;
            SetAssetReclaimable(this, value);
        }
    }

    public override SphereSizeSettings GetSphereSizeSettings() =>
        SpawnedInGameScene ? _readOnlyValues.activeLayer.Alive()?.SphereSizeSettings ?? default : default;

    public void ActivateAsset()
    {
        // Has to run before isActualInstance is read below; CanActivateForInstance keeps the same
        // order.
        FindBehavioursAndApplyLayerIfNeeded();
        if (!_readOnlyValues.isActualInstance) return;
        using var profiler = ProfilerBlock.Start("ActivateAsset");
        // Stands before the early return, so an instance that is already active still gets its
        // pose.
        ApplyLocalPoint();
        if (_activationState.IsActivated()) return;

        // Set before the hooks run and before SetActive, so that an OnEnable in between sees an
        // activation under way and doesn't start a second one.
        _activationState = _activationState.NextActivationState();
        CurrentCreationCount++;
        _createOrDeleteCount++;
        CanBeReclaimed = false;
        for (var i = 0; i < _behaviours.Count; i++)
        {
            // Passing the instance spares the behaviour a search through its ancestors. It also
            // fills the values that ActivateBehaviour checks again.
            _behaviours[i].InitValues(this);
            _behaviours[i].ActivateBehaviour();
        }
        // Comes after the loop: a behaviour whose OnEnable runs now is already Activated and
        // doesn't run its hooks twice.
        SceneObject.SetActive(true);
        _activationState = ActivationState.Activated;
    }

    public void DeactivateAsset()
    {
        // Makes a second call harmless to the count: when OnDestroy follows OnDisable, it is
        // lowered once.
        if (!_activationState.IsActivated()) return;
        CanBeReclaimed = false;
        _activationState = ActivationState.Deactivating;
        for (var i = 0; i < _behaviours.Count; i++) _behaviours[i].DeactivateBehaviour();
        CurrentCreationCount--;
        _createOrDeleteCount++;
        _activationState = ActivationState.Deactivated;
    }

    /// <summary>Places it anew. What can just be moved is moved.</summary>
    public void RecreateAsset(in SpawnState newSpawnState)
    {
        FindBehavioursAndApplyLayerIfNeeded();
        CanBeReclaimed = false;
        var isRenewed = default(OneWayBool);
        // Asked while _spawnState still holds the old place, since the answer comes from comparing
        // the two.
        ShouldDoFullReactivationForAssetSpawn(newSpawnState, ref isRenewed);
        if (isRenewed) DeactivateAsset();

        var isAtSamePoint = newSpawnState.localPoint.IsAbout(_spawnState.localPoint);
        // A new index counts as a move even at the same point. From index 3 to 4 the pose isn't
        // written again, but the behaviours are told, as they may read LocalIndex.
        var isMoved = !isAtSamePoint || newSpawnState.localIndex != _spawnState.localIndex;
        _spawnState = newSpawnState;
        if (Transform.Parent != newSpawnState.parentTransform)
        {
            Transform.SetParent(newSpawnState.parentTransform);
            isMoved = true;
        }
        if (isMoved) _parentChangeCount++;
        if (isRenewed)
        {
            ActivateAsset();
            return;
        }
        if (!isAtSamePoint) ApplyLocalPoint();
        if (isMoved) OnTransformChanged();
        // Without a renewal nothing here calls ActivateAsset. If the object was inactive, this is
        // what lets OnEnable do it.
        SceneObject.SetActive(true);
    }

    public override void ShouldDoFullReactivationForAssetSpawn(
        in SpawnState newSpawnState, ref OneWayBool shouldDoReactivation)
    {
        if (newSpawnState.parent != _spawnState.parent || newSpawnState.parentTransform != Transform.Parent)
            shouldDoReactivation.Set();
        foreach (var behaviour in _behaviours)
            behaviour.ShouldDoFullReactivationForAssetSpawn(newSpawnState, ref shouldDoReactivation);
    }

    /// <summary>The instance itself stays as it is.</summary>
    public override void OnTransformChanged()
    {
        for (var i = 0; i < _behaviours.Count; i++) _behaviours[i].OnTransformChanged();
    }

    protected override void OnEnable()
    {
        // Read before the base call, which activates this object as a behaviour and so turns
        // CanActivate false.
        var canActivate = CanActivate;
        base.OnEnable();
        if (canActivate && !_activationState.IsActivatedOrIsActivating()) ActivateAsset();
    }

    protected override void OnDisable()
    {
        DeactivateAsset();
        base.OnDisable();
    }

    protected override void OnDestroy()
    {
        DeactivateAsset();
        base.OnDestroy();
    }

    private void ApplyLocalPoint()
    {
        var point = _spawnState.localPoint;
        // The scale of the spawn point is relative to the template: 2 on a default scale of 0.5
        // gives 1.
        point.scale *= _readOnlyValues.defaultScale;
        Transform.SetLocalOrientedPoint(point);
    }
}
