using Composer;
using Composer.Charting;
using Note = Zelk.Chart.Note;

namespace Zelk.Tests.Chart;

/// <summary>
/// What is measured in the sound of each song: how loud it is, and that its charts ask for what is heard.
/// </summary>
public sealed class ChartTimingTests : IDisposable
{
    private const double Near = 0.01;
    private const double Shift = 0.03;

    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Each_note_lies_on_an_onset_and_no_song_is_louder_than_others()
    {
        var songs = ContentSongs.In("MainSongs").Select(static song => ContentSongs.ChartsOf(song).ToList()).ToList();
        var files = songs.ConvertAll(static charts => ContentSongs.SoundFile(ContentSongs.LoadClip(charts[0])));
        Assert.Empty(songs.Zip(files).AsParallel().SelectMany(static song => Check(song.First, song.Second)).ToList());
    }

    private static List<string> Check(List<TrackData> charts, string file)
    {
        using var decoder = AudioDecoder.Open(File.ReadAllBytes(file));
        var sound = PcmAudio.ReadAll(decoder);
        var faults = CheckSound(sound, charts[0].Name);
        var onsets = new Onsets(sound.Samples, sound.Channels, sound.SampleRate);
        foreach (var chart in charts)
        {
            var times = chart.Notes.Where(IsTimed).Select(static note => note.tick.ToSeconds()).ToList();
            var silent = times.FindAll(t => onsets.DistanceFrom(t) > Near);
            if (silent.Count > 0) faults.Add($"{chart.Name} asks {silent.Count} times for silence, first at {silent[0]:0.000} s");
            if (times.Count(t => onsets.DistanceFrom(t + Shift) <= Near) > times.Count / 10)
                faults.Add($"{chart.Name} fits as well when it is late");
        }
        return faults;
    }

    private static List<string> CheckSound(PcmAudio sound, string name)
    {
        const float Silence = 0.003f;
        var stereo = new StereoBuffer(sound.Frames);
        var (quiet, longestQuiet) = (0, 0);
        for (var i = 0; i < sound.Frames; i++)
        {
            (stereo.Left[i], stereo.Right[i]) = (sound.Samples[i * 2], sound.Samples[i * 2 + 1]);
            quiet = MathF.Max(MathF.Abs(stereo.Left[i]), MathF.Abs(stereo.Right[i])) < Silence ? quiet + 1 : 0;
            longestQuiet = Math.Max(longestQuiet, quiet);
        }
        var faults = new List<string>();
        if (Math.Abs(Loudness.Measure(stereo) + 14) > 1) faults.Add($"{name} has {Loudness.Measure(stereo):0.0} LUFS");
        if (Loudness.TruePeak(stereo) > 0.89) faults.Add($"{name} has peaks above -1 dB");
        if (longestQuiet > sound.SampleRate) faults.Add($"{name} is silent for more than a second");
        if (Math.Abs(stereo.Left.Average()) > 0.001) faults.Add($"{name} leans to one side of zero");
        return faults;
    }

    /// <summary>The ends of holds, spins and scratches are let go, not struck.</summary>
    private static bool IsTimed(Note note) => !note.IsSectionContinuation && !note.IsDrumHitExtension;
}
