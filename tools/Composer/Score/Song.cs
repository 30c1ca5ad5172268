namespace Composer;

/// <summary>A score that has been read: all notes of all tracks with their times.</summary>
public sealed class Song
{
    public readonly Dictionary<string, string> Header = [];
    public readonly List<Track> Tracks = [];
    public readonly List<Section> Sections = [];

    /// <summary>How long the last notes may ring on.</summary>
    public double Tail => double.Parse(Header.GetValueOrDefault("tail", "3"), CultureInfo.InvariantCulture);

    public double End => Sections[^1].End;
}
