using Composer.Charting;

namespace Zelk.Tests.Chart;

/// <summary>Charts ask for what is heard, at the moment at which it is heard.</summary>
public sealed class ChartTimingTests : IDisposable
{
    private const double Near = 0.01;
    private const double Shift = 0.03;

    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Each_note_lies_on_an_onset_and_none_does_after_a_shift()
    {
        var songs = ContentSongs.In("MainSongs").Select(static song => ContentSongs.ChartsOf(song).ToList()).ToList();
        var files = songs.ConvertAll(static charts => ContentSongs.SoundFile(ContentSongs.LoadClip(charts[0])));
        var faults = songs.Zip(files).AsParallel().SelectMany(static song => Check(song.First, Hear(song.Second))).ToList();
        Assert.Empty(faults);
    }

    private static List<string> Check(List<TrackData> charts, Onsets onsets)
    {
        var faults = new List<string>();
        foreach (var chart in charts)
        {
            var times = chart.Notes.Where(IsTimed).Select(static note => note.tick.ToSeconds()).ToList();
            var silent = times.FindAll(t => onsets.DistanceFrom(t) > Near);
            if (silent.Count > 0) faults.Add($"{chart.Name} asks for silence at {silent[0]:0.000} s and {silent.Count - 1} other places");
            if (times.Count(t => onsets.DistanceFrom(t + Shift) <= Near) > times.Count / 10) faults.Add($"{chart.Name} fits as well when it is late");
        }
        return faults;
    }

    /// <summary>The ends of holds, spins and scratches are let go, not struck.</summary>
    private static bool IsTimed(Note note) => !note.IsSectionContinuation && !note.IsDrumHitExtension;

    private static Onsets Hear(string file)
    {
        using var sound = AudioDecoder.Open(File.ReadAllBytes(file));
        return new Onsets(PcmAudio.ReadAll(sound).Samples, sound.Channels, sound.SampleRate);
    }
}
