/*
 * Checks after a completed song whether all are completed on Hard; the event's arguments don't
 * matter.
 */
namespace Zelk.Services;

/// <summary>For every song on Hard.</summary>
[StoredType("ZelkMaster_Achievement")]
public sealed class ZelkMaster_Achievement : Achievement
{
    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += static (achievement, _) =>
    {
        if (AchievementPlayExtensions.HasCompletedAll(TrackData.DifficultyType.Hard)) achievement.SetUnlock(true);
    };
}
