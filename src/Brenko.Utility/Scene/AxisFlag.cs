namespace Brenko.Utility;

/// <summary>The parts of a vector that an operation may change.</summary>
[Flags]
public enum AxisFlag
{
    None = 0,
    X = 1,
    Y = 2,
    Z = 4,
    XY = X | Y,
    All = X | Y | Z,
}
