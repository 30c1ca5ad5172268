/*
 * Limits and picks values: clamps, larger and smaller of two, and ratios with a fallback for a
 * zero denominator. The scalar clamps hand over to Numbers, while Max and Min rest on a single
 * less-than test, which decides what they do with NaN. The distance and element helpers are built
 * on these, and the vector limits scale the whole vector so that its direction stays. Results are
 * returned, except that one ClampDistance overload changes its argument in place.
 */
namespace Brenko.Utility;

/// <summary>
/// Clamps lower first and raise last: min wins when the ends are crossed, and NaN becomes the upper end.
/// </summary>
public static partial class MathUtils
{
    public static int Clamp(this int val, int min, int max) => Numbers.Clamp(val, min, max);

    public static long Clamp(this long val, long min, long max) => Numbers.Clamp(val, min, max);

    public static float Clamp(this float val, float min, float max) => Numbers.Clamp(val, min, max);

    public static double Clamp(this double val, double min, double max) => Numbers.Clamp(val, min, max);

    public static float Clamp01(this float val) => Numbers.Clamp01(val);

    public static double Clamp01(this double val) => Numbers.Clamp01(val);

    public static int Max(this int val, int a) => val < a ? a : val;

    public static long Max(this long val, long a) => val < a ? a : val;

    /// <summary>
    /// A comparison with NaN is false, so the first value is kept: a NaN in val stays, one in a is
    /// ignored.
    /// </summary>
    public static float Max(this float val, float a) => val < a ? a : val;

    public static double Max(this double val, double a) => val < a ? a : val;

    public static int Min(this int val, int a) => val < a ? val : a;

    public static long Min(this long val, long a) => val < a ? val : a;

    /// <summary>
    /// Here a failed comparison yields the second value: a NaN in val is replaced by a, but a NaN
    /// in a comes through.
    /// </summary>
    public static float Min(this float val, float a) => val < a ? val : a;

    public static double Min(this double val, double a) => val < a ? val : a;

    /// <summary>Of two equal values the first.</summary>
    public static T MaxComparable<T>(this T val, T a) where T : IComparable<T> => val.CompareTo(a) < 0 ? a : val;

    /// <summary>Of two equal values the second.</summary>
    public static T MinComparable<T>(this T val, T a) where T : IComparable<T> => val.CompareTo(a) < 0 ? val : a;

    /// <summary>
    /// Works on the signed value: -7 with a limit of 5 becomes -5.
    /// </summary>
    public static float ClampMagnitude(this float val, float maxMagnitude) => val.Clamp(-maxMagnitude, maxMagnitude);

    public static Vector2 ClampMagnitude(this Vector2 val, float maxMagnitude)
    {
        var squared = val.LengthSquared();
        // Comparing squares saves the root for short vectors, and a zero vector never reaches the
        // division. For (3, 4) and a limit of 2, 25 exceeds 4, so the result is (3, 4) / 5 * 2 =
        // (1.2, 1.6). The limit must not be negative, since squaring loses its sign.
        return squared > maxMagnitude * maxMagnitude ? val / MathF.Sqrt(squared) * maxMagnitude : val;
    }

    public static Vector3 ClampMagnitude(this Vector3 val, float maxMagnitude)
    {
        var squared = val.LengthSquared();
        return squared > maxMagnitude * maxMagnitude ? val / MathF.Sqrt(squared) * maxMagnitude : val;
    }

    /// <summary>Keeps the value within a distance of another.</summary>
    public static float ClampDistance(float val, float clampWithin, float maxDistance)
    {
        // A negative distance counts as 0, which pins the result to clampWithin instead of
        // crossing the ends.
        var distance = maxDistance.Max(0);
        return val.Clamp(clampWithin - distance, clampWithin + distance);
    }

    /// <returns>Whether the value had to move.</returns>
    public static bool ClampDistance(ref float val, float clampWithin, float maxDistance)
    {
        var clamped = ClampDistance(val, clampWithin, maxDistance);
        // Exact comparison is enough, since a value within the range comes back unchanged. With
        // 12, a centre of 5 and a distance of 3, val becomes 8 and the result is true.
        if (clamped == val)
            return false;
        val = clamped;
        return true;
    }

    /// <summary>
    /// The winner keeps its sign, and a tie goes to val: -5 and 3 give -5, 2 and -2 give 2.
    /// </summary>
    public static float MaxAbs(this float val, float other) => MathF.Abs(other) > MathF.Abs(val) ? other : val;

    public static double MaxAbs(this double val, double other) => Math.Abs(other) > Math.Abs(val) ? other : val;

    /// <summary>
    /// Chosen per axis, so the result can mix both vectors: (1, -5) and (-3, 2) give (-3, -5).
    /// </summary>
    public static Vector2 MaxAbs(this Vector2 val, Vector2 other) => new(val.X.MaxAbs(other.X), val.Y.MaxAbs(other.Y));

    /// <summary>
    /// Compares signed values, not magnitudes: (-5, 2) gives 2.
    /// </summary>
    public static float LargestElement(this Vector2 vec) => vec.X.Max(vec.Y);

    public static float LargestElement(this Vector3 vec) => vec.X.Max(vec.Y).Max(vec.Z);

    public static float SmallestElement(this Vector2 vec) => vec.X.Min(vec.Y);

    /// <summary>The component nearest to 0, with its sign.</summary>
    public static float SmallestAxis(this Vector3 vec)
    {
        // For (3, -1, 2) this picks -1, which Z then fails to beat. On ties the earlier axis
        // stays.
        var smallest = MathF.Abs(vec.Y) < MathF.Abs(vec.X) ? vec.Y : vec.X;
        return MathF.Abs(vec.Z) < MathF.Abs(smallest) ? vec.Z : smallest;
    }

    /// <summary>
    /// Zero and negative values give the default, which is itself not checked.
    /// </summary>
    public static int ValueAboveZeroOfDefault(this int val, int defaultValue) => val >= 1 ? val : defaultValue;

    /// <summary>
    /// Only a denominator of exactly 0 takes the fallback; a tiny one can still give a huge or
    /// infinite ratio. The variants below differ just in what they return for 0.
    /// </summary>
    public static float SafeRatio0(float value, float denominator) => denominator == 0 ? 0 : value / denominator;

    public static float SafeRatio1(float value, float denominator) => denominator == 0 ? 1 : value / denominator;

    public static float SafeRatio1Signed(float value, float denominator) =>
        denominator == 0 ? value.Sign() : value / denominator;

    public static float SafeRatioMaxValue(float value, float denominator) =>
        denominator == 0 ? float.MaxValue : value / denominator;
}
