/*
 * Wraps a long count of ticks in a small value type, so that a time cannot be mistaken for seconds
 * or a plain number. Factories such as FromSeconds and FromTimeSpan lead into ticks, the To
 * methods lead back out, and arithmetic in between stays in whole ticks. Operators return new
 * values and leave their operands as they were. A bare long is taken as ticks wherever it meets a
 * TrackTick, but turning one into the other needs a cast or a constructor. The default value
 * equals Zero.
 */
namespace Zelk.Chart;

/// <summary>
/// The one time of charts, play, drawing and editing: a whole count of 1/100,000 s, so that times compare exactly and
/// stay as precise at the end of a long song as at its start.
/// </summary>
public struct TrackTick(long value) : IEquatable<TrackTick>, IEquatable<long>, IComparable<TrackTick>,
    IComparable<long>
{
    public static readonly TrackTick Zero = new(0);
    public static readonly TrackTick OneSecond = new(Note.TicksPerSecond);
    public static readonly TrackTick OneDecisecond = new(Note.TicksPerTenths);
    /// <summary>
    /// A hundredth of a second, or 1,000 ticks. It has to stay above CloseNoteRange, which copies
    /// it: static fields are initialised in the order in which they are written.
    /// </summary>
    public static readonly TrackTick OneSemisecond = new(Note.TicksPerHundredths);
    public static readonly TrackTick OneMilisecond = new(Note.TicksPerMillisecond);

    /// <summary>Notes that lie closer together than this belong to one moment.</summary>
    public static readonly TrackTick CloseNoteRange = OneSemisecond;

    public static readonly TrackTick MaxValue = new(long.MaxValue);
    public static readonly TrackTick MinValue = new(long.MinValue);

    public long value = value;

    public readonly long LongValue => value;

    public readonly int SignInt => Math.Sign(value);

    public static TrackTick FromSeconds(double seconds) => new(Note.SecondsToTicksFromDouble(seconds));

    public static TrackTick FromMilliseconds(long milliseconds) => new(milliseconds * Note.TicksPerMillisecond);

    /// <summary>From the 100 ns units in which dates are counted.</summary>
    public static TrackTick FromDateTicks(long dateTicks) => new(dateTicks / Note.TicksPerDateTick);

    /// <summary>
    /// A TimeSpan counts 10,000,000 units a second and a tick is 1/100,000 s, so 100 units make one
    /// tick; what is left over is cut off.
    /// </summary>
    public static TrackTick FromTimeSpan(TimeSpan span) => FromDateTicks(span.Ticks);

    public readonly double ToSeconds() => Note.TicksToSecondsDouble(value);

    /// <summary>
    /// A float is coarser than a tick in long songs: near 1,000 s its steps are about 0.00006 s, or
    /// six ticks. Calculations that lead back to ticks should use ToSeconds.
    /// </summary>
    public readonly float ToSecondsFloat() => Note.TicksToSeconds(value);

    /// <summary>
    /// Whole seconds, cut toward zero: 199,999 ticks give 1 and -50,000 give 0.
    /// </summary>
    public readonly int ToSecondsInt() => (int)(value / Note.TicksPerSecond);

    public readonly long ToMilliseconds() => value / Note.TicksPerMillisecond;

    public readonly TrackTick Abs() => new(value < 0 ? -value : value);

    public readonly TrackTick Min(TrackTick other) => value < other.value ? this : other;

    public readonly TrackTick Max(TrackTick other) => value > other.value ? this : other;

    /// <summary>
    /// The lower bound is applied last and so wins if the bounds are inverted: 5 clamped to min 10
    /// and max 3 becomes 3, then 10.
    /// </summary>
    public readonly TrackTick Clamp(TrackTick min, TrackTick max) => Min(max).Max(min);

    public readonly TrackTick Clamp(TrackTickRange range) => Clamp(range.min, range.max);

    /// <summary>
    /// The limit itself is outside: ticks 999 apart are close, ticks 1,000 apart are not.
    /// </summary>
    public readonly bool IsWithinCloseNoteRange(TrackTick other) => (this - other).Abs() < CloseNoteRange;

    public readonly bool BetweenInclusive(TrackTickRange range) => range.ContainsInclusive(this);

    /// <summary>Where the tick lies between the two, from 0 to 1.</summary>
    public readonly float LinearMap(TrackTick fromMin, TrackTick fromMax) =>
        LinearMapUnclamped(fromMin, fromMax).Clamp01();

    public readonly float LinearMap(TrackTickRange range) => LinearMap(range.min, range.max);

    /// <summary>
    /// Leaves 0 to 1 when the tick lies outside: from 100 to 300, a tick of 150 gives 0.25 and one
    /// of 400 gives 1.5. Bounds in falling order work too and map downwards.
    /// </summary>
    public readonly float LinearMapUnclamped(TrackTick fromMin, TrackTick fromMax)
    {
        // Without a length there is nothing to divide by, so the result is a step: 0 up to and
        // including the point, 1 behind it.
        if (fromMin == fromMax) return this > fromMax ? 1f : 0f;
        // The differences are taken as whole numbers before the float comes in, so a late position
        // in the song costs no precision.
        return (float)(value - fromMin.value) / (fromMax.value - fromMin.value);
    }

    public readonly float LinearMapUnclamped(TrackTickRange range) => LinearMapUnclamped(range.min, range.max);

    /// <summary>Rises over the first range and falls over the second one.</summary>
    public readonly float GetFadeInOutAmount(TrackTickRange fadeIn, TrackTickRange fadeOut) =>
        Math.Min(LinearMap(fadeIn), 1f - LinearMap(fadeOut));

    /// <summary>
    /// Only the distance passes through float, and the step is cut toward a: from 100 to 200 with t
    /// 0.25 gives 125. t is not clamped, so values outside 0 to 1 run past the ends. Distances
    /// beyond 16,777,216 ticks, about 168 s, may be rounded, even at t 1.
    /// </summary>
    public static TrackTick LerpWithFloat(TrackTick a, TrackTick b, float t) =>
        new(a.value + (long)((float)(b.value - a.value) * t));

    public static explicit operator TrackTick(long ticks) => new(ticks);

    public static explicit operator long(TrackTick tick) => tick.value;

    public static TrackTick operator +(TrackTick a, TrackTick b) => new(a.value + b.value);

    public static TrackTick operator +(TrackTick a, long b) => new(a.value + b);

    public static TrackTick operator -(TrackTick a, TrackTick b) => new(a.value - b.value);

    public static TrackTick operator -(TrackTick a, long b) => new(a.value - b);

    public static TrackTick operator -(TrackTick a) => new(-a.value);

    public static TrackTick operator ++(TrackTick a) => new(a.value + 1);

    public static TrackTick operator --(TrackTick a) => new(a.value - 1);

    /// <summary>
    /// Multiplies the bare counts, so the product is scaled by ticks and not by seconds: OneSecond
    /// times OneSecond is 10,000,000,000 ticks, or 100,000 s.
    /// </summary>
    public static TrackTick operator *(TrackTick a, TrackTick b) => new(a.value * b.value);

    public static TrackTick operator *(TrackTick a, long b) => new(a.value * b);

    /// <summary>Cut toward zero; dividing by zero gives zero.</summary>
    public static TrackTick operator /(TrackTick a, TrackTick b) => a / b.value;

    /// <inheritdoc cref="op_Division(TrackTick, TrackTick)"/>
    public static TrackTick operator /(TrackTick a, long b) => new(MathUtils.DivideOrZero(a.value, b));

    public static bool operator <(TrackTick a, TrackTick b) => a.value < b.value;

    public static bool operator >(TrackTick a, TrackTick b) => a.value > b.value;

    public static bool operator <=(TrackTick a, TrackTick b) => a.value <= b.value;

    public static bool operator >=(TrackTick a, TrackTick b) => a.value >= b.value;

    public static bool operator ==(TrackTick a, TrackTick b) => a.value == b.value;

    public static bool operator !=(TrackTick a, TrackTick b) => a.value != b.value;

    /// <summary>
    /// The conversion from long is explicit, so mixed comparisons need overloads of their own. They
    /// allow tests such as offset &lt; 0, with the number read as ticks.
    /// </summary>
    public static bool operator <(TrackTick a, long b) => a.value < b;

    public static bool operator >(TrackTick a, long b) => a.value > b;

    public static bool operator <=(TrackTick a, long b) => a.value <= b;

    public static bool operator >=(TrackTick a, long b) => a.value >= b;

    public static bool operator ==(TrackTick a, long b) => a.value == b;

    public static bool operator !=(TrackTick a, long b) => a.value != b;

    public static bool operator <(long a, TrackTick b) => a < b.value;

    public static bool operator >(long a, TrackTick b) => a > b.value;

    public static bool operator <=(long a, TrackTick b) => a <= b.value;

    public static bool operator >=(long a, TrackTick b) => a >= b.value;

    public static bool operator ==(long a, TrackTick b) => a == b.value;

    public static bool operator !=(long a, TrackTick b) => a != b.value;

    public readonly int CompareTo(TrackTick other) => value.CompareTo(other.value);

    public readonly int CompareTo(long other) => value.CompareTo(other);

    public readonly bool Equals(TrackTick other) => value == other.value;

    public readonly bool Equals(long other) => value == other;

    /// <summary>
    /// A boxed long is not equal to a tick here, even though Equals(long) accepts the same number.
    /// </summary>
    public override readonly bool Equals(object? obj) => obj is TrackTick other && value == other.value;

    public override readonly int GetHashCode() => value.GetHashCode();
}
