namespace Unlocks;

/// <summary>Songs that are seen to open at this moment. Their keys are spent already.</summary>
public sealed partial class UnlockableTrackItemHandler
{
    static UnlockableTrackItemHandler() => StaticState.OnReset(ActiveUnlockSequences.Clear);

    public sealed class ActiveUnlockSequence(int trackId, float startedAtTime)
    {
        public const float Seconds = 2f;

        public readonly int trackId = trackId;
        public readonly float startedAtTime = startedAtTime;
        public float timeSince;

        public bool isFinished => timeSince > Seconds;
    }

    public static List<ActiveUnlockSequence> ActiveUnlockSequences { get; } = [];

    /// <summary>None while the song is not being unlocked.</summary>
    public static ActiveUnlockSequence? GetActiveSequenceForTrackId(int trackId)
    {
        foreach (var sequence in ActiveUnlockSequences)
            if (sequence.trackId == trackId) return sequence;
        return null;
    }
}
