/*
 * Turns a score into a rank by comparing it with shares of the highest score, and tells with the
 * same share calculation whether the seventh difficulty opens.
 */
namespace Zelk.Chart;

public sealed partial class TrackDataMetadata
{
    private const decimal ZiriZuPercentage = 90m;

    /// <summary>From which percentage of the highest score each rank is given.</summary>
    public static readonly IReadOnlyList<(decimal percentage, string rank)> RankConversion =
    [
        (-1m, "-"), (50m, "D"), (55m, "D+"), (65m, "C"), (75m, "C+"), (80m, "B"), (86.666m, "B+"), (90m, "A"),
        (95m, "A+"), (97.5m, "S"), (99.75m, "S+"),
    ];

    public string GetRankCalculatedFromScore(int score) => GetRank(score, MaxScore);

    public static string GetRank(int score, int maxScore) =>
        RankConversion.GetClampedElementOrDefault(GetRankIndex(score, maxScore)).rank;

    public static int GetRankIndex(int score, int maxScore)
    {
        if (score < 1) return 0;
        var rank = 0;
        // The last threshold reached wins, so RankConversion has to stay in ascending order.
        for (var i = 0; i < RankConversion.Count; i++)
            if (score >= GetScoreAtPercentage(RankConversion[i].percentage, maxScore)) rank = i;
        return rank;
    }

    /// <summary>
    /// Decimal keeps the product from overflowing int, and the cast cuts off the fraction: 86.666
    /// percent of 1000 is 866.66, so 866 is already enough for B+.
    /// </summary>
    public static int GetScoreAtPercentage(decimal percentage, int maxScore) => (int)(percentage * maxScore / 100m);

    /// <summary>Whether the score opens the seventh difficulty.</summary>
    public static bool HasReachedZiriZuLevel(int score, int maxScore) =>
        score >= GetScoreAtPercentage(ZiriZuPercentage, maxScore);
}
