namespace Zelk.Chart;

/// <summary>
/// From one tick to another. The ends are kept as given: a range whose end lies before its start holds nothing until
/// it is <see cref="Sanitized"/>.
/// </summary>
public struct TrackTickRange(TrackTick min, TrackTick max) : IEquatable<TrackTickRange>
{
    public TrackTick min = min;
    public TrackTick max = max;

    public TrackTickRange(TrackTick both) : this(both, both)
    {
    }

    /// <summary>Negative for an inverted range.</summary>
    public readonly TrackTick Length => max - min;

    public readonly TrackTick Center => min + Length / 2;

    public readonly TrackTickRange Sanitized => min > max ? new TrackTickRange(max, min) : this;

    public static TrackTickRange FromSeconds(FloatRange seconds) =>
        new(seconds.min.ToTrackTick(), seconds.max.ToTrackTick());

    /// <summary>The range between a tick and the one so far after it, or before it for a negative offset.</summary>
    public static TrackTickRange FromStartAndOffset(TrackTick start, TrackTick offset) =>
        offset < 0 ? new TrackTickRange(start + offset, start) : new TrackTickRange(start, start + offset);

    /// <summary>The start of one of <paramref name="count"/> near-equal parts.</summary>
    public readonly TrackTick LerpInt(long index, long count) => min + Length * index / count;

    public readonly TrackTick LerpWithFloat(float t) => TrackTick.LerpWithFloat(min, max, t);

    /// <summary>The part of the range that two fractions of it mark.</summary>
    public readonly TrackTickRange SpreadFloats(FloatRange fractions) =>
        new(LerpWithFloat(fractions.min), LerpWithFloat(fractions.max));

    public readonly bool ContainsInclusive(TrackTick tick) => min <= tick && tick <= max;

    /// <summary>Ranges that only touch, and ranges without a length, do not intersect.</summary>
    public readonly bool IntersectsWith(TrackTickRange other) =>
        Length > 0 && other.Length > 0 && min < other.max && max > other.min;

    public readonly FloatRange ToSecondsFloat() => new(min.ToSecondsFloat(), max.ToSecondsFloat());

    public static TrackTickRange operator +(TrackTickRange a, TrackTickRange b) => new(a.min + b.min, a.max + b.max);

    public static TrackTickRange operator -(TrackTickRange a, TrackTickRange b) => new(a.min - b.min, a.max - b.max);

    public static TrackTickRange operator +(TrackTickRange range, TrackTick offset) =>
        new(range.min + offset, range.max + offset);

    public static TrackTickRange operator -(TrackTickRange range, TrackTick offset) =>
        new(range.min - offset, range.max - offset);

    public static bool operator ==(TrackTickRange a, TrackTickRange b) => a.min == b.min && a.max == b.max;

    public static bool operator !=(TrackTickRange a, TrackTickRange b) => !(a == b);

    public readonly bool Equals(TrackTickRange other) => this == other;

    public override readonly bool Equals(object? obj) => obj is TrackTickRange other && this == other;

    public override readonly int GetHashCode() => HashCode.Combine(min, max);
}
