namespace Zelk.Gameplay;

/// <summary>What became of one note.</summary>
public struct NoteState
{
    private static readonly TrackTick First = new(1);

    /// <summary>The note was taken out of play and can cost no health.</summary>
    public bool damageDisabled;

    /// <summary>Its sound has begun, and goes on to its end whatever becomes of the note.</summary>
    public bool isHeard;
    public NoteClearType clearType;

    /// <summary>When the state last changed; before that, when the wheel last was about to match the note.</summary>
    public TrackTick clearedAtTick;
    public NoteTimingAccuracy timingAccuracy;

    /// <summary>How far from the note it was hit, negative for early; null when its time was not judged.</summary>
    public int? tickOffset;

    /// <summary>In degrees, from the wheel to the note's colour, a frame ago.</summary>
    public float? previousDistanceToNote;

    public readonly bool IsDoneWith => clearType > NoteClearType.ClearedInitialHit;

    public readonly bool IsCleared =>
        clearType is NoteClearType.Cleared or NoteClearType.ClearedEarly or NoteClearType.ClearedLate;

    public readonly bool DidMakeInitialHit =>
        timingAccuracy is not (NoteTimingAccuracy.Pending or NoteTimingAccuracy.Failed);

    public readonly bool FailedInitialHit => timingAccuracy == NoteTimingAccuracy.Failed;

    /// <summary>In seconds.</summary>
    public readonly float? TimingOffset => tickOffset is { } offset ? Note.TicksToSeconds(offset) : null;

    /// <summary>The tick is never stored as 0, which stands for none.</summary>
    public void SetClearType(NoteClearType type, TrackTick tick)
    {
        clearType = type;
        clearedAtTick = tick.Max(First);
    }
}
