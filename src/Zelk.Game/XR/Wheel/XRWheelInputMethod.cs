/*
 * Turns tracked hands into one WheelInputState per frame and keeps in _valuesForDevices what a
 * hand carries into the next. CalculateWheelInputState clears lost hands, chooses the wheel hand
 * and runs PlayHand for the tracked controllers, which measures the hand, lets it hold the wheel
 * or hit the drum, adds its movement to the shared sums, and stores its values last.
 * PerformSpinDetection must follow in the same frame, because it compares canDetectSpinsOnFrame
 * with the current one.
 */
namespace Zelk.XR;

/// <summary>
/// Plays the wheel with tracked hands. Where a stick meets the rim it takes hold of the wheel and turns it; in the drum
/// zone it hits.
/// </summary>
public sealed partial class XRWheelInputMethod : WheelInputMethod
{
    private const float SpinAfterMove = 0.2f;
    private const float ScratchFactor = 1.5f;

    private readonly UnorderedArray<DeviceState> _valuesForDevices = new();
    /// <summary>
    /// Sums over the hands of one frame: the first takes in engaged hands too, the second those
    /// alone.
    /// </summary>
    private float _freeMovement, _engagedMovement;
    private bool _isEngaged;

    /// <summary>0 is the left one.</summary>
    public int? lastHandIndexToEngageWheel { get; private set; }

    /// <param name="WheelHand">The only hand that may turn the wheel; none when each may.</param>
    /// <param name="Vibration">As strong as the player wants it, from 0 to 1.</param>
    private readonly record struct Frame(
        PlayState PlayState, XRPlayerRig Rig, XRSystemSettings Settings, bool HasBeats, int? WheelHand, float Vibration);

    /// <summary>One hand in this frame.</summary>
    private struct HandFrame
    {
        public int index;
        public XRHand hand;
        public EngineInputSystemXRController controller;
        public XRHandMode mode;
        public XRSystemSettings.MotionVibrationSettings? vibration;
        public XRPlayerRig.GrabbableWheelHitResult hit;
        public float filteredAngle;
        /// <summary>
        /// Measure sets it from the filtered angle, HoldWheel replaces it with what passes the dead
        /// zone, and AllowSpin enlarges it during a scratch.
        /// </summary>
        public float delta;

        /// <summary>The hand turns the wheel.</summary>
        public bool isEngaged;

        /// <summary>The button for it is held.</summary>
        public bool isGrabbing;

        /// <summary>It took hold by moving into the rim.</summary>
        public bool isTouchingFromMotion;

        /// <summary>It holds the wheel, or presses the drum.</summary>
        public bool isTouching;
        public bool holdsDrum;
    }

    public static SimpleSpinDetectionState MakeNewSpinDetector() => new() { maxTime = 0.15f, angleRequired = 9.5f };

    public override void PerformSpinDetection(PlayState playState)
    {
        for (var i = 0; i < _valuesForDevices.Length; i++)
        {
            ref var device = ref _valuesForDevices[i];
            var canSpin = device.canDetectSpinsOnFrame == Clock.Frame;
            // The detector also runs for a hand that may not spin, with no movement, so its state
            // goes on from frame to frame. currentDelta is the movement before the dead zone, so a
            // quick flick is not damped here.
            var spin = DetectSpin(device.spinDetector ??= MakeNewSpinDetector(), playState, canSpin ? device.currentDelta : 0f, canSpin);
            if (spin != 0) playState.RegisterControllerUse(FindController(device.controllerUniqueId), Note.GetNoteTypeForSpinDirection(spin));
        }
    }

    protected override WheelInputState CalculateWheelInputState(PlayState playState)
    {
        // Runs before the early return, so old hands are cleared even while there is no rig.
        ForgetLostHands();
        var state = default(WheelInputState);
        if (XRPlayerRig.Instance.Alive() is not { } rig || XRSystem.Settings.Alive() is not { } settings) return state;

        // ChooseWheelHand also sets lastHandIndexToEngageWheel, which PlayHand reads, so it must
        // run before the loop. A haptic setting of 50 becomes 0.5, and one of 150 becomes 1.
        var frame = new Frame(
            playState, rig, settings, playState.HasBeatsForActiveSection(), ChooseWheelHand(playState, rig),
            playState.Settings.HapticFeedbackEnable.Clamp(0, 100) / 100f);
        (_freeMovement, _engagedMovement, _isEngaged) = (0f, 0f, false);
        foreach (var controller in GameControllers)
            if (controller is EngineInputSystemXRController { Device: HandController device } xrController &&
                rig.hands.GetElementOrDefault(XRPlayerRig.GetHandIndexForDevice(device)) is { } hand)
                PlayHand(in frame, ref state, xrController, hand);

        // One engaged hand silences the free ones: with an engaged hand moving 3 and a free one 2
        // the wheel gets 3, while two free hands give 5. Free movement is passed on too, but with
        // the cursor neither held nor engaged.
        state.cursorAngleDelta = _isEngaged ? _engagedMovement : _freeMovement;
        state.cursorIsHeld = state.cursorIsEngaged = _isEngaged;
        return state;
    }

