/*
 * Stores a colour as four bytes that compare, hash and print by value; a Color comes in only
 * through an explicit cast, since clamping and rounding lose detail.
 */
namespace Brenko.Engine;

/// <summary>A colour of four bytes: pixels, vertices, and palette positions that only look like colours.</summary>
public struct Color32(byte r, byte g, byte b, byte a = 255) : IEquatable<Color32>
{
    public byte r = r, g = g, b = b, a = a;

    public static Color32 White => new(255, 255, 255);

    public static explicit operator Color32(Color c) =>
        new(Numbers.ToByte(c.r), Numbers.ToByte(c.g), Numbers.ToByte(c.b), Numbers.ToByte(c.a));

    public static bool operator ==(Color32 a, Color32 b) => a.Equals(b);
    public static bool operator !=(Color32 a, Color32 b) => !a.Equals(b);

    public readonly bool Equals(Color32 o) => r == o.r && g == o.g && b == o.b && a == o.a;
    public override readonly bool Equals(object? o) => o is Color32 c && Equals(c);
    /// <summary>
    /// Packs the bytes into one int with red lowest, so different colours never share a hash: (1,
    /// 2, 0, 0) gives 1 + 512 = 513.
    /// </summary>
    public override readonly int GetHashCode() => r | g << 8 | b << 16 | a << 24;
    public override readonly string ToString() => $"({r}, {g}, {b}, {a})";
}
