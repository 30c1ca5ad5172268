namespace Zelk.Gameplay;

public sealed partial class ScoreState
{
    /// <summary>All that follows from a run of notes, from the first one on.</summary>
    public struct CachedTotals
    {
        /// <summary>The first note that is not counted.</summary>
        public int atNote;
        public int baseScore;
        public int baseScoreLost;
        public int totalNotesHit;
        public int totalHittableNotes;
        public int initialCombo;
        public int comboDroppedAtHitNotes;
        public int maxCombo;
        public int totalHit;
        public int flawlessPlusCount;

        /// <summary>Null before the first note, which may yet begin a perfect run.</summary>
        public FullComboState? comboState;
        public TrackTick atTick;

        public readonly int Combo => initialCombo + Math.Max(totalNotesHit - comboDroppedAtHitNotes, 0);

        public void DropCombo(int atHitCount)
        {
            initialCombo = 0;
            comboState = FullComboState.None;
            comboDroppedAtHitNotes = Math.Max(comboDroppedAtHitNotes, atHitCount);
        }
    }
}
