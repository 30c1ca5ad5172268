namespace Composer.Charting;

/// <summary>Something that sounds and that a chart may ask for.</summary>
/// <param name="Strength">4 on the first beat of a bar, 3 on the others, 2 between them, less on finer notes.</param>
public readonly record struct Moment(
    double Time, double Length, double Pitch, double Velocity, Track Voice, ChartRole Role, double Strength, double BeatLength)
{
    public double End => Time + Length;

    public static Moment From(Note note, Track voice, ChartRole role, Section section)
    {
        var beat = (note.Time - section.Start) / section.BeatLength;
        var inBar = beat % (section.BarSteps / section.BeatSteps);
        var strength = IsWhole(inBar / (section.BarSteps / section.BeatSteps)) ? 4
            : IsWhole(beat) ? 3
            : IsWhole(beat * 2) || (section.BeatSteps == 6 && IsWhole(beat * 3)) ? 2
            : IsWhole(beat * 4) ? 1 : 0.5;
        return new Moment(note.Time, note.Length, note.Pitch, note.Velocity, voice, role, strength, section.BeatLength);
    }

    // Swung notes count as what they are written as.
    private static bool IsWhole(double beats) => Abs(beats - Round(beats)) < 0.02;
}
