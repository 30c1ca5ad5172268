/*
 * Checks after a completed song whether all songs are done on at least one scoreable difficulty.
 */
namespace Zelk.Services;

/// <summary>For every song, on whatever difficulty.</summary>
[StoredType("RhythmDimensionTraveler_Achievement")]
public sealed class RhythmDimensionTraveler_Achievement : Achievement
{
    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += static (achievement, _) =>
    {
        foreach (var difficulty in TrackData.ScoreableDifficulties)
        {
            // Each difficulty is judged alone: half the songs on one and half on another don't add
            // up.
            if (!AchievementPlayExtensions.HasCompletedAll(difficulty)) continue;
            achievement.SetUnlock(true);
            return;
        }
    };
}
