/*
 * Reads a rectangle's sides as ranges and tests values against closed bounds; the overloads that
 * take a range unpack it for those that take two floats.
 */
namespace Brenko.Utility;

/// <summary>The extents of a rectangle, and tests of a value against a range.</summary>
public static class FloatRangeHelpers
{
    public static FloatRange GetRangeX(this Rect rect) => new(rect.xMin, rect.xMax);

    public static FloatRange GetRangeY(this Rect rect) => new(rect.yMin, rect.yMax);

    public static bool Between(float val, FloatRange range) => Between(val, range.min, range.max);

    /// <summary>
    /// Both ends count; reversed bounds or a NaN give false.
    /// </summary>
    public static bool Between(float val, float min, float max) => min <= val && val <= max;

    public static bool AlmostBetween(float val, FloatRange range, float epsilon) =>
        AlmostBetween(val, range.min, range.max, epsilon);

    /// <summary>
    /// Epsilon widens both ends: with 0.1, the bounds 0 and 1 accept 1.05.
    /// </summary>
    public static bool AlmostBetween(float val, float min, float max, float epsilon) =>
        min - epsilon <= val && val <= max + epsilon;

    public static bool ValueAlmostWithinRange(FloatRange range, float val, float epsilon) =>
        AlmostBetween(val, range, epsilon);
}
