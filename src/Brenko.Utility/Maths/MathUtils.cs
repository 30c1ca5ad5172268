namespace Brenko.Utility;

/// <summary>
/// Small numeric decisions with one answer for the whole game: which way a tie rounds, how a negative value wraps,
/// what a zero divisor gives. Nothing here throws. Angles are in degrees unless a name says radians; an angle of 0
/// points along +y in 2D and along +z in 3D, and grows toward +x.
/// </summary>
public static partial class MathUtils
{
    public const float pI = 3.1415927f;
    public const float e = 2.7182817f;
    public const float eInv = 0.36787945f;
    public const float DegreesToRadians = Numbers.DegreesToRadians;
    public const float RadiansToDegrees = Numbers.RadiansToDegrees;

    /// <summary>The tolerance of every comparison that names none.</summary>
    public const float DefaultEpsilon = 0.001f;

    /// <summary>Integer division that gives 0 for a zero divisor, where the operator throws.</summary>
    public static int DivideOrZero(int value, int divisor) => divisor switch
    {
        0 => 0,
        -1 => unchecked(-value),
        _ => value / divisor,
    };

    /// <inheritdoc cref="DivideOrZero(int, int)"/>
    public static long DivideOrZero(long value, long divisor) => divisor switch
    {
        0 => 0,
        -1 => unchecked(-value),
        _ => value / divisor,
    };

    public static float Abs(this float val) => MathF.Abs(val);

    public static double Abs(this double val) => Math.Abs(val);

    /// <summary>The most negative value has no counterpart and stays as it is.</summary>
    public static int Abs(this int val) => val < 0 ? -val : val;

    /// <inheritdoc cref="Abs(int)"/>
    public static long Abs(this long val) => val < 0 ? -val : val;

    public static float Sign(this float val) => val > 0 ? 1 : val < 0 ? -1 : 0;

    public static int SignInt(this float val) => val > 0 ? 1 : val < 0 ? -1 : 0;

    public static int SignInt(this int val) => val > 0 ? 1 : val < 0 ? -1 : 0;

    public static float Squared(this float val) => val * val;

    public static int Squared(this int val) => val * val;

    public static float Cubed(this float val) => val * val * val;

    public static float OneMinus(this float val) => 1 - val;

    public static float ScalarInverse(this float val) => 1 / val;

    public static int ToInt(this bool val) => val ? 1 : 0;

    public static float ToFloat(this bool val) => val ? 1 : 0;

    public static int ToSign(this bool val) => val ? 1 : -1;

    /// <summary>
    /// How far counter <paramref name="a"/> is ahead of <paramref name="b"/>, also when it has wrapped.
    /// </summary>
    public static int Difference(uint a, uint b) => (int)(a - b);

    /// <summary>Decimal digits of the magnitude; 0 has none.</summary>
    public static int NumDigits(this int val)
    {
        var digits = 0;
        for (; val != 0; val /= 10)
            digits++;
        return digits;
    }
}
