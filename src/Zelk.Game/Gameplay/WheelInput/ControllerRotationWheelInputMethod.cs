/*
 * Turns the angles of two sticks into movement of the wheel. CalculateWheelInputState has
 * ReadSticks sum the axes of the gamepads into two stick states, UpdateGrip finds the angle at
 * which a pushed stick is held, and Follow answers how far that is from the angle reached before.
 * The stick states live on between calls, so a call adds only the difference. Enabling the method
 * or snapping the wheel clears them, and the next push then begins a new grip.
 */
namespace Zelk.Gameplay;

/// <summary>The wheel follows the angle at which a stick is held, as if the stick were a grip on it.</summary>
public sealed class ControllerRotationWheelInputMethod : WheelInputMethod
{
    private const float DeadZone = 0.9f;
    private const float ScratchDeadZone = 0.001f;
    private const float ScratchSensitivity = 3.5f;

    /// <summary>A turn of the stick turns the wheel by 60 degrees.</summary>
    private const float TurnsOfStick = 6f;
    /// <summary>
    /// Bridges short slips: for this many seconds after the last push the cursor stays held, and a
    /// stick pushed again within them continues the old grip.
    /// </summary>
    private const float GripLasts = 0.1f;

    private readonly SimpleSpinDetectionState simpleSpinDetector = new() { maxTime = 0.2f, angleRequired = 8f };
    private readonly ControllerState[] controllerStates = new ControllerState[2];

    public override bool ShowCursorIfUsingInput => true;

    public override void SnappedWheel() => Array.Clear(controllerStates);

    public override void PerformSpinDetection(PlayState playState) =>
        simpleSpinDetector.PerformDetection(this, ref CurrentState, playState, failIfRengaged: false);

    protected override void OnEnable() => Array.Clear(controllerStates);

    protected override WheelInputState CalculateWheelInputState(PlayState playState)
    {
        var state = default(WheelInputState);
        var isScratching = playState.NoteData.GetSectionContainingTick<ScratchSection>(
            playState.CurrentTrackTick) != null;
        var deadZone = isScratching ? ScratchDeadZone : DeadZone;
        var sensitivity = playState.Settings.SensitivityStick / 100f * (isScratching ? ScratchSensitivity : 1f);
        ReadSticks(playState);
        // By reference, because the stick states are structs and changes to a copy would be lost.
        foreach (ref var stick in controllerStates.AsSpan())
        {
            var isPushed = stick.axes.Length() > deadZone;
            if (isPushed && DebugOptions.EngageWheelWithJoysticks)
            {
                if (!stick.wasPastDeadzoneLastFrame) state.tappedWheel ??= new();
                state.holdingWheel = true;
            }
            // A stick at rest keeps its last angle, so Follow answers 0 and the wheel stands still
            // while the grip lasts. UpdateGrip compares with the previous push, so the flag may
            // change only after it.
            var angle = isPushed ? UpdateGrip(ref stick) : stick.lastKnownControllerAngle;
            stick.wasPastDeadzoneLastFrame = isPushed;
            if (stick.lastPushingAtTime <= 0f || GlobalTime - stick.lastPushingAtTime >= GripLasts) continue;
            // At a sensitivity of 100, a quarter turn of 90 degrees gives 15 degrees, or 52.5 in a
            // scratch.
            state.cursorAngleDelta += sensitivity * Follow(ref stick, angle) / TurnsOfStick;
            state.cursorIsHeld = state.cursorIsEngaged = true;
        }
        return state;
    }

    private void ReadSticks(PlayState playState)
    {
        const float ClearlyPushed = 0.2f;
        controllerStates[0].axes = controllerStates[1].axes = Vector2.Zero;
        foreach (var controller in GameControllers)
        {
            if (controller.GetControllerType() != GameControllerType.Controller) continue;
            controllerStates[0].axes += controller.GetJoystick(ZelkCommands.ControllerWheelDelta);
            controllerStates[1].axes += controller.GetJoystick(ZelkCommands.ControllerWheelDelta_Alt);
            // The limit applies to the squared length, so the push has to be longer than about
            // 0.45.
            if ((controllerStates[0].axes + controllerStates[1].axes).LengthSquared() > ClearlyPushed)
                playState.RegisterControllerWheelMove(controller);
        }
    }

    /// <summary>A new grip begins where the stick is; after a short slip the wheel eases over to it.</summary>
    private float UpdateGrip(ref ControllerState stick)
    {
        const float Jump = 15f;
        var angle = Wheel.WrapToHalfCircle(MathF.Atan2(stick.axes.Y, stick.axes.X) * MathUtils.RadiansToDegrees - 90f);
        if (!stick.wasPastDeadzoneLastFrame)
        {
            if (GlobalTime - stick.lastPushingAtTime > GripLasts) stick.lastKnownControllerAngle = angle;
            else if (MathF.Abs(Wheel.WrapToHalfCircle(angle - stick.lastKnownControllerAngle)) > Jump)
                stick.lerpFromTime = GlobalTime;
        }
        stick.lastPushingAtTime = GlobalTime;
        return angle;
    }

    private float Follow(ref ControllerState stick, float angle)
    {
        const float EaseTime = 0.2f;
        var movement = Wheel.WrapToHalfCircle(angle - stick.lastKnownControllerAngle);
        var sinceJump = GlobalTime - stick.lerpFromTime;
        if (stick.lerpFromTime > 0f && sinceJump < EaseTime)
        {
            // At 60 frames a second, a frame covers 40 percent of the remaining way during the
            // first 0.05 seconds and 99.9 percent from 0.15 on. The power makes two frames at 120
            // cover as much as one at 60.
            var left = 0.6f - 0.599f * ((sinceJump - 0.05f) / 0.1f).Clamp01();
            movement *= 1f - MathF.Pow(left, DeltaTime * 60f);
        }
        stick.lastKnownControllerAngle += movement;
        return movement;
    }

    private struct ControllerState
    {
        public Vector2 axes;
        public float lastKnownControllerAngle;
        public float lastPushingAtTime;
        public bool wasPastDeadzoneLastFrame;
        public float lerpFromTime;
    }
}
