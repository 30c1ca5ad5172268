namespace Brenko.Utility;

public static partial class MathUtils
{
    public static float LerpClamped(float a, float b, float t) => a + (b - a) * t.Clamp01();

    public static double LerpClamped(double a, double b, double t) => a + (b - a) * t.Clamp(0, 1);

    public static float LerpUnclamped(float a, float b, float t) => Numbers.LerpUnclamped(a, b, t);

    public static double LerpUnclamped(double a, double b, double t) => b * t + (1 - t) * a;

    /// <summary>
    /// The place of a time between two others: no clamp, and an infinity or NaN when the two are equal.
    /// </summary>
    public static float Unlerp(float start, float end, float time) => (time - start) / (end - start);

    /// <inheritdoc cref="Unlerp(float, float, float)"/>
    public static double Unlerp(double start, double end, double time) => (time - start) / (end - start);

    public static float UnlerpClamped(float a, float b, float t) => (float)UnlerpClamped((double)a, b, t);

    public static double UnlerpClamped(double a, double b, double t) => a == b ? 0 : ((t - a) / (b - a)).Clamp(0, 1);

    /// <summary>Maps a value from [0, 1], clamped, onto the target span.</summary>
    public static float LinearMapTo(float value, float toMin, float toMax) => LerpClamped(toMin, toMax, value);

    /// <inheritdoc cref="LinearMapTo(float, float, float)"/>
    public static double LinearMapTo(double value, double toMin, double toMax) => LerpClamped(toMin, toMax, value);

    /// <inheritdoc cref="LinearMapTo(float, float, float)"/>
    public static double LinearMapTo(double value, (double Min, double Max) to) => LerpClamped(to.Min, to.Max, value);

    /// <summary>
    /// Maps a value from one span onto another, clamped; an empty source span gives the target's minimum.
    /// </summary>
    public static float LinearMap(float value, float fromMin, float fromMax, float toMin, float toMax) =>
        toMin + (toMax - toMin) * UnlerpClamped(fromMin, fromMax, value);

    /// <inheritdoc cref="LinearMap(float, float, float, float, float)"/>
    public static double LinearMap(double value, double fromMin, double fromMax, double toMin, double toMax) =>
        toMin + (toMax - toMin) * UnlerpClamped(fromMin, fromMax, value);

    /// <inheritdoc cref="LinearMap(float, float, float, float, float)"/>
    public static double LinearMap(double value, (double Min, double Max) from, (double Min, double Max) to) =>
        LinearMap(value, from.Min, from.Max, to.Min, to.Max);

    /// <summary>The clamped place of a value in a span.</summary>
    public static double LinearMap(double value, (double Min, double Max) from) =>
        UnlerpClamped(from.Min, from.Max, value);

    /// <inheritdoc cref="LinearMap(float, float, float, float, float)"/>
    public static float LinearMapWithLength(float value, float fromMin, float length, float toMin, float toMax) =>
        LinearMap(value, fromMin, fromMin + length, toMin, toMax);

    /// <summary>0 leaves the value, 1 turns it into 1 - value.</summary>
    public static float InvertByAmount(this float value, float invertAmount) =>
        (1 - value) * invertAmount + (1 - invertAmount) * value;

    /// <inheritdoc cref="InvertByAmount(float, float)"/>
    public static Vector4 InvertByAmount(this Vector4 value, float invertAmount) =>
        (Vector4.One - value) * invertAmount + (1 - invertAmount) * value;

    /// <summary>
    /// Finds the two strongest of a list of weights and answers the share of the strongest between them, so that two
    /// things can stand for the blend of many.
    /// </summary>
    public static float FindBlendFromWeights(IReadOnlyList<float> weights, out int fromIndex, out int toIndex)
    {
        fromIndex = 0;
        toIndex = 0;
        for (var i = 1; i < weights.Count; i++)
        {
            if (weights[i] > weights[toIndex])
            {
                fromIndex = toIndex;
                toIndex = i;
            }
            else if (fromIndex == toIndex || weights[i] > weights[fromIndex])
            {
                fromIndex = i;
            }
        }

        var strongest = weights[toIndex].Max(0);
        var sum = strongest + weights[fromIndex].Max(0);
        return sum > 0 ? strongest / sum : 0;
    }
}
