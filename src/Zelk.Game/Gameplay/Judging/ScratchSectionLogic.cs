/*
 * Judges a scratch frame by frame, from the wheel's movement to the final state of its note.
 * UpdateHeat turns the angle change into two side values and one heat, UpdateKillTimer lets that
 * heat hold the sustain or fills a timer that drops it, and Finish closes the sustain at the
 * section's end. The order matters, since each step reads what the one before wrote. Results are
 * written by ref into the score's note, sustain and scratch states.
 */
namespace Zelk.Gameplay;

/// <summary>Scratches: the player rocks the wheel to both sides until it is hot, and keeps it so.</summary>
public static class ScratchSectionLogic
{
    private const float HotEnough = 0.9f;

    /// <summary>True when the scratch is over.</summary>
    public static bool UpdateScratchSectionState(PlayState playState, PlayableNoteData noteData, int noteIndex)
    {
        if (noteData.ScratchSections.GetSectionForNote(noteIndex) is not { } section) return false;
        var score = playState.ScoreState!;
        var tick = playState.CurrentTrackTick;
        var isPastEnd = tick >= section.TickRange.max;
        ref var state = ref score.GetNoteState(noteIndex);
        ref var sustain = ref score.GetSustainState(noteIndex);
        ref var scratch = ref score.scratchSectionStates.GetElementRef(section.SectionIndex);

        if (!sustain.IsDoneWith && tick >= section.TickRange.min)
        {
            playState.wheelState.ClearShakeDetection();
            UpdateHeat(playState.wheelState, ref scratch);
            UpdateKillTimer(playState, section, noteIndex, ref state, ref sustain, ref scratch, isPastEnd);
            if (isPastEnd) Finish(playState, ref sustain, ref scratch);
        }

        if (sustain.IsSustained && !sustain.IsDoneWith) playState.ShowScratch();
        // The note is closed after its sustain, and by points rather than accuracy: a scratch that
        // was dropped but still earned something ends as Cleared, though its timingAccuracy stays
        // Failed.
        if (sustain.IsDoneWith && !state.IsDoneWith)
        {
            var hasPoints = score.GetBaseScoreResultForNote(noteIndex, tick) > 0;
            state.SetClearType(hasPoints ? NoteClearType.Cleared : NoteClearType.Failed, tick);
        }
        if (sustain.IsSustained && TrackGameplayLogic.HasEarnedPulse(playState, noteIndex, out var pulse))
            playState.TriggerVibration(NoteType.ScratchStart, 1f, pulse % 2 == 0 ? -0.75f : 0.75f);
        scratch.heatTotalMovement += playState.wheelState.deltaTime * scratch.heat;
        return sustain.IsDoneWith;
    }

    private static void UpdateHeat(WheelState wheel, ref ScratchSectionState scratch)
    {
        const float Strength = 1.125f;
        var dt = wheel.deltaTime;
        var angleChange = wheel.AngleChange;
        UpdateScratchSide(ref scratch.leftSideImmediate, ref scratch.leftSideAddAmount, -1, angleChange, dt);
        UpdateScratchSide(ref scratch.rightSideImmediate, ref scratch.rightSideAddAmount, 1, angleChange, dt);

        float left = scratch.leftSideImmediate, right = scratch.rightSideImmediate;
        // Sides that sum to less than 0 are shifted equally until they sum to 0: left 0.6 and
        // right -0.8 become 0.7 and -0.7, and two idle sides at -1 become 0.
        if (right < -left)
        {
            right = (right - left) / 2f;
            left = -right;
        }
        var imbalance = (MathF.Abs(right + left) + MathF.Abs(scratch.rightSide + scratch.leftSide)) / 2f;
        LerpLeftRightValueToImmediate(ref scratch.leftSide, left, imbalance, dt);
        LerpLeftRightValueToImmediate(ref scratch.rightSide, right, imbalance, dt);

        // A side counts in full from 0.8 on, as 1.125 * 0.8 = 0.9. Both there give a reach of 1.8
        // and a heat of 1; one there and the other at 0 give 0.5. With one side full, the other
        // must exceed 0.64 for a heat above HotEnough.
        var reach = (Strength * scratch.rightSide).Clamp(-HotEnough, HotEnough) -
            (-Strength * scratch.leftSide).Clamp(-HotEnough, HotEnough);
        scratch.heat = (MathF.Abs(reach) * 0.5f / HotEnough).Clamp01();
    }

