using System.Runtime.CompilerServices;

namespace Brenko.Engine;

/// <summary>
/// The one set of number rules that everything here shares: halves round to even, clamps never throw and turn NaN
/// into the upper end, conversions saturate, and dividing by zero gives zero.
/// </summary>
public static class Numbers
{
    public const float DegreesToRadians = 0.017453292f;
    public const float RadiansToDegrees = 57.29578f;

    /// <summary>Lowers to the maximum first, then raises to the minimum: when the two are crossed, the minimum wins.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Clamp(float value, float min, float max)
    {
        value = value < max ? value : max;
        return value > min ? value : min;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static double Clamp(double value, double min, double max)
    {
        value = value < max ? value : max;
        return value > min ? value : min;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static int Clamp(int value, int min, int max)
    {
        value = value < max ? value : max;
        return value > min ? value : min;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static long Clamp(long value, long min, long max)
    {
        value = value < max ? value : max;
        return value > min ? value : min;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Clamp01(float value) => Clamp(value, 0f, 1f);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static double Clamp01(double value) => Clamp(value, 0.0, 1.0);

    public static float Lerp(float a, float b, float t) => a + (b - a) * Clamp01(t);

    public static float LerpUnclamped(float a, float b, float t) => a + (b - a) * t;

    /// <summary>Where <paramref name="value"/> lies between a and b, from 0 to 1; 0 when the two are equal.</summary>
    public static float InverseLerp(float a, float b, float value) => a == b ? 0f : Clamp01((value - a) / (b - a));

    /// <summary>Moves toward the target by at most <paramref name="step"/> and lands on it exactly.</summary>
    public static float MoveTowards(float value, float target, float step) =>
        MathF.Abs(target - value) <= step ? target : value + MathF.Sign(target - value) * step;

    /// <summary>Wraps into [0, length); a length of 0 gives 0.</summary>
    public static float Wrap(float value, float length) =>
        length == 0f ? 0f : Clamp(value - MathF.Floor(value / length) * length, 0f, length);

    /// <summary>Wraps into [0, length) for negative values too; a length of 0 gives 0.</summary>
    public static int Wrap(int value, int length)
    {
        if (length == 0 || length == -1) return 0;
        var rest = value % length;
        return rest != 0 && (rest ^ length) < 0 ? rest + length : rest;
    }

    /// <summary>Division that answers 0 for a zero divisor and wraps where the result does not fit.</summary>
    public static int Divide(int value, int divisor) => divisor switch
    {
        0 => 0,
        -1 => unchecked(-value),
        _ => value / divisor,
    };

    public static long Divide(long value, long divisor) => divisor switch
    {
        0 => 0,
        -1 => unchecked(-value),
        _ => value / divisor,
    };

    /// <summary>Rounds toward minus infinity.</summary>
    public static int FloorDivide(int value, int divisor)
    {
        var quotient = Divide(value, divisor);
        return divisor != 0 && (value ^ divisor) < 0 && quotient * divisor != value ? quotient - 1 : quotient;
    }

    public static int RoundToInt(float value) => ToInt(MathF.Round(value));

    public static int RoundToInt(double value) => ToInt(Math.Round(value));

    public static int FloorToInt(float value) => ToInt(MathF.Floor(value));

    public static int CeilToInt(float value) => ToInt(MathF.Ceiling(value));

    /// <summary>Cuts toward zero; saturates at the ends, and NaN gives 0.</summary>
    public static int ToInt(double value) => value switch
    {
        >= int.MaxValue => int.MaxValue,
        <= int.MinValue => int.MinValue,
        double.NaN => 0,
        _ => (int)value,
    };

    public static long ToLong(double value) => value switch
    {
        >= long.MaxValue => long.MaxValue,
        <= long.MinValue => long.MinValue,
        double.NaN => 0,
        _ => (long)value,
    };

    /// <summary>0 to 1 as a byte, to the nearest.</summary>
    public static byte ToByte(float value) => (byte)MathF.Round(Clamp01(value) * 255f);
}
