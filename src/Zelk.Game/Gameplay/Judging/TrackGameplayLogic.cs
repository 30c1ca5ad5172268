namespace Zelk.Gameplay;

/// <summary>
/// The rules by which notes are hit, held and missed. A note is looked at every frame from shortly before its moment
/// until nothing can change any more.
/// </summary>
public static partial class TrackGameplayLogic
{
    /// <summary>A hold that was let go can be grabbed again only after this long.</summary>
    private static readonly TrackTick RegrabDelay = TrackTick.FromMilliseconds(50);

    /// <summary>Judges a note as of now. True when it is finished and needs no further look.</summary>
    public static bool UpdateNoteState(PlayState playState, int noteIndex)
    {
        var score = playState.ScoreState!;
        var tick = score.currentTick;
        if (!playState.ShouldRenderNote(noteIndex))
        {
            if (playState.IsInPracticeMode) score.GetNoteState(noteIndex).damageDisabled = true;
            else playState.FailNoteIfNotDoneWith(noteIndex, tick);
            return true;
        }
        var isDone = UpdateNoteStateInternal(playState, noteIndex);
        return isDone &&
            tick > score.noteData!.GetTickOrSustainEnd(noteIndex) + GameplayVariables.Instance.MaxAccuracyTickRange;
    }

    /// <summary>The rules for each kind. True when the note is done with.</summary>
    public static bool UpdateNoteStateInternal(PlayState playState, int noteIndex)
    {
        var noteData = playState.NoteData!;
        switch ((int)noteData.GetNote(noteIndex).type)
        {
            case Note.NegativeSpinCode or Note.PositiveSpinCode:
                return SpinSectionLogic.UpdateSpinSectionState(playState, noteData, noteIndex);
            case Note.ScratchSectionStartCode:
                return ScratchSectionLogic.UpdateScratchSectionState(playState, noteData, noteIndex);
            case Note.FreestyleSectionStart:
                return FreestyleSectionLogic.UpdateFreestyleSectionState(playState, noteData, noteIndex);
            case Note.DrumEndCode or Note.SectionContinuationCode:
                return UpdateEndOfHold(playState, noteData, noteIndex);
            default:
                return UpdateHit(playState, noteData, noteIndex);
        }
    }

    /// <summary>Whether the start of the note has been judged.</summary>
    public static bool HasPassedInitialState(ScoreState scoreState, int noteIndex) =>
        scoreState.GetNoteState(noteIndex).clearType > NoteClearType.PassedTime;

    /// <summary>Whether a hold can be grabbed now: at first always, after a loss only with a pause.</summary>
    public static bool CanHoldSustain(ScoreState scoreState, int noteIndex)
    {
        ref var sustain = ref scoreState.GetSustainState(noteIndex);
        if (!sustain.HasEntered || scoreState.tutorialNoteStates.GetElementOrDefault(noteIndex).pushBackToTick > 0)
            return true;
        return sustain.HasDroppedAnyScore && scoreState.currentTick > sustain.droppedAtTrackTick + RegrabDelay;
    }

    /// <summary>A mistake at a note, unless it counts for nothing.</summary>
    public static bool AllowErrorToOccur(PlayState playState, int noteIndex)
    {
        if (playState.thisFrame.alwaysPassNotes || playState.DiedInOnlineMode ||
            playState.ShouldDisplayAsInvalidated(noteIndex)) return false;

        playState.MakeError(noteIndex);
        return true;
    }

    /// <summary>The wheel on which to show what happened; none while effects are held back.</summary>
    public static WheelVisuals? GetEffects(PlayState playState) =>
        GetAllowParticlesForPlayState(playState) ? playState.WheelVisuals : null;

    public static bool GetAllowParticlesForPlayState(PlayState playState) =>
        playState.IsVisualFeedbackAllowed && DebugOptions.EnableNoteParticles && !playState.DiedInOnlineMode;

    /// <summary>Whether holding the note has just earned another two points: the moment for a pulse.</summary>
    public static bool HasEarnedPulse(PlayState playState, int noteIndex, out int pulse)
    {
        var score = playState.ScoreState!;
        pulse = score.GetBaseScoreResultForNoteSustain(noteIndex, playState.CurrentTrackTick) / 2;
        return pulse != score.GetBaseScoreResultForNoteSustain(noteIndex, playState.previousTrackTick) / 2;
    }

    private static bool UpdateEndOfHold(PlayState playState, PlayableNoteData noteData, int noteIndex)
    {
        ref var state = ref playState.ScoreState.GetNoteState(noteIndex);
        var note = noteData.GetNote(noteIndex);
        var isBeat = note.IsDrumHitExtension;
        // Where the release is judged, that is for the note that started the hold.
        if (!isBeat && noteData.GetDerivedData(noteIndex).IsTimedRelease) return state.IsDoneWith;

        var clearAt = isBeat ? note.tick + GameplayVariables.Instance.MaxAccuracyTickRange : note.tick;
        var isDue = isBeat ? playState.CurrentTrackTick > clearAt : playState.CurrentTrackTick >= clearAt;
        if (isDue && !state.IsCleared) state.SetClearType(NoteClearType.Cleared, clearAt);
        return state.IsDoneWith;
    }
}
