/*
 * Checks how stretches of a clip are laid end to end to make the sound of a track, and how they
 * are cut, faded and edited. Place builds a chart from pairs of clip bars and loads it, which
 * turns the stored clipData into ClipSections with places in the track. Describe writes those
 * sections as text to compare. Tests that change clipData directly must mark the chart dirty and
 * load it again before they read the outcome.
 */
using static Zelk.Chart.TrackData;

namespace Zelk.Tests.Chart;

public sealed class ClipPlacementTests : IDisposable
{
    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Placements_follow_each_other()
    {
        var chart = Place((0, 8), (4, 12), (3, 1));
        // The second stretch starts at track bar 8, where the first ends, though it begins at clip
        // bar 4. The third ends before it starts and so has no length. Bars last two seconds,
        // which makes 32 in all.
        Assert.Equal(["0-8 @0 0..16", "8-16 @4 16..32", "16-16 @3 32..32"], Describe(chart.ClipSections!));
        Assert.Equal((32, 120, 120), (chart.DurationOfTrack, chart.LowestBPM, chart.HighestBPM));
    }

    /// <summary>
    /// Sections keep their place in the whole track. Bars 2 to 10 take 2 to 8 of the first stretch
    /// and two bars of the second. An end of 0 means up to the end of the track, and a range behind
    /// the track gives nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "0-8 @0 0..16, 8-16 @4 16..32")]
    [InlineData(4, 0, "4-8 @4 8..16, 8-16 @4 16..32")]
    [InlineData(2, 8, "2-8 @2 4..16")]
    [InlineData(2, 10, "2-8 @2 4..16, 8-10 @4 16..20")]
    [InlineData(20, 24, "")]
    public void A_range_of_bars_cuts_the_clips(int start, int end, string sections) => Assert.Equal(
        sections, string.Join(", ", Describe(Place((0, 8), (4, 12)).GetClipSectionsForBarRange(start, end)!)));

    [Fact]
    public void Fades_lie_on_their_side_of_the_border()
    {
        var placement = new ClipData { transitionIn = ClipTransition.FadeOutsideBorder, transitionInValue = 2f, transitionOutValue = 1f };
        Assert.Equal((new FloatRange(-2f, 0f), new FloatRange(0f, 1f)), (placement.GetTransitionIn(), placement.GetTransitionOut()));
        placement.transitionIn = ClipTransition.None;
        placement.transitionOut = ClipTransition.FadeInsideBorder;
        // Without a fade type the start still gives the range of its value, 0 to 2, on the inner
        // side.
        Assert.Equal((new FloatRange(0f, 2f), new FloatRange(-1f, 0f)), (placement.GetTransitionIn(), placement.GetTransitionOut()));
    }

    [Theory]
    [InlineData(-1.01, 0, 0, -2, 0, 0.495f)]
    [InlineData(-0.01, 0, 0, 0, 0, 0f)]
    [InlineData(0, 0, 0, 0, 0, 0.5f)]
    [InlineData(5, 0, 0, 0, 0, 0.75f)]
    [InlineData(10, 0, 1, 0, 0, 1f)]
    [InlineData(10.5, 0, 1, 0, 0, 0.5f)]
    [InlineData(11, 0, 1, 0, 0, 0f)]
    [InlineData(10, 0, 0, 0, 0, 0f)]
    public void A_clip_fades_in_and_out_and_changes_its_volume(
        double time, float outStart, float outEnd, float inStart, float inEnd, float volume)
    {
        // The section runs from 0 to 10 s. Its volume rises from startVolume to endVolume, so 5 s
        // gives 0.75, and is multiplied by the fades: 1.01 s before the start, a fade of two
        // seconds has reached 0.495. Without a fade out, the volume at exactly 10 s is already 0.
        var section = new ClipSection
        {
            transitionTrackIn = new FloatRange(inStart, inEnd),
            transitionTrackOut = new FloatRange(outStart, outEnd),
            startVolume = inStart < 0 ? 1f : 0.5f,
            endVolume = 1f,
            EndTrackTimeNoTransition = 10,
        };
        Assert.Equal(volume, section.VolumeAtTrackTime(time), 5);
    }

