/*
 * Describes a block of grid cells by its lowest corner and its size, with upper edges computed on
 * demand and equality over the four fields.
 */
namespace Brenko.Engine;

/// <summary>A rectangle of whole cells: the lower edges belong to it, the upper ones do not.</summary>
public struct RectInt(int x, int y, int width, int height) : IEquatable<RectInt>
{
    public int x = x, y = y, width = width, height = height;

    public readonly int xMax => x + width;
    public readonly int yMax => y + height;

    /// <summary>
    /// With x = 2 and width 3, columns 2, 3 and 4 are inside and 5 is not; a size of 0 contains
    /// nothing.
    /// </summary>
    public readonly bool Contains(Int2 p) => p.x >= x && p.x < xMax && p.y >= y && p.y < yMax;

    public static bool operator ==(RectInt a, RectInt b) => a.Equals(b);
    public static bool operator !=(RectInt a, RectInt b) => !a.Equals(b);

    public readonly bool Equals(RectInt o) => x == o.x && y == o.y && width == o.width && height == o.height;
    public override readonly bool Equals(object? o) => o is RectInt r && Equals(r);
    public override readonly int GetHashCode() => HashCode.Combine(x, y, width, height);
    public override readonly string ToString() => $"({x}, {y}, {width} x {height})";
}
