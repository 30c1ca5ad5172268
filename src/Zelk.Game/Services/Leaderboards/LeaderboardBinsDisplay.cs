/*
 * Draws the score bands of a leaderboard as bars. The public Setup hides the graph or skips what
 * is already shown; otherwise Show joins neighbouring bands until they fit maxBinCount, scales
 * them by the largest bar and passes heights and colours to the base graph.
 */
namespace Zelk.Services;

/// <summary>How many players have which scores. The bar with the player's own score stands out.</summary>
public sealed class LeaderboardBinsDisplay : AnimatedBarGraph
{
    private const byte OtherAlpha = 64;

    public int maxBinCount = 25;

    [NotStored] private LeaderboardBins? _activeBins;
    [NotStored] private long? _activePlayerScore;

    private readonly List<float> _tmp = [];

    public void Setup(LeaderboardResult? result) => Setup(result?.leaderboardBins, result?.playerEntry.Value ?? 0);

    public void Setup(LeaderboardBins? bins, long playerScore)
    {
        currentTime = 1f;
        // A single band compares nothing, so the graph needs at least two.
        var isShown = bins is { bins.Count: >= 2 };
        SceneObject.SetActiveIfNeeded(isShown);
        // Bands are compared by reference: changing the same object in place does not redraw the
        // graph unless the score differs too.
        if (!isShown || (_activeBins == bins && _activePlayerScore == playerScore)) return;
        (_activeBins, _activePlayerScore) = (bins, playerScore);
        Show(bins!, bins!.GetBinIndexForScore(playerScore));
    }

    /// <summary>How many bands make one bar.</summary>
    public static int GetGroupSize(int binCount, int maxBinCount)
    {
        if (binCount <= maxBinCount) return 1;
        // The division rounds down and may leave too many bars. With 60 bands and at most 25 bars,
        // size is 2, which gives 30 bars, so 3 is returned and 20 bars remain.
        var size = binCount / Math.Max(maxBinCount, 1);
        return binCount / size > maxBinCount ? size + 1 : size;
    }

    private void Show(LeaderboardBins bins, int playerBin)
    {
        var group = GetGroupSize(bins.bins.Count, maxBinCount);
        var place = colorPaletteToUse.GetGlobalPaletteCoords(GetPaletteIndex(0));
        _tmp.Clear();
        elementColors.Clear();
        for (var bar = 0; bar < bins.bins.Count / group; bar++)
        {
            var count = 0L;
            for (var i = 0; i < group; i++) count += bins.bins[bar * group + i];
            _tmp.Add(count);
            // The player's band is mapped to its bar by the same division: band 7 in groups of 3
            // lies in bar 2, which is opaque.
            var color = new Color32(0, 0, 255, playerBin / group == bar ? (byte)255 : OtherAlpha);
            color.ApplyColorPaletteIndex(place);
            elementColors.Add(color);
        }
        // At least 1, so that bands without players don't divide by zero.
        var most = MathF.Max(_tmp.Max(), 1f);
        for (var i = 0; i < _tmp.Count; i++) _tmp[i] /= most;
        Setup(_tmp, instantComplete: true);
    }
}
