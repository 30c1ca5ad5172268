namespace Brenko.Utility;

/// <summary>
/// A place on an axis of beats or bars: a whole index and a fraction past it, which stays below 1. So it is as exact
/// at the end of a long song as at its start.
/// </summary>
public struct IndexedPosition : IEquatable<IndexedPosition>, IComparable<IndexedPosition>
{
    public const float MinValidOffset = 0f;

    /// <summary>The largest float below 1.</summary>
    public const float MaxValidOffset = 0.99999994f;

    public int index;
    public float offset;

    public IndexedPosition(int index, float offset)
    {
        this.index = index;
        this.offset = offset;
        this = Sanitized;
    }

    public static implicit operator IndexedPosition(int value) => new(value, 0f);

    public static implicit operator IndexedPosition(float value) => new(0, value);

    public static implicit operator IndexedPosition(double value)
    {
        var whole = value.FloorToInt();
        return Limited(whole, (float)(value - whole));
    }

    /// <summary>The same place with its fraction in range again.</summary>
    public readonly IndexedPosition Sanitized
    {
        get
        {
            var whole = offset.FloorToInt();
            if (whole == 0) return this;
            return Limited(index + whole, offset - whole);
        }
    }

    public readonly double AsDouble => (float)index + offset;

    /// <summary>How far <paramref name="a"/> lies after <paramref name="b"/>.</summary>
    public static float Delta(IndexedPosition a, IndexedPosition b) => a.offset - b.offset + (a.index - b.index);

    public readonly IndexedPosition Max(IndexedPosition other) => this > other ? this : other;

    public readonly IndexedPosition Min(IndexedPosition other) => this < other ? this : other;

    public readonly int FloorToInt() => index + offset.FloorToInt();

    public readonly int CeilToInt() => index + offset.CeilToInt();

    /// <summary>Exactly half way it stays at the index.</summary>
    public readonly int RoundToInt() => index + offset.RoundToInt();

    /// <summary>Whether it lies within a thousandth of a whole number, on either side.</summary>
    public readonly bool IsCloseToIndex()
    {
        var fraction = (offset - offset.Floor()).Clamp01();
        return (fraction > 0.5f ? 1f - fraction : fraction) <= MathUtils.DefaultEpsilon;
    }

    public static IndexedPosition operator +(IndexedPosition a, IndexedPosition b) =>
        new(a.index + b.index, a.offset + b.offset);

    public static IndexedPosition operator -(IndexedPosition a, IndexedPosition b) =>
        new(a.index - b.index, a.offset - b.offset);

    /// <summary>The index is scaled exactly; only the share of the offset goes through float arithmetic.</summary>
    public static IndexedPosition operator *(IndexedPosition a, Rational r)
    {
        var (whole, fraction) = r.DeconstructInteger();
        var part = new Rational(fraction.Numerator * a.index, fraction.Denominator);
        return new IndexedPosition(a.index * whole, part.AsFloat + (fraction.AsFloat + whole) * a.offset);
    }

    public static bool operator ==(IndexedPosition a, IndexedPosition b) => a.Equals(b);

    public static bool operator !=(IndexedPosition a, IndexedPosition b) => !a.Equals(b);

    public static bool operator <(IndexedPosition a, IndexedPosition b) => a.CompareTo(b) < 0;

    public static bool operator >(IndexedPosition a, IndexedPosition b) => a.CompareTo(b) > 0;

    public static bool operator <=(IndexedPosition a, IndexedPosition b) => a.CompareTo(b) <= 0;

    public static bool operator >=(IndexedPosition a, IndexedPosition b) => a.CompareTo(b) >= 0;

    public readonly int CompareTo(IndexedPosition other) => Delta(this, other).CompareTo(0f);

    public readonly bool Equals(IndexedPosition other) => index == other.index && offset.Equals(other.offset);

    public override readonly bool Equals(object? obj) => obj is IndexedPosition other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(index, offset);

    public override readonly string ToString() => offset == 0f ? $"{index}" : $"{index} + {offset}";

    /// <summary>Just below a whole number the fraction rounds up to 1, which no position may hold.</summary>
    private static IndexedPosition Limited(int index, float offset) =>
        new() { index = index, offset = offset.Clamp(MinValidOffset, MaxValidOffset) };
}
