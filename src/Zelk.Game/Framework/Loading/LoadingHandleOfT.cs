namespace Zelk.Framework;

/// <summary>
/// A loading handle with a register of its kind: those that load get their step every frame, and those that nobody
/// holds any more are destroyed.
/// </summary>
public abstract class LoadingHandle<T> : LoadingHandle where T : LoadingHandle<T>
{
    /// <summary>The others have their step in a later frame.</summary>
    private const double SecondsPerFrame = 0.008;

    private static readonly List<T> _handlesNeedingLoading = [];
    private static readonly List<T> _handlesNeedingCleanup = [];

    static LoadingHandle() => StaticState.OnReset(static () =>
    {
        _handlesNeedingLoading.Clear();
        _handlesNeedingCleanup.Clear();
    });

    public delegate void HandleCallback(T handle);

    /// <summary>Raised every time the handle has loaded.</summary>
    public event HandleCallback? OnLoaded;

    private event HandleCallback? OnNextLoad;

    /// <summary>
    /// One frame of all handles of this kind. Fills the list with those that were destroyed.
    /// </summary>
    public static void UpdateHandles(List<T> newlyDestroyedHandles)
    {
        var start = Clock.RealNow;
        for (var i = 0; i < _handlesNeedingLoading.Count && Clock.RealNow - start < SecondsPerFrame; i++)
        {
            var handle = _handlesNeedingLoading[i];
            handle.UpdateHandle();
            if (handle.State != HandleState.Loading) _handlesNeedingLoading.RemoveAt(i--);
        }
        for (var i = 0; i < _handlesNeedingCleanup.Count; i++)
        {
            var handle = _handlesNeedingCleanup[i];
            if (handle.RefCount < 1)
            {
                if (handle.State == HandleState.Loading && !handle.CanNeverLoad) continue;
                handle.DestroyIfNeeded();
                if (!handle.IsDestroyingOrDestroyed()) continue;
                newlyDestroyedHandles.Add(handle);
            }
            _handlesNeedingCleanup.RemoveAt(i--);
        }
    }

    /// <summary>Starts loading if needed, and calls back once it has loaded: now, if it has.</summary>
    public void CallWhenLoaded(HandleCallback callback)
    {
        LoadIfNeeded();
        if (State == HandleState.Loaded) callback((T)this);
        else OnNextLoad += callback;
    }

    public override void Return()
    {
        base.Return();
        if (RefCount < 1) _handlesNeedingCleanup.AddUnique((T)this);
    }

    /// <summary>Something is missing for good, so that there is no use in waiting for the end of loading.</summary>
    protected virtual bool CanNeverLoad => false;

    protected override void EnterState(HandleState state)
    {
        if (state == HandleState.Loading) _handlesNeedingLoading.AddUnique((T)this);
        base.EnterState(state);
    }

    protected override void InvokeLoadedEvent()
    {
        OnLoaded?.Invoke((T)this);
        var next = OnNextLoad;
        OnNextLoad = null;
        next?.Invoke((T)this);
    }
}
