namespace Brenko.Engine;

/// <summary>Space along the inner edges of a rectangle.</summary>
public struct Margins(int left, int right, int top, int bottom) : IEquatable<Margins>
{
    public int left = left, right = right, top = top, bottom = bottom;

    public Margins(int all) : this(all, all, all, all) { }

    /// <summary>Both sides of an axis together.</summary>
    public readonly int Along(int axis) => axis == 0 ? left + right : top + bottom;

    public readonly bool Equals(Margins o) => left == o.left && right == o.right && top == o.top && bottom == o.bottom;
    public override readonly bool Equals(object? o) => o is Margins m && Equals(m);
    public override readonly int GetHashCode() => HashCode.Combine(left, right, top, bottom);
}
