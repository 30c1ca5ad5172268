/*
 * Judges one hold per call of UpdateFreestyleSectionState, which works directly on the note,
 * sustain and section states kept in the score. While nothing is held, UpdateGrab looks for a
 * first tap or a regrab and judges the start once; while something is held, KeepInBand runs a kill
 * timer that drops the hold at 1. JudgeRelease then looks for the final release, and Finish judges
 * whatever is still open when the hold is done. The order matters, because each step reads what
 * the one before has just changed.
 */
namespace Zelk.Gameplay;

/// <summary>Holds: the player grabs a slot of the wheel with a tap and keeps it inside a band that moves.</summary>
public static class FreestyleSectionLogic
{
    /// <summary>
    /// KeepInBand drops a hold at 1, so a timer set to this has nearly run out but does not end the
    /// hold by itself.
    /// </summary>
    private const float AlmostLost = 0.99f;
    private static readonly TrackTick NearEnd = TrackTick.OneSecond;
    private static readonly TrackTick NearHold = TrackTick.OneSecond / 2;

    /// <summary>True when the hold is over.</summary>
    public static bool UpdateFreestyleSectionState(PlayState playState, PlayableNoteData noteData, int noteIndex)
    {
        if (noteData.FreestyleSections.GetSectionForNote(noteIndex) is not { } section) return false;
        var score = playState.ScoreState!;
        var tick = playState.CurrentTrackTick;
        // These are references into the score, so writing to them changes the score at once.
        ref var state = ref score.GetNoteState(noteIndex);
        ref var sustain = ref score.GetSustainState(noteIndex);
        ref var hold = ref score.freestyleSectionState.GetElementRef(section.SectionIndex);

        if (!sustain.IsDoneWith)
        {
            if (sustain.IsSustained) KeepInBand(playState, section, ref sustain, ref hold);
            else UpdateGrab(playState, noteData, section, noteIndex, ref state, ref sustain, ref hold);
            JudgeRelease(playState, section, ref sustain);
            // Asked again, because the steps above may have begun or ended the hold in this very
            // call.
            if (sustain.IsSustained) ShowPulse(playState, section, noteIndex);
        }

        // A hold that ends with a release stays open for the accuracy window after its end, so
        // that a late release still counts.
        var over = section.TickRange.max;
        if (section.endType == FreestyleSection.EndType.Release)
            over += GameplayVariables.Instance.MaxAccuracyTickRange;
        // Needs a judged start, so a hold is not closed before its first note has been decided.
        // The mark is at least tick 1, even if the song's time is still at 0 or below.
        if (!sustain.IsDoneWith && state.clearType >= NoteClearType.MissedInitialHit && tick > over)
            sustain.doneWithAtTick = tick.Max(new TrackTick(1));

        // Runs on later calls too; the IsDoneWith tests inside keep it from judging a finished
        // note again.
        if (sustain.IsDoneWith) Finish(playState, section, noteIndex, ref state);
        ShowHold(playState, section, ref sustain, ref hold);
        return sustain.IsDoneWith;
    }

