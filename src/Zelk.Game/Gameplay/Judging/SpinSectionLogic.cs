/*
 * Judges a spin frame by frame, from the gesture that starts it to the final state of its note.
 * UpdateStart looks for the gesture and calls Start, or Miss once it is too late; while the
 * sustain holds, UpdateSpinning then checks whether the spin is lost. Both only change the sustain
 * and note states, from which UpdateSpinSectionState afterwards derives the failure feedback and
 * the clear type. What must outlast a frame, such as a waiting start or the count of direction
 * changes, is kept in the score's SpinSectionState.
 */
namespace Zelk.Gameplay;

/// <summary>Spins: the player flicks the wheel in the right direction and leaves it spinning.</summary>
public static class SpinSectionLogic
{
    /// <summary>
    /// A reversal adds 2 and a repeated gesture in the section's direction takes 1 off, down to 0.
    /// Three reversals in a row reach 6 and lose the spin, while two reach 4 and do not.
    /// </summary>
    private const int MostDirectionChanges = 4;
    private static readonly TrackTick PauseAfterPrevious = TrackTick.FromMilliseconds(75);

    /// <summary>True when the spin is over.</summary>
    public static bool UpdateSpinSectionState(PlayState playState, PlayableNoteData noteData, int noteIndex)
    {
        if (noteData.SpinnerSections.GetSectionForNote(noteIndex) is not { } section) return false;
        var score = playState.ScoreState!;
        var tick = playState.CurrentTrackTick;
        ref var state = ref score.GetNoteState(noteIndex);
        ref var sustain = ref score.GetSustainState(noteIndex);
        ref var spin = ref score.spinSectionStates.GetElementRef(section.SectionIndex);

        if (!sustain.IsDoneWith && playState.ShouldRenderAtTick(section.TickRange.min))
        {
            UpdateStart(playState, noteData, section, noteIndex, ref state, ref sustain, ref spin);
            if (sustain.IsSustained) UpdateSpinning(playState, noteData, section, noteIndex, ref sustain, ref spin);
        }

        // Closes the spin even if UpdateStart never ran for it. One that was not entered is marked
        // as missed first, so that the sustain counts as dropped and the failure below is
        // triggered.
        if (!sustain.IsDoneWith && tick > section.EndTrackingTick)
        {
            if (!sustain.HasEntered) Miss(section, ref state, ref sustain, tick);
            sustain.doneWithAtTick = tick.Max(new TrackTick(1));
        }
        // A miss and a later loss both arrive here as a dropped sustain; the flag keeps a spin
        // that is picked up and dropped again from reporting twice.
        if (!spin.hasTriggeredFail && sustain.HasDroppedAnyScore)
        {
            spin.hasTriggeredFail = true;
            TrackGameplayLogic.AllowErrorToOccur(playState, section.FirstNoteIndex);
            state.timingAccuracy = NoteTimingAccuracy.Failed;
            playState.PlayTimingFeedback(section.FirstNoteIndex, NoteTimingAccuracy.Failed);
        }
        if (sustain.IsDoneWith && !state.IsDoneWith)
        {
            var hasPoints = score.GetBaseScoreResultForNote(noteIndex, section.TickRange.max) > 0;
            state.SetClearType(hasPoints ? NoteClearType.Cleared : NoteClearType.Failed, tick);
        }
        if (sustain.IsSustained) ShowSpinning(playState, section, noteIndex);
        return sustain.IsDoneWith;
    }

    /// <summary>Whether the note before the spin is still open, which the spinning wheel would miss.</summary>
    public static bool IsColoredNoteLeftToHit(
        ScoreState scoreState, int noteIndex, TrackTick tick, SpinnerSection section)
    {
        // From the spin's first tick on, the earlier note no longer holds it back, so a waiting
        // start goes ahead then at the latest.
        if (tick >= section.TickRange.min) return false;
        var noteData = scoreState.noteData!;
        var before = noteData.GetNextNoteThatHasColorAfterIndex(noteIndex, -1, -1, -1);
        return before >= 0 && noteData.SpinnerSections.GetSectionIndexForNote(before) + 1 == section.SectionIndex &&
            scoreState.GetNoteState(before).clearType <= NoteClearType.PassedTime;
    }

    private static void UpdateStart(
        PlayState playState, PlayableNoteData noteData, SpinnerSection section, int noteIndex, ref NoteState state,
        ref SustainNoteState sustain, ref SpinSectionState spin)
    {
        var wheel = playState.wheelState;
        var tuning = GameplayVariables.Instance.spins;
        var tick = playState.CurrentTrackTick;
        var isInWindow = tick >= GetEarliestStart(noteData, section);
        // Multiplying by the direction makes the speed positive when the wheel turns the way the
        // section wants.
        if (isInWindow && (wheel.IsSpinning || wheel.rotationSpeed * section.direction > tuning.minRotationSpeed))
            spin.lastFastEnoughAtTick = tick;

        if (!sustain.IsSustained)
        {
            var score = playState.ScoreState!;
            var startsNow = isInWindow && !playState.thisFrame.hasUsedSpin &&
                wheel.spinStartedThisFrame == section.direction && TrackGameplayLogic.CanHoldSustain(score, noteIndex);
            // Automatic play needs no gesture and skips the CanHoldSustain check, but it waits for
            // the section's first tick.
            startsNow |= playState.thisFrame.alwaysPassNotes && tick >= section.TickRange.min;
            // The gesture lasts one frame, so it is remembered until the coloured note is judged;
            // starting at once would turn the wheel away from that note.
            if (IsColoredNoteLeftToHit(score, noteIndex, tick, section))
                spin.startSpinWhenPassedPreviousColoredNote |= startsNow;
            else if (startsNow || spin.startSpinWhenPassedPreviousColoredNote)
                Start(playState, section, ref state, ref sustain, ref spin);
        }

        // The leniency never reaches beyond the spin itself: for ticks 100 to 110 and a leniency
        // of 20, the limit is 110. It is checked after the start, so a gesture in this very frame
        // still counts.
        var latestStart = (section.TickRange.min + tuning.afterLeniencyTicks).Min(section.TickRange.max);
        if (!sustain.HasEntered && !sustain.IsDropped && tick > latestStart)
            Miss(section, ref state, ref sustain, tick);
    }

