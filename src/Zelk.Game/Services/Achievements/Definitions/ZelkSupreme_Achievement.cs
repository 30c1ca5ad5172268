/*
 * Checks after a completed song whether all are completed on Normal; the event's arguments don't
 * matter.
 */
namespace Zelk.Services;

/// <summary>For every song on Normal.</summary>
[StoredType("ZelkSupreme_Achievement")]
public sealed class ZelkSupreme_Achievement : Achievement
{
    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += static (achievement, _) =>
    {
        if (AchievementPlayExtensions.HasCompletedAll(TrackData.DifficultyType.Normal)) achievement.SetUnlock(true);
    };
}
