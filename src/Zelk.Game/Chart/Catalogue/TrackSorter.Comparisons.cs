/*
 * Answers the single questions from which TrackSorter builds its chains. A negative result puts x
 * first, and 0 passes the pair on to the next question. Numbers sort upwards, so low ratings,
 * short charts and poor ranks lead. Questions about a chart go through CompareCharts, which picks
 * it by the difficulty and rating range in the parameters.
 */
namespace Zelk.Chart;

public sealed partial class TrackSorter
{
    private const int RatioSteps = 10000;

    private static int CompareTitle(MetadataHandle x, MetadataHandle y, CompareParams parameters) =>
        CompareText(x.TrackInfoMetadata?.title, y.TrackInfoMetadata?.title);

    private static int CompareArtist(MetadataHandle x, MetadataHandle y, CompareParams parameters) =>
        CompareText(x.TrackInfoMetadata?.artistName, y.TrackInfoMetadata?.artistName);

    private static int CompareCharter(MetadataHandle x, MetadataHandle y, CompareParams parameters) =>
        CompareText(x.TrackInfoMetadata?.charter, y.TrackInfoMetadata?.charter);

    /// <summary>
    /// The player's own songs tie with each other at int.MaxValue, so ByNumber goes on to their
    /// titles. Without metadata a song counts as 0.
    /// </summary>
    private static int CompareOrder(MetadataHandle x, MetadataHandle y, CompareParams parameters) =>
        GetOrder(x).CompareTo(GetOrder(y));

    private static int CompareRating(MetadataHandle x, MetadataHandle y, CompareParams parameters) =>
        CompareCharts(x, y, parameters, static chart => chart.DifficultyRating);

    private static int CompareLength(MetadataHandle x, MetadataHandle y, CompareParams parameters) =>
        CompareCharts(x, y, parameters, static chart => chart.Duration);

    private static int CompareBpm(MetadataHandle x, MetadataHandle y, CompareParams parameters) =>
        CompareCharts(x, y, parameters, static chart => chart.LowestBpm);

    private static int CompareRank(MetadataHandle x, MetadataHandle y, CompareParams parameters)
    {
        var scoreX = x.GetBestScoreForDifficulty(parameters.difficultyType);
        var scoreY = y.GetBestScoreForDifficulty(parameters.difficultyType);
        return scoreX == scoreY
            ? 0
            : GetRatio(x, scoreX, parameters.difficultyType).CompareTo(GetRatio(y, scoreY, parameters.difficultyType));
    }

    private static int CompareTimesCompleted(MetadataHandle x, MetadataHandle y, CompareParams parameters) =>
        GetTimesCompleted(x, parameters).CompareTo(GetTimesCompleted(y, parameters));

    /// <summary>
    /// Null sorts before any text, so songs without metadata come first; "abc" and "ABC" tie.
    /// </summary>
    private static int CompareText(string? x, string? y) => string.Compare(x, y, StringComparison.InvariantCultureIgnoreCase);

    /// <summary>The player's own songs come after all others.</summary>
    private static int GetOrder(MetadataHandle song) =>
        song.IsCustom ? int.MaxValue : song.TrackInfoMetadata?.trackOrder ?? 0;

    /// <summary>By the chart that the player would play; songs without one come first.</summary>
    private static int CompareCharts(
        MetadataHandle x, MetadataHandle y, CompareParams parameters, Func<TrackDataMetadata, float> read)
    {
        var chartX = x.GetClosestTrackData(parameters.difficultyType, parameters.difficultyRatingRange);
        var chartY = y.GetClosestTrackData(parameters.difficultyType, parameters.difficultyRatingRange);
        // False sorts before true: if only x lacks a chart the answer is -1, and if both do it is
        // 0.
        if (chartX == null || chartY == null) return (chartX != null).CompareTo(chartY != null);
        return read(chartX).CompareTo(read(chartY));
    }

    /// <summary>
    /// A score of 500 out of 800 gives 6250. The product is a long because scores above 214,748
    /// would overflow an int here, and the divisor is at least 1 so that a possible score of 0 does
    /// not throw.
    /// </summary>
    private static long GetRatio(MetadataHandle song, int score, TrackData.DifficultyType difficulty) =>
        (long)score * RatioSteps / Math.Max(song.GetMaxPossibleScoreForDifficulty(difficulty), 1);

    private static int GetTimesCompleted(MetadataHandle song, CompareParams parameters) =>
        song.Stats?.GetTimesCompletedDifficulty(parameters.difficultyType) ?? 0;
}
