/*
 * Judges notes that are hit at one moment, frame by frame, by moving the note's NoteState from
 * Pending through PassedTime to a verdict. UpdateHit drives it: UpdateStart looks for the verdict
 * on the start, ShowResult turns that verdict into errors, feedback and effects, and
 * UpdateBeatHold carries on while a hold remains open. Taps and beats are decided by the input
 * that CheckAndUseInputForNote grades, match notes by the wheel's angle in UpdateMatch. ShowResult
 * expects clearType to be settled already; HitNearestNote also calls it, after setting the state
 * itself.
 */
namespace Zelk.Gameplay;

/// <summary>Notes of one moment: match notes, taps, and beats with their holds.</summary>
public static partial class TrackGameplayLogic
{
    private static bool UpdateHit(PlayState playState, PlayableNoteData noteData, int noteIndex)
    {
        ref var state = ref playState.ScoreState.GetNoteState(noteIndex);
        if (state.IsDoneWith) return true;

        if (state.clearType <= NoteClearType.PassedTime)
        {
            UpdateStart(playState, noteData, noteIndex, ref state);
            if (state.clearType >= NoteClearType.MissedInitialHit)
                ShowResult(playState, noteData, noteIndex, ref state);
        }
        // Tested afresh, not as an else: a beat hit in this frame begins its hold at once, and a
        // missed start stays open here too. ShowResult may also have just changed clearType.
        if (state.clearType is NoteClearType.MissedInitialHit or NoteClearType.ClearedInitialHit)
            UpdateBeatHold(playState, noteData, noteIndex, ref state);
        return state.IsDoneWith;
    }

    private static void UpdateStart(PlayState playState, PlayableNoteData noteData, int noteIndex, ref NoteState state)
    {
        var note = noteData.GetNote(noteIndex);
        var tick = playState.CurrentTrackTick;
        var isChord = note.IsNormalNote && IsOtherNoteOfMomentCleared(playState, noteData, note.tick);
        var window = GetWindow(playState, note, isChord);
        // Only a note already at PassedTime can be missed, and that is set further down. So a
        // frame that jumps over the whole window still judges the note once: with a window of 0, a
        // note at 1000 and frames at 990, 1010 and 1020, it is judged at 1010 and missed at 1020.
        if (tick > note.tick + window && state.clearType == NoteClearType.PassedTime &&
            !WasTappedInTime(playState, noteIndex))
        {
            MissStart(playState, noteData, noteIndex, ref state);
            return;
        }

        // This may use up the tap, so it comes after the return above: a note that is given up
        // leaves the tap for the next one.
        var tap = CheckAndUseInputForNote(playState, noteIndex);
        var hasJustPassed = tick >= note.tick && state.clearType == NoteClearType.Pending;
        if (hasJustPassed) state.clearType = NoteClearType.PassedTime;
        if (note.IsNormalNote) UpdateMatch(playState, noteData, noteIndex, ref state, window, isChord, hasJustPassed);
        else if (tap is { Valid: true } hit)
        {
            if (note.IsDrumHit) HitBeat(playState, noteData, noteIndex, ref state, hit);
            else HitTap(playState, noteData, noteIndex, ref state, hit);
        }
    }

    private static void MissStart(PlayState playState, PlayableNoteData noteData, int noteIndex, ref NoteState state)
    {
        var tick = playState.CurrentTrackTick;
        if (playState.thisFrame.alwaysPassNotes) state.SetClearType(NoteClearType.Cleared, tick);
        else if (noteData.GetDerivedData(noteIndex).MaxSustainPoints >= 1)
        {
            state.SetClearType(NoteClearType.MissedInitialHit, tick);
            // The loss is dated to the note's own tick, not to the later frame that noticed it.
            playState.ScoreState.GetSustainState(noteIndex).DropSustain(noteData.GetNote(noteIndex).tick);
        }
        else state.SetClearType(NoteClearType.Failed, tick);
        state.timingAccuracy = NoteTimingAccuracy.Failed;
    }

