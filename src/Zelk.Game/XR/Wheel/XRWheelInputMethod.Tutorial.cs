/*
 * Keeps the song waiting while a newcomer practises with tracked hands. CheckTutorial finds the
 * touches, Practise counts the repeats, and GoOn fades the text and moves to the next state.
 * Touches and movement come from the DeviceState values that CalculateWheelInputState leaves
 * behind. Setting a new state zeroes the counter and both amounts, but not timeWithNoHands.
 */
namespace Zelk.XR;

public sealed partial class XRWheelInputMethod
{
    /// <summary>
    /// Starting here without hands leaves a quarter of transitionLength until GoOn ends the
    /// tutorial: half a second if that length is 2.
    /// </summary>
    private const float HandsAwayAtStart = 0.75f;

    private static readonly ZelkCommands[] CommandsOfPlay =
    [
        ZelkCommands.TapWheelButton, ZelkCommands.TapDrumButton, ZelkCommands.ControllerWheelDelta_Left, ZelkCommands.ControllerWheelDelta_Right,
        ZelkCommands.CursorGrabWheel, ZelkCommands.MotionGrabWheel,
    ];

    /// <summary>None until <see cref="CheckTutorial"/> has run.</summary>
    public XRTutorialState? tutorialState { get; private set; }

    private record struct Touches(bool HasHand, bool Wheel, bool Drum);

    /// <summary>Leads a newcomer through the first touches. Answers whether the song waits for them.</summary>
    public bool CheckTutorial(PlayState playState)
    {
        // Without a rig or configuration no state is created, so the song is not held back.
        if (XRPlayerRig.Instance.Alive() is not { } rig || XRSystemSettings.Tutorial is not { } tutorial) return false;
        var touches = FindTouches(rig, playState);
        var progress = tutorialState ??= new XRTutorialState
        {
            state = XRTutorialState.State.WaitingForEngage, timeWithNoHands = touches.HasHand ? 0f : HandsAwayAtStart,
        };
        if (progress.StopGame && IsPlayedOtherwise(playState)) (progress.state, progress.timeWithNoHands) = (XRTutorialState.State.Playing, 1f);
        if (!progress.StopGame)
        {
            progress.enabledAmount = 0f;
            return false;
        }
        var step = tutorial.GetConfigForState(progress.state);
        // Without beats in the active section the drum touch could not be practised, so that step
        // is passed over.
        if (step.nextState == XRTutorialState.State.WaitingForBeats && !playState.HasBeatsForActiveSection())
            step.nextState = XRTutorialState.State.Playing;
        Practise(progress, in step, touches);
        GoOn(progress, in step, touches.HasHand, tutorial.transitionLength);
        return progress.StopGame;
    }

    /// <summary>Headsets go on seeing sticks that lie on the table, and nobody learns with those.</summary>
    private static bool IsPlayedOtherwise(PlayState playState)
    {
        foreach (var controller in playState.controllers)
        {
            // Buttons on tracked controllers do not end the tutorial.
            if (controller is IXRGameController) continue;
            foreach (var command in CommandsOfPlay)
                if (controller.GetKeyDown(command)) return true;
        }
        return false;
    }

    private Touches FindTouches(XRPlayerRig rig, PlayState playState)
    {
        var touches = default(Touches);
        for (var i = 0; i < rig.hands.Length; i++)
        {
            var mode = rig.GetExpectedHandMode(i, playState);
            // A hand in mode None still counts as present, though it can touch neither wheel nor
            // drum.
            if (mode is not (XRHandMode.None or XRHandMode.WheelMove or XRHandMode.Beat) ||
                rig.hands[i].drumstickEndTransform.Alive() is not { SceneObject.ActiveInHierarchy: true }) continue;
            // For a drum hand this is holdsDrum as Remember stored it if the section has beats, so
            // merely resting in the zone is no touch.
            var isInWheel = GetDeviceStateForHand(rig.hands[i]).prevWheelHitResult.isInWheel;
            touches.HasHand = true;
            touches.Wheel |= isInWheel && mode == XRHandMode.WheelMove;
            touches.Drum |= isInWheel && mode == XRHandMode.Beat;
        }
        return touches;
    }

    private void Practise(XRTutorialState progress, in XRSystemSettings.ConfigForStateForState step, Touches touches)
    {
        var decay = MathUtils.SafeRatio1(Clock.UnscaledDelta, step.reductionTime);
        if (progress.state == XRTutorialState.State.WaitingForMove)
        {
            Move(progress, in step, decay);
            return;
        }
        if (!(progress.state == XRTutorialState.State.WaitingForEngage ? touches.Wheel : touches.Drum))
        {
            // Drains a broken-off touch bit by bit, but lifts the -1 of a finished repeat to 0 at
            // once, which opens the next one.
            progress.activeAmount = MathF.Max(progress.activeAmount - decay, 0f);
            return;
        }
        if (progress.activeAmount < 0f) return;
        progress.activeAmount += MathUtils.SafeRatio1(Clock.UnscaledDelta, step.requirementAmount);
        if (progress.activeAmount < 1f) return;
        progress.counter++;
        // Below 0 the check above stops the filling, so one long touch counts once.
        progress.activeAmount = -1f;
    }

    private void Move(XRTutorialState progress, in XRSystemSettings.ConfigForStateForState step, float decay)
    {
        // The decay also runs during movement, so a hand slower than that makes no progress.
        var sum = -decay;
        foreach (var device in _valuesForDevices)
            if (device.prevWheelHitResult.isInWheel)
                sum += MathUtils.SafeRatio1(MathF.Abs(device.currentDelta), step.requirementAmount);
        // Caps the gain so that a repeat lasts at least requirementMinTime: with 0.5 seconds and a
        // frame of 0.1, even a wild swing adds no more than 0.2.
        sum = MathF.Min(sum, MathUtils.SafeRatio1(Clock.UnscaledDelta, step.requirementMinTime));
        progress.activeAmount = MathF.Max(progress.activeAmount + sum, 0f);
        if (progress.activeAmount <= 1f) return;
        progress.counter++;
        progress.activeAmount = 0f;
    }

    /// <summary>The text fades out before the next step begins; without hands there is nothing to learn.</summary>
    private static void GoOn(
        XRTutorialState progress, in XRSystemSettings.ConfigForStateForState step, bool hasHand, float transitionLength)
    {
        // A step without a required count, or one that leads to itself, stays shown however often
        // it is done.
        var isShown = step.counterRequirement < 1 || progress.counter < step.counterRequirement ||
            step.nextState == progress.state;
        var change = MathUtils.SafeRatio1(Clock.UnscaledDelta, transitionLength);
        progress.enabledAmount = MathUtils.MoveTowards(progress.enabledAmount, isShown ? 1f : 0f, change);
        progress.timeWithNoHands = MathUtils.MoveTowards(progress.timeWithNoHands, hasHand ? 0f : 1f, change);
        // Missing hands win over a finished step. A new step also begins with enabledAmount at 0,
        // so without the test of isShown it could be skipped unseen.
        if (progress.timeWithNoHands >= 1f) progress.state = XRTutorialState.State.Playing;
        else if (progress.enabledAmount <= 0f && !isShown) progress.state = step.nextState;
    }
}
