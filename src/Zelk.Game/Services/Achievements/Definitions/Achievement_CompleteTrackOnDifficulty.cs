/*
 * Unlocks after a song outside practice and endless play that was completed without failing on
 * exactly the chosen difficulty.
 */
namespace Achievements;

/// <summary>For any song on one difficulty.</summary>
[StoredType("Achievement_CompleteTrackOnDifficulty")]
public sealed class Achievement_CompleteTrackOnDifficulty : Achievement
{
    public TrackData.DifficultyType difficultyType;

    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += (achievement, args) =>
    {
        // IsRealSong must come first: it is false without TrackData, which is read next.
        if (args.Play.IsRealSong() && args.Play.TrackData!.Difficulty == difficultyType && args.Play.CompletedWithoutFailing) achievement.SetUnlock(true);
    };
}
