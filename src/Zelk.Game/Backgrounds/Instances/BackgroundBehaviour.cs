namespace Zelk.Backgrounds;

/// <summary>
/// Something that lives in a background. Its work stands in the activation hooks, which run again whenever the object
/// is taken from the pool, moved, or placed anew. In templates they never run.
/// </summary>
public abstract partial class BackgroundBehaviour : Behaviour
{
    /// <summary>Off while copies are made: whoever makes them activates them when they are complete.</summary>
    public static readonly ScopedValue<bool> AllowBehaviourActivation = true;

    [NotStored] public ActivationState behaviourActivationState;

    /// <summary>Within the hooks of the first activation.</summary>
    public bool IsFirstActivation => behaviourActivationState == ActivationState.FirstActivation;

    public virtual bool CanActivate => behaviourActivationState.CanActivate() && AllowBehaviourActivation;

    public void ActivateBehaviour()
    {
        if (!InitValues(_values.backgroundAssetInstance) || behaviourActivationState.IsActivated()) return;
        behaviourActivationState = behaviourActivationState == ActivationState.NeverActivated
            ? ActivationState.FirstActivation : ActivationState.SubsequentActivation;
        if (IsFirstActivation) OnFirstActivatingBackgroundAsset();
        OnActivatingBackgroundAsset();
        behaviourActivationState = ActivationState.Activated;
    }

    public void DeactivateBehaviour()
    {
        if (!behaviourActivationState.IsActivated()) return;
        behaviourActivationState = ActivationState.Deactivating;
        OnDeactivatingBackgroundAsset();
        behaviourActivationState = ActivationState.Deactivated;
    }

    public virtual void ReactivateBehaviour()
    {
        DeactivateBehaviour();
        ActivateBehaviour();
    }

    /// <summary>The instance that it belongs to has been moved.</summary>
    public virtual void OnTransformChanged() => ReactivateBehaviour();

    /// <summary>Before its instance is placed anew: sets the flag when it can't just be moved.</summary>
    public virtual void ShouldDoFullReactivationForAssetSpawn(
        in SpawnState newSpawnState, ref OneWayBool shouldDoReactivation)
    {
    }

    /// <summary>What has to be loaded before it can run. The caller disposes the block.</summary>
    public virtual ListPool<AssetReference>.OnDemandBlock GetDependantAssets(PlayableTrackDataHandle handle) => default;

    /// <summary>Once in its life, before the next one.</summary>
    protected virtual void OnFirstActivatingBackgroundAsset()
    {
    }

    protected virtual void OnActivatingBackgroundAsset()
    {
    }

    protected virtual void OnDeactivatingBackgroundAsset()
    {
    }

    protected override void OnStart()
    {
        if (CanActivate) ActivateBehaviour();
    }

    protected override void OnEnable()
    {
        if (CanActivate) ActivateBehaviour();
    }

    protected override void OnDisable() => DeactivateBehaviour();

    protected override void OnDestroy() => DeactivateBehaviour();
}
