/*
 * Tells apart the orders in which songs can be sorted.
 */
namespace Zelk.Chart;

public enum TrackListSortingType
{
    TrackNumber = 0,
    Title = 1,
    Artist = 2,
    Charter = 3,
    DifficultyRating = 4,
    ChartLength = 5,
    RankAchieved = 6,
    BPM = 7,
    TimesCompleted = 8,
}
