namespace Unlocks;

/// <summary>Shows on a song in a list that it is being unlocked.</summary>
public class UnlockableTrackItemHandler : Behaviour
{
    /// <summary>One that runs.</summary>
    public sealed class ActiveUnlockSequence;

    /// <summary>None while no song is being unlocked.</summary>
    public static ActiveUnlockSequence? GetActiveSequenceForTrackId(int trackId) => null;
}
