/*
 * Unlocks on the track-played event for difficulties from Hard up to ZiriZu; the range relies on
 * the order of the enum's values.
 */
namespace Zelk.Services;

/// <summary>For who dares a hard chart.</summary>
[StoredType("MovingUp_Achievement")]
public sealed class MovingUp_Achievement : Achievement
{
    public override void RegisterCallbacks(AchievementSystem system) => system.OnTrackPlayed += static (achievement, play) =>
    {
        if (play.CurrentDifficulty is >= TrackData.DifficultyType.Hard and <= TrackData.DifficultyType.ZiriZu) achievement.SetUnlock(true);
    };
}
