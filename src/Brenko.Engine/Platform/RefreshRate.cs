namespace Brenko.Engine;

/// <summary>Pictures a second as a ratio: many screens run at 60000/1001, and not at 60.</summary>
public readonly record struct RefreshRate(uint Numerator, uint Denominator)
{
    /// <summary>0 when it is not known.</summary>
    public double Hertz => Denominator == 0 ? 0.0 : (double)Numerator / Denominator;
}