    private static int? GetOnlyWheelHand()
    {
        var settings = XRPlayerSettingsData.Instance;
        var left = settings?.GetModeForHand(0) == XRHandMode.WheelMove;
        var right = settings?.GetModeForHand(1) == XRHandMode.WheelMove;
        // Both hands set to the wheel, or neither, means that no single hand is singled out.
        if (left == right) return null;
        return left ? 0 : 1;
    }

    private int? ChooseWheelHand(PlayState playState, XRPlayerRig rig)
    {
        var only = GetOnlyWheelHand();
        if (only is not null) lastHandIndexToEngageWheel = only;
        else if (lastHandIndexToEngageWheel is null)
        {
            // The first guess is the right hand unless it is expected to drum. The choice then
            // stays until a hand grabs or takes hold, or the player's settings name a single wheel
            // hand.
            var isRightFree = rig.GetExpectedHandMode(1, playState) != XRHandMode.Beat;
            lastHandIndexToEngageWheel = isRightFree ? 1 : 0;
        }
        return only;
    }

    private void PlayHand(
        in Frame frame, ref WheelInputState state, EngineInputSystemXRController controller, XRHand hand)
    {
        ref var device = ref GetOrCreateStateForId(hand.device!.Id);
        device.controllerUniqueId = controller.UniqueId;
        var own = Measure(in frame, ref device, controller, hand);
        own.isGrabbing = WheelInputMethodsHelpers.CheckInputCommandAndAssignToTap(
            ref state, NoteType.Tap, frame.PlayState, controller, ZelkCommands.MotionGrabWheel, isSameInputForWheelMove: true);
        if (own.isGrabbing) lastHandIndexToEngageWheel = own.index;
        // With MotionAlwaysMoves the chosen hand turns the wheel without button or touch, even
        // away from the rim.
        own.isEngaged = own.isGrabbing || (XRPlayerSettingsData.Instance?.MotionAlwaysMoves.GetBoolValue() == true &&
            own.index == (frame.WheelHand ?? lastHandIndexToEngageWheel));
        // Also away from the rim: an arm that has reached its end takes hold anew.
        var letsGo = own.controller.GetKey(ZelkCommands.MotionReleaseWheel);
        own.isEngaged &= !letsGo;

        // The order matters: HoldWheel settles isEngaged and delta, AllowSpin may change both
        // during a scratch, and AddMovement sums the result. Feel and HitDrum compare with the
        // last frame, so Remember has to come after them.
        if (own.mode == XRHandMode.WheelMove) HoldWheel(in frame, ref state, ref device, ref own, letsGo);
        if (own.hit.isValid) AllowSpin(in frame, ref device, ref own);
        AddMovement(in frame, ref device, in own);
        if (own.mode == XRHandMode.Beat && frame.HasBeats) HitDrum(in frame, ref state, ref device, ref own);
        Feel(in frame, ref device, in own);
        Remember(in frame, ref device, in own);
    }

    private static HandFrame Measure(
        in Frame frame, ref DeviceState device, EngineInputSystemXRController controller, XRHand hand)
    {
        var index = frame.Rig.hands.IndexOf(hand);
        var mode = frame.Rig.GetExpectedHandMode(index, frame.PlayState);
        var hit = frame.Rig.CalculateIntersectionWithWheel(hand, device.prevWheelHitResult.isInWheel);
        var own = new HandFrame
        {
            index = index, hand = hand, controller = controller, mode = mode, hit = hit, isTouching = hit.isInWheel,
            vibration = mode switch
            {
                XRHandMode.WheelMove => frame.Settings.vibrationSettings?.wheel,
                XRHandMode.Beat when frame.HasBeats => frame.Settings.vibrationSettings?.beat,
                _ => null,
            },
        };
        own.filteredAngle = Filter(frame.Settings, ref device, in hit);
        // Movement needs a valid hit in this frame and in the one before. A hand that returns
        // starts with 0, so the way it went unseen does not turn the wheel.
        if (hit.isValid && device.usedOnFrame == Clock.Frame - 1)
        {
            // In full as far as 5 units from the rim, and not at all from 10 on.
            var weight = ((10f - MathF.Abs(hit.distanceToWheel)) / 5f).Clamp01();
            // Old minus new, so a falling angle gives a positive delta. Going from 359 to 1 degree
            // gives 358, which wraps to -2 rather than nearly a full turn. At a distance of 8 the
            // weight is 0.4.
            own.delta = weight * Wheel.WrapToHalfCircle(device.motionValue - own.filteredAngle);
        }
        // Stored before the dead zone and the scratch factor, so spin detection and the tutorial
        // see the hand's own movement.
        device.currentDelta = own.delta;
        return own;
    }

