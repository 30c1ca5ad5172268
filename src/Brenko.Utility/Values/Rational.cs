/*
 * Does fraction arithmetic on two ints. The operators build their results through the two-argument
 * constructor, which reduces them and settles the sign, so equality and hashing can work on the
 * stored parts. Products are formed in int before that reduction, so operands must be small enough
 * for them: two denominators of 50000 already exceed the range. Splitting into whole and rest
 * underlies rounding and the conversion to an indexed position.
 */
namespace Brenko.Utility;

/// <summary>
/// An exact fraction in lowest terms with a positive denominator, in which musical time is counted. Zero is 0/1; the
/// default value 0/0 counts as zero too.
/// </summary>
public readonly struct Rational : IEquatable<Rational>, IComparable<Rational>
{
    public static readonly Rational Zero = new(0);
    public static readonly Rational One = new(1);

    public Rational(int numerator) : this(numerator, 1)
    {
    }

    public Rational(int numerator, int denominator)
    {
        // A zero denominator does not throw here; it gives 0/1, just as a zero numerator does.
        if (numerator == 0 || denominator == 0)
        {
            Denominator = 1;
            return;
        }

        var divisor = GCD(numerator.Abs(), denominator.Abs());
        // The divisor takes the sign of the denominator, so dividing by it leaves the denominator
        // positive: 6/-4 has divisor -2 and becomes -3/2.
        if (divisor < 0 != denominator < 0) divisor = -divisor;
        Numerator = MathUtils.DivideOrZero(numerator, divisor);
        Denominator = MathUtils.DivideOrZero(denominator, divisor);
    }

    public int Numerator { get; }

    public int Denominator { get; }

    public bool IsZero => Denominator == 0 || Numerator == 0;

    public bool IsInteger => Remainder(Numerator, Denominator) == 0;

    /// <summary>Zero for zero.</summary>
    public Rational Reciprocal => new(Denominator, Numerator);

    public float AsFloat => Denominator == 0 ? 0f : (float)Numerator / Denominator;

    public double AsDouble => Denominator == 0 ? 0d : (double)Numerator / Denominator;

    public IndexedPosition AsIndexedPosition
    {
        get
        {
            // Splitting first leaves only the fraction to float precision: 7/2 becomes index 3 and
            // offset 0.5.
            var (whole, fraction) = DeconstructInteger();
            return new IndexedPosition(whole, fraction.AsFloat);
        }
    }

    public int FloorToInt() => MathUtils.DivideOrZero(Numerator.RoundedFloor(Denominator), Denominator);

    /// <summary>Halves round up.</summary>
    public int RoundToInt()
    {
        // The rest is never negative, so one test serves both signs: -3/2 splits into -2 and 1/2
        // and rounds to -1.
        var (whole, fraction) = DeconstructInteger();
        return fraction.AsDouble >= 0.5 ? whole + 1 : whole;
    }

    /// <summary>The whole part, rounded down, and the rest from 0 up to but not 1.</summary>
    public (int whole, Rational fraction) DeconstructInteger()
    {
        // The default value would otherwise be divided by its zero denominator; the returned rest
        // is again 0/0, which counts as zero.
        if (Denominator == 0) return default;

        var whole = FloorToInt();
        // For -3/2 the whole is -2, and -3 + 4 leaves 1/2.
        return (whole, new Rational(Numerator - whole * Denominator, Denominator));
    }

    /// <summary>
    /// Euclid's algorithm: 12 and 18 go through (18, 12), (12, 6) and (6, 0) to 6. Negative input
    /// can give a negative result, so the constructor passes absolute values.
    /// </summary>
    public static int GCD(int a, int b)
    {
        while (b != 0) (a, b) = (b, Remainder(a, b));
        return a;
    }

    public static Rational operator +(Rational r1, Rational r2)
    {
        // Returning early matters for 0/0, whose denominator would make the common one zero and
        // turn the whole sum into 0.
        if (r1.IsZero) return r2;
        if (r2.IsZero) return r1;
        return new Rational(
            r1.Numerator * r2.Denominator + r2.Numerator * r1.Denominator,
            r1.Denominator * r2.Denominator);
    }

    public static Rational operator -(Rational r1, Rational r2)
    {
        // Zero minus a fraction is its negation, with the sign kept in the numerator.
        if (r1.IsZero) return new Rational(-r2.Numerator, r2.Denominator);
        if (r2.IsZero) return r1;
        return new Rational(
            r1.Numerator * r2.Denominator - r2.Numerator * r1.Denominator,
            r1.Denominator * r2.Denominator);
    }

    /// <summary>
    /// A zero on the right needs no test, since the product's numerator is then 0 and the
    /// constructor gives 0/1.
    /// </summary>
    public static Rational operator *(Rational r1, Rational r2) => r1.IsZero
        ? Zero
        : new Rational(r1.Numerator * r2.Numerator, r1.Denominator * r2.Denominator);

    public static Rational operator *(Rational r, int factor) => new(factor * r.Numerator, r.Denominator);

    public static Rational operator /(Rational r1, Rational r2)
    {
        if (r2.IsZero) throw new DivideByZeroException("Cannot divide by zero.");
        // A negative divisor puts its sign into the denominator, and the constructor moves it up:
        // 1/2 by -3/4 is 4/-6, stored as -2/3.
        return new Rational(r1.Numerator * r2.Denominator, r1.Denominator * r2.Numerator);
    }

    /// <summary>Unlike the division by a fraction, one by the whole number 0 gives zero.</summary>
    public static Rational operator /(Rational r, int divisor) => new(r.Numerator, divisor * r.Denominator);

    /// <summary>
    /// Comparing parts suffices for constructed fractions, as 2/4 is already stored as 1/2.
    /// </summary>
    public static bool operator ==(Rational r1, Rational r2) =>
        r1.Numerator == r2.Numerator && r1.Denominator == r2.Denominator;

    public static bool operator !=(Rational r1, Rational r2) => !(r1 == r2);

    public static bool operator <(Rational r1, Rational r2) => r1.CompareTo(r2) < 0;

    public static bool operator >(Rational r1, Rational r2) => r1.CompareTo(r2) > 0;

    public static bool operator <=(Rational r1, Rational r2) => r1.CompareTo(r2) <= 0;

    public static bool operator >=(Rational r1, Rational r2) => r1.CompareTo(r2) >= 0;

    /// <summary>
    /// Comparing quotients avoids the int overflow that cross-multiplying could bring, and 0/0
    /// compares as 0.
    /// </summary>
    public int CompareTo(Rational other) => AsDouble.CompareTo(other.AsDouble);

    public bool Equals(Rational other) => this == other;

    public override bool Equals(object? obj) => obj is Rational other && this == other;

    public override int GetHashCode() => HashCode.Combine(Numerator, Denominator);

    public override string ToString() => $"{Numerator}/{Denominator}";

    /// <summary>
    /// With b at zero the quotient is 0 and a comes back unchanged, which makes the default value
    /// count as an integer.
    /// </summary>
    private static int Remainder(int a, int b) => a - MathUtils.DivideOrZero(a, b) * b;
}
