using System.Collections.Concurrent;

namespace Brenko.Engine;

/// <summary>Where asynchronous work comes back to: what was awaited on the main thread goes on there, once a frame.</summary>
public sealed class MainThread : SynchronizationContext
{
    private static readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> Posted = new();
    private static int _threadId;

    static MainThread() => StaticState.OnReset(Posted.Clear);

    public static bool IsCurrent => Environment.CurrentManagedThreadId == _threadId;

    /// <summary>Makes the calling thread the main one.</summary>
    public static void Claim()
    {
        _threadId = Environment.CurrentManagedThreadId;
        SetSynchronizationContext(new MainThread());
    }

    /// <summary>Runs the action in a later frame, from whatever thread it is given.</summary>
    public static void Run(Action action) => Posted.Enqueue((static a => ((Action)a!)(), action));

    public override void Post(SendOrPostCallback call, object? state) => Posted.Enqueue((call, state));

    public override void Send(SendOrPostCallback call, object? state)
    {
        if (IsCurrent)
        {
            call(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        Posted.Enqueue((_ =>
        {
            try { call(state); }
            finally { done.Set(); }
        }, null));
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    internal static void RunPosted()
    {
        // What these calls post runs in the next frame.
        for (var left = Posted.Count; left > 0 && Posted.TryDequeue(out var next); left--)
        {
            try
            {
                next.Call(next.State);
            }
            catch (Exception e)
            {
                Log.Exception(e, "continued work");
            }
        }
    }
}
