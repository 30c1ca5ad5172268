namespace Brenko.Utility;

/// <summary>
/// The half-open range [min, max) in which everything that goes by index is held and walked:
/// <c>foreach (var i in range)</c> allocates nothing. Any pair is stored as it is; a reversed one counts as empty.
/// </summary>
public partial struct IntRange : IEquatable<IntRange>, IComparable<IntRange>
{
    public int min;
    public int max;

    public IntRange(int value) : this(value, value)
    {
    }

    public IntRange(int min, int max)
    {
        this.min = min;
        this.max = max;
    }

    public static implicit operator IntRange((int min, int max) ends) => new(ends.min, ends.max);

    public static IntRange FromCount(int count) => new(0, count);

    public static IntRange FromStartAndCount(int start, int count) => new(start, start + count);

    /// <summary>Negative for a reversed range.</summary>
    public readonly int Length => max - min;

    public readonly int Center => (min + max) / 2;

    /// <summary>The index at a position from the start or from the end: <c>range[^1]</c> is the last one.</summary>
    public readonly int this[Index position] => position.IsFromEnd ? max - position.Value : min + position.Value;

    /// <summary>The range with its ends in order.</summary>
    public readonly IntRange Sanitized => min <= max ? this : new IntRange(max, min);

    /// <summary>Puts the ends in order; true when they already were.</summary>
    public bool Sanitize()
    {
        if (min <= max) return true;
        (min, max) = (max, min);
        return false;
    }

    /// <summary>The part inside another range; reversed when the two do not overlap.</summary>
    public readonly IntRange Clamp(IntRange clampRange) =>
        new(Math.Max(min, clampRange.min), Math.Min(max, clampRange.max));

    public readonly IntRange ClampMax(int value) => new(min, Math.Min(max, value));

    public readonly IntRange ClampMin(int value) => new(Math.Max(min, value), max);

    public readonly int LerpInt(int index, int count) => min + MathUtils.DivideOrZero(Length * index, count);

    /// <summary>One of <paramref name="count"/> near-equal parts that together cover the range.</summary>
    public readonly IntRange GetPortion(int index, int count) => new(LerpInt(index, count), LerpInt(index + 1, count));

    /// <summary>The smallest range that holds both; an empty one adds nothing.</summary>
    public readonly IntRange GrowToInclude(IntRange range)
    {
        if (range.Length <= 0) return this;
        if (Length <= 0) return range;
        return new IntRange(Math.Min(min, range.min), Math.Max(max, range.max));
    }

    /// <summary>The same hull, with the indexes it gained below and above the old range.</summary>
    public readonly IntRange GrowToInclude(IntRange range, out RangePair startEndRanges)
    {
        var grown = GrowToInclude(range);
        startEndRanges = Length > 0
            ? new RangePair(new IntRange(grown.min, min), new IntRange(max, grown.max))
            : new RangePair(new IntRange(range.min), range);
        return grown;
    }

    public readonly IntRange GrowToInclude(int index) =>
        min == max ? new IntRange(index, index + 1) : new IntRange(Math.Min(min, index), Math.Max(max, index + 1));

    public readonly bool IntersectsWith(IntRange rangeB) =>
        Length > 0 && rangeB.Length > 0 && rangeB.max > min && max > rangeB.min;

    public static bool EqualOrBothZeroLength(IntRange a, IntRange b) => a == b || (a.min == a.max && b.min == b.max);

    public static IntRange operator +(IntRange range, int offset) => new(range.min + offset, range.max + offset);

    public static IntRange operator -(IntRange range, int offset) => new(range.min - offset, range.max - offset);

    public static IntRange operator +(IntRange a, IntRange b) => new(a.min + b.min, a.max + b.max);

    public static bool operator ==(IntRange a, IntRange b) => a.min == b.min && a.max == b.max;

    public static bool operator !=(IntRange a, IntRange b) => !(a == b);

    public readonly bool Equals(IntRange other) => this == other;

    public override readonly bool Equals(object? obj) => obj is IntRange other && this == other;

    public override readonly int GetHashCode() => HashCode.Combine(min, max);

    public readonly int CompareTo(IntRange other)
    {
        var byMin = min.CompareTo(other.min);
        return byMin != 0 ? byMin : max.CompareTo(other.max);
    }

    public override readonly string ToString() => $"[{min}, {max}]";

    public readonly Enumerator GetEnumerator() => new(this);

    public readonly Enumerator GetEnumerator(int direction) => new(this, direction);
}