    private static void KeepInBand(
        PlayState playState, FreestyleSection section, ref SustainNoteState sustain, ref FreestyleSectionState hold)
    {
        var wheel = playState.wheelState;
        var tick = playState.CurrentTrackTick;
        var tuning = GameplayVariables.Instance.worms;
        var band = section.GetMinMaxColumnForTick(tick, false);
        var center = Wheel.GetAngleOfColumn(band.center);
        var halfWidth = Wheel.GetAngleOfColumn(band.size) / 2f;
        var held = wheel.GetOffsetForCurrentAngleAroundWheel(hold.angleAroundWheelOfColourWedge);

        // From 0 at one edge of the band to 1 at the other, with 0.5 in the middle.
        var place = MathUtils.UnlerpClamped(center - halfWidth, center + halfWidth, held);
        // Glides towards the place at a speed that does not depend on the frame rate: 0.8 of the
        // distance remains after a frame at 60 per second, and 0.8 * 0.8 = 0.64 after one at 30.
        hold.relativeTargetLinePosition = place +
            (hold.relativeTargetLinePosition - place) * MathF.Pow(0.8f, 60f * wheel.deltaTime).Clamp01();

        var isKept = wheel.TimeSinceHeld <= tuning.regrabWheelLeniency || playState.thisFrame.AlwaysPassTimedNotes;
        // Shortly before the end the player may let go of the wheel or leave the band without
        // losing the hold.
        var mayLetGo = tick >= section.TickRange.max - GameplayVariables.Instance.EndLetGoLeniencyTicks;
        // Below 0 while the wedge still reaches into the band. With half a band of 20, a wedge of
        // 10 and the wheel 30 from the centre it is 30 - 20 - 5 = 5.
        var outside = MathF.Abs(center - held) - halfWidth - Wheel.WedgeAngle / 2f;
        if (playState.thisFrame.alwaysPassNotes || outside < 0f || mayLetGo)
        {
            // Inside the band the timer runs backwards, and the cap keeps it below the 1 that
            // would drop the hold.
            hold.killTimer = Math.Min(hold.killTimer - tuning.reviveTimePerSecond * wheel.deltaTime, AlmostLost);
            isKept |= playState.thisFrame.alwaysPassNotes || mayLetGo;
        }
        else
        {
            var distances = tuning.killTimePerSecondAtAngleDistance;
            // The further outside, the faster the timer: halfway between the two distances it runs
            // at the speed halfway between the two limits.
            var speed = MathUtils.LerpClamped(
                tuning.killTimePerSecond.min, tuning.killTimePerSecond.max,
                MathUtils.UnlerpClamped(distances.min, distances.max, outside));
            hold.killTimer += speed * wheel.deltaTime;
        }
        // A wheel let go for longer than the leniency loses the hold at once, whatever the timer
        // said.
        hold.killTimer = isKept ? hold.killTimer.Clamp01() : 1f;
        if (hold.killTimer < 1f) return;
        TrackGameplayLogic.GetEffects(playState)?.PlayFailedParticleForNote(playState, section.FirstNoteIndex, center);
        sustain.DropSustain(tick);
    }

    private static void UpdateGrab(
        PlayState playState, PlayableNoteData noteData, FreestyleSection section, int noteIndex, ref NoteState state,
        ref SustainNoteState sustain, ref FreestyleSectionState hold)
    {
        var tick = playState.CurrentTrackTick;
        var start = section.TickRange.min;
        var window = new TrackTick(GameplayVariables.Instance.MaxAccuracyTickRange);
        // Remembered before anything changes, so that the start is judged only in the call that
        // decides it.
        var wasOpen = state.clearType <= NoteClearType.PassedTime;
        var tap = TrackGameplayLogic.CheckAndUseInputForNote(playState, noteIndex);
        // Before the window opens nothing can be grabbed, and both states go back to their
        // defaults.
        if (tick < start - window)
        {
            sustain = default;
            hold = default;
            return;
        }

        var result = state.clearType;
        // With a start at 1000 and a window of 100, a note without a tap is missed from 1101 on.
        // It must have been marked PassedTime by an earlier call, which the branch below does from
        // 1000 on.
        if (state.clearType == NoteClearType.PassedTime && tick > start + window && !tap.IsValid())
        {
            hold.killTimer = AlmostLost;
            sustain.DropSustain(start);
            result = NoteClearType.MissedInitialHit;
        }
        else if (state.clearType == NoteClearType.Pending && tick >= start) state.clearType = NoteClearType.PassedTime;

        // Also tried after a miss, since the hold can be picked up later; the result then no
        // longer changes how the start is judged.
        if (TryGrab(playState, noteData, section, noteIndex, tap, ref sustain, ref hold) is { } grabbed &&
            result <= NoteClearType.PassedTime) result = grabbed;
        if (wasOpen && result >= NoteClearType.MissedInitialHit)
            JudgeStart(playState, section, noteIndex, result, tap, ref state, ref sustain, ref hold);
    }

