namespace Composer.Charting;

/// <summary>
/// Where a note lies on the track. Eight columns are one turn through both colours: a note four columns away in the other
/// colour needs no turn at all.
/// </summary>
public readonly record struct Place(int Column, int Color)
{
    public const int Cycle = 8;
    public const int Edge = 3;

    public static readonly Place[] All =
        [.. from color in (int[])[0, 1] from column in Enumerable.Range(-Edge, 2 * Edge + 1) select new Place(column, color)];

    /// <summary>Where the wheel stands when it is here, in columns from blue in the middle.</summary>
    public int Angle => Column - Color * Cycle / 2;

    /// <summary>The shorter way that the wheel turns from here to there, in columns.</summary>
    public int WayTo(Place other) => (int)IEEERemainder(other.Angle - Angle, Cycle);
}
