/*
 * Unlocks when a survived song of difficulty Expert or above was played with the track speed
 * override at its slowest value.
 */
namespace Zelk.Services;

/// <summary>For a hard chart on the slowest track.</summary>
[StoredType("TrainingBandwidth_Achievement")]
public sealed class TrainingBandwidth_Achievement : Achievement
{
    private const int SlowestSpeed = 10;

    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += static (achievement, args) =>
    {
        // The parentheses end the null-conditional chain, so GetValue is called even without
        // settings.
        if (args.Play.IsSurvivedSong() && args.Play.TrackData!.Difficulty >= TrackData.DifficultyType.Expert &&
            (TrackPlayerSettings.Instance?.TrackSpeedOverride).GetValue() == SlowestSpeed) achievement.SetUnlock(true);
    };
}
