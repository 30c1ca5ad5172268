/*
 * Pairs two ints with arithmetic by component and equality by value, which makes it usable as a
 * dictionary key.
 */
namespace Brenko.Engine;

public struct Int2(int x, int y) : IEquatable<Int2>
{
    public int x = x, y = y;

    public static Int2 operator +(Int2 a, Int2 b) => new(a.x + b.x, a.y + b.y);
    public static Int2 operator -(Int2 a, Int2 b) => new(a.x - b.x, a.y - b.y);
    public static Int2 operator *(Int2 a, int b) => new(a.x * b, a.y * b);
    public static bool operator ==(Int2 a, Int2 b) => a.Equals(b);
    public static bool operator !=(Int2 a, Int2 b) => !a.Equals(b);

    /// <summary>
    /// Needs no cast, although a float holds each whole number exactly only up to 16777216; larger
    /// coordinates may be rounded.
    /// </summary>
    public static implicit operator Vector2(Int2 v) => new(v.x, v.y);

    public readonly bool Equals(Int2 o) => x == o.x && y == o.y;
    public override readonly bool Equals(object? o) => o is Int2 v && Equals(v);
    public override readonly int GetHashCode() => HashCode.Combine(x, y);
    public override readonly string ToString() => $"({x}, {y})";
}
