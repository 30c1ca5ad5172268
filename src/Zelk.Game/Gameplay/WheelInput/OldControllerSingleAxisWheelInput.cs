/*
 * Treats the summed axis of the controllers as a force on a wheel with momentum.
 * CalculateWheelInputState reads the axis, checks it for a flick, lets Assist or a scratch change
 * the push, and hands push and input to WheelMomentum.Move. The velocity lives on between calls,
 * so the wheel rolls on after the axis is let go, until friction has slowed it down. The flick has
 * to be checked before Assist, which may set the input to 0.
 */
namespace Zelk.Gameplay;

/// <summary>One axis drives the wheel like a motor, with help towards the next note's colour.</summary>
public sealed class OldControllerSingleAxisWheelInput : WheelInputMethod
{
    private const float SpinThreshold = 0.9f;
    private const float Rest = 0.15f;
    private const float FlickTime = 0.15f;
    private const float NoMovement = 0.00001f;
    private static readonly TrackTick LooksAhead = TrackTick.FromMilliseconds(100);
    private static readonly TrackTick LooksBack = TrackTick.FromMilliseconds(150);

    private float cursorVelocity;
    private bool _isPushed;

    /// <summary>When the axis last was where a flick to either side can begin; null after one.</summary>
    private float? _restedForSpinRight, _restedForSpinLeft;

    protected override WheelInputState CalculateWheelInputState(PlayState playState)
    {
        var state = default(WheelInputState);
        var input = ReadInput(playState, out var controller);
        DetectFlick(playState, controller, input, ref state);
        StopIfLetGoInPause(input);

        var tuning = GameplayInputSettings.Instance;
        var push = tuning.controllerSensitivity * playState.Settings.SensitivityStick / 100f;
        var noteData = playState.NoteData;
        if (noteData != null && playState.Settings.GamepadAssistAmount != 0)
            push = Assist(playState, noteData, push, ref input);
        // Replaces the push altogether, so neither the stick sensitivity nor the push from Assist
        // counts in a scratch.
        if (noteData.GetSectionContainingTick<ScratchSection>(playState.CurrentTrackTick) != null)
            push = tuning.controllerSensitivity * GetScratchFactor(playState.wheelState, input);

        state.cursorAngleDelta = WheelMomentum.Move(
            ref cursorVelocity, push * input, tuning.ControllerFriction, DeltaTime);
        // Goes by the movement and not by the axis, so a wheel that still rolls stays engaged.
        state.cursorIsEngaged = MathF.Abs(state.cursorAngleDelta) > NoMovement;
        return state;
    }

    /// <summary>What rolled by itself before the pause rolls on.</summary>
    private void StopIfLetGoInPause(float input)
    {
        var isPushed = MathF.Abs(input) > Rest;
        // DeltaTime is 0 in a pause, so the flag keeps what held when the pause began. If the axis
        // was pushed then and is let go now, the wheel must not resume with the speed of that
        // push.
        if (DeltaTime > 0f) _isPushed = isPushed;
        else if (_isPushed && !isPushed) cursorVelocity = 0f;
    }

    private float ReadInput(PlayState playState, out IGameController? strongest)
    {
        float sum = 0f, largest = 0f;
        strongest = null;
        foreach (var controller in GameControllers)
        {
            var value = controller.GetKeyValue(ZelkCommands.ControllerWheelDelta) +
                JoystickAxesCollection.GetButtonValue(controller);
            value = controller.GetKeyValue(ZelkCommands.JoystickMenu).MaxAbs(value);
            // The sum is not limited: two controllers pushed fully the same way count double, and
            // opposite ones cancel out.
            sum += value;
            if (MathF.Abs(value) > largest) (largest, strongest) = (MathF.Abs(value), controller);
        }
        playState.RegisterControllerWheelMove(strongest);
        return sum;
    }

    /// <summary>From rest to the end of the axis in a moment starts a spin.</summary>
    private void DetectFlick(PlayState playState, IGameController? controller, float input, ref WheelInputState state)
    {
        // Being on the other side counts as rest too, so a flick may go straight from one end to
        // the other.
        if (input < Rest) _restedForSpinRight = GlobalTime;
        if (input > -Rest) _restedForSpinLeft = GlobalTime;
        if (MathF.Abs(input) <= SpinThreshold) return;
        // A reference to the field itself, so that setting it to null below lasts. The axis then
        // has to come back before it can flick to that side again, and holding it gives one spin
        // only.
        ref var rested = ref input > 0f ? ref _restedForSpinRight : ref _restedForSpinLeft;
        // Going from 0.1 to 0.95 within 0.1 seconds is a flick; taking 0.2 seconds is an ordinary
        // push.
        if (rested is not { } time || GlobalTime - time >= FlickTime) return;
        rested = null;
        state.spinStartedThisFrame = input > 0f ? -1 : 1;
        state.shouldFailLeftSpins = input < 0f;
        state.shouldFailRightSpins = input > 0f;
        playState.RegisterControllerUse(controller, Note.GetNoteTypeForSpinDirection(state.spinStartedThisFrame));
    }

