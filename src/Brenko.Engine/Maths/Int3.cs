/*
 * Holds three ints that add, subtract and compare component by component, and that pass as a
 * Vector3 without a cast.
 */
namespace Brenko.Engine;

public struct Int3(int x, int y, int z) : IEquatable<Int3>
{
    public int x = x, y = y, z = z;

    public static Int3 operator +(Int3 a, Int3 b) => new(a.x + b.x, a.y + b.y, a.z + b.z);
    public static Int3 operator -(Int3 a, Int3 b) => new(a.x - b.x, a.y - b.y, a.z - b.z);
    public static bool operator ==(Int3 a, Int3 b) => a.Equals(b);
    public static bool operator !=(Int3 a, Int3 b) => !a.Equals(b);

    public static implicit operator Vector3(Int3 v) => new(v.x, v.y, v.z);

    public readonly bool Equals(Int3 o) => x == o.x && y == o.y && z == o.z;
    public override readonly bool Equals(object? o) => o is Int3 v && Equals(v);
    /// <summary>
    /// Uses the same fields as Equals, so equal values hash alike; HashCode is seeded per process,
    /// so never store the result.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(x, y, z);
    public override readonly string ToString() => $"({x}, {y}, {z})";
}
