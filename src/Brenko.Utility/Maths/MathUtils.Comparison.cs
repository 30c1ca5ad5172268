/*
 * Tests floats for near equality, ranges and finiteness. The IsAbout overloads for vectors,
 * colours, rectangles and matrices all come down to the scalar one, applied to each component with
 * the same epsilon, so its edge cases hold for them too. The validity checks guard against NaN and
 * infinity, and the quaternion check also uses IsAbout to reject values near zero.
 */
namespace Brenko.Utility;

public static partial class MathUtils
{
    /// <summary>
    /// The limit is inclusive, so an epsilon of 0 demands equality. NaN is about nothing, not even
    /// itself, and two equal infinities fail as well, because their difference is NaN.
    /// </summary>
    public static bool IsAbout(this float val, float isAbout, float epsilon = DefaultEpsilon) =>
        MathF.Abs(val - isAbout) <= epsilon;

    public static bool IsAbout(this double val, double isAbout, double epsilon = DefaultEpsilon) =>
        Math.Abs(val - isAbout) <= epsilon;

    /// <summary>Whole numbers are about equal when they are equal.</summary>
    public static bool IsAbout(this int val, int other) => val == other;

    /// <summary>
    /// The tolerance is a box, not a radius: with an epsilon of 0.1, an offset of (0.1, 0) passes
    /// and (0.11, 0) fails, though (0.09, 0.09) passes with a length of about 0.127.
    /// </summary>
    public static bool IsAbout(this Vector2 val, Vector2 isAbout, float epsilon = DefaultEpsilon) =>
        val.X.IsAbout(isAbout.X, epsilon) && val.Y.IsAbout(isAbout.Y, epsilon);

    public static bool IsAbout(this Vector3 val, Vector3 isAbout, float epsilon = DefaultEpsilon) =>
        val.X.IsAbout(isAbout.X, epsilon) && val.Y.IsAbout(isAbout.Y, epsilon) && val.Z.IsAbout(isAbout.Z, epsilon);

    public static bool IsAbout(this Vector4 val, Vector4 isAbout, float epsilon = DefaultEpsilon) =>
        val.X.IsAbout(isAbout.X, epsilon) && val.Y.IsAbout(isAbout.Y, epsilon) &&
        val.Z.IsAbout(isAbout.Z, epsilon) && val.W.IsAbout(isAbout.W, epsilon);

    /// <summary>Compares the components: a rotation and its negated twin count as different.</summary>
    public static bool IsAbout(this Quaternion val, Quaternion isAbout, float epsilon = DefaultEpsilon) =>
        val.X.IsAbout(isAbout.X, epsilon) && val.Y.IsAbout(isAbout.Y, epsilon) &&
        val.Z.IsAbout(isAbout.Z, epsilon) && val.W.IsAbout(isAbout.W, epsilon);

    /// <summary>
    /// Alpha counts like the other channels, so colours that differ only in opacity are different.
    /// </summary>
    public static bool IsAbout(this Color val, Color isAbout, float epsilon = DefaultEpsilon) =>
        val.r.IsAbout(isAbout.r, epsilon) && val.g.IsAbout(isAbout.g, epsilon) &&
        val.b.IsAbout(isAbout.b, epsilon) && val.a.IsAbout(isAbout.a, epsilon);

    /// <summary>
    /// Compares corners rather than size, so an equally large rectangle that has moved is
    /// different.
    /// </summary>
    public static bool IsAbout(this Rect val, Rect isAbout, float epsilon = DefaultEpsilon) =>
        val.Min.IsAbout(isAbout.Min, epsilon) && val.Max.IsAbout(isAbout.Max, epsilon);

    public static bool IsAbout(this in Mat4 val, in Mat4 isAbout, float epsilon = DefaultEpsilon)
    {
        for (var column = 0; column < 4; column++)
        {
            // The first column that differs settles the answer.
            if (!val.GetColumn(column).IsAbout(isAbout.GetColumn(column), epsilon))
                return false;
        }

        return true;
    }

    /// <summary>
    /// Both ends belong to the range; if min is above max, nothing lies between.
    /// </summary>
    public static bool Between(this int val, int min, int max) => val >= min && val <= max;

    /// <summary>
    /// NaN fails both comparisons and so lies in no range.
    /// </summary>
    public static bool Between(this float val, float min, float max) => val >= min && val <= max;

    public static bool Between(this double val, double min, double max) => val >= min && val <= max;

    public static bool IsFinite(this float val) => float.IsFinite(val);

    public static bool IsFinite(this double val) => double.IsFinite(val);

    /// <summary>
    /// Replaces NaN and both infinities by 0, so that they do not spread through later sums.
    /// </summary>
    public static float FiniteOrZero(this float val) => float.IsFinite(val) ? val : 0;

    public static double FiniteOrZero(this double val) => double.IsFinite(val) ? val : 0;

    /// <summary>
    /// Says nothing about length: the zero vector is valid.
    /// </summary>
    public static bool IsValidVector(this Vector3 v) =>
        float.IsFinite(v.X) && float.IsFinite(v.Y) && float.IsFinite(v.Z);

    /// <summary>Finite, and not so close to all zeros that no rotation can be read from it.</summary>
    public static bool IsValidQuaternion(this Quaternion q) =>
        float.IsFinite(q.X) && float.IsFinite(q.Y) && float.IsFinite(q.Z) && float.IsFinite(q.W) && !q.IsAbout(default);

    /// <summary>
    /// Does not normalize: a finite quaternion of length 2 comes back as it is.
    /// </summary>
    public static Quaternion ValidOrIdentity(this Quaternion q) => q.IsValidQuaternion() ? q : Quaternion.Identity;
}
