using System.Collections;

namespace Brenko.Utility;

/// <summary>Takes work to the main thread, where it runs once the next frame begins, or away from it.</summary>
public sealed class Dispatcher : Component
{
    private static Dispatcher? _instance;

    static Dispatcher() => StaticState.OnReset(static () => _instance = null);

    /// <summary>Makes the one object on which routines from other threads run.</summary>
    public static void Initialize()
    {
        if (!_instance.IsAlive())
            _instance = new SceneObject("Dispatcher").Add<Dispatcher>();
    }

    public static void RunOnMainThread(Action callback) => MainThread.Run(callback);

    public static void RunOnMainThread(IEnumerator routine) => MainThread.Run(() =>
    {
        Initialize();
        _instance!.StartRoutine(routine);
    });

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
}
