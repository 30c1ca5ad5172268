/*
 * Each value is an index into TessellationPattern.Patterns, so both orders must agree.
 */
namespace Zelk.Backgrounds;

public enum TessellationPatternType
{
    Square = 0,
    Triangle = 1,
    Hexagon = 2,
    SquareSmooth = 3,
    TriangleSmooth = 4,
}
