/*
 * Builds each alignment from one bit of Across and one of Along, so that TextLayout.Align can
 * split it again with the two All masks. MidlineRight, for example, is 0x1000 | 4 = 0x1004; & 0xFF
 * gives 4 and & 0xFF00 gives 0x1000.
 */
namespace Brenko.Engine;

/// <summary>
/// Where a text stands in its rectangle. The low byte says where across it, the high one where along its height:
/// baseline, midline and capline put that line of the letters into the middle.
/// </summary>
public enum TextAlignment
{
    TopLeft = Across.Left | Along.Top,
    Top = Across.Center | Along.Top,
    TopRight = Across.Right | Along.Top,
    TopJustified = Across.Justified | Along.Top,
    TopFlush = Across.Flush | Along.Top,
    TopGeoAligned = Across.Geometry | Along.Top,

    Left = Across.Left | Along.Middle,
    Center = Across.Center | Along.Middle,
    Right = Across.Right | Along.Middle,
    Justified = Across.Justified | Along.Middle,
    Flush = Across.Flush | Along.Middle,
    CenterGeoAligned = Across.Geometry | Along.Middle,

    BottomLeft = Across.Left | Along.Bottom,
    Bottom = Across.Center | Along.Bottom,
    BottomRight = Across.Right | Along.Bottom,
    BottomJustified = Across.Justified | Along.Bottom,
    BottomFlush = Across.Flush | Along.Bottom,
    BottomGeoAligned = Across.Geometry | Along.Bottom,

    BaselineLeft = Across.Left | Along.Baseline,
    Baseline = Across.Center | Along.Baseline,
    BaselineRight = Across.Right | Along.Baseline,
    BaselineJustified = Across.Justified | Along.Baseline,
    BaselineFlush = Across.Flush | Along.Baseline,
    BaselineGeoAligned = Across.Geometry | Along.Baseline,

    MidlineLeft = Across.Left | Along.Midline,
    Midline = Across.Center | Along.Midline,
    MidlineRight = Across.Right | Along.Midline,
    MidlineJustified = Across.Justified | Along.Midline,
    MidlineFlush = Across.Flush | Along.Midline,
    MidlineGeoAligned = Across.Geometry | Along.Midline,

    CaplineLeft = Across.Left | Along.Capline,
    Capline = Across.Center | Along.Capline,
    CaplineRight = Across.Right | Along.Capline,
    CaplineJustified = Across.Justified | Along.Capline,
    CaplineFlush = Across.Flush | Along.Capline,
    CaplineGeoAligned = Across.Geometry | Along.Capline,
}

/// <summary>
/// Align compares the masked value as a whole, so two of these bits together would match no case
/// and put the text at the left.
/// </summary>
internal static class Across
{
    /// <summary>
    /// Geometry is laid out like Center, by the line's width. Left, Justified and Flush begin at
    /// the left edge; the latter two also widen the blanks.
    /// </summary>
    public const int Left = 1, Center = 2, Right = 4, Justified = 8, Flush = 16, Geometry = 32, All = 0xFF;
}

/// <summary>
/// These bits lie above Across.All, so the two halves don't overlap. A value that matches no case
/// is treated like Middle.
/// </summary>
internal static class Along
{
    public const int Top = 0x100, Middle = 0x200, Bottom = 0x400, Baseline = 0x800, Midline = 0x1000, Capline = 0x2000;
    public const int All = 0xFF00;
}
