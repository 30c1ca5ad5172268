namespace Zelk.Services;

/// <summary>How many players have reached which scores: bands of the same width, from the best one down.</summary>
public sealed class LeaderboardBins
{
    public List<long> bins = [];
    public long minBinScore;

    /// <summary>Where the first band begins.</summary>
    public long maxBinScore;
    public long maxScore;
    public long binWidth;
    public ulong totalScoreCount;
    public bool isAscending;

    public int GetBinIndexForScore(long score) =>
        binWidth == 0 ? 0 : (int)Math.Max(0, Math.Min((maxBinScore - score) / binWidth, bins.Count - 1));
}
