namespace Zelk.Framework;

/// <summary>
/// Turns content into something that the game works with, over several frames, and shares it: the description of a
/// song, a track that can be played. It keeps loaded what it has used and starts over when that changes.
/// </summary>
public abstract partial class LoadingHandle : IUsesAssetReferences
{
    private static int _nextGlobalHandleId = 1;

    private HandleState _state;

    /// <summary>Those who hold it now. Its owner destroys it when there are none.</summary>
    public int RefCount { get; private set; }

    /// <summary>Never used twice while the program runs.</summary>
    public int HandleId { get; } = _nextGlobalHandleId++;

    /// <summary>A change that makes no sense is ignored, such as to Loaded without having loaded.</summary>
    public HandleState State
    {
        get => _state;
        protected set
        {
            if (!IsTransitionSupported(_state, value)) return;
            _state = value;
            EnterState(value);
            if (_state == HandleState.Loading) Loading();
        }
    }

    public static bool IsTransitionSupported(HandleState existingState, HandleState newState) => newState switch
    {
        HandleState.Loading => existingState is HandleState.Unloaded or HandleState.Destroyed,
        HandleState.Loaded => existingState == HandleState.Loading,
        _ => newState != existingState,
    };

    public virtual void Borrow() => RefCount++;

    public virtual void Return() => RefCount--;

    public void LoadIfNeeded()
    {
        if (State == HandleState.Unloaded) State = HandleState.Loading;
    }

    public void DestroyIfNeeded() => State = HandleState.Destroyed;

    public bool IsDestroyingOrDestroyed() => State == HandleState.Destroyed;

    public void UpdateHandle()
    {
        if (State == HandleState.Loading) Loading();
    }

    public void ReloadIfPossible()
    {
        if (State is not (HandleState.Loading or HandleState.Loaded)) return;
        ClearUsedAssetReferencesWhenReloading();
        Reload();
    }

    /// <returns>Whether the handle must load again because this object changed.</returns>
    public virtual bool UsedObjectChanged(EngineObject o) => DidUseObject(o);

    public virtual void ClearCachesBecauseAssetReferenceChanged()
    {
    }

    public abstract void ReloadDataBecauseAssetReferenceChanged();

    protected virtual bool DidUseObject(EngineObject o) => false;

    protected virtual void EnterState(HandleState state)
    {
        switch (state)
        {
            case HandleState.Destroyed:
                ClearAllUsedAssetReferences();
                Destroying();
                break;
            case HandleState.Loaded:
                EnterLoaded();
                InvokeLoadedEvent();
                break;
            case HandleState.Loading:
                EnterLoading();
                break;
        }
    }

    protected abstract void EnterLoaded();

    protected virtual void EnterLoading()
    {
    }

    /// <summary>One step. Whoever is done sets the state to Loaded.</summary>
    protected abstract void Loading();

    /// <summary>Lets go of what was loaded.</summary>
    protected abstract void Destroying();

    protected abstract void Reload();

    protected virtual void InvokeLoadedEvent()
    {
    }
}
