using System.Runtime.CompilerServices;

namespace GameSystems.TrackPlayback;

/// <summary>A complex number: how strong a band is, and where in its turn.</summary>
internal readonly struct Phasor(float real, float imaginary)
{
    public readonly float Real = real, Imaginary = imaginary;

    /// <summary>Multiplied by this, another one is turned back by as much.</summary>
    public Phasor Conjugate => new(Real, -Imaginary);

    public float Energy => Real * Real + Imaginary * Imaginary;

    public static Phasor operator +(Phasor a, Phasor b) => new(a.Real + b.Real, a.Imaginary + b.Imaginary);

    public static Phasor operator -(Phasor a, Phasor b) => new(a.Real - b.Real, a.Imaginary - b.Imaginary);

    public static Phasor operator *(Phasor a, float factor) => new(a.Real * factor, a.Imaginary * factor);

    /// <summary>Turns one by the other.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Phasor operator *(Phasor a, Phasor b) =>
        new(a.Real * b.Real - a.Imaginary * b.Imaginary, a.Real * b.Imaginary + a.Imaginary * b.Real);
}
