/*
 * Checks the tempo map, time signatures, bars and cue points of a clip, mostly with small maps
 * whose results can be worked out by hand. Markers given in any state are first repaired into an
 * ordered map on whole beats and bars; beat times and bar times are then derived from it. The
 * editing methods add and move markers in the same grid and answer with an index, or with the
 * distance or time they settled on. The host is held for the length of a test, and one test also
 * changes the static ClipInfo.ClipLengths.
 */
using Tempo = Zelk.Chart.ClipInfo.BPMMarker;

namespace Zelk.Tests.Chart;

public sealed class ClipInfoTests : IDisposable
{
    private const ClipInfo.BPMMarkerType Glide = ClipInfo.BPMMarkerType.Interpolated;

    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// Stored markers, then repaired ones. A marker moves to a whole beat of the one before, at
    /// least one beat on: 1.26 s at 0.5 s a beat is 2.52 beats and becomes 3, or 1.5 s. A deviation
    /// of 0.4 ms is left alone. Beat lengths are held between 0.12 and 2, but -1 becomes 1. Markers
    /// are sorted, and a glide at the end gets a plain marker one beat later to glide to.
    /// </summary>
    public static TheoryData<Tempo[], Tempo[]> Repairs => new()
    {
        { [], [new(1, 0)] },
        { [new(0.5, 0), new(0.5, 1.26)], [new(0.5, 0), new(0.5, 1.5)] },
        { [new(0.5, 0), new(0.5, 1.0004)], [new(0.5, 0), new(0.5, 1.0004)] },
        { [new(0.05, 0), new(3, 12), new(-1, 14)], [new(0.12, 0), new(2, 12), new(1, 14)] },
        { [new(0.5, 2), new(0.4, 0)], [new(0.4, 0), new(0.5, 2)] },
        { [new(0.5, 0, Glide)], [new(0.5, 0, Glide), new(0.5, 0.5)] },
        { [new(0.5, 0), new(0.5, 0.1, Glide), new(0.4, 0.2)], [new(0.5, 0), new(0.5, 0.5, Glide), new(0.4, 1)] },
    };

    [Theory]
    [MemberData(nameof(Repairs))]
    public void A_tempo_map_is_repaired(Tempo[] stored, Tempo[] repaired)
    {
        var markers = stored.ToList();
        // The result tells whether anything was changed, so it must be false for the row that is
        // already valid.
        Assert.Equal(!stored.SequenceEqual(repaired), ClipInfo.GenerateValidBPMMarkers(markers));
        Assert.Equal(repaired, markers);
    }

    [Fact]
    public void Time_signatures_start_on_bars()
    {
        List<ClipInfo.TimeSignatureMarker> markers = [new(0, 4, 4), new(6, 0, 0)];
        Assert.True(ClipInfo.GenerateValidTimeSignatureMarkers(markers));
        // Tick 6 is one and a half bars of four, and goes up to tick 8; the zeros become 1.
        Assert.Equal([new(0, 4, 4), new(8, 1, 1)], markers);
    }

    /// <summary>
    /// The nearest power of two is taken, and the larger one where two are equally near: 3 gives 4,
    /// 6 gives 8, 12 gives 16. Below 1 it is 1.
    /// </summary>
    [Theory]
    [InlineData(3, 4)]
    [InlineData(5, 4)]
    [InlineData(6, 8)]
    [InlineData(12, 16)]
    [InlineData(2, 2)]
    [InlineData(-1, 1)]
    public void Note_values_are_stored_as_powers_of_two(int divisor, int stored)
    {
        var clip = new ClipInfo { timeSignatureMarkers = [new(0, 4, divisor)] };
        Assert.Contains($"\"startingBeat\":0,\"ticksPerBar\":4,\"tickDivisor\":{stored}", ObjectJson.ToJson(clip));
    }

    [Fact]
    public void Beats_reach_back_before_the_first_marker()
    {
        var clip = new ClipInfo { bpmMarkers = [new(0.5, 1.3)] };
        // Beats are counted back from 1.3 s in steps of 0.5 until they pass zero: 0.8, 0.3, -0.2.
        // Bar 0 stays at the marker, so three quarters of a bar earlier is three beats earlier.
        Assert.Equal(-0.2, clip.Beats.beatTimes[0], 9);
        Assert.Equal(1.3, clip.Beats.beatTimes[3]);
        Assert.Equal(-0.2, clip.GetTimeAtBar(-0.75), 5);
    }

    [Fact]
    public void A_gliding_tempo_fills_the_way_to_the_next_marker()
    {
        var clip = new ClipInfo { bpmMarkers = [new(0.5, 0, Glide), new(0.25, 2)] };
        var lengths = new List<double>();
        Assert.Equal(2, clip.CalculateInterpolatedBeatLengths(0, lengths));
        // The five lengths fall from near 0.5 towards 0.25 and add up to the 2 seconds between the
        // markers, so beat 5 lands on the second marker.
        Assert.Equal([0.4853, 0.4384, 0.3955, 0.3574, 0.3234], lengths.Select(length => Math.Round(length, 4)));
        Assert.Equal(2, clip.Beats.beatTimes[5], 9);
    }

