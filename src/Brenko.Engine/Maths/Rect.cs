/*
 * Stores one corner and a size and works out the other edges on demand, so changing x or y moves
 * the whole rectangle. Contains, Overlaps and Intersect build on those edges and expect a width
 * and height that are not negative. Equality goes by the four stored fields.
 */
namespace Brenko.Engine;

/// <summary>A rectangle by its lower left corner and its size; y grows upward.</summary>
public struct Rect(float x, float y, float width, float height) : IEquatable<Rect>
{
    public float x = x, y = y, width = width, height = height;

    public Rect(Vector2 position, Vector2 size) : this(position.X, position.Y, size.X, size.Y) { }

    public static Rect MinMax(float xMin, float yMin, float xMax, float yMax) =>
        new(xMin, yMin, xMax - xMin, yMax - yMin);

    public readonly float xMin => x;
    public readonly float yMin => y;
    public readonly float xMax => x + width;
    public readonly float yMax => y + height;
    public readonly Vector2 Position => new(x, y);
    public readonly Vector2 Size => new(width, height);
    public readonly Vector2 Center => new(x + width * 0.5f, y + height * 0.5f);
    public readonly Vector2 Min => new(x, y);
    public readonly Vector2 Max => new(xMax, yMax);

    /// <summary>
    /// Upper edges are left out, so a point on the border of two adjoining rectangles belongs to
    /// just one.
    /// </summary>
    public readonly bool Contains(Vector2 p) => p.X >= xMin && p.X < xMax && p.Y >= yMin && p.Y < yMax;

    /// <summary>
    /// Strict comparisons: rectangles that merely share an edge do not overlap.
    /// </summary>
    public readonly bool Overlaps(Rect o) => o.xMax > xMin && o.xMin < xMax && o.yMax > yMin && o.yMin < yMax;

    /// <summary>What both cover; of no size when they do not meet.</summary>
    public readonly Rect Intersect(Rect o)
    {
        float left = MathF.Max(xMin, o.xMin), bottom = MathF.Max(yMin, o.yMin);
        // The outer Max stops the size from going negative: x from 0 to 2 against 5 to 6 gives
        // left 5, right Max(5, 2) = 5 and width 0.
        return MinMax(left, bottom, MathF.Max(left, MathF.Min(xMax, o.xMax)), MathF.Max(bottom, MathF.Min(yMax, o.yMax)));
    }

    /// <summary>The point at these shares of width and height.</summary>
    public readonly Vector2 PointAt(Vector2 normalized) => new(x + width * normalized.X, y + height * normalized.Y);

    public static bool operator ==(Rect a, Rect b) => a.Equals(b);
    public static bool operator !=(Rect a, Rect b) => !a.Equals(b);

    /// <summary>
    /// Unlike ==, float.Equals takes NaN as equal to NaN, so a rectangle equals itself whatever it
    /// holds.
    /// </summary>
    public readonly bool Equals(Rect o) =>
        x.Equals(o.x) && y.Equals(o.y) && width.Equals(o.width) && height.Equals(o.height);

    public override readonly bool Equals(object? o) => o is Rect r && Equals(r);
    public override readonly int GetHashCode() => HashCode.Combine(x, y, width, height);
    public override readonly string ToString() => $"({x}, {y}, {width} x {height})";
}
