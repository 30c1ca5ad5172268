namespace Composer;

/// <summary>A score that has been read: all notes of all tracks with their times.</summary>
public sealed class Song
{
    private const int HandOverBars = 2;

    public readonly Dictionary<string, string> Header = [];
    public readonly List<Track> Tracks = [];
    public readonly List<Section> Sections = [];

    /// <summary>How long the last notes may ring on.</summary>
    public double Tail => double.Parse(Header.GetValueOrDefault("tail", "3"), CultureInfo.InvariantCulture);

    public double End => Sections[^1].End;

    /// <summary>
    /// The parts that endless play strings together: long enough, and with music before and after, for two bars of each fade
    /// into the next song.
    /// </summary>
    public IEnumerable<Section> EndlessPieces => Sections.Where(s => s.Bars >= 8 && s.Chart.Count > 0
        && s.StartBar >= HandOverBars && s.StartBar + s.Bars + HandOverBars <= Sections[^1].StartBar + Sections[^1].Bars);
}