    /// <summary>Answers whether the wheel had the right colour; null when nothing was grabbed.</summary>
    private static NoteClearType? TryGrab(
        PlayState playState, PlayableNoteData noteData, FreestyleSection section, int noteIndex,
        TrackGameplayLogic.SuccessfulTap? tap, ref SustainNoteState sustain, ref FreestyleSectionState hold)
    {
        var wheel = playState.wheelState;
        var tick = playState.CurrentTrackTick;
        var isFirstGrab = !sustain.HasEntered;
        // A first grab is measured against the band where the hold begins, even if the tap is
        // early or late. A regrab is measured against the band where it is now.
        var pathTick = isFirstGrab && !sustain.HasDroppedAnyScore
            ? section.TickRange.min
            : tick.Clamp(section.TickRange);
        var center = Wheel.GetAngleOfColumn(section.GetMinMaxColumnForTick(pathTick, false).center);
        // A spinning wheel that has been snapped into place counts as the right colour without a
        // further test.
        var isSnapped = isFirstGrab && tap.IsValid() &&
            TrackGameplayLogic.SnapWheelIntoPlaceIfSpinning(playState, noteData, section.FirstNoteIndex);
        var color = isSnapped
            ? NoteClearType.Cleared
            : TrackGameplayLogic.GetCurrentClearTypeForNote(playState, center, section.color, isFirstGrab);

        // Picking up a dropped hold needs no new tap: holding the wheel down on the right colour
        // is enough, as long as the note can still be held.
        var isRegrab = sustain.HasDroppedAnyScore && color == NoteClearType.Cleared &&
            wheel.inputState.wheelTap.isHeldDown && TrackGameplayLogic.CanHoldSustain(playState.ScoreState!, noteIndex);
        var passes = tick >= section.TickRange.min && playState.thisFrame.AlwaysPassTimedNotes;
        if (!tap.IsValid() && !isRegrab && !passes) return null;
        // The wrong colour or a shaking wheel answers Failed before any hold begins.
        if (wheel.IsShaking || color == NoteClearType.Failed) return NoteClearType.Failed;

        hold.killTimer = 0f;
        sustain.HoldSustain(tick);
        // Remembers which wedge was grabbed; KeepInBand measures from this one, so another wedge
        // of the same colour does not count.
        hold.angleAroundWheelOfColourWedge = WheelState.GetAngleOfClosestColourWedgeCenterForColor(
            wheel.GetCurrentAngleAroundWheelForOffset(center), section.color);
        playState.ShowTap(section.color);
        Wheel.OnNoteTapped(playState);
        return color;
    }

    private static void JudgeStart(
        PlayState playState, FreestyleSection section, int noteIndex, NoteClearType result,
        TrackGameplayLogic.SuccessfulTap? tap, ref NoteState state, ref SustainNoteState sustain,
        ref FreestyleSectionState hold)
    {
        var tick = playState.CurrentTrackTick;
        if (result is NoteClearType.ClearedInitialHit or NoteClearType.Cleared)
        {
            // Even a result of Cleared is stored only as the initial hit; Finish gives the final
            // verdict once the hold is over.
            state.SetClearType(NoteClearType.ClearedInitialHit, tick);
            state.timingAccuracy = tap?.accuracy ?? NoteTimingAccuracy.Failed;
            if (state.timingAccuracy.IsValidTimeRange()) state.tickOffset = tap?.tickOffset;
        }
        else
        {
            hold.killTimer = AlmostLost;
            // Dated at the start of the hold instead of the current tick, which is already later
            // for a missed note.
            sustain.DropSustain(section.TickRange.min);
            TrackGameplayLogic.AllowErrorToOccur(playState, noteIndex);
            state.SetClearType(NoteClearType.MissedInitialHit, tick);
            state.timingAccuracy = NoteTimingAccuracy.Failed;
        }

        // Wedge effect and timing feedback are shown only from half a second before the hold until
        // half a second after it.
        var isNear = tick >= section.TickRange.min - NearHold && tick <= section.TickRange.max + NearHold;
        if (state.timingAccuracy.IsValidTimeRange())
        {
            TrackGameplayLogic.GetEffects(playState)?.PlayHitParticleForNote(playState, noteIndex);
            if (isNear) playState.WheelVisuals?.DoWedgeEffect(playState, noteIndex);
        }
        else TrackGameplayLogic.GetEffects(playState)?.PlayFailedParticleForNote(playState, noteIndex);
        if (isNear) playState.PlayTimingFeedback(noteIndex, state.timingAccuracy);
    }

