/*
 * Checks the score multiplier on a small table of 100 base points counted once, 200 counted twice,
 * and the rest four times. The constructor installs the table globally, because the start value
 * and Extrapolate take no table as argument.
 */
namespace Zelk.Tests.Gameplay;

public sealed class MultiplierTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly GlobalReferences _table = new() { multiplierRanges = [new(100, 1), new(200, 2)] };

    public MultiplierTests()
    {
        _table.BuildMultiplierTable();
        GlobalReferences.SetInstance(_table);
    }

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// Each step counts only the points within it: 310 is 100 × 1 + 200 × 2 + 10 × 4 = 540.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(100, 100)]
    [InlineData(150, 200)]
    [InlineData(300, 500)]
    [InlineData(310, 540)]
    public void Each_step_counts_its_points_more(int place, int worth) =>
        Assert.Equal(worth, _table.GetMultipliedScoreFromBase(place, 0));

    [Fact]
    public void A_play_starts_at_the_top_and_keeps_its_score_when_it_falls()
    {
        var start = MultiplierScoreLookup.TrackStartDefault;
        Assert.Equal((4, 300), (start.Multiplier, start.multiplierScoreBase));

        var earned = start.Extrapolate(50);
        Assert.Equal(200, earned.resultingScore);

        var dropped = _table.GetDroppedLookup(earned);
        Assert.Equal((2, 100, 200), (dropped.Multiplier, dropped.multiplierScoreBase, dropped.resultingScore));
        // Extrapolate takes the points since the start of the play, not since the fall at 50: 60
        // adds 10 × 2 to the 200. A total below 50 changes nothing.
        Assert.Equal(220, dropped.Extrapolate(60).resultingScore);
        Assert.Equal(dropped, dropped.Extrapolate(40));
    }

    [Fact]
    public void A_fall_keeps_the_progress_within_the_step()
    {
        var half = new MultiplierScoreLookup { multiplierScoreBase = 200 };
        // 200 is halfway through the step from 100 to 300, so it falls to halfway through 0 to
        // 100. In the lowest step a fall goes to 0.
        Assert.Equal(50, _table.GetDroppedLookup(half).multiplierScoreBase);
        Assert.Equal(0, _table.GetDroppedLookup(new() { multiplierScoreBase = 50 }).multiplierScoreBase);
    }

    [Fact]
    public void Without_a_table_nothing_is_multiplied()
    {
        GlobalReferences.SetInstance(null);
        Assert.Equal(0, MultiplierScoreLookup.TrackStartDefault.Extrapolate(100).resultingScore);
    }
}