    private static void HitBeat(
        PlayState playState, PlayableNoteData noteData, int noteIndex, ref NoteState state, SuccessfulTap hit)
    {
        var tick = playState.CurrentTrackTick;
        (state.timingAccuracy, state.tickOffset) = (hit.accuracy, hit.tickOffset);
        if (noteData.GetDrumForNoteIndex(noteIndex) is not { IsHold: true })
        {
            state.SetClearType(NoteClearType.Cleared, tick);
            return;
        }
        state.SetClearType(NoteClearType.ClearedInitialHit, tick);
        playState.ScoreState.GetSustainState(noteIndex).HoldSustain(tick);
    }

    /// <summary>A tap on the wrong colour is lost; the note stays open until its time is over.</summary>
    private static void HitTap(
        PlayState playState, PlayableNoteData noteData, int noteIndex, ref NoteState state, SuccessfulTap hit)
    {
        // Has to come before the colour check, which reads the angle that this may change.
        SnapWheelIntoPlaceIfSpinning(playState, noteData, noteIndex);
        var clearType = GetCurrentClearTypeForNote(playState, noteData.GetNote(noteIndex), noteIndex);
        if (clearType == NoteClearType.Failed) return;
        if (playState.wheelState.IsShaking && !playState.thisFrame.alwaysPassNotes) return;
        state.SetClearType(clearType, playState.CurrentTrackTick);
        (state.timingAccuracy, state.tickOffset) = (hit.accuracy, hit.tickOffset);
    }

    /// <summary>
    /// A match note is caught when the wheel faces its colour at its moment, was about to before it, or comes to it a
    /// little later. It is lost as soon as the wheel moves away.
    /// </summary>
    private static void UpdateMatch(
        PlayState playState, PlayableNoteData noteData, int noteIndex, ref NoteState state, TrackTick window,
        bool isChord,
        bool hasJustPassed)
    {
        var wheel = playState.wheelState;
        var passes = playState.thisFrame.alwaysPassNotes;
        var note = noteData.GetNote(noteIndex);
        var tick = playState.CurrentTrackTick;
        var desired = Wheel.GetDesiredWheelAngleForNote(playState, noteIndex);
        var distance = Wheel.WrapToColorCycle(desired - wheel.currentAngle);
        var previousDistance = state.previousDistanceToNote;
        // Stored before any return below, so that the next frame compares with this one even if
        // the wheel spins freely now.
        state.previousDistanceToNote = distance;
        var spinsFreely = MathF.Abs(wheel.rotationSpeed) > GameplayVariables.Instance.spinSpeedThreshold &&
            !wheel.IsAnyCursorEngaged && !passes;
        // No verdict during a free spin. If it outlasts the window, UpdateStart misses the note;
        // if it ends sooner, the rules for late notes apply.
        if (spinsFreely) return;

        // In a chord, one cleared note carries the others, whatever the wheel shows.
        var matches = wheel.IsShaking
            ? passes
            : isChord || GetCurrentClearTypeForNote(playState, note, noteIndex) == NoteClearType.Cleared;
        if (state.clearType == NoteClearType.Pending)
        {
            // Being early only leaves a mark. With a window of 30 and a note at 1000, a match at
            // 980 is remembered and still counts at 1005 if the wheel has moved on. The mark is at
            // least 1 because 0 means none.
            if (tick > note.tick - window && matches &&
                GetPredictedClearTypeForNote(playState, noteData, noteIndex) == NoteClearType.Cleared)
                state.clearedAtTick = tick.Max(new TrackTick(1));
            return;
        }

        if (hasJustPassed)
        {
            // An exact match leaves the leniency untouched; only the early mark spends it.
            if (matches) state.SetClearType(NoteClearType.Cleared, tick);
            else if (state.clearedAtTick > 0 && state.clearedAtTick >= note.tick - window) ClearLeniently(ref state);
            return;
        }

        ref var tutorial = ref playState.ScoreState!.tutorialNoteStates[noteIndex];
        if (tutorial.pushBackToTick != 0)
        {
            const float FillSpeed = 4f;
            // Matching has to last until the deltas add up to 0.25; otherwise the amount drains at
            // the same rate. Moving away does not fail the note here.
            tutorial.completedAmount = MathUtils.MoveTowards(
                tutorial.completedAmount, matches ? 1f : 0f, FillSpeed * Clock.UnscaledDelta);
            if (tutorial.completedAmount >= 1f) state.SetClearType(NoteClearType.Cleared, tick);
        }
        else if (matches) ClearLeniently(ref state);
        else if (MathF.Abs(distance) > MathF.Abs(previousDistance ?? float.MaxValue))
            state.SetClearType(NoteClearType.Failed, tick);

        void ClearLeniently(ref NoteState state)
        {
            state.SetClearType(NoteClearType.Cleared, tick);
            UseNormalNoteLeniency(playState);
        }
    }

