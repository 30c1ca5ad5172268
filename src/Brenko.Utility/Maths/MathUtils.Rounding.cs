/*
 * Turns numbers into whole ones or into multiples of a length. The integer multiples rest on
 * DivideOrZero, which cuts toward zero: RoundedFloor corrects that for negative values, and
 * RoundedCeil, RoundedNearest and the integer Repeat start from its result. The floating-point
 * multiples round the quotient and scale it back, so a length of 0 gives NaN there, but 0 for
 * integers.
 */
namespace Brenko.Utility;

/// <summary>Halves round to the even neighbour everywhere.</summary>
public static partial class MathUtils
{
    public static float Round(this float val) => (float)Math.Round((double)val);

    public static double Round(this double val) => Math.Round(val);

    public static int RoundToInt(this float val) => Numbers.RoundToInt(val);

    public static int RoundToInt(this double val) => Numbers.RoundToInt(val);

    public static long RoundToLong(this double val) => (long)Math.Round(val);

    public static float Floor(this float val) => MathF.Floor(val);

    public static float Ceil(this float val) => MathF.Ceiling(val);

    public static int FloorToInt(this float val) => Numbers.FloorToInt(val);

    /// <summary>
    /// Floors before the cast, which alone would cut toward zero: -1.5 gives -2, not -1.
    /// </summary>
    public static int FloorToInt(this double val) => (int)Math.Floor(val);

    public static int CeilToInt(this float val) => Numbers.CeilToInt(val);

    public static int CeilToInt(this double val) => (int)Math.Ceiling(val);

    public static long FloorToLong(this double val) => (long)Math.Floor(val);

    /// <inheritdoc cref="Numbers.ToByte"/>
    public static byte ToByte(this float val) => Numbers.ToByte(val);

    /// <summary>
    /// The multiple of <paramref name="length"/> at or below the value; 0 when there are no multiples.
    /// </summary>
    public static int RoundedFloor(this int val, int length)
    {
        var floor = DivideOrZero(val, length) * length;
        // With -7 and 5 the division gives -1 and so -5, which lies above the value; one more
        // length down gives -10. An exact -10 stays.
        return val < 0 && floor != val ? floor - length : floor;
    }

    /// <inheritdoc cref="RoundedFloor(int, int)"/>
    public static long RoundedFloor(this long val, long length)
    {
        var floor = DivideOrZero(val, length) * length;
        return val < 0 && floor != val ? floor - length : floor;
    }

    public static int RoundedCeil(this int val, int length)
    {
        var floor = val.RoundedFloor(length);
        // A value that is already a multiple stays; 7 and 5 go from 5 up to 10.
        return floor < val ? floor + length : floor;
    }

    /// <summary>The nearer multiple; a tie goes down.</summary>
    public static int RoundedNearest(this int val, int length)
    {
        var floor = val.RoundedFloor(length);
        // The half is cut to an integer: for length 5 a remainder of 2 goes down and 3 goes up.
        return val - floor > length / 2 ? floor + length : floor;
    }

    public static float RoundedFloor(this float val, float length) => MathF.Floor(val / length) * length;

    public static double RoundedFloor(this double val, double length) => Math.Floor(val / length) * length;

    public static float RoundedCeil(this float val, float length) => MathF.Ceiling(val / length) * length;

    /// <summary>
    /// A tie goes to the even multiple, unlike the integer overload: with length 5, 2.5 gives 0 and
    /// 7.5 gives 10.
    /// </summary>
    public static float RoundedNearest(this float val, float length) => (val / length).Round() * length;

    public static double RoundedNearest(this double val, double length) => Math.Round(val / length) * length;

    public static Vector3 RoundedNearest(this Vector3 val, float length) => new(
        val.X.RoundedNearest(length), val.Y.RoundedNearest(length), val.Z.RoundedNearest(length));

    /// <summary>
    /// Rounds each component by itself and does not normalize, so the result is generally no longer
    /// of unit length.
    /// </summary>
    public static Quaternion RoundedNearest(this Quaternion val, float length) => new(
        val.X.RoundedNearest(length), val.Y.RoundedNearest(length),
        val.Z.RoundedNearest(length), val.W.RoundedNearest(length));
}
