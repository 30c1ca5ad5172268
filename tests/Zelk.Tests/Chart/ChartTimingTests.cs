using Composer.Charting;

namespace Zelk.Tests.Chart;

/// <summary>Charts ask for what is heard, at the moment at which it is heard.</summary>
public sealed class ChartTimingTests : IDisposable
{
    private const double Near = 0.01;

    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Each_note_lies_on_an_onset_and_none_does_after_a_shift()
    {
        foreach (var song in ContentSongs.In("MainSongs"))
        {
            Onsets? onsets = null;
            foreach (var chart in ContentSongs.ChartsOf(song))
            {
                onsets ??= Hear(ContentSongs.SoundFile(ContentSongs.LoadClip(chart)));
                var times = chart.Notes.Where(IsTimed).Select(static note => note.tick.ToSeconds()).ToList();
                Assert.True(times.TrueForAll(t => onsets.DistanceFrom(t) <= Near),
                    $"{chart} asks for silence at {times.Find(t => onsets.DistanceFrom(t) > Near)} s");
                Assert.True(times.Count(t => onsets.DistanceFrom(t + 0.03) <= Near) < times.Count / 10, $"{chart} fits as well when it is late");
            }
        }
    }

    /// <summary>The ends of holds, spins and scratches are let go, not struck.</summary>
    private static bool IsTimed(Note note) => !note.IsSectionContinuation && !note.IsDrumHitExtension;

    private static Onsets Hear(string file)
    {
        using var sound = AudioDecoder.Open(File.ReadAllBytes(file));
        return new Onsets(PcmAudio.ReadAll(sound).Samples, sound.Channels, sound.SampleRate);
    }
}
