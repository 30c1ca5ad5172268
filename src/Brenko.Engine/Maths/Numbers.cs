using System.Runtime.CompilerServices;

namespace Brenko.Engine;

/// <summary>
/// The one set of number rules that everything here shares: halves round to even, clamps never throw and turn NaN
/// into the upper end, conversions saturate. Above the engine they are found, with many more, as MathUtils.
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

    /// <summary>Wraps into [0, length); a length of 0 gives 0.</summary>
    public static float Wrap(float value, float length) =>
        length == 0f ? 0f : Clamp(value - MathF.Floor(value / length) * length, 0f, length);

    // Casts saturate at the ends, and make 0 of what is no number.
    public static int RoundToInt(float value) => (int)MathF.Round(value);

    public static int RoundToInt(double value) => (int)Math.Round(value);

    public static int FloorToInt(float value) => (int)MathF.Floor(value);

    public static int CeilToInt(float value) => (int)MathF.Ceiling(value);

    /// <summary>0 to 1 as a byte, to the nearest.</summary>
    public static byte ToByte(float value) => (byte)MathF.Round(Clamp01(value) * 255f);
}
