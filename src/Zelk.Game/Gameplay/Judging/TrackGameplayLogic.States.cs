namespace Zelk.Gameplay;

/// <summary>
/// The states behind a note. A note that has none of a kind gets a slot that reads as default and forgets what is
/// written.
/// </summary>
public static partial class TrackGameplayLogic
{
    public static ref NoteState GetNoteState(this ScoreState? scoreState, int noteIndex) =>
        ref (scoreState?.noteStates).GetElementRef(noteIndex);

    /// <summary>Of the hold that starts at the note.</summary>
    public static ref SustainNoteState GetSustainState(this ScoreState? scoreState, int noteIndex) =>
        ref (scoreState?.sustainStates).GetElementRef(
            scoreState?.noteData?.SustainedNotes.GetSectionForExactNote(noteIndex)?.SectionIndex ?? -1);

    public static ref FreestyleSectionState GetFreestyleSectionStateForNote(
        this ScoreState? scoreState, int noteIndex) =>
        ref (scoreState?.freestyleSectionState).GetElementRef(SectionIndex<FreestyleSection>(scoreState, noteIndex));

    public static ref SpinSectionState GetSpinSectionStateForNote(this ScoreState? scoreState, int noteIndex) =>
        ref (scoreState?.spinSectionStates).GetElementRef(SectionIndex<SpinnerSection>(scoreState, noteIndex));

    public static ref ScratchSectionState GetScratchSectionStateForNote(this ScoreState? scoreState, int noteIndex) =>
        ref (scoreState?.scratchSectionStates).GetElementRef(SectionIndex<ScratchSection>(scoreState, noteIndex));

    private static int SectionIndex<T>(ScoreState? scoreState, int noteIndex) where T : struct, INoteSection<T> =>
        scoreState?.noteData.GetSectionForNote<T>(noteIndex)?.SectionIndex ?? -1;
}
