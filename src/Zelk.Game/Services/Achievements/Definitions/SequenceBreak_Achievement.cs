/*
 * Unlocks when the final song is survived and the play right before it was the first song, outside
 * practice and with health left.
 */
namespace Zelk.Services;

/// <summary>For the last of certain songs right after the first one.</summary>
[StoredType("SequenceBreak_Achievement")]
public sealed class SequenceBreak_Achievement : Achievement
{
    public TrackInfoIdReference? newGameTrackInfoRef, finalBossTrackInfoRef;

    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += (achievement, args) =>
    {
        // Any other play in between becomes the previous one and breaks the sequence.
        if (args.Play.IsSurvivedSong() && args.Play.TrackInfoRef == finalBossTrackInfoRef &&
            args.Previous is { isInPracticeMode: false, health: > 0f } && args.Previous.TrackInfoRef == newGameTrackInfoRef) achievement.SetUnlock(true);
    };
}
