/*
 * Turns the pause button of either hand or of a gamepad into a pause or a recentring.
 * UpdateXrOriginInput moves the wheel, then UpdateHold advances the one hold kept in
 * downPressedState, and ShowHold draws it last, so the picture shows the progress of this frame. A
 * full hold only sets s_resetRequested, which stays set until the recentring succeeds.
 */
namespace Zelk.XR;

/// <summary>A short press of the pause button pauses, a long one makes where the player looks the middle of the room.</summary>
public sealed partial class XRSystem
{
    private const float ShortPress = 0.5f;

    /// <summary>How far the hold has come, from 0 to 1, and on which hand; 2 stands for a gamepad.</summary>
    private static (float Progress, int Hand)? downPressedState;

    private void UpdateXrOriginInput()
    {
        if (!IsConnected || !_xrPlayerRig.IsAlive())
        {
            // Without a headset or rig a half-done grab or hold is dropped, so that it can't go on
            // after the next connection.
            _currentPositioningGrab = default;
            downPressedState = null;
            return;
        }
        UpdateWheelPositioning();
        for (var i = 0; i <= 2; i++) UpdateHold(i);
        for (var i = 0; i < _xrPlayerRig.hands.Length; i++) ShowHold(_xrPlayerRig.hands[i], i);
    }

    private void UpdateHold(int index)
    {
        // A hand without a controller falls back to the gamepad too, so one gamepad press can
        // match several indices; index 2 comes last and takes the hold over.
        var controller = XRPlayerRig.GetHandController(_xrPlayerRig!.hands.GetElementOrDefault(index)) ?? FindGamepad();
        if (controller?.GetKeyDown(ZelkCommands.Pause) == true)
        {
            downPressedState = (0f, index);
            ZuNavigable.UsedShortcut();
        }
        if (downPressedState is not { } hold || hold.Hand != index) return;

        var time = Settings.Alive()?.resetViewTime ?? 0f;
        // With 0.75 seconds to fill, a frame of 0.015 seconds adds 0.02. A time of zero or less
        // fills the hold in the very frame of the press.
        hold.Progress += time > 0f ? Clock.UnscaledDelta / time : float.MaxValue;
        // The pattern above made a copy, so the progress would be lost without this.
        downPressedState = hold;
        if (hold.Progress >= 1f)
        {
            s_resetRequested = true;
            downPressedState = null;
            return;
        }
        var isHeld = controller?.GetKey(ZelkCommands.Pause) == true && !controller.GetKeyUp(ZelkCommands.Pause);
        // Letting go after 0.3 of 0.75 seconds leaves 0.4 and counts as short. From half way on a
        // release changes nothing, and the hold runs on to the recentring.
        if (isHeld || hold.Progress >= ShortPress) return;
        downPressedState = null;
        InputMapping.AddVirtualPress(Track.IsPlaying ? ZelkCommands.Pause : ZelkCommands.Context);
    }

    private static void ShowHold(XRHand hand, int index)
    {
        var progress = downPressedState is { } hold && hold.Hand == index ? hold.Progress : 0f;
        hand.resetImageCanvas.Alive()?.SceneObject.SetActive(progress > 0f);
        if (hand.resetImage.IsAlive()) hand.resetImage.InnerRadiusFillAmount = progress;
    }

    private static IGameController? FindGamepad()
    {
        foreach (var controller in InputMapping.AllControllers)
            if (controller is not IXRGameController && controller.GetControllerType() == GameControllerType.Controller) return controller;
        return null;
    }
}
