namespace Zelk.Chart;

public sealed partial class PlayableNoteData
{
    /// <summary>What scoring needs to know of one note.</summary>
    public struct DerivedNoteData
    {
        public bool IsTimedHit;
        public bool IsTimedRelease;

        /// <summary>The points of a perfect hit or release.</summary>
        public int MaxHitScore;

        /// <summary>The points of holding the note to its end.</summary>
        public int MaxSustainPoints;

        public int scoreSectionIndex;

        /// <summary>The held note that this one starts or belongs to; -1 for none.</summary>
        public int sustainIndex;

        public TutorialNoteType tutorialNoteType;

        /// <summary>How many notes of the same tutorial type come before it.</summary>
        public int occurrenceForTutorialType;

        public readonly bool IsTimed => IsTimedHit || IsTimedRelease;

        public readonly int TotalBaseScore => MaxHitScore + MaxSustainPoints;

        public readonly bool IsScorable => TotalBaseScore > 0;
    }

    /// <summary>What a perfect play of the chart reaches.</summary>
    public struct DerivedTotals
    {
        public int TotalBaseScore;

        /// <summary>The base score with the combo's multiplier.</summary>
        public int MaxPossibleScore;

        public int TotalHitableNotes;

        /// <summary>The number of hits and releases that are judged by their time.</summary>
        public int MaxTieBreaker;
    }
}
