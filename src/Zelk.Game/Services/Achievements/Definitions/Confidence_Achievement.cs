/*
 * Unlocks on the track-played event when the chart's difficulty is Zu or ZiriZu; no result is
 * asked for, and missing track data matches neither.
 */
namespace Zelk.Services;

/// <summary>For who dares one of the hardest charts.</summary>
[StoredType("Confidence_Achievement")]
public sealed class Confidence_Achievement : Achievement
{
    public override void RegisterCallbacks(AchievementSystem system) => system.OnTrackPlayed += static (achievement, play) =>
    {
        if (play.TrackData?.Difficulty is TrackData.DifficultyType.Zu or TrackData.DifficultyType.ZiriZu) achievement.SetUnlock(true);
    };
}