    [Fact]
    public void A_bar_can_be_repeated()
    {
        var chart = Place((0, 8));
        // Bar 3 is to be heard twice: the placement is cut behind it, and a new one starts again
        // from 3. The index returned is that of the new one.
        Assert.Equal(2, chart.InsertClipSection(0, 3));
        Assert.Equal(["0-3", "3-4", "3-8"], chart.clipData.Select(placement => $"{placement.startBar}-{placement.endBar}"));
        // Bar 8 is where placement 2 ends, so nothing is cut and one bar is added behind it.
        chart.InsertClipSection(2, 8);
        Assert.Equal(["0-3", "3-4", "3-8", "8-9"], chart.clipData.Select(placement => $"{placement.startBar}-{placement.endBar}"));
        // Bar 4 lies behind the end of placement 0, which stops at 3; the answer is then 0.
        Assert.Equal(0, chart.InsertClipSection(0, 4));
    }

    [Fact]
    public void An_empty_placement_goes_and_its_neighbours_join()
    {
        var chart = Place((0, 4), (6, 7), (4, 8));
        Assert.Equal((-2, 0), chart.ChangeClipDataBarRange(1, 1, 0));
        // With the middle one gone, 0-4 and 4-8 meet at the same clip bar and become one
        // placement.
        chart.RemoveClipDataIfEmpty(1);
        Assert.Equal((0, 8), (Assert.Single(chart.clipData).startBar, chart.clipData[0].endBar));
    }

    [Fact]
    public void Fade_types_come_round()
    {
        var chart = Place((0, 4));
        // The types form a ring: one step back from None is FadeInsideBorder, and one step on from
        // there is None again.
        chart.ModifyClipDataFadeTypes(0, -1, 1);
        Assert.Equal((ClipTransition.FadeInsideBorder, ClipTransition.FadeOutsideBorder), (chart.clipData[0].transitionIn, chart.clipData[0].transitionOut));
        chart.ModifyClipDataFadeTypes(0, 1, 0);
        Assert.Equal(ClipTransition.None, chart.clipData[0].transitionIn);
    }

    [Fact]
    public void A_plain_placement_grows_with_the_notes()
    {
        var chart = TestSongs.Chart("0:m 70000:m", TestSongs.Clip(length: 60), endBar: 30);
        Assert.True(chart.ShouldClipDataAutomaticallyChange(out var wanted));
        // The last note at 70 s lies 35 bars in, at two seconds a bar, so the end moves from 30 to
        // 35.
        Assert.Equal((0, 35), (wanted.startBar, wanted.endBar));
        chart.SetAutomaticClipData(wanted);
        chart.LoadAllNeededData();
        Assert.False(chart.ShouldClipDataAutomaticallyChange(out _));
    }

    [Fact]
    public void A_placement_without_a_clip_is_an_error()
    {
        var chart = Place((0, 4));
        // The chart has one clip, so index 1 points to nothing.
        chart.clipData[0].clipIndex = 1;
        chart.SetDirty();
        chart.LoadAllNeededData();
        Assert.True(chart.HasError);
        Assert.False(chart.IsAllDataLoaded);
    }

    private static TrackData Place(params (int start, int end)[] bars)
    {
        var chart = TestSongs.Chart("", TestSongs.Clip());
        chart.clipData = [.. bars.Select(range => new ClipData { startBar = range.start, endBar = range.end })];
        // The sections are derived data: the chart is marked dirty after clipData is replaced,
        // then loaded so that they are made anew.
        chart.SetDirty();
        chart.LoadAllNeededData();
        return chart;
    }

    private static IEnumerable<string> Describe(ClipSection[] sections) => sections.Select(section =>
        $"{section.startingTrackBar}-{section.endTrackBar} @{section.startingClipBar} " +
        $"{section.StartTrackTimeNoTransition}..{section.EndTrackTimeNoTransition}");
}
