/*
 * Unlocks when a survived song of difficulty Hard or above reaches the score that stands for the
 * wanted share of the highest possible one.
 */
namespace Zelk.Services;

/// <summary>For nearly all points of a hard chart.</summary>
[StoredType("CrushingIt_Achievement")]
public sealed class CrushingIt_Achievement : Achievement
{
    private const decimal Percentage = 90m;

    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += static (achievement, args) =>
    {
        // The comparison with Hard relies on the order of the enum's values.
        if (args.Play.IsSurvivedSong() && args.Play.TrackData!.Difficulty >= TrackData.DifficultyType.Hard &&
            args.Play.TotalScore >= TrackDataMetadata.GetScoreAtPercentage(Percentage, args.Play.MaxPossibleScoreState.MaxPossibleScore))
            achievement.SetUnlock(true);
    };
}
