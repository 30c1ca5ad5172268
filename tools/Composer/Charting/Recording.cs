using Brenko.Engine;
using GameSystems.TrackPlayback;

namespace Composer.Charting;

/// <summary>Finished music, as players hear it: charts, path and places follow what sounds, not what was written.</summary>
public sealed class Recording
{
    private readonly Dictionary<Section, double> _levels;

    public Recording(string file, Song song)
    {
        using var sound = AudioDecoder.Open(File.ReadAllBytes(file));
        Length = (double)sound.Frames / sound.SampleRate;
        var samples = PcmAudio.ReadAll(sound).Samples;
        Onsets = new Onsets(samples, sound.Channels, sound.SampleRate);
        _levels = song.Sections.ToDictionary(static s => s, s => Measure(samples, sound.Channels, s));
    }

    /// <summary>In seconds.</summary>
    public double Length { get; }

    public Onsets Onsets { get; }

    /// <summary>How loud a part is beside the loudest one, from 0 to 1.</summary>
    public double FullnessOf(Section section) => Pow(10, (_levels[section] - _levels.Values.Max()) / 20);

    private static double Measure(float[] samples, int channels, Section section)
    {
        var (first, end) = (StereoBuffer.Frames(section.Start), Min(StereoBuffer.Frames(section.End), samples.Length / channels));
        var part = new StereoBuffer(Max(end - first, 0));
        for (var i = 0; i < part.Length; i++)
            (part.Left[i], part.Right[i]) = (samples[(first + i) * channels], samples[(first + i + 1) * channels - 1]);
        return Loudness.Measure(part);
    }
}
