/*
 * Unlocks on quitting if the previous play was of the set song, outside practice and with health
 * left. The handler reads an instance field, so it isn't static.
 */
namespace Zelk.Services;

/// <summary>For who leaves the game after a certain song.</summary>
[StoredType("GoOutside_Achievement")]
public sealed class GoOutside_Achievement : Achievement
{
    public TrackInfoIdReference? goOutsideTrackInfo;

    public override void RegisterCallbacks(AchievementSystem system) => system.OnApplicationQuit += (achievement, previous) =>
    {
        if (previous is { isInPracticeMode: false, health: > 0f } && previous.TrackInfoRef == goOutsideTrackInfo) achievement.SetUnlock(true);
    };
}
