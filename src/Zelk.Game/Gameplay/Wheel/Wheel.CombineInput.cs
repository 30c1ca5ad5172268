namespace Zelk.Gameplay;

public static partial class Wheel
{
    /// <summary>The input of all methods as one.</summary>
    private struct CombinedInput
    {
        /// <summary>Its movement is that of all cursors, whether they turn the wheel or not.</summary>
        public WheelInputState state;

        /// <summary>The movement that turns the wheel.</summary>
        public float engagedDelta;
        public bool movedWhileEngaged;
    }

    private static CombinedInput CombineInput(PlayState playState, bool isInGame)
    {
        var wheel = playState.wheelState;
        var isCalibrating = playState.PreviewState == PreviewState.Calibration;
        var input = default(CombinedInput);
        foreach (var method in wheel.wheelInputMethods)
        {
            if (!method.IsEnabled) method.CurrentState = default;
            if (!method.IsEnabled || !isInGame) continue;
            var state = method.CalculateState(playState, playState.controllers);
            if (isCalibrating) TakeDrumForWheel(ref state);
            if (MathF.Abs(state.cursorAngleDelta) > NoMovement)
            {
                if (method.ShowCursorIfUsingInput) wheel.inputState.timeLastUsedCursorInputMethod = wheel.time;
                else wheel.inputState.timeLastUsedNonCursorInputMethod = wheel.time;
                input.movedWhileEngaged |= state.cursorIsEngaged;
            }
            Add(ref input, state);
        }
        return input;
    }

    private static void Add(ref CombinedInput input, in WheelInputState state)
    {
        input.state.Add(state);
        if (!state.cursorIsEngaged) return;
        input.engagedDelta += state.cursorAngleDelta;
        if (state.desiredVisualLerpSpeed > input.state.desiredVisualLerpSpeed) input.state.desiredVisualLerpSpeed = state.desiredVisualLerpSpeed;
    }

    /// <summary>
    /// The delay of a device is measured with whatever key the player presses, on a wheel that stands still.
    /// </summary>
    private static void TakeDrumForWheel(ref WheelInputState state)
    {
        state.holdingWheel |= state.holdingDrum;
        state.ticksSinceWheelRelease = WheelInputState.GetLast(state.ticksSinceWheelRelease, state.ticksSinceDrumRelease);
        state.cursorAngleDelta = 0f;
        if (state.tappedWheel != null) return;
        state.tappedWheel = state.tappedDrum;
        state.tappedDrum = null;
    }
}
