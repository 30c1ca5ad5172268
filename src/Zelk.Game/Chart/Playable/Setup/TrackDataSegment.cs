namespace Zelk.Chart;

/// <summary>A piece of a song on one difficulty.</summary>
public struct TrackDataSegment : IEquatable<TrackDataSegment>
{
    public MetadataHandle? metadata;
    public TrackData.DifficultyType difficulty;

    /// <summary>With the end bar 0 too, the whole chart.</summary>
    public int startingBar;
    public int endBar;
    public bool excludeStartingNotes;
    public bool excludeEndNotes;

    /// <summary>By how much every beat lasts longer. It takes no part in comparisons.</summary>
    public double? bpmScaleOverride;

    /// <summary>Every note plays, at its own time.</summary>
    public readonly bool IsWholeChart =>
        startingBar == 0 && endBar == 0 && !excludeStartingNotes && !excludeEndNotes && bpmScaleOverride == null;

    public readonly TrackDataMetadata? GetTrackDataMetadata() =>
        metadata?.TrackDataMetadata?.GetMetadataForDifficulty(difficulty);

    public readonly TrackInfoMetadata? GetTrackInfoMetadata() => metadata?.TrackInfoMetadata;

    public static bool operator ==(TrackDataSegment a, TrackDataSegment b) => a.Equals(b);

    public static bool operator !=(TrackDataSegment a, TrackDataSegment b) => !a.Equals(b);

    public readonly bool Equals(TrackDataSegment other) =>
        ReferenceEquals(metadata, other.metadata) && difficulty == other.difficulty &&
        startingBar == other.startingBar && endBar == other.endBar &&
        excludeStartingNotes == other.excludeStartingNotes && excludeEndNotes == other.excludeEndNotes;

    public override readonly bool Equals(object? obj) => obj is TrackDataSegment other && Equals(other);

    public override readonly int GetHashCode() =>
        HashCode.Combine(metadata, difficulty, startingBar, endBar, excludeStartingNotes, excludeEndNotes);
}
