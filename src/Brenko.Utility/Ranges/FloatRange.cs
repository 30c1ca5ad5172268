namespace Brenko.Utility;

/// <summary>The closed interval [min, max] in which tuned spans of values are kept.</summary>
public struct FloatRange(float min, float max) : IEquatable<FloatRange>
{
    public static readonly FloatRange ZeroToOne = new(0f, 1f);
    public static readonly FloatRange One = new(1f, 1f);

    public float min = min;
    public float max = max;

    public static FloatRange SingleValue(float value) => new(value, value);

    public static FloatRange FromCenterAndSize(float center, float size) =>
        new(center - size * 0.5f, center + size * 0.5f);

    /// <summary>Setting it moves the range and keeps its size.</summary>
    public float Center
    {
        readonly get => (min + max) * 0.5f;
        set => this = FromCenterAndSize(value, Size);
    }

    /// <summary>Setting it keeps the centre.</summary>
    public float Size
    {
        readonly get => max - min;
        set => this = FromCenterAndSize(Center, value);
    }

    public readonly FloatRange WithSize(float size) => FromCenterAndSize(Center, size);

    /// <summary>The range with its ends in order.</summary>
    public readonly FloatRange Sanitized => min > max ? new FloatRange(max, min) : this;

    public readonly bool IsAbout(FloatRange b) => IsAbout(b.min, b.max);

    public readonly bool IsAbout(float otherMin, float otherMax) =>
        MathF.Abs(min - otherMin) <= MathUtils.DefaultEpsilon && MathF.Abs(max - otherMax) <= MathUtils.DefaultEpsilon;

    public readonly bool ValueIsInRange(float value) => min <= value && value <= max;

    public readonly float DistanceToValue(float value)
    {
        if (value < min) return min - value;
        return value > max ? value - max : 0f;
    }

    /// <summary>Ranges that only touch, and ranges without a size, do not intersect.</summary>
    public readonly bool IntersectsWith(FloatRange rangeB) =>
        Size > 0f && rangeB.Size > 0f && rangeB.max > min && max > rangeB.min;

    /// <summary>The part inside another range; reversed when the two do not overlap.</summary>
    public readonly FloatRange Clamp(FloatRange clampRange) => new(
        clampRange.min > min ? clampRange.min : min,
        clampRange.max < max ? clampRange.max : max);

    /// <summary>Both ends rounded to the nearest whole number, halves to even.</summary>
    public readonly IntRange RoundToInt() => new(min.RoundToInt(), max.RoundToInt());

    /// <summary>The smallest index range that covers this one.</summary>
    public readonly IntRange FloorCeilToInt() => new(min.FloorToInt(), max.CeilToInt());

    public static FloatRange Lerp(FloatRange a, FloatRange b, float t) =>
        new(MathUtils.LerpClamped(a.min, b.min, t), MathUtils.LerpClamped(a.max, b.max, t));

    public static FloatRange operator *(FloatRange range, float factor) => new(range.min * factor, range.max * factor);

    public static FloatRange operator *(FloatRange a, FloatRange b) => new(a.min * b.min, a.max * b.max);

    public static FloatRange operator /(FloatRange range, float divisor) =>
        new(range.min / divisor, range.max / divisor);

    public static FloatRange operator +(FloatRange range, float offset) => new(range.min + offset, range.max + offset);

    public static FloatRange operator +(FloatRange a, FloatRange b) => new(a.min + b.min, a.max + b.max);

    public static FloatRange operator -(FloatRange range, float offset) => new(range.min - offset, range.max - offset);

    public static bool operator ==(FloatRange a, FloatRange b) => a.min == b.min && a.max == b.max;

    public static bool operator !=(FloatRange a, FloatRange b) => !(a == b);

    /// <summary>Unlike <c>==</c>, two ends that are not a number count as equal.</summary>
    public readonly bool Equals(FloatRange other) => min.Equals(other.min) && max.Equals(other.max);

    public override readonly bool Equals(object? obj) => obj is FloatRange other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(min, max);
}
