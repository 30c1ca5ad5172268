namespace Brenko.Engine;

/// <summary>A scheduled job, to wait for or to put others after. The default value counts as completed.</summary>
public readonly struct JobHandle
{
    private readonly JobRecord? _record;
    private readonly int _turn;

    internal JobHandle(JobRecord record)
    {
        _record = record;
        _turn = record.Turn;
    }

    /// <summary>Once true, everything that the job wrote is visible here.</summary>
    public bool IsCompleted => _record == null || _record.HasEnded(_turn);

    /// <summary>Waits for the job. Throws what the job threw.</summary>
    public void Complete() => _record?.WaitFor(_turn);

    /// <summary>Lets a job start after this one; false when there is nothing left to wait for.</summary>
    internal bool TryLead(JobRecord follower) => _record != null && _record.TryLead(_turn, follower);
}
