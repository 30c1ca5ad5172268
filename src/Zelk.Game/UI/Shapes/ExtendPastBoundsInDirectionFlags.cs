namespace Zelk.UI;

/// <summary>Sides on which a shape goes on past its rectangle, which cuts it straight there.</summary>
[Flags]
public enum ExtendPastBoundsInDirectionFlags
{
    None = 0,
    Top = 1,
    Bottom = 2,
    Left = 4,
    Right = 8,
}
