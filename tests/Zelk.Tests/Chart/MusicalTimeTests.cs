/*
 * Checks the conversions between seconds, beats and bars. BeatTimeCache is filled by hand with
 * Reset, then AddBeats, then Finalise where beats past the end are wanted; the other tests ask a
 * clip with a steady tempo. In Clip(60) a beat lasts one second, so beats and seconds have the
 * same numbers, while the default clip has two beats to the second.
 */
namespace Zelk.Tests.Chart;

public class MusicalTimeTests
{
    [Fact]
    public void Beats_are_spaced_evenly_and_go_on_for_three_seconds()
    {
        var beats = new BeatTimeCache();
        beats.Reset(0);
        beats.AddBeats(4, 2.0);
        Assert.Equal([0, 0.5, 1, 1.5, 2], beats.beatTimes);
        beats.Finalise();
        Assert.Equal([0, 0.5, 1, 1.5, 2, 2.5, 3], beats.beatTimes);
    }

    /// <summary>
    /// Beats lie at 0, 1 and 2 s. Before the first the index is rounded down, so that the offset
    /// stays positive: -0.5 is beat -1 plus 0.5.
    /// </summary>
    [Theory]
    [InlineData(-0.5, -1, 0.5f)]
    [InlineData(0, 0, 0f)]
    [InlineData(2.5, 2, 0.5f)]
    public void Time_goes_on_outside_of_the_beats(double time, int beat, float offset)
    {
        var beats = new BeatTimeCache();
        beats.Reset(0);
        beats.AddBeats(2, 2);
        var position = beats.GetBeatAtTime(time);
        Assert.Equal((beat, offset), (position.index, position.offset));
        Assert.Equal(time, beats.GetTimeAtBeat(position));
    }

    [Fact]
    public void Bars_and_ticks_follow_the_signatures()
    {
        // Two bars of 4/4, then 3/4.
        using var host = new TestHost();
        var clip = TestSongs.Clip(60);
        // The change at beat 8 is the start of bar 2. Bar 3 is therefore at 8 + 3 = 11, and bar
        // 2.5 at 8 + 1.5 = 9.5.
        clip.timeSignatureMarkers = [new(0, 4, 4), new(8, 3, 4)];
        var signatures = clip.TimeSignatureSegments;

        Assert.Equal(new Rational(3), signatures.GetBarAtTick(new Rational(11)));
        Assert.Equal(new Rational(11), signatures.GetTickAtBar(new Rational(3)));
        Assert.Equal(new Rational(19, 2), signatures.GetBeatAtBar(new Rational(5, 2)));
        Assert.Equal(9.5, signatures.GetBeatAtBar(2.5).AsDouble);
        Assert.Equal(9.5, clip.GetTimeAtBar(2.5), 6);
        Assert.Equal((6.0, new Rational(3, 2)), clip.GetTimeAndBarAtTick(new Rational(6)));
        Assert.Equal(default, new TimeSignatureSegmentCollection().GetSignatureAtBar(3));
    }

    /// <summary>
    /// A value of 0.25 is one beat, here 1 s, and 0.125 is half of that. A time midway goes to the
    /// even step: 1.5 and 2.5 both become 2.
    /// </summary>
    [Theory]
    [InlineData(0.25, 1.4, 1)]
    [InlineData(0.25, 1.5, 2)]
    [InlineData(0.25, 2.5, 2)]
    [InlineData(0.125, 1.4, 1.5)]
    public void Times_snap_to_note_values(double noteValue, double time, double snapped)
    {
        using var host = new TestHost();
        Assert.Equal(snapped, TestSongs.Clip(60).GetQuantizedTime(time, noteValue), 6);
    }

    [Fact]
    public void A_range_of_beats_is_one_of_seconds_around_a_time()
    {
        using var host = new TestHost();
        var clip = TestSongs.Clip();
        // Both ranges are distances from the given point, not times in the song: beats 0 to 2 are
        // seconds 0 to 1 whether counted from 3 s or elsewhere at this tempo.
        Assert.Equal(new FloatRange(0f, 1f), clip.GetTimeRangeFromFromBeatRangeAtTime(3, new FloatRange(0f, 2f)));
        Assert.Equal(new FloatRange(-2f, 4f), clip.GetBeatRangeForTimeRangeAtBar(2, new FloatRange(-1f, 2f)));
    }
}
