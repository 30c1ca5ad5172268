/*
 * Turns the wheel by the rotation of devices with motion sensors. CalculateWheelInputState goes
 * through the controllers, gets the degrees turned from GetRotation, and keeps them with the
 * engagement in one DeviceState per controller. PerformSpinDetection reads those kept values, so
 * it relies on the calculation having run first. It judges device by device, so that a spin is
 * credited to the controller that made it.
 */
namespace Zelk.Gameplay;

/// <summary>Turns the wheel with a device that knows how it is turned itself.</summary>
public sealed class MotionInput : WheelInputMethod
{
    private const float AttitudeFactor = 0.8f;
    private const float ScratchFactor = 1.5f;
    private const float NoMovement = 0.01f;

    private readonly List<DeviceState> _valuesForDevices = [];

    public override bool ShowCursorIfUsingInput => true;

    public override void PerformSpinDetection(PlayState playState)
    {
        foreach (var device in _valuesForDevices)
            if (DetectSpin(device.spinDetector, playState, device.currentDelta, device.isEngaged) is var spin and not 0)
                playState.RegisterControllerUse(device.controller, Note.GetNoteTypeForSpinDirection(spin));
    }

    protected override WheelInputState CalculateWheelInputState(PlayState playState)
    {
        var state = default(WheelInputState);
        var settings = playState.Settings;
        var isScratching = playState.wheelState.isInActiveScratch;
        var freeMovement = 0f;
        // Cleared up front, since the loop below skips controllers without motion, and spin
        // detection would otherwise see their old values again.
        foreach (var device in _valuesForDevices) (device.isEngaged, device.currentDelta) = (false, 0f);
        foreach (var controller in GameControllers)
        {
            if (controller is IXRGameController) continue;
            // Comes before the motion checks, so the button also reaches the helper when the
            // device has no motion or motion control is off.
            var isHeld = WheelInputMethodsHelpers.CheckInputCommandAndAssignToTap(
                ref state, NoteType.Tap, playState, controller, ZelkCommands.MotionGrabWheel, settings.UseMotionControls > 0);
            var motion = controller.GetMotion();
            if (settings.UseMotionControls <= 0 || !motion.hasMotion) continue;

            var device = GetOrCreateState(controller);
            state.cursorIsHeld |= isHeld;
            device.isEngaged = (settings.GamepadMotionAlwaysMoves || isHeld) &&
                !controller.GetKey(ZelkCommands.MotionReleaseWheel);
            // Read even while the device is not engaged. This keeps the previous attitude fresh,
            // so grabbing the wheel does not add a turn made earlier.
            var rotation = GetRotation(device, motion, settings.UseMotionControls);
            device.currentDelta = settings.SensitivityGyro / 100f * rotation;
            // Only the wheel gets the scratch factor; spin detection sees the plain value. At a
            // sensitivity of 50, a rotation of 4 gives 2, and 3 in a scratch.
            var movement = isScratching ? device.currentDelta * ScratchFactor : device.currentDelta;
            freeMovement += movement;
            if (!device.isEngaged && !isScratching) continue;
            state.cursorAngleDelta += movement;
            state.cursorIsEngaged = true;
            if (MathF.Abs(movement) > NoMovement) playState.RegisterControllerWheelMove(controller);
        }
        // With no device engaged, the cursor still moves by the sum of them all. If one turns by 3
        // and another by 2, this gives 5, but only 3 when just the first is engaged.
        if (!state.cursorIsEngaged) state.cursorAngleDelta = freeMovement;
        return state;
    }

    /// <summary>
    /// Degrees about the axis that the player has chosen. Devices without an attitude tell their speed.
    /// </summary>
    private float GetRotation(DeviceState device, in MotionData motion, int axis)
    {
        var attitude = motion.quaternion.ValidOrIdentity();
        // An identity attitude is taken as having none, and the angular velocity, in radians a
        // second, is used instead.
        if (attitude.IsAbout(Quaternion.Identity))
            return GetAxis(motion.angularVelocity, axis) * DeltaTime * MathUtils.RadiansToDegrees;

        var rotation = 0f;
        // Only attitudes of two successive frames are compared. The first one, or one after a gap,
        // gives 0 rather than a jump.
        if (device.hadRotationOnFrame == Clock.Frame - 1)
        {
            var turn = Rotation.ToEuler(Quaternion.Inverse(device.previousRotation) * attitude);
            turn = new(Wheel.WrapToHalfCircle(turn.X), Wheel.WrapToHalfCircle(turn.Y), Wheel.WrapToHalfCircle(turn.Z));
            rotation = GetAxis(turn, axis) * AttitudeFactor;
        }
        device.hadRotationOnFrame = Clock.Frame;
        device.previousRotation = attitude;
        return rotation;
    }

    /// <summary>
    /// Settings 4 to 6 are the axes of 1 to 3 reversed; an unknown one gives no movement.
    /// </summary>
    private static float GetAxis(Vector3 turn, int axis) => axis switch
    {
        1 => turn.Y,
        2 => turn.Z,
        3 => turn.X,
        4 => -turn.Y,
        5 => -turn.Z,
        6 => -turn.X,
        _ => 0f,
    };

    private DeviceState GetOrCreateState(IGameController controller)
    {
        foreach (var known in _valuesForDevices)
            if (known.controller == controller) return known;
        var state = new DeviceState(controller);
        _valuesForDevices.Add(state);
        return state;
    }

    private sealed class DeviceState(IGameController controller)
    {
        public readonly IGameController controller = controller;
        public readonly SimpleSpinDetectionState spinDetector = new() { maxTime = 0.2f, angleRequired = 7.5f };
        public int hadRotationOnFrame = -1;
        public Quaternion previousRotation;
        public bool isEngaged;
        public float currentDelta;
    }
}
