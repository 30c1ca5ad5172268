/*
 * Turns the wheel for one frame, either by the player's hand or by the speed it was let go with.
 * TurnByHand adds the engaged movement, slowed by GetHoldAssistance at the edge of a hold, and
 * averages a speed from a short list of recent movements. Coast carries that speed on and lets it
 * decay. Entries left in the list tell Coast that this is the first frame after a grip, so it
 * empties the list. UpdateWheel calls one of the two each frame and wraps the angle afterwards.
 */
namespace Zelk.Gameplay;

public static partial class Wheel
{
    /// <summary>How far ahead a hold's path is looked at to keep the wheel inside of it.</summary>
    private static readonly TrackTick AssistanceLooksAhead = TrackTick.FromMilliseconds(75);
    private static readonly TrackTick FlickBeforeSpin = TrackTick.FromMilliseconds(600);

    private static void TurnByHand(PlayState playState, in CombinedInput input)
    {
        var wheel = playState.wheelState;
        wheel.isFreelyMoving = false;
        wheel.shouldFreeWheelWhenDisengaged = input.state.cursorIsFreeWhenDisengaged;
        wheel.disableFrictionUntilGrabbedAgainOrInSpin = false;
        var move = input.engagedDelta * GetHoldAssistance(playState, input.engagedDelta);
        wheel.currentAngle += move;

        var speeds = wheel.rotationSpeedsOverPrevFrames;
        if (wheel.deltaTime <= 0f)
        {
            // In the countdown after a pause the wheel is put in place. That takes no time, and is no speed.
            wheel.rotationSpeed = 0f;
            speeds.Clear();
            return;
        }
        speeds.Insert(0, new PrevFrameRotation(move, wheel.deltaTime));
        float distance = 0f, duration = 0f;
        // Runs from the newest movement to the oldest and cuts off what lies beyond the time
        // window. The entry that crosses the window stays: with a window of 0.05 s and frames of
        // 0.02 s, three are kept and the speed is their distance over 0.06 s.
        for (var i = 0; i < speeds.Count; i++)
        {
            distance += speeds[i].distance;
            duration += speeds[i].deltaTime;
            if (duration <= GameplayVariables.Instance.inputVariables.timeOverWhichToCalculateCurrentSpeed) continue;
            speeds.RemoveRange(i + 1, speeds.Count - i - 1);
        }
        if (MathF.Abs(duration) > NoMovement) wheel.rotationSpeed = distance / duration;
    }

    /// <summary>Slows a movement that would leave the band of a hold; 1 for no help.</summary>
    private static float GetHoldAssistance(PlayState playState, float delta)
    {
        if (!playState.Settings.HoldNoteAssistance || GameplayVariables.Instance.worms.autoAim <= 0f) return 1f;
        var tick = playState.CurrentTrackTick;
        if (delta == 0f || playState.NoteData.GetSectionContainingTick<FreestyleSection>(tick) is not { } hold)
            return 1f;
        if (playState.ScoreState.GetSustainState(hold.FirstNoteIndex).IsDoneOrNotSustained) return 1f;

        var now = hold.GetMinMaxColumnForTick(tick, false);
        var soon = hold.GetMinMaxColumnForTick(tick + AssistanceLooksAhead, false);
        const float NoLimit = 10_000f;
        // Past the end of the hold there is no path to look at, so the band becomes too wide to
        // slow anything.
        if (tick + AssistanceLooksAhead > hold.TickRange.max) soon.size = NoLimit;
        ref var section = ref playState.ScoreState.GetFreestyleSectionStateForNote(hold.FirstNoteIndex);
        var held = section.angleAroundWheelOfColourWedge + playState.wheelState.currentAngle;
        // The further of the two edges counts, so a path that is about to move or widen does not
        // hold the player back.
        var limit = delta > 0f
            ? GetAngleOfColumn(Math.Max(now.Max, soon.Max) - 0.5f)
            : GetAngleOfColumn(Math.Min(now.Min, soon.Min) + 0.5f);
        var direction = MathF.Sign(delta);
        // The mean of before and after: a move that starts on the limit and ends a quarter of
        // ColorAngle beyond it gets (1 + 0.5) / 2 = 0.75 of its length.
        return (GetFactor(held) + GetFactor(held + delta)) / 2f;

        float GetFactor(float angle)
        {
            var overshoot = (WrapToHalfCircle(angle) - limit) * direction;
            return 1f - (overshoot / (ColorAngle / 2f)).Clamp01();
        }
    }

    private static void Coast(PlayState playState)
    {
        var wheel = playState.wheelState;
        // Whoever lets go while the song stands gives no push. What turned freely before goes on.
        wheel.isFreelyMoving |= wheel.shouldFreeWheelWhenDisengaged && wheel.deltaTime > 0f;
        wheel.shouldFreeWheelWhenDisengaged = false;
        if (!wheel.isFreelyMoving) wheel.rotationSpeed = 0f;

        if (wheel.rotationSpeedsOverPrevFrames.Count > 0)
        {
            // Has to come before the check for slowness, since a flick into a spin may be slower
            // than the threshold.
            if (IsFlickIntoSpin(playState)) wheel.disableFrictionUntilGrabbedAgainOrInSpin = true;
            var slowest = GameplayVariables.Instance.inputVariables.minFlickSpeedThreshold;
            var isSlow = MathF.Abs(wheel.rotationSpeed) < slowest;
            if (isSlow && !wheel.disableFrictionUntilGrabbedAgainOrInSpin) wheel.rotationSpeed = 0f;
            wheel.rotationSpeedsOverPrevFrames.Clear();
        }

        // The speed decays as wheelFriction to the power of the seconds, and the movement is the
        // integral of that, so the frame rate does not matter. At 0.5, a speed of 100 moves the
        // wheel about 72 degrees in one second and ends at 50. The setting must be above 0 and
        // below 1, since 1 would give 0 / 0.
        var friction = Math.Log(GameplayInputSettings.Instance.wheelFriction);
        var left = Math.Exp(wheel.deltaTime * friction);
        wheel.inertialWheelMovementThisFrame = (float)(wheel.rotationSpeed * (left - 1.0) / friction);
        wheel.rotationSpeed *= (float)left;
        wheel.currentAngle += wheel.inertialWheelMovementThisFrame;
    }

    /// <summary>Whether the wheel was let go in the direction of a spin that comes next.</summary>
    private static bool IsFlickIntoSpin(PlayState playState)
    {
        var speed = playState.wheelState.rotationSpeed;
        if (playState.NoteData is not { } noteData || MathF.Abs(speed) <= NoMovement) return false;
        var next = noteData.GetNote(noteData.GetLastNoteIndexBeforeTick(playState.CurrentTrackTick) + 1);
        return next.IsSpinner && next.SpinDirection == MathF.Sign(speed) &&
            next.tick < playState.CurrentTrackTick + FlickBeforeSpin;
    }
}