    [Fact]
    public void A_clip_in_six_eight_has_two_beats_a_bar()
    {
        var marker = new ClipInfo.TimeSignatureMarker(0, 6, 8) { beatLengthDotted = ClipInfo.BeatLengthDotted.Dotted };
        // A dotted beat holds three eighths: a tick is a third of a beat and six ticks are two
        // beats. At 0.5 s a beat, a bar lasts one second.
        Assert.Equal((new Rational(1, 3), new Rational(2)), (marker.BeatsPerTick, marker.BeatsPerBar));
        var clip = new ClipInfo { bpmMarkers = [new(0.5, 0)], timeSignatureMarkers = [marker] };
        Assert.Equal(3, clip.GetTimeAtBar(3), 9);
    }

    [Fact]
    public void A_clip_starts_and_ends_with_its_audio()
    {
        var clip = TestSongs.Clip(120, length: 9);
        clip.bpmMarkers[0].clipTime = 3;
        // Bars last two seconds and bar 0 is at 3 s. The audio starts one and a half bars before
        // that, which rounds outwards to -2; it ends at 9 s, just where bar 3 begins, and the
        // answer is 4.
        Assert.Equal((-2, 4), (clip.FirstBarInClip, clip.LastBarInClip));
        Assert.True(clip.IsClipAssetReady);
        ClipInfo.ClipLengths = null;
        Assert.False(clip.IsClipAssetReady);
    }

    [Fact]
    public void A_marker_goes_to_the_nearest_beat()
    {
        var clip = new ClipInfo { bpmMarkers = [new(0.5, 0), new(0.5, 2)] };
        // The index is that of the marker before the new one. A beat that already has a marker is
        // not offered: 0.1 goes on to 0.5, and a time practically on a marker gives -1.
        Assert.Equal((0, 1.0), Insert(1.1));
        Assert.Equal((0, 0.5), Insert(0.1));
        Assert.Equal(-1, Insert(1.999).index);
        Assert.Equal(-1, Insert(0).index);
        Assert.Equal(1, clip.AddBPMMarker(1.1));
        Assert.Equal([0, 1, 2], clip.bpmMarkers.Select(marker => marker.clipTime));
        // However far it is pushed, a marker stays between its neighbours, here at 0 and 2 s.
        Assert.Equal(1.497999999905005, clip.CalculateNewClipTimeFromOffset(1, 5), 15);
        Assert.Equal(0.0020000000949949026, clip.CalculateNewClipTimeFromOffset(1, -5), 15);
        Assert.Equal(0.5, clip.MoveBPMMarker(1, 0.4), 9);

        (int index, double time) Insert(double at) => (clip.GetTimeBPMMarkerWouldInsert(at, out var time), time);
    }

    [Fact]
    public void Tapped_beats_make_a_tempo_map()
    {
        var clip = new ClipInfo();
        clip.SetBPMMarkersFromBeats([0, 0.5, 1, 1.5, 2.2, 2.9]);
        // The gaps are 0.5 three times, then 0.7 twice; a marker is made only where the gap
        // changes.
        Assert.Equal([(0.5, 0.0), (0.7, 1.5)], clip.bpmMarkers.Select(m => (Math.Round(m.beatLength, 9), m.clipTime)));
    }

    /// <summary>
    /// A tie goes back here, 6 to 4, while the repair of stored markers takes 6 to 8. Tick 1 goes
    /// on to 4 because tick 0 has a marker.
    /// </summary>
    [Theory]
    [InlineData(6, 4)]
    [InlineData(7, 8)]
    [InlineData(1, 4)]
    public void A_time_signature_goes_to_the_nearest_bar(int atTick, int tick)
    {
        var clip = TestSongs.Clip(60);
        Assert.Equal(0, clip.GetTickTimeSignatureMarkerWouldInsert(atTick, out var found));
        Assert.Equal(tick, found);
    }

    [Fact]
    public void After_an_upbeat_a_time_signature_stays_on_the_bars_that_are_heard()
    {
        var clip = TestSongs.Clip();
        clip.timeSignatureMarkers = [new(2, 4, 4)];
        Assert.Equal(1, clip.AddTimeSignatureMarker(clip.GetTimeAtBar(5)));
        Assert.Equal(clip.GetTimeAtBar(5), clip.GetTimeForStartOfTimeSignatureMarker(1), 6);
        // Two ticks of upbeat and five bars of four.
        Assert.Equal(22, clip.timeSignatureMarkers[1].startingTick);
        // By a bar, which lasts two seconds; then the upbeat itself by a beat.
        Assert.Equal(2f, clip.MoveTimeSignatureMarker(1, 2.1));
        Assert.Equal(26, clip.timeSignatureMarkers[1].startingTick);
        Assert.Equal(0.5f, clip.MoveTimeSignatureMarker(0, 0.5));
        Assert.Equal(3, clip.timeSignatureMarkers[0].startingTick);
    }

    [Fact]
    public void Cue_points_stay_in_order()
    {
        var clip = TestSongs.Clip();
        foreach (var time in new[] { 8.0, 2.0, 2.0005 }) clip.AddCuePoint(time);
        // A point half a millisecond from an existing one is not added.
        Assert.Equal([2, 8], clip.cuePoints.Select(cuePoint => cuePoint.time));
        // The point at 2 s moves by 7.1, rounded to 7, and passes the one at 8 s, so its index
        // becomes 1.
        Assert.Equal(1, clip.MoveCuePoint(0, 7.1, quantise: true, out var moved));
        Assert.Equal(7, moved, 6);
        clip.RemoveCuePoint(8);
        Assert.Single(clip.cuePoints);
    }
}