    /// <summary>
    /// Makes the wheel fast enough for the next note, and lets it roll where it would arrive by itself.
    /// </summary>
    private float Assist(PlayState playState, PlayableNoteData noteData, float push, ref float input)
    {
        var tick = playState.CurrentTrackTick;
        var wheel = playState.wheelState;
        var friction = GameplayInputSettings.Instance.ControllerFriction;
        var target = noteData.GetNextPlayableNoteThatHasColorAfterIndex(noteData.GetLastNoteIndexBeforeTick(tick));
        var before = noteData.GetNextNoteThatHasColorAfterIndex(target, -1, -1, -1);
        // An earlier coloured note that is not done yet goes first, even when its time has passed.
        if (before >= 0 && !playState.ScoreState.GetNoteState(before).IsDoneWith) target = before;
        if (target >= noteData.noteCount) return push;

        float distance;
        if (noteData.GetSectionContainingTick<FreestyleSection>(tick) is { } hold)
        {
            distance = GetDistanceInHold(playState, hold, ref push);
            // Asks for a push that covers the distance within the 100 milliseconds looked ahead.
            push = WheelMomentum.ReachInTime(push, tick + LooksAhead, tick, friction, distance);
        }
        else
        {
            var angle = Wheel.GetDesiredWheelAngleForNote(playState, target);
            before = noteData.GetNextNoteThatHasColorAfterIndex(target, -1, -1, -1);
            // The push follows from the time and angle between the two notes, not from where the
            // wheel is now, so it does not change on the way from one to the other.
            if (before >= 0)
                push = WheelMomentum.ReachInTime(
                    push, noteData.GetNote(target).tick, noteData.GetNote(before).tick, friction,
                    Wheel.WrapToColorCycle(Wheel.GetDesiredWheelAngleForNote(playState, before) - angle));
            distance = Wheel.WrapToColorCycle(wheel.currentAngle - angle);
        }

        var coast = WheelMomentum.GetCoast(cursorVelocity, friction);
        // With 5 degrees to go and a coast of 8, a push in the direction of the roll is dropped;
        // with a coast of 3 it stays. A push against the roll stays as well, so the player can
        // still brake.
        if (MathF.Abs(coast) > MathF.Abs(distance) && MathF.Sign(coast) == MathF.Sign(push * input)) input = 0f;
        return push;
    }

    private static float GetDistanceInHold(PlayState playState, FreestyleSection hold, ref float push)
    {
        const float HurryToFilledPoint = 1.5f;
        var tick = playState.CurrentTrackTick;
        var goal = hold.GetMinMaxColumnForTick(tick + LooksAhead, false);
        // Searches backwards from the segment 100 milliseconds ahead to those begun at most 150
        // milliseconds ago. The latest fill found makes its end the goal, with half as much push
        // again.
        for (var i = hold.GetLastSegmentIndexForTick(tick + LooksAhead);
            i >= 0 && hold.segments[i].tick >= tick - LooksBack;
            i--)
        {
            if (hold.segments[i].curveType != FreestyleSection.CurveType.Fill || i + 1 >= hold.segments.Count) continue;
            goal = hold.segments[i + 1];
            push *= HurryToFilledPoint;
            break;
        }
        var center = Wheel.GetAngleOfColumn(goal.center);
        ref var state = ref playState.ScoreState.GetFreestyleSectionStateForNote(hold.FirstNoteIndex);
        // Once the hold is sustained, one particular wedge is on it and the distance is measured
        // from that wedge. Before that, any wedge of the colour will do, so the distance wraps to
        // the nearest.
        return playState.ScoreState.GetSustainState(hold.FirstNoteIndex).IsSustained
            ? center - playState.wheelState.GetOffsetForCurrentAngleAroundWheel(state.angleAroundWheelOfColourWedge)
            : Wheel.WrapToColorCycle(playState.wheelState.currentAngle - (center - Wheel.GetSlotCenter(hold.color)));
    }

    /// <summary>Turning back is quick after a short stroke and slow after a long one.</summary>
    private static float GetScratchFactor(WheelState wheel, float input)
    {
        const float Fast = 30f, Slow = 2f, LongStroke = 200f, Fade = 150f;
        if (wheel.currentMovingDirection == MathF.Sign(input)) return Fast;
        // Up to 50 degrees of stroke gives the full 30, 125 degrees gives 16, and 200 or more
        // gives 2.
        return Slow + (Fast - Slow) * ((LongStroke - wheel.totalAngleMovedInThisDirection) / Fade).Clamp01();
    }
}