    /// <summary>What follows from the judgement of a start, seen and unseen.</summary>
    private static void ShowResult(PlayState playState, PlayableNoteData noteData, int noteIndex, ref NoteState state)
    {
        var note = noteData.GetNote(noteIndex);
        state.clearedAtTick = playState.CurrentTrackTick.Max(new TrackTick(1));
        if (state.clearType is NoteClearType.Failed or NoteClearType.MissedInitialHit)
        {
            // Turns a miss into a hit before the effects are chosen, and keeps a hold open for
            // UpdateHit.
            if (playState.thisFrame.alwaysPassNotes)
            {
                var isHold = noteData.GetDerivedData(noteIndex).MaxSustainPoints >= 1;
                state.timingAccuracy = NoteTimingAccuracy.PerfectPlus;
                state.clearType = isHold ? NoteClearType.ClearedInitialHit : NoteClearType.Cleared;
            }
            else
            {
                state.timingAccuracy = NoteTimingAccuracy.Failed;
                AllowErrorToOccur(playState, noteIndex);
                playState.PlayTimingFeedback(noteIndex, NoteTimingAccuracy.Failed);
                return;
            }
        }

        if (note.IsDrumHit)
        {
            playState.ShowBeat();
            Wheel.OnSuccessfulBeat(playState);
            playState.ScoreState!.lastBeatNoteHit = noteIndex;
        }
        else if (note.IsColoredNoteToHit)
        {
            Wheel.OnNoteTapped(playState);
            playState.ShowTap(note.colorIndex);
        }
        else
        {
            // UpdateMatch grades no timing, so this is set before the feedback reads it.
            state.timingAccuracy = NoteTimingAccuracy.Valid;
            playState.ShowMatch(note.colorIndex);
        }
        playState.PlayTimingFeedback(noteIndex, state.timingAccuracy);
        GetEffects(playState)?.PlayHitParticleForNote(playState, noteIndex);
    }

    private static TrackTick GetWindow(PlayState playState, Note note, bool isChord)
    {
        var tuning = GameplayVariables.Instance;
        if (!note.IsNormalNote) return new TrackTick(tuning.MaxAccuracyTickRange);
        // Chords are exempt, or catching the first note late would shut the window on the second.
        var isRecovering = !isChord && playState.CurrentTrackTick < playState.normalNoteLeniencyValidAfterTick;
        return isRecovering ? TrackTick.Zero : tuning.matchNoteAccuracyRange;
    }

    private static bool IsOtherNoteOfMomentCleared(PlayState playState, PlayableNoteData noteData, TrackTick tick)
    {
        // The asking note cannot vouch for itself, as it is not yet Cleared while UpdateStart
        // runs.
        foreach (var i in noteData.GetNoteRangeAtTick(tick))
            if (noteData.HasColor(i) && noteData.GetNote(i).tick.IsWithinCloseNoteRange(tick) &&
                playState.ScoreState.GetNoteState(i).clearType == NoteClearType.Cleared) return true;
        return false;
    }
}
