/*
 * Unlocks when a success directly follows a failure of the same song on the same difficulty.
 */
namespace Zelk.Services;

/// <summary>For a song that was lost and then won.</summary>
[StoredType("Persistence_Achievement")]
public sealed class Persistence_Achievement : Achievement
{
    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += static (achievement, args) =>
    {
        // Both plays must be compared: another song or difficulty in between replaces the previous
        // play and breaks the pair, as does a failure in practice.
        if (args.Play.IsRealSong() && args.Play.playStateStatus == PlayStateStatus.Success &&
            args.Previous is { isInPracticeMode: false, playStateStatus: PlayStateStatus.Failure } &&
            args.Play.TrackInfoRef.IsSameSong(args.Previous.TrackInfoRef) &&
            args.Play.CurrentDifficulty == args.Previous.CurrentDifficulty)
            achievement.SetUnlock(true);
    };
}
