using System.Collections;

namespace Brenko.Utility;

/// <summary>Runs one callback on a thread of its own, for which a routine can wait.</summary>
public sealed class ThreadedAction
{
    private volatile bool _isDone;

    public ThreadedAction(Action? callback) => new Thread(() => Run(callback)) { IsBackground = true }.Start();

    /// <summary>Ends in the frame in which the callback has returned, or failed.</summary>
    public IEnumerator WaitForComplete()
    {
        while (!_isDone)
            yield return null;
    }

    private void Run(Action? callback)
    {
        try
        {
            callback?.Invoke();
        }
        catch (Exception e)
        {
            Log.Exception(e, "background work");
        }

        _isDone = true;
    }
}