    private static void UpdateKillTimer(
        PlayState playState, ScratchSection section, int noteIndex, ref NoteState state, ref SustainNoteState sustain,
        ref ScratchSectionState scratch, bool isPastEnd)
    {
        var tick = playState.CurrentTrackTick;
        var dt = playState.wheelState.deltaTime;
        if (scratch.heat > HotEnough || playState.thisFrame.alwaysPassNotes)
        {
            if (TrackGameplayLogic.CanHoldSustain(playState.ScoreState!, noteIndex))
            {
                if (state.clearType <= NoteClearType.PassedTime)
                    state.SetClearType(NoteClearType.ClearedInitialHit, tick);
                sustain.HoldSustain(tick);
                scratch.hasReachedMax = true;
                if (state.timingAccuracy == NoteTimingAccuracy.Pending) state.timingAccuracy = NoteTimingAccuracy.Valid;
            }
            // Over 1/60 s the timer keeps 0.75 of its value. The cap of 0.99 makes it shrink even
            // when dt is 0.
            scratch.killTimer *= Math.Min(MathF.Pow(0.75f, 60f * dt), 0.99f);
            return;
        }

        var tuning = GameplayVariables.Instance;
        // Urgency is 0 for the first 0.25 s and 1 from 0.35 s on; at 0.3 s it is 0.5, halfway
        // between the two speeds.
        var urgency = (((tick - section.TickRange.min).ToSecondsFloat() - 0.25f) / 0.1f).Clamp01();
        var previous = scratch.killTimer;
        scratch.killTimer += dt * MathUtils.LerpClamped(
            tuning.scratchKillTimerInitialSpeed, tuning.scratchKillTimerFullSpeed, urgency);
        // Past the end, a scratch that was never held while hot is lost even with the timer below
        // 1; otherwise only a full timer loses it.
        if (scratch.killTimer < 1f && (!isPastEnd || scratch.hasReachedMax)) return;

        scratch.killTimer = 1f;
        sustain.DropSustain(tick);
        state.timingAccuracy = NoteTimingAccuracy.Failed;
        if (previous < 1f) TrackGameplayLogic.GetEffects(playState)?.PlayFailedParticleForNote(playState, noteIndex);
    }

    private static void Finish(PlayState playState, ref SustainNoteState sustain, ref ScratchSectionState scratch)
    {
        sustain.doneWithAtTick = playState.CurrentTrackTick.Max(new TrackTick(1));
        if (scratch.hasSpawnedConfirm || sustain.HasDroppedAnyScore) return;
        scratch.hasSpawnedConfirm = true;
        if (!playState.IsPreview) TrackGameplayLogic.GetEffects(playState)?.PlayScratchConfirmParticle();
    }

    /// <summary>Movement to a side pushes it towards 1; both sink all the time.</summary>
    private static void UpdateScratchSide(
        ref float amount, ref float addAmount, int direction, float angleChange, float dt)
    {
        var tuning = GameplayVariables.Instance;
        // Half the sink comes off before the push and half after it. The push scales the gap to 1
        // instead of adding a fixed amount.
        var sink = tuning.scratchLeftRightDecreaseOverTime * dt / 2f;
        var movement = -direction * angleChange * tuning.scratchLeftRightIncreasePerAngle;
        addAmount = MathF.Pow(0.65f, 60f * dt) * (addAmount + Math.Max(movement, 0f));
        amount = Math.Max(amount - sink, -1f);
        if (movement > 0f) amount = 1f - (1f - amount) * MathF.Pow(tuning.scratchLeftRightLogCurve, movement);
        amount = Math.Max(amount - sink, -1f);
    }

    /// <summary>Rises quickly, and falls the more slowly the more one side is ahead.</summary>
    private static void LerpLeftRightValueToImmediate(ref float value, float desired, float imbalance, float dt)
    {
        var slowness = ((MathF.Abs(imbalance) - 0.05f) / 0.2f).Clamp01();
        // The share of the gap that remains after 1/60 s: 0.5 when rising, 0.7 to 0.95 when
        // falling. An imbalance of 0.15 gives a slowness of 0.5 and a share of 0.825.
        var left = value < desired ? 0.5f : 0.7f + 0.25f * slowness;
        value = desired + (value - desired) * MathF.Pow(left, 60f * dt).Clamp01();
    }
}
