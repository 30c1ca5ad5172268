namespace Brenko.Utility;

public static partial class MathUtils
{
    /// <summary>Wraps into [0, m), negative values too; a period of 0 leaves the value.</summary>
    public static int Repeat(this int val, int m) => val - val.RoundedFloor(m);

    /// <inheritdoc cref="Repeat(int, int)"/>
    public static long Repeat(this long val, long m) => val - val.RoundedFloor(m);

    /// <summary>Wraps into [0, length]; only rounding ever gives the length itself.</summary>
    public static float Repeat(this float val, float length) => Numbers.Wrap(val, length);

    /// <inheritdoc cref="Repeat(float, float)"/>
    public static double Repeat(this double val, double length) =>
        (val - Math.Floor(val / length) * length).Clamp(0, length);

    /// <summary>The difference a - b taken the shorter way round the period.</summary>
    public static int DeltaRepeat(int a, int b, int repeat)
    {
        var delta = (a - b).Repeat(repeat);
        return delta > repeat / 2 ? delta - repeat : delta;
    }

    /// <inheritdoc cref="DeltaRepeat(int, int, int)"/>
    public static float DeltaRepeat(float a, float b, float repeat)
    {
        var delta = (a - b).Repeat(repeat);
        return delta > repeat * 0.5f ? delta - repeat : delta;
    }

    /// <inheritdoc cref="DeltaRepeat(int, int, int)"/>
    public static Vector2 DeltaRepeat(Vector2 a, Vector2 b, float repeat) => new(
        DeltaRepeat(a.X, b.X, repeat), DeltaRepeat(a.Y, b.Y, repeat));

    /// <inheritdoc cref="DeltaRepeat(int, int, int)"/>
    public static Vector3 DeltaRepeat(Vector3 a, Vector3 b, float repeat) => new(
        DeltaRepeat(a.X, b.X, repeat), DeltaRepeat(a.Y, b.Y, repeat), DeltaRepeat(a.Z, b.Z, repeat));

    /// <summary>
    /// Goes from a toward b the shorter way round. The result is not wrapped back: a caller that follows a turning
    /// value sees it pass the ceiling without a jump.
    /// </summary>
    public static float LerpWrapped(float a, float b, float t, float wrappingCeiling)
    {
        var delta = (b - a).Repeat(wrappingCeiling);
        if (wrappingCeiling * 0.5 < delta)
            delta -= wrappingCeiling;
        return a + delta * t.Clamp01();
    }
}
