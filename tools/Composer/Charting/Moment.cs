namespace Composer.Charting;

/// <summary>Something that sounds and that a chart may ask for.</summary>
public sealed record Moment
{
    public required double Time { get; init; }
    public required double Length { get; init; }

    /// <summary>As written: 1 is hard.</summary>
    public required double Velocity { get; init; }

    public required ChartRole Role { get; init; }
    public required double BeatLength { get; init; }

    /// <summary>4 on the first beat of a bar, 3 on the others, 2 between them, less on finer notes.</summary>
    public required double Strength { get; init; }

    /// <summary>Of its section.</summary>
    public required int Bar { get; init; }

    /// <summary>What lies in the same two bars has the same number.</summary>
    public required int Phrase { get; init; }

    /// <summary>Where the note lies in what its voice plays in this section, from -3 for the lowest to 3.</summary>
    public required double Height { get; init; }

    /// <summary>How much more room than usual there is around notes, because the music is calm.</summary>
    public required double Room { get; init; }

    /// <summary>Which note of which tune this is: the same when the tune comes again.</summary>
    public string? Motif { get; init; }

    /// <summary>The colour that it must have, where the hand does not choose.</summary>
    public int? Color { get; set; }

    public bool IsPressed { get; set; }

    /// <summary>The wheel is pressed until the note ends.</summary>
    public bool IsHeld { get; set; }

    /// <summary>A long note for which the wheel spins.</summary>
    public bool IsDanced { get; set; }

    /// <summary>The wheel is let go or goes to and fro.</summary>
    public bool IsSwing => IsDanced || Role is ChartRole.Spin or ChartRole.Scratch;

    /// <summary>The hand is busy with this as long as it sounds.</summary>
    public bool IsMove => IsHeld || IsSwing;

    public bool IsAccent => Velocity == 1;

    public double End => Time + Length;

    public static double StrengthOf(double time, Section section)
    {
        var beat = (time - section.Start) / section.BeatLength;
        return IsWhole((time - section.Start) / section.BarLength) ? 4
            : IsWhole(beat) ? 3
            : IsWhole(beat * 2) || (section.BeatSteps == 6 && IsWhole(beat * 3)) ? 2
            : IsWhole(beat * 4) ? 1 : 0.5;
    }

    // Swung notes count as what they are written as.
    private static bool IsWhole(double count) => Abs(count - Round(count)) < 0.02;
}
