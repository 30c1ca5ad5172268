namespace Zelk.Gameplay;

/// <summary>Which notes take part: practice plays only some of them, and what lies before a jump is over.</summary>
public sealed partial class PlayState
{
    /// <summary>Previews let their notes come and go softly.</summary>
    public void FadeNotes(float alpha) => NotesAlpha = alpha;

    /// <summary>A part that is practised ends there, though the chart goes on; none for the end of the chart.</summary>
    public void EndNotesAt(TrackTick? tick) => dontDrawNotesBeyondTick = tick;

    /// <summary>What one picture of the track needs is made once a frame, however many cameras look. True for the first.</summary>
    public bool BeginRendering() => Utils.UpdateValue(ref _lastPerparedRenderingForFrame, Clock.Frame);

    public bool ShouldRenderAtTick(TrackTick tick) =>
        !(tick < dontDrawNotesBeforeTick) && !(tick >= dontDrawNotesBeyondTick);

    /// <summary>Whether a note is part of what is played, drawn and heard now. A hold counts by its start.</summary>
    public bool ShouldRenderNote(int noteIndex)
    {
        if (NoteData is not { } noteData) return true;
        noteIndex = noteData.GetStartOfNote(noteIndex);
        return ShouldRenderAtTick(noteData.GetNote(noteIndex).tick) && IsInPracticeLoop(noteIndex);
    }

    /// <summary>The note was taken out of play after much damage.</summary>
    public bool WontCauseDamage(int noteIndex) => ScoreState.GetNoteState(noteIndex).damageDisabled;

    public bool ShouldDisplayAsInvalidated(int noteIndex) =>
        Settings.ClearNotesAfterConsecutiveMisses && WontCauseDamage(noteIndex);

    /// <summary>Whether a hold is to look lost.</summary>
    public bool ShouldDisplayFailState(int noteIndex)
    {
        ref var sustain = ref ScoreState.GetSustainState(noteIndex);
        if (sustain.IsSustained) return false;
        return !sustain.HasEntered && ShouldDisplayAsInvalidated(noteIndex) || sustain.IsDropped;
    }

    private bool IsInPracticeLoop(int noteIndex)
    {
        var loop = practiceScoreSectionsLoop;
        if (loop.min == 0 && loop.max == 0) return true;
        var sections = PracticeModeScoringSections;
        return noteIndex >= sections.GetElementOrDefault(loop.min).FirstNoteIndex &&
            noteIndex <= sections.GetElementOrDefault(loop.max - 1).LastNoteIndex;
    }
}
