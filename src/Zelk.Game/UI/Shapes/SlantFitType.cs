namespace Zelk.UI;

/// <summary>How a slanted shape stands in its rectangle.</summary>
public enum SlantFitType
{
    /// <summary>The slopes lean out of it.</summary>
    FitOutside = 0,

    /// <summary>The whole shape stays in it.</summary>
    FitInside = 1,

    /// <summary>The lower edge is as wide as the rectangle, or the upper one.</summary>
    FromBottom = 2,
    FromTop = 3,
}
