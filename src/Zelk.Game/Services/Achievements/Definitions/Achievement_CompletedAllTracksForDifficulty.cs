/*
 * Asks the primary track list after each completed play whether all its tracks are done on the
 * chosen difficulty; the play itself is not looked at.
 */
namespace Achievements;

/// <summary>For every song on one difficulty.</summary>
[StoredType("Achievement_CompletedAllTracksForDifficulty")]
public sealed class Achievement_CompletedAllTracksForDifficulty : Achievement
{
    public TrackData.DifficultyType difficultyType;

    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += (achievement, _) =>
    {
        if (AchievementPlayExtensions.HasCompletedAll(difficultyType)) achievement.SetUnlock(true);
    };
}
