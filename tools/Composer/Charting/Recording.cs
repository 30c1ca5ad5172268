namespace Composer.Charting;

/// <summary>Finished music, as players hear it: charts, path and places follow what sounds, not what was written.</summary>
public sealed class Recording
{
    private readonly Dictionary<Section, double> _levels;

    public Recording(string file, Song song)
    {
        Sound = OggFile.Read(file);
        Onsets = new Onsets(Sound);
        _levels = song.Sections.ToDictionary(static s => s, Measure);
    }

    public StereoBuffer Sound { get; }

    /// <summary>In seconds.</summary>
    public double Length => (double)Sound.Length / StereoBuffer.Rate;

    public Onsets Onsets { get; }

    /// <summary>How loud a part is beside the loudest one, from 0 to 1.</summary>
    public double FullnessOf(Section section) => Pow(10, (_levels[section] - _levels.Values.Max()) / 20);

    private double Measure(Section section)
    {
        var start = Min(StereoBuffer.Frames(section.Start), Sound.Length);
        return Loudness.Measure(Sound.Cut(start, Min(StereoBuffer.Frames(section.End), Sound.Length) - start));
    }
}
