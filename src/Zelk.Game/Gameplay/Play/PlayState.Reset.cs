/*
 * Brings notes, score and wheel in line with a new place in the track. ClearNoteStatesUntilTick
 * does the main work: it fails the open notes before the tick, empties the later ones, and then
 * resets what was derived from them, such as cached totals, practice states and the multiplier
 * history. ClearNote and FailNoteIfNotDoneWith treat single notes, together with the extra state
 * that holds, spins, scratches and freestyle sections keep. When notes always pass, nothing is
 * failed and everything starts anew.
 */
namespace Zelk.Gameplay;

/// <summary>Going back, jumping ahead, and starting somewhere else than at the beginning.</summary>
public sealed partial class PlayState
{
    /// <summary>Back to the first section, with the music where the play starts.</summary>
    public void ReturnToStart(double startTime)
    {
        currentTrackDataSection = 0;
        SetMusicPlaybackTime(startTime);
        _activeStates = default;
    }

    public void ClearNoteStates() => ClearNoteStatesUntilTick(CurrentTrackTick);

    /// <summary>
    /// Makes all notes new from a tick on; those before it count as missed. Without a tick all are new.
    /// </summary>
    public void ClearNoteStatesUntilTick(TrackTick? untilTick)
    {
        DisableVisualFeedbackForFrames(5);
        // Has to come before the score is read, since it creates the state of a section that has
        // none.
        EnsureBuffersAreSizedCorrectly();
        Container.Alive()?.ClearHoldEdges();
        var score = ScoreState!;
        var passes = thisFrame.alwaysPassNotes;

        // Ends as the first note at or after the tick. With notes at 100, 200 and 300 and a tick
        // of 200, note 0 fails and notes 1 and 2 become new. Notes must be sorted by tick, as the
        // loop stops at the first that is not before it.
        var firstOpen = 0;
        if (untilTick is { } until && !passes)
            for (; firstOpen < score.noteStates.Length && score.noteData!.GetNote(firstOpen).tick < until; firstOpen++)
                FailNoteIfNotDoneWith(firstOpen, until);
        // Nothing lies before the tick, so all notes can be forgotten at once.
        if (firstOpen == 0) score.ForgetNotes();
        else
            for (var i = firstOpen; i < score.noteStates.Length; i++) ClearNote(i);

        score.previousNotesStillNotDoneWith.Clear();
        score.nextNoteNotDoneWith = firstOpen;
        normalNoteLeniencyValidAfterTick = TrackTick.Zero;
        // Failed notes before the tick stay hidden, except in the editor, where all may be seen.
        dontDrawNotesBeforeTick = SetupParameters.editMode ? null : untilTick;
        dontDrawNotesBeyondTick = null;
        // These sums were made from note states that have just changed, so they must be built
        // again.
        score.cachedTotals = default;
        // Minus one stands for none, because 0 is the first real index.
        score.lastSpinSectionEntered = score.lastBeatNoteHit = -1;
        ClearPracticeSectionStates();
        CutMultiplierHistory(score, untilTick);
        madeErrorAtTick = TrackTick.MinValue;
        Wheel.ClearState(this);
    }

    /// <summary>
    /// The extra state must go with the note, or a spin, scratch or freestyle section would keep
    /// its old progress when played again.
    /// </summary>
    public void ClearNote(int noteIndex)
    {
        var score = ScoreState;
        score.GetNoteState(noteIndex) = default;
        score.GetSustainState(noteIndex) = default;
        var note = NoteData!.GetNote(noteIndex);
        if (note.IsSpinner) score.GetSpinSectionStateForNote(noteIndex) = default;
        if (note.IsScratchSection) score.GetScratchSectionStateForNote(noteIndex) = default;
        if (note.IsFreestyleSection) score.GetFreestyleSectionStateForNote(noteIndex) = default;
    }

    public void FailNoteIfNotDoneWith(int noteIndex, TrackTick atTick)
    {
        if (TrackData == null) return;
        var score = ScoreState;
        ref var state = ref score.GetNoteState(noteIndex);
        // A note that is already done keeps its result, so jumping ahead does not turn hits into
        // misses.
        if (state.IsDoneWith) return;
        state.SetClearType(NoteClearType.Failed, atTick);
        state.timingAccuracy = NoteTimingAccuracy.Failed;
        if (NoteData!.GetDerivedData(noteIndex).MaxSustainPoints > 0)
        {
            ref var sustain = ref score.GetSustainState(noteIndex);
            sustain.DropSustain(atTick);
            // At least 1, because a cleared sustain holds tick 0 and a failure at the very start
            // would look the same.
            sustain.doneWithAtTick = atTick.Max(new TrackTick(1));
        }
        var note = NoteData.GetNote(noteIndex);
        if (note.IsSpinner) score.GetSpinSectionStateForNote(noteIndex).hasTriggeredFail = true;
        if (note.IsScratchSection) score.GetScratchSectionStateForNote(noteIndex).killTimer = 1f;
        if (note.IsFreestyleSection) score.GetFreestyleSectionStateForNote(noteIndex).killTimer = 1f;
    }

    /// <summary>Turns the wheel to the next note that has a colour.</summary>
    public void SnapWheelToNextNote()
    {
        if (NoteData is not { } noteData) return;
        // One before the first open note, as the search looks only after the index it is given.
        var next = ScoreState!.DoneWithAllNotesBefore - 1;
        do next = noteData.GetNextNoteThatHasColorAfterIndex(next, 1, -1, -1);
        while (next < noteData.noteCount && (!ShouldRenderNote(next) || ScoreState.GetNoteState(next).IsDoneWith));
        if (next >= 0 && next + 1 < noteData.noteCount)
            wheelState.SnapWheelToMatchColor(this.GetCenterAngleOfNote(next), noteData.GetNoteColorIndex(next));
    }

    /// <summary>Lets the four beats that are counted in end where the song's notes begin.</summary>
    public void UpdateCountdownStartTime() =>
        Container.Alive()?.SetCountdownEnd(TrackData?.GetNextSongSection(0).countdownFinishTime ?? 0f);

    private void CutMultiplierHistory(ScoreState score, TrackTick? untilTick)
    {
        var changes = score.MultiplierChanges;
        if (thisFrame.alwaysPassNotes)
        {
            score.SetNotesCleared(TrackTick.Zero);
            changes.Clear();
        }
        else
        {
            score.SetNotesCleared(CurrentTrackTick);
            if (untilTick is { } until && until > 0)
            {
                // Changes are in order of time, so all from the first late one on can go: of 0,
                // 500 and 900 with a tick of 600, the first two stay.
                var first = changes.FindIndex(change => change.occuredAtTick >= until);
                if (first >= 0) changes.RemoveRange(first, changes.Count - first);
            }
            else changes.Clear();
        }
        // The history is never left empty; its first entry is the multiplier the track starts
        // with.
        if (changes.Count == 0) changes.Add(MultiplierScoreLookup.TrackStartDefault);
    }
}
