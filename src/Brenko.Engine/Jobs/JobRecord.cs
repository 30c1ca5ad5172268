using System.Runtime.ExceptionServices;

namespace Brenko.Engine;

/// <summary>
/// One job on its way through the thread pool. Records are used over and over; each use is a turn, and a handle knows
/// its own, so that a handle kept for long simply reads as completed.
/// </summary>
internal abstract class JobRecord : IThreadPoolWorkItem
{
    private readonly object _gate = new();
    private readonly List<JobRecord> _followers = [];
    private int _turn;
    private int _waitsFor;
    private Exception? _failure;

    public int Turn => Volatile.Read(ref _turn);

    public bool HasEnded(int turn) => Turn != turn;

    /// <summary>Starts the job as soon as both others have ended.</summary>
    public JobHandle Start(JobHandle after, JobHandle alsoAfter = default)
    {
        var handle = new JobHandle(this);
        // One more than there are, so that it can't start before both were asked.
        _waitsFor = 3;
        if (!after.TryLead(this)) Interlocked.Decrement(ref _waitsFor);
        if (!alsoAfter.TryLead(this)) Interlocked.Decrement(ref _waitsFor);
        LetGo();
        return handle;
    }

    public bool TryLead(int turn, JobRecord follower)
    {
        lock (_gate)
        {
            if (HasEnded(turn)) return false;
            _followers.Add(follower);
            return true;
        }
    }

    public void WaitFor(int turn)
    {
        var spin = new SpinWait();
        while (!HasEnded(turn) && !spin.NextSpinWillYield) spin.SpinOnce();
        lock (_gate)
        {
            while (!HasEnded(turn)) Monitor.Wait(_gate);
            // A record that failed is never used again.
            if (_failure != null && _turn == turn + 1) ExceptionDispatchInfo.Throw(_failure);
        }
    }

    public abstract void Execute();

    protected abstract void Recycle();

    protected virtual void Enqueue() => ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);

    protected void Fail(Exception e)
    {
        Log.Exception(e, GetType().GenericTypeArguments[0].Name);
        lock (_gate) _failure ??= e;
    }

    /// <summary>Those that waited go on whether the job failed or not: one bad job must not stop a chain for good.</summary>
    protected void End()
    {
        lock (_gate)
        {
            Volatile.Write(ref _turn, _turn + 1);
            Monitor.PulseAll(_gate);
            foreach (var follower in _followers) follower.LetGo();
            _followers.Clear();
            if (_failure != null) return;
        }
        Recycle();
    }

    private void LetGo()
    {
        if (Interlocked.Decrement(ref _waitsFor) == 0) Enqueue();
    }
}
