namespace Zelk.Chart;

/// <summary>One sung syllable: when, and which characters.</summary>
public struct PlayableSyllable
{
    /// <summary>Which event of the clip's lyrics times it; -1 for none.</summary>
    public int EventIndex;

    public TrackTickRange TickRange;

    /// <summary>Its characters in the text of its line or phrase.</summary>
    public IntRange TextRange;

    /// <summary>Its characters in the lyrics as they were written, marks included.</summary>
    public IntRange FullLyricTextRange;
}
