/*
 * Checks the calculations behind song timing by calling them directly and comparing results with
 * worked numbers: tapped tempo, rounded note values, the preview loop read from text, ruler steps,
 * written times and the metronome mix. The test host is created with the class instance and
 * disposed with it. The metronome test also installs shared sound effects before it mixes, since
 * the mixing call is not handed any clicks.
 */
using Zelk.Playback;
using Zelk.Tests.Chart;
using Sample = GameSystems.TrackPlayback.TrackPlaybackHandle.FrameSample;

namespace Zelk.Tests.Editor;

/// <summary>What song timing works out, without the editor around it.</summary>
public sealed class SongTimingCalculationTests : IDisposable
{
    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(new[] { 0.0, 0.5, 1.0, 1.5 }, 120)]
    [InlineData(new[] { 3.0, 3.4 }, 150)]
    [InlineData(new[] { 0.0, 0.4, 1.0 }, 120)]
    [InlineData(new[] { 7.0 }, 0)]
    public void Taps_make_a_tempo(double[] taps, double tempo)
    {
        // The tempo comes from the mean gap, not from the mean of the tempos: taps at 0, 0.4 and
        // 1.0 are two gaps in one second, so 0.5 seconds or 120, whereas 150 and 100 would average
        // to 125. A single tap has no gap and gives 0.
        var tapper = new BPMTapper();
        foreach (var tap in taps) tapper.Tap(tap);
        Assert.Equal(tempo, tapper.AverageBPM, 6);
        tapper.Clear();
        Assert.Equal(0, tapper.AverageBPM);
    }

    /// <summary>
    /// A number halfway between two powers goes up, as 3 to 4 and 6 to 8, while 5 is nearer to 4.
    /// Anything below 1 becomes 1, and the top is 1 &lt;&lt; 30, the largest power of two an int
    /// can hold.
    /// </summary>
    [Theory]
    [InlineData(3, 4)]
    [InlineData(5, 4)]
    [InlineData(6, 8)]
    [InlineData(12, 16)]
    [InlineData(16, 16)]
    [InlineData(0, 1)]
    [InlineData(-7, 1)]
    [InlineData(int.MaxValue, 1 << 30)]
    public void Note_values_are_powers_of_two(int typed, int taken) => Assert.Equal(taken, ClipInfoEditorPanel.RoundTickDivisor(typed));

    /// <summary>
    /// The loop in use, 2 to 10, lends its length of 8 when one number is typed: 4 gives 4 to 12,
    /// and 36 is cut at 40. At least one bar must remain, so 90 starts at 39 and "12, 5" ends at
    /// 13.
    /// </summary>
    [Theory]
    [InlineData("4, 12", 4, 12)]
    [InlineData("4", 4, 12)]
    [InlineData("from -3", 3, 11)]
    [InlineData("90, 95", 39, 40)]
    [InlineData("12, 5", 12, 13)]
    [InlineData("99999999999", 39, 40)]
    [InlineData("36", 36, 40)]
    public void The_bars_for_the_menus_are_read_as_they_are_meant(string typed, int from, int to) =>
        Assert.Equal(new IntRange(from, to), TrackEditorGUI.ReadPreviewLoop(typed, new IntRange(2, 10), new IntRange(0, 40)));

    [Fact]
    public void No_bars_are_read_from_words_or_where_there_are_none()
    {
        Assert.Null(TrackEditorGUI.ReadPreviewLoop("chorus", new IntRange(2, 10), new IntRange(0, 40)));
        // An empty range of bars gives null even for a readable number.
        Assert.Null(TrackEditorGUI.ReadPreviewLoop("3", new IntRange(2, 10), new IntRange(0, 0)));
    }

    /// <summary>
    /// Six seconds out of 60 take 125 of 1250 pixels. At 109 pixels for 8 seconds, under 14 each,
    /// no step is offered.
    /// </summary>
    [Theory]
    [InlineData(8.0, 1250f, 1.0)]
    [InlineData(60.0, 1250f, 6.0)]
    [InlineData(8.0, 109f, null)]
    public void The_ruler_names_as_many_seconds_as_have_room(double seconds, float width, double? step) =>
        Assert.Equal(step, ClipInfoEditorPanel.GetSecondsStep(seconds, width));

    [Theory]
    [InlineData(-2, " - 00:02", -1.5, "-<mspace=0.7em>00:01.500")]
    [InlineData(4500, "75:00", 61.001, "<mspace=0.7em>01:01.001")]
    public void Times_are_written_to_the_second_and_to_the_millisecond(long second, string label, double time, string exact)
    {
        Span<char> text = stackalloc char[48];
        Assert.Equal(label, text[..ClipInfoEditorPanel.WriteSeconds(text, second)].ToString());
        Assert.Equal(exact, text[..ClipInfoEditorPanel.WritePreviewTime(text, time)].ToString());
    }

    [Fact]
    public void The_metronome_clicks_on_every_beat_and_stronger_where_a_bar_begins()
    {
        var (strong, weak) = (Click("strong"), Click("weak"));
        SoundEffectAssets.SetInstance(new SoundEffectAssets
        {
            metronomeStrong = new SoundEffect { clips = [strong] }, metronomeWeak = new SoundEffect { clips = [weak] },
        });
        var clip = TestSongs.Clip(bpm: 120);

        // From 9.6 to 10.6 seconds: the click of 9.5 still sounds, and 10 begins a bar.
        var range = new IntRange(460_800, 508_800);
        // At 48,000 samples a second and 120 beats a minute, beats lie 24,000 samples apart.
        var samples = Mix(clip, true, range);
        Assert.Equal((clip.clipAssetReference, 0.6f, range), (samples[0].clip, samples[0].volume.min, samples[0].sampleRange));
        Assert.Equal([(weak, 456_000), (strong, 480_000), (weak, 504_000)], samples.Skip(1).Select(static s => (s.preloadedClip, s.sampleRange.min)));
        // Without the metronome the song is the sole sound and keeps full volume; with it, the
        // song drops to 0.6.
        Assert.Equal(1f, Assert.Single(Mix(clip, false, range)).volume.min);
    }

    private static List<Sample> Mix(ClipInfo clip, bool hasMetronome, IntRange range)
    {
        var samples = new List<Sample>();
        TrackEditorGUI.AddClipSound(clip, hasMetronome, range, samples);
        return samples;
    }

    /// <summary>
    /// 9600 samples last 0.2 seconds, so the click begun at 9.5 reaches past 9.6, where the mixed
    /// range starts.
    /// </summary>
    private static AudioClip Click(string name) => new(name, new PcmAudio(new float[9600], 1, 48_000));
}