    private static void Start(
        PlayState playState, SpinnerSection section, ref NoteState state, ref SustainNoteState sustain,
        ref SpinSectionState spin)
    {
        var tick = playState.CurrentTrackTick;
        spin.startSpinWhenPassedPreviousColoredNote = false;
        sustain.HoldSustain(tick);
        if (state.timingAccuracy == NoteTimingAccuracy.Pending) state.timingAccuracy = NoteTimingAccuracy.Valid;
        // After a miss the clear type is already above PassedTime, so a late start resumes the
        // sustain but leaves the note's timingAccuracy at Failed.
        if (state.clearType <= NoteClearType.PassedTime)
        {
            state.SetClearType(NoteClearType.ClearedInitialHit, tick);
            state.timingAccuracy = NoteTimingAccuracy.Valid;
        }
        spin.lastFastEnoughAtTick = tick;
        spin.directionChanges = 0;
        spin.lastSpinDirection = playState.wheelState.spinStartedThisFrame;
        playState.UseSpin();
        Wheel.StartedSpinning(playState, section.SectionIndex, section.direction);
    }

    /// <summary>A spin can be lost by turning against it, where the tuning says so.</summary>
    private static void UpdateSpinning(
        PlayState playState, PlayableNoteData noteData, SpinnerSection section, int noteIndex,
        ref SustainNoteState sustain, ref SpinSectionState spin)
    {
        var wheel = playState.wheelState;
        var tick = playState.CurrentTrackTick;
        var gesture = wheel.spinStartedThisFrame;
        if (gesture != 0)
        {
            // While a scratch overlaps the spin, rocking the wheel is expected, so reversals are
            // not counted against it.
            var scratch = noteData.ScratchSections.GetSectionForNote(noteIndex);
            if (scratch is { } overlapping && tick <= overlapping.TickRange.max) spin.directionChanges = 0;
            else if (gesture == -spin.lastSpinDirection) spin.directionChanges += 2;
            else if (gesture == section.direction) spin.directionChanges = Math.Max(spin.directionChanges - 1, 0);
            spin.lastSpinDirection = gesture;
        }

        var tuning = GameplayVariables.Instance.spins;
        if (!tuning.canInteruptSpin || tick >= section.EndTrackingTick || playState.thisFrame.alwaysPassNotes) return;
        var isLost = section.direction < 0 ? wheel.shouldFailLeftSpins : wheel.shouldFailRightSpins;
        isLost |= spin.directionChanges > MostDirectionChanges;
        isLost |= tick - spin.lastFastEnoughAtTick > tuning.roationSpeedTimingLeniency.ToTrackTick();
        if (!isLost) return;
        sustain.DropSustain(tick);
        playState.OnFailure(section.NoteType);
    }

    /// <summary>
    /// Keeps a gesture meant for an earlier spin in the same direction from starting this one too.
    /// If the previous spin goes the other way, the one before it is used, where there is one. With
    /// a start at 120, a leniency of 80 and an earlier range of 0 to 100, the centre moves the
    /// result from 40 to 50, or later if PauseAfterPrevious demands it.
    /// </summary>
    private static TrackTick GetEarliestStart(PlayableNoteData noteData, SpinnerSection section)
    {
        var earliest = section.TickRange.min - GameplayVariables.Instance.spins.beforeLeniencyTicks;
        if (noteData.SpinnerSections.GetSection(section.SectionIndex - 1) is not { } previous) return earliest;
        var range = previous.direction == section.direction
            ? previous.TickRange
            : (noteData.SpinnerSections.GetSection(section.SectionIndex - 2) ?? previous).TickRange;
        return earliest.Max(range.Center).Max(range.min + PauseAfterPrevious);
    }

    private static void Miss(SpinnerSection section, ref NoteState state, ref SustainNoteState sustain, TrackTick tick)
    {
        state.SetClearType(NoteClearType.MissedInitialHit, tick);
        state.timingAccuracy = NoteTimingAccuracy.Failed;
        // Dropped as of the section's start, not the current tick, so a late pickup loses all the
        // time since then: start 100, pickup 150, 50 ticks removed.
        sustain.DropSustain(section.TickRange.min);
    }

    private static void ShowSpinning(PlayState playState, SpinnerSection section, int noteIndex)
    {
        if (playState.CurrentTrackTick < section.TickRange.max) playState.ShowSpin(section.direction);
        if (TrackGameplayLogic.HasEarnedPulse(playState, noteIndex, out _))
            playState.TriggerVibration(section.NoteType, 0.75f, 0.75f * section.direction);
    }
}
