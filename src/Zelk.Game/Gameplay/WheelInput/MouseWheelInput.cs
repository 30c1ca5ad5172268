/*
 * Adds up the sideways movement of the mouse over all controllers and decides whether it engages
 * the wheel. Depending on the settings, the wheel is engaged either by the grab button or by
 * movement alone. The setting is copied on each calculation, because the cursor display and spin
 * detection go by that copy.
 */
namespace Zelk.Gameplay;

/// <summary>The mouse turns the wheel: a degree for each pixel to the side.</summary>
public sealed class MouseWheelInput : WheelInputMethod
{
    /// <summary>For each unit of the controller, which is 20 pixels.</summary>
    private const float Degrees = 20f;
    private const float StaysEngaged = 0.25f;
    private const float NoMovement = 0.001f;

    private readonly SimpleSpinDetectionState simpleSpinDetector = new();
    /// <summary>
    /// Infinitely long ago, so that the wheel is not engaged before the first movement.
    /// </summary>
    private float lastMovedAtTime = float.NegativeInfinity;
    private bool _alwaysMoves = true;

    public override bool ShowCursorIfUsingInput => !_alwaysMoves;

    public override void PerformSpinDetection(PlayState playState) =>
        simpleSpinDetector.PerformDetection(this, ref CurrentState, playState, failIfRengaged: !_alwaysMoves);

    protected override WheelInputState CalculateWheelInputState(PlayState playState)
    {
        var state = default(WheelInputState);
        _alwaysMoves = playState.Settings.MouseAlwaysMoves;
        // What touches do, the system also tells as movements of the mouse.
        var isTouched = DebugOptions.SimulateTouchesWithMouse ||
            playState.wheelState.wheelInputMethods.touchInputMethod.HasTouches;
        var sensitivity = Degrees * playState.Settings.SensitivityMouse / 100f;
        foreach (var controller in GameControllers)
        {
            var isGrabbed = WheelInputMethodsHelpers.CheckInputCommandAndAssignToTap(
                ref state, NoteType.Tap, playState, controller, ZelkCommands.CursorGrabWheel, !_alwaysMoves);
            // Skips only the movement; the tap was already handled above.
            if (isTouched) continue;
            if (isGrabbed)
            {
                state.cursorIsHeld = state.cursorIsEngaged = state.holdingWheel = true;
                state.cursorIsFreeWhenDisengaged = !_alwaysMoves;
            }
            var movement = sensitivity * controller.GetMouseDelta(ZelkCommands.CursorWheelDelta).X;
            if ((_alwaysMoves || isGrabbed) && MathF.Abs(movement) > NoMovement)
                playState.RegisterControllerWheelMove(controller);
            // Movement to the right counts as negative: half a unit at a sensitivity of 100 gives
            // -10. It is also added without a grab, when cursorIsEngaged stays false.
            state.cursorAngleDelta -= movement;
        }

        if (MathF.Abs(state.cursorAngleDelta) > NoMovement) lastMovedAtTime = GlobalTime;
        // Without a button to hold, the wheel stays engaged for a quarter of a second after the
        // last movement, so short stops do not let go of it.
        if (_alwaysMoves && GlobalTime < lastMovedAtTime + StaysEngaged) state.cursorIsEngaged = true;
        return state;
    }
}
