namespace Composer;

/// <summary>A stretch of the form: where it starts, in bars and seconds, and at what tempo and metre.</summary>
public sealed record Section(string Name, int StartBar, int Bars, double Start, double StepLength, double BarSteps,
    double BeatSteps)
{
    public List<ChartPart> Chart { get; } = [];

    /// <summary>For a sound effect: how the game plays it.</summary>
    public Settings Sound { get; } = new();

    /// <summary>Where the song leads; it stays there until another section says otherwise.</summary>
    public string? Place { get; init; }

    /// <summary>In semitones.</summary>
    public int Transpose { get; init; }

    /// <summary>How high the track flies, and how far it swings up and down.</summary>
    public Settings Flight { get; } = new();

    /// <summary>"chorus2" is another chorus.</summary>
    public string Kind => Name.TrimEnd('2', '3', '4');

    public double BarLength => BarSteps * StepLength;

    public double BeatLength => BeatSteps * StepLength;

    public double End => Start + Bars * BarLength;
}
