namespace Composer;

/// <summary>
/// What voices give to the player's hands in a section: "lead tune", "clap beats normal", "rise spin".
/// </summary>
/// <param name="From">The difficulty from which on they do, 0 for the easiest.</param>
/// <param name="To">The last one on which they do.</param>
public sealed record ChartPart(IReadOnlyList<Track> Voices, ChartRole Role, int From, int To)
{
    public static readonly string[] Levels = ["easy", "normal", "hard", "expert", "zu", "zirizu"];
}
