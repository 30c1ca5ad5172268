/*
 * Measures the sound files of the main songs and compares them with their charts. The test loads
 * the charts and one clip per song, then runs Check on the songs in parallel. Check reads the
 * sound, collects faults in loudness and silence, looks for holes around the endless pieces, and
 * compares note times with the onsets found. Faults are gathered as text rather than asserted one
 * by one, so a failure lists them together.
 */
using Composer;
using Composer.Charting;
using Note = Zelk.Chart.Note;

namespace Zelk.Tests.Chart;

/// <summary>
/// What is measured in the sound of each song: how loud it is, and that its charts ask for what is heard.
/// </summary>
public sealed class ChartTimingTests : IDisposable
{
    /// <summary>
    /// In seconds: a note may lie up to 10 ms from an onset.
    /// </summary>
    private const double Near = 0.01;
    private const double Shift = 0.03;
    /// <summary>
    /// In bars: the length looked at before a piece begins and after it ends.
    /// </summary>
    private const int HandOverBars = 2;
    private const double LongestHole = 0.1;

    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Each_note_lies_on_an_onset_and_no_song_is_louder_than_others()
    {
        // ToList finishes the loading of clips one after the other here; only the measuring below
        // is parallel.
        var songs = ContentSongs.In("MainSongs").Select(static song =>
        {
            var charts = ContentSongs.ChartsOf(song).ToList();
            return (charts, clip: ContentSongs.LoadClip(charts[0]), pieces: song.endlessModeClipBarRanges!);
        }).ToList();
        Assert.All(songs, static song => Assert.NotEmpty(song.pieces));
        Assert.Empty(songs.AsParallel().SelectMany(static song => Check(song.charts, song.clip, song.pieces)).ToList());
    }

    private static List<string> Check(List<TrackData> charts, ClipInfo clip, TrackInfo.EndlessClipBarRange[] pieces)
    {
        var sound = OggFile.Read(ContentSongs.SoundFile(clip));
        var faults = CheckSound(sound, charts[0].Name);
        // For a piece from bar 16 to 32 these are bars 14 to 16 and 32 to 34.
        foreach (var bars in pieces.Select(static piece => piece.clipBarRange))
            if (!SoundsAround(sound, clip, bars.min - HandOverBars) || !SoundsAround(sound, clip, bars.max))
                faults.Add($"{charts[0].Name} leaves a hole where endless play comes to bar {bars.min} or leaves bar {bars.max}");
        var onsets = new Onsets(sound);
        foreach (var chart in charts)
        {
            var times = chart.Notes.Where(IsTimed).Select(static note => note.tick.ToSeconds()).ToList();
            var silent = times.FindAll(t => onsets.DistanceFrom(t) > Near);
            if (silent.Count > 0) faults.Add($"{chart.Name} asks {silent.Count} times for silence, first at {silent[0]:0.000} s");
            // A check of the measure itself: if over a tenth of the notes also find an onset 30 ms
            // later, onsets are so dense that lying on one proves little.
            if (times.Count(t => onsets.DistanceFrom(t + Shift) <= Near) > times.Count / 10)
                faults.Add($"{chart.Name} fits as well when it is late");
        }
        return faults;
    }

    /// <summary>One song fades into the next over some bars, in which neither may be silent.</summary>
    private static bool SoundsAround(StereoBuffer sound, ClipInfo clip, int bar)
    {
        const float Silence = 0.01f;
        var (start, end) = (StereoBuffer.Frames(clip.GetTimeAtBar(bar)), StereoBuffer.Frames(clip.GetTimeAtBar(bar + HandOverBars)));
        // A piece that starts at bar 0 or 1 has no two bars before it and fails here, as does one
        // whose following bars run past the end of the sound.
        if (bar < 0 || end > sound.Length) return false;
        // Starting from the first frame makes silence at the very beginning count towards a hole.
        var lastHeard = start;
        for (var i = start; i < end; i++)
        {
            if (MathF.Abs(sound.Left[i]) > Silence) lastHeard = i;
            if (i - lastHeard > StereoBuffer.Rate * LongestHole) return false;
        }
        return true;
    }

    private static List<string> CheckSound(StereoBuffer sound, string name)
    {
        const float Silence = 0.003f;
        var (quiet, longestQuiet) = (0, 0);
        for (var i = 0; i < sound.Length; i++)
        {
            // Counts frames in a row in which both channels are quiet; one louder sample in either
            // starts it again at 0.
            quiet = MathF.Max(MathF.Abs(sound.Left[i]), MathF.Abs(sound.Right[i])) < Silence ? quiet + 1 : 0;
            longestQuiet = Math.Max(longestQuiet, quiet);
        }
        var faults = new List<string>();
        // Allowed are -15 to -13 LUFS.
        if (Math.Abs(Loudness.Measure(sound) + 14) > 1) faults.Add($"{name} has {Loudness.Measure(sound):0.0} LUFS");
        // -1 dB is a factor of about 0.89.
        if (Loudness.TruePeak(sound) > 0.89) faults.Add($"{name} has peaks above -1 dB");
        if (longestQuiet > StereoBuffer.Rate) faults.Add($"{name} is silent for more than a second");
        // The average of a sound without offset is close to 0.
        if (Math.Abs(sound.Left.Average()) > 0.001) faults.Add($"{name} leans to one side of zero");
        return faults;
    }

    /// <summary>The ends of holds, spins and scratches are let go, not struck.</summary>
    private static bool IsTimed(Note note) => !note.IsSectionContinuation && !note.IsDrumHitExtension;
}
