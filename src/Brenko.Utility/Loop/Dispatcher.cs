using System.Collections;

namespace Brenko.Utility;

/// <summary>
/// Takes callbacks from any thread and runs them on the main one, in its next update and in the order in which they
/// came. One that fails is logged and holds up nobody else.
/// </summary>
public sealed class Dispatcher : Component
{
    private const int ExpectedCallbacks = 8;

    private static readonly Lock _gate = new();
    private static Dispatcher? _instance;
    private static List<Action> _backlog = new(ExpectedCallbacks);
    private static List<Action> _actions = new(ExpectedCallbacks);
    private static volatile bool _queued;

    static Dispatcher() => StaticState.OnReset(static () =>
    {
        _instance = null;
        _backlog.Clear();
        _queued = false;
    });

    /// <summary>Makes the one object that runs the callbacks. What was posted before waits for it.</summary>
    public static void Initialize()
    {
        if (!_instance.IsAlive())
            _instance = new SceneObject("Dispatcher").Add<Dispatcher>();
    }

    public static void RunOnMainThread(Action callback)
    {
        lock (_gate)
        {
            _backlog.Add(callback);
            _queued = true;
        }
    }

    public static void RunOnMainThread(IEnumerator routine) => RunOnMainThread(() => _instance!.StartRoutine(routine));

    public static void RunAsync(Action callback) => RunAsync(static action => ((Action)action!)(), callback);

    public static void RunAsync(Action<object?> callback, object? state) => ThreadPool.QueueUserWorkItem(_ =>
    {
        try
        {
            callback(state);
        }
        catch (Exception e)
        {
            Log.Exception(e, "background work");
        }
    });

    protected override void OnUpdate()
    {
        if (!_queued)
            return;

        lock (_gate)
        {
            (_backlog, _actions) = (_actions, _backlog);
            _queued = false;
        }

        foreach (var action in _actions)
        {
            try
            {
                action();
            }
            catch (Exception e)
            {
                Log.Exception(e, "dispatched work");
            }
        }

        _actions.Clear();
    }
}
