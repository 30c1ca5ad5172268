namespace Composer;

/// <summary>
/// One sounding event: when, how long (seconds), how high (semitones, 69 = 440 Hz), how hard (0 to 1).
/// </summary>
public readonly record struct Note(double Time, double Length, double Pitch, double Velocity)
{
    /// <summary>The pitch from which a slurred note glides to its own.</summary>
    public double? GlideFrom { get; init; }

    /// <summary>The word or syllable sung on this note as it is written; "@" before it begins a line.</summary>
    public string? Word { get; init; }

    /// <summary>The speech sounds of the syllable.</summary>
    public string? Syllable { get; init; }

    /// <summary>Written as hard; players never strike twice alike.</summary>
    public bool IsHard => Velocity > 0.88;

    public static double Frequency(double pitch) => 440 * Pow(2, (pitch - 69) / 12);
}
