namespace Composer;

public enum ChartRole
{
    /// <summary>
    /// The line that the hand follows: accents are taps, long notes holds, all others are caught by turning.
    /// </summary>
    Tune,

    /// <summary>Notes that are only caught by turning.</summary>
    Run,

    /// <summary>Notes that are all pressed.</summary>
    Tap,

    /// <summary>Notes that are held.</summary>
    Hold,

    /// <summary>Strokes for the other hand.</summary>
    Beats,

    /// <summary>The wheel spins up to the end of the note.</summary>
    Spin,

    /// <summary>The wheel is scratched as long as the strokes follow each other.</summary>
    Scratch,
}