    private static float Filter(XRSystemSettings settings, ref DeviceState device, in XRPlayerRig.GrabbableWheelHitResult hit)
    {
        var filter = device.angleFilter ??= new OneEuroFilter();
        filter.Settings = hit.isInWheel || device.wasEngagingWheelFromMotion
            ? settings.engagedWheelJitterFilter : settings.disengagedWheelJitterFilter;
        // A hand that has just appeared has not come all the way from the top of the wheel.
        if (device.usedOnFrame == DeviceState.Never) filter.StartAt(hit.angle);
        return filter.Step(Clock.UnscaledDelta, hit.angle);
    }

    private void HoldWheel(in Frame frame, ref WheelInputState state, ref DeviceState device, ref HandFrame own, bool letsGo)
    {
        if (own.hit.isInWheel)
        {
            own.isEngaged = true;
            // A button held during the touch marks the whole stay as safe: the wheel still turns,
            // but motion gives no tap until the hand has left the rim and come back.
            device.enteredZoneSafely |= own.isGrabbing || own.controller.GetKey(ZelkCommands.TapWheelButton);
            own.isTouchingFromMotion = !device.enteredZoneSafely;
        }
        else device.enteredZoneSafely = false;

        // The rim has just set isEngaged again, so the release must be applied once more, or a
        // hand inside the rim could not let go.
        own.isEngaged &= !letsGo;
        if (own.isEngaged)
        {
            frame.PlayState.RegisterControllerWheelMove(own.controller);
            // Must come before PassDeadZone, whose sums count from the start of the hold;
            // otherwise the distance of an earlier hold would carry over.
            if (!device.wasEngaged) TakeHold(ref device, own.index);
            own.delta = PassDeadZone(in frame, ref device, in own);
        }
        // The start flag is true in the first frame of a touch by motion, the held flag for as
        // long as it lasts.
        WheelInputMethodsHelpers.AssignTapInstance(
            ref state, NoteType.Tap, frame.PlayState, own.controller,
            own.isTouchingFromMotion && !device.wasEngagingWheelFromMotion, own.isTouchingFromMotion);
        if (state.tappedWheel is { } tap) state.tappedWheel = tap with { isSameInputForWheelMove = true };
    }

    private void TakeHold(ref DeviceState device, int handIndex)
    {
        device.totalMotionCancelled = device.totalRawMotionSinceGrabbed = 0f;
        device.totalUsedMotionSinceGrabbed = device.movedToFullMotionAmount = 0f;
        // IsSecondHand compares these times to tell which hand came first.
        device.startedHitAtTime = GlobalTime;
        lastHandIndexToEngageWheel = handIndex;
    }

    private void AllowSpin(in Frame frame, ref DeviceState device, ref HandFrame own)
    {
        if (own.isEngaged) device.lastMovedWheelAtTime = GlobalTime;
        // During a scratch a hand with a valid hit counts as engaged wherever it is, and a delta
        // of 4 turns the wheel by 6.
        if (frame.PlayState.wheelState.isInActiveScratch)
        {
            own.isEngaged = true;
            own.delta *= ScratchFactor;
        }
        // A flick may carry the stick off the rim, so spins stay possible for 0.2 seconds after
        // the last engaged frame: moved at 10.0, still allowed at 10.15, no longer at 10.25.
        // Without a last time the comparison is false, and the hand must be the last one to
        // engage.
        if (device.lastMovedWheelAtTime > GlobalTime - SpinAfterMove ||
            ((own.isTouching || own.isEngaged) && own.index == lastHandIndexToEngageWheel))
            device.canDetectSpinsOnFrame = Clock.Frame;
    }

    private void AddMovement(in Frame frame, ref DeviceState device, in HandFrame own)
    {
        _freeMovement += own.delta;
        if (!own.isEngaged) return;
        _engagedMovement += own.delta;
        _isEngaged = true;
        device.lastMovedWheelAtTime = GlobalTime;
        // Counts in units of angleDistancePerMoveVib: at 30 degrees a turn of 15 adds 0.5, and
        // Feel sends a pulse beyond 1. The check for above zero also keeps the division valid.
        if (frame.Settings.vibrationSettings is { angleDistancePerMoveVib: > 0f } vibration)
            device.accumulatedVibrationAmount += own.delta / vibration.angleDistancePerMoveVib;
    }

    private static void Remember(in Frame frame, ref DeviceState device, in HandFrame own)
    {
        // An invalid hit leaves the old frame number, by which Measure refuses a delta and
        // ForgetLostHands later clears the hand.
        if (own.hit.isValid) device.usedOnFrame = Clock.Frame;
        device.motionValue = own.filteredAngle;
        device.wasEngagingWheelFromMotion = own.isTouchingFromMotion;
        device.wasEngaged = own.isEngaged;
        device.prevWheelHitResult = own.hit;
        // A hand that rests in the zone without a hit counts as outside.
        if (own.mode == XRHandMode.Beat && frame.HasBeats) device.prevWheelHitResult.isInWheel = own.holdsDrum;
    }

    /// <summary>
    /// Null when the id is not among the current controllers, which can happen while the state of
    /// its hand is still kept.
    /// </summary>
    private IGameController? FindController(int uniqueId)
    {
        foreach (var controller in GameControllers)
            if (controller.UniqueId == uniqueId) return controller;
        return null;
    }
}
