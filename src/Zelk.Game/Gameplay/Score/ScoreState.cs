namespace Zelk.Gameplay;

/// <summary>
/// What became of the notes of one section of a track, for one player. Score and combo are never counted up in place:
/// they follow from the notes whenever somebody asks, so that going back only has to reset notes.
/// </summary>
public sealed partial class ScoreState
{
    /// <summary>The first note that has not been finished in order.</summary>
    public int nextNoteNotDoneWith;

    /// <summary>Earlier notes that are still open, in order.</summary>
    public readonly List<int> previousNotesStillNotDoneWith = [];

    /// <summary>Of all notes before <see cref="CachedTotals.atNote"/>, which can no longer change.</summary>
    public CachedTotals cachedTotals;

    /// <summary>How things stood when the health ran out or the play was left.</summary>
    public FailedState? failedState;
    public TrackTick currentTick;
    public readonly PlayableNoteData? noteData;

    /// <summary>A place on the multiplier table for every mistake; the first is where the play began.</summary>
    public readonly List<MultiplierScoreLookup> MultiplierChanges = [];

    /// <summary>By note.</summary>
    public readonly GrowingList<TutorialNoteState> tutorialNoteStates = new();
    public NoteState[] noteStates = [];
    public FreestyleSectionState[] freestyleSectionState = [];
    public SpinSectionState[] spinSectionStates = [];
    public ScratchSectionState[] scratchSectionStates = [];

    /// <summary>By held note.</summary>
    public SustainNoteState[] sustainStates = [];
    public int lastSpinSectionEntered = -1;
    public int lastBeatNoteHit = -1;
    public float diedInOnlineModeAtTime;

    public ScoreState(PlayableNoteData? noteData)
    {
        this.noteData = noteData;
        MultiplierChanges.Add(MultiplierScoreLookup.TrackStartDefault);
        EnsureBuffersAreSizedCorrectly();
    }

    public bool DiedInOnlineMode => diedInOnlineModeAtTime > 0;

    /// <summary>All notes before this one are finished.</summary>
    public int DoneWithAllNotesBefore =>
        previousNotesStillNotDoneWith.Count > 0 ? previousNotesStillNotDoneWith[0] : nextNoteNotDoneWith;

    public void EnsureBuffersAreSizedCorrectly()
    {
        Array.Resize(ref noteStates, noteData?.noteCount ?? 0);
        Array.Resize(ref freestyleSectionState, noteData?.FreestyleSections.Count ?? 0);
        Array.Resize(ref spinSectionStates, noteData?.SpinnerSections.Count ?? 0);
        Array.Resize(ref scratchSectionStates, noteData?.ScratchSections.Count ?? 0);
        Array.Resize(ref sustainStates, noteData?.SustainedNotes.Count ?? 0);
    }

    /// <summary>All notes are new.</summary>
    public void ForgetNotes()
    {
        Array.Clear(noteStates);
        Array.Clear(freestyleSectionState);
        Array.Clear(spinSectionStates);
        Array.Clear(scratchSectionStates);
        Array.Clear(sustainStates);
    }

    public ref TutorialNoteState GetOrCreateTutorialNoteState(int noteIndex)
    {
        tutorialNoteStates.EnsureActiveRange(new IntRange(noteIndex, noteIndex + 1));
        return ref tutorialNoteStates.GetActiveElementRef(noteIndex);
    }

    public struct FailedState
    {
        public int note;
        public TrackTick tick;
        public int scoreAtFailure;
        public int multiplierChangeCountAtFailure;
        public CachedTotals cachedTotals;
    }

    /// <summary>How a tutorial waits for the player at a note.</summary>
    public struct TutorialNoteState
    {
        /// <summary>Not 0 while the track is held for the note.</summary>
        public TrackTick pushBackToTick;
        public TrackTick displayTutorialAtTick;
        public float completedAmount;
    }
}
