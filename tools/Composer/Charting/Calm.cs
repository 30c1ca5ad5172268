namespace Composer.Charting;

/// <summary>Where the music is calm, hands are calm, too: they get more room between notes.</summary>
public sealed class Calm(Song song, Recording sound)
{
    /// <summary>As full as this the music leaves notes the room that a player of this skill needs, and no more.</summary>
    private const double Full = 0.9;
    private const double Stretch = 1.2;
    private const double Most = 1.7;

    /// <summary>What notes need between them where the music is fullest, as a factor.</summary>
    public const double Least = 0.9;

    /// <summary>A part leads to the next one if that is so much fuller.</summary>
    private const double Rise = 0.1;

    /// <summary>What notes need between them, as a factor.</summary>
    public double RoomAt(double time, Section section)
    {
        var fullness = FullnessOf(section);
        var index = song.Sections.IndexOf(section) + 1;
        var rise = index < song.Sections.Count ? FullnessOf(song.Sections[index]) - fullness : 0;
        // From its middle on it grows.
        if (rise > Rise)
            fullness += rise * Max(0, 2 * (time - section.Start) / (section.End - section.Start) - 1);
        return Clamp(1 + Stretch * (Full - fullness), Least, Most);
    }

    /// <summary>A chorus is a chorus, even if it begins alone: parts of one name count as the loudest of them.</summary>
    private double FullnessOf(Section section) =>
        song.Sections.Where(s => s.Kind == section.Kind).Max(sound.FullnessOf);
}
