namespace Zelk.Backgrounds;

/// <summary>
/// A row of copies at even distances, along a line or along the track. Only those near the player exist; the row goes
/// along with them.
/// </summary>
public partial class RepeatedBackgroundTemplateLoader : BackgroundBehaviourWithTemplate
{
    private const int MostSpare = 3;

    /// <summary>Along the track; 0 for a straight line.</summary>
    public float _distancePerInstance;
    public PlatformOverride[] platformOverrides = [];

    /// <summary>
    /// How far behind and ahead of the player there are copies, along the track. Two zeros for the usual.
    /// </summary>
    public FloatRange distanceRangeToCreateIn;

    /// <summary>From one copy to the next on the straight line.</summary>
    public Vector3 offsetPerInstance;

    /// <summary>Bends the straight line round the sphere.</summary>
    public bool wrapInstances;

    /// <summary>The copies keep upright where the track rolls.</summary>
    public bool clearRotation;

    private readonly GrowingList<BackgroundAssetInstance.Reference> _activeInstances = new();
    private readonly UnorderedArray<BackgroundAssetInstance.Reference> _unclaimedInstances = new();
    private IntRange _createdInMinimumRange;

    public IntRange ActiveRange => _activeInstances.ActiveRange;

    protected override void OnActivatingBackgroundAsset()
    {
        _createdInMinimumRange = default;
        // After a rest in the pool the copies from before are still there.
        UnclaimedAssetsInTransforms(Transform);
        CreateRequiredInstances();
        DestroyUnclaimedAssetsInTransform(Transform);
    }

    protected override void OnDeactivatingBackgroundAsset() => RemoveAllInstances();

    protected override void OnUpdate()
    {
        if (behaviourActivationState.IsActivated()) CreateRequiredInstances();
    }

    private void CreateRequiredInstances()
    {
        var (offset, distance) = PlacementSettings;
        if (!IsAlongTrack(distance) && offset.IsAbout(Vector3.Zero)) return;
        if (GetResolvedTemplate().GetLoadedAsset() == null) return;
        var range = GetIndexRangeToCreateIn();
        if (range == _createdInMinimumRange) return;
        _createdInMinimumRange = range;

        foreach (var index in _activeInstances.ActiveRange)
            if (!IntRangeHelpers.IsIndexInRange(index, range)) SetUnclaimed(index);
        _activeInstances.RemoveOutsideOfRange(range);
        if (range.Length > 0)
        {
            _activeInstances.EnsureActiveRange(range, out var added);
            foreach (var index in added) CreateForLocalIndex(index);
        }

        for (var i = _unclaimedInstances.Length - 1; i >= 0; i--)
            if (_unclaimedInstances[i].Value is not { CanBeReclaimed: true }) _unclaimedInstances.RemoveAt(i);
        while (_unclaimedInstances.Length > (range.Length > 0 ? MostSpare : 0))
            BackgroundAssetInstance.DestroyAssetInstance(_unclaimedInstances.Pop().Value);
    }

    private void CreateForLocalIndex(int index)
    {
        var reference = GrabUnclaimed(index);
        if (reference.Value == null) reference = _activeInstances[index];
        BackgroundAssetInstance.InstantiateBackgroundAsset(ref reference, GetSpawnState(index));
        _activeInstances[index] = reference;
    }

    private void SetUnclaimed(int index)
    {
        var reference = _activeInstances[index];
        if (reference.Value is not { CanBeReclaimed: false } instance) return;
        instance.CanBeReclaimed = true;
        _unclaimedInstances.Add(reference);
    }

    /// <summary>The copy that had this place before, or else any.</summary>
    private BackgroundAssetInstance.Reference GrabUnclaimed(int index)
    {
        var found = -1;
        for (var i = 0; i < _unclaimedInstances.Length; i++)
        {
            if (_unclaimedInstances[i].Value is not { CanBeReclaimed: true } instance) continue;
            if (found < 0) found = i;
            if (instance.SpawnState.localIndex != index) continue;
            found = i;
            break;
        }
        if (found < 0) return default;
        var reference = _unclaimedInstances[found];
        _unclaimedInstances.RemoveAt(found);
        reference.Value!.CanBeReclaimed = false;
        return reference;
    }

    private void RemoveAllInstances()
    {
        DeactivateAssetsInTransform(Transform);
        _activeInstances.Clear();
        _unclaimedInstances.Clear();
        _createdInMinimumRange = default;
    }

    /// <summary>Other distances for some devices and qualities.</summary>
    public struct PlatformOverride
    {
        public BuildCondition Condition;

        /// <summary>Of the quality of backgrounds; two zeros for any.</summary>
        public IntRange BackgroundQualityRange;
        public float Scalar;
    }
}
