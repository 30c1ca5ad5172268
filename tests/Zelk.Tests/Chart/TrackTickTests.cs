/*
 * Pins the integer arithmetic of ticks and tick ranges, where a tick is ten microseconds and
 * 100000 of them make a second.
 */
namespace Zelk.Tests.Chart;

public class TrackTickTests
{
    /// <summary>
    /// Halves go to the even neighbour: 0.5 ticks become 0, 1.5 become 2 and -2.5 become -2.
    /// </summary>
    [Theory]
    [InlineData(0.000005, 0)]
    [InlineData(0.000015, 2)]
    [InlineData(-0.000025, -2)]
    [InlineData(1.000005, 100000)]
    public void Seconds_round_to_the_even_tick(double seconds, long ticks) =>
        Assert.Equal(ticks, TrackTick.FromSeconds(seconds).value);

    [Fact]
    public void Ticks_are_cut_to_larger_units()
    {
        // The cut goes towards zero, so -1.5 s gives -1 and not -2.
        Assert.Equal(-1, new TrackTick(-150000).ToSecondsInt());
        Assert.Equal(1, new TrackTick(199).ToMilliseconds());
        Assert.Equal(1, TrackTick.FromTimeSpan(TimeSpan.FromTicks(199)).value);
        // Division by zero gives zero and does not throw.
        Assert.Equal(0, (new TrackTick(7) / 0).value);
        Assert.Equal(10000, 0.1f.ToTrackTick().value);
    }

    [Fact]
    public void Notes_closer_than_ten_milliseconds_are_one_moment()
    {
        // The limit of 1000 ticks is itself outside, on both sides.
        Assert.True(new TrackTick(999).IsWithinCloseNoteRange(TrackTick.Zero));
        Assert.False(new TrackTick(-1000).IsWithinCloseNoteRange(TrackTick.Zero));
    }

    [Theory]
    [InlineData(0, 10, 5, 0.5f)]
    [InlineData(0, 10, 20, 1f)]
    [InlineData(5, 5, 5, 0f)]
    [InlineData(5, 5, 6, 1f)]
    public void A_tick_has_a_place_in_a_range(long min, long max, long tick, float place) =>
        Assert.Equal(place, new TrackTick(tick).LinearMap(Range(min, max)));

    [Fact]
    public void Ranges_hold_their_ends_and_meet_without_overlap()
    {
        Assert.True(Range(5, 5).ContainsInclusive(new TrackTick(5)));
        Assert.False(Range(6, 5).ContainsInclusive(new TrackTick(5)));
        Assert.False(Range(0, 10).IntersectsWith(Range(10, 20)));
        Assert.True(Range(0, 10).IntersectsWith(Range(9, 20)));
        // An empty range meets nothing, even inside another, though it contains its own tick.
        Assert.False(Range(5, 5).IntersectsWith(Range(0, 10)));
        Assert.Equal(Range(70, 100), TrackTickRange.FromStartAndOffset(new TrackTick(100), new TrackTick(-30)));
        // The centre is rounded down: 2.5 becomes 2, and -2.5 becomes -3.
        Assert.Equal((2, -3), (Range(0, 5).Center.value, Range(-5, 0).Center.value));
        Assert.Equal(Range(5, 6), Range(6, 5).Sanitized);
        // Three quarters of 10 are 7.5, cut to 7.
        Assert.Equal(7, Range(0, 10).LerpInt(3, 4).value);
    }

    private static TrackTickRange Range(long min, long max) => new(new TrackTick(min), new TrackTick(max));
}