    private static void JudgeRelease(PlayState playState, FreestyleSection section, ref SustainNoteState sustain)
    {
        if (section.endType != FreestyleSection.EndType.Release) return;
        var tick = playState.CurrentTrackTick;
        if (TrackGameplayLogic.CheckAndUseInputForNote(playState, section.LastNoteIndex) is not { Valid: true } release)
            return;
        ref var end = ref playState.ScoreState.GetNoteState(section.LastNoteIndex);
        (end.timingAccuracy, end.tickOffset) = (release.accuracy, release.tickOffset);
        end.SetClearType(NoteClearType.Cleared, tick);
        // The release ends the hold right here, even if its range goes on.
        sustain.doneWithAtTick = tick.Max(new TrackTick(1));
        // The release is judged either way, but shown only within a second of the end.
        if (!IsNearEnd(section, tick)) return;
        playState.PlayTimingFeedback(section.LastNoteIndex, release.accuracy);
        TrackGameplayLogic.GetEffects(playState)?.PlayHitParticleForNote(playState, section.LastNoteIndex);
    }

    private static void Finish(PlayState playState, FreestyleSection section, int noteIndex, ref NoteState state)
    {
        var score = playState.ScoreState!;
        var tick = playState.CurrentTrackTick;
        // Any base score up to the end of the range is enough; the hold need not have been kept
        // throughout.
        var hasPoints = score.GetBaseScoreResultForNote(noteIndex, section.TickRange.max) > 0;
        ref var end = ref score.GetNoteState(section.LastNoteIndex);
        if (section.LastNoteIndex != noteIndex && !end.IsDoneWith)
        {
            // A release that is still open here never came, so it fails whatever the hold has
            // earned. Other ends ask for no input and follow the points.
            if (section.endType == FreestyleSection.EndType.Release)
            {
                end.SetClearType(NoteClearType.Failed, tick);
                end.timingAccuracy = NoteTimingAccuracy.Failed;
                if (IsNearEnd(section, tick))
                    TrackGameplayLogic.GetEffects(playState)?.PlayFailedParticleForNote(
                        playState, section.LastNoteIndex);
            }
            else
            {
                end.SetClearType(hasPoints ? NoteClearType.Cleared : NoteClearType.Failed, tick);
                if (hasPoints) end.timingAccuracy = NoteTimingAccuracy.Valid;
            }
        }
        if (!state.IsDoneWith) state.SetClearType(hasPoints ? NoteClearType.Cleared : NoteClearType.Failed, tick);
    }

    private static void ShowPulse(PlayState playState, FreestyleSection section, int noteIndex)
    {
        if (!TrackGameplayLogic.HasEarnedPulse(playState, noteIndex, out _)) return;
        playState.WheelVisuals?.DoWedgeEffect(playState, noteIndex);
        var center = Wheel.GetAngleOfColumn(section.GetMinMaxColumnForTick(playState.CurrentTrackTick, false).center);
        playState.TriggerVibration(NoteType.Match, 0.6f, center / 10f, 0.05f);
    }

    private static void ShowHold(
        PlayState playState, FreestyleSection section, ref SustainNoteState sustain, ref FreestyleSectionState hold)
    {
        const float SameAmount = 0.001f;
        var target = sustain.IsSustained ? 1f : 0f;
        var seconds = (playState.CurrentTrackTick - playState.previousTrackTick).ToSecondsFloat();
        // Measured in song time, so it rests while the song does. If the song jumps back, seconds
        // is negative and the power above 1; the clamp makes it 1 and the amount stays.
        hold.fullScoreVisualAmount = target +
            (hold.fullScoreVisualAmount - target) * MathF.Pow(0.8f, 60f * seconds).Clamp01();
        // The glide alone only comes closer. At 60 frames per second, 0.8 to the power of 31 is
        // just under 0.001, so the target is reached after about half a second.
        if (hold.fullScoreVisualAmount.IsAbout(target, SameAmount)) hold.fullScoreVisualAmount = target;

        if (sustain.IsSustained && !sustain.IsDoneWith) playState.ShowHold(section.color);
    }

    private static bool IsNearEnd(FreestyleSection section, TrackTick tick) =>
        (tick - section.TickRange.max).Abs() < NearEnd;
}
