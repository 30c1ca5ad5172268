/*
 * Turns touch and movement into pulses of the controller. Feel needs the previous frame's values
 * in DeviceState, so it runs before Remember replaces them, and after HitDrum and AddMovement have
 * added to accumulatedVibrationAmount. FeelTime adds a ticking pulse for as long as the touch
 * lasts.
 */
namespace Zelk.XR;

public sealed partial class XRWheelInputMethod
{
    /// <param name="vib">How strong the player wants it, from 0 to 1.</param>
    public static void SendRumble(
        float vib, EngineInputSystemXRController controller, XRHand? hand, XRSystemSettings.HapticValues? values)
    {
        if (hand.IsAlive() && values is { } pulse && controller.Device is HandController device)
            device.Pulse(pulse.intensity * vib, pulse.duration);
    }

    /// <summary>Lets the hand feel that it touches, how long it does, and how far it moves.</summary>
    private void Feel(in Frame frame, ref DeviceState device, in HandFrame own)
    {
        var wasTouching = device.prevWheelHitResult.isInWheel;
        // Noted before the return below, so the change is timed for hands without vibration
        // settings too.
        if (own.isTouching != wasTouching)
            (device.isInWheelChangedAtTime, device.isInWheelChangedOnFrame) = (GlobalTime, Clock.Frame);
        if (own.vibration is not { } vibration) return;

        // A touch by motion is asked first; the plain touch is asked when that gives null, and if
        // both do, no pulse is sent.
        SendRumble(frame.Vibration, own.controller, own.hand,
            vibration.GetTouchValue(own.isTouchingFromMotion, device.wasEngagingWheelFromMotion) ??
            vibration.GetTouchValue(own.isTouching, wasTouching));
        FeelTime(in frame, ref device, in own, vibration);
        // The sum is signed, so moving to and fro cancels out. The excess is dropped: 1.3 sends
        // one pulse and leaves 0.
        if (MathF.Abs(device.accumulatedVibrationAmount) <= 1f) return;
        device.accumulatedVibrationAmount = 0f;
        SendRumble(frame.Vibration, own.controller, own.hand, vibration.move);
        if (own.mode == XRHandMode.WheelMove)
            frame.PlayState.RegisterControllerUse(own.controller, NoteType.Match | NoteType.ScratchStart);
    }

    private void FeelTime(
        in Frame frame, ref DeviceState device, in HandFrame own, XRSystemSettings.MotionVibrationSettings vibration)
    {
        if (vibration.applyTimeTick is not { } curve || !(own.isTouching || own.isTouchingFromMotion))
        {
            device.accumulatedVibrationTime = 0f;
            return;
        }
        var before = device.accumulatedVibrationTime.FloorToInt();
        device.accumulatedVibrationTime += DeltaTime * curve.Evaluate(own.hit.distanceToWheel) * vibration.timeScale;
        // A pulse goes out when the whole part changes: 0.9 to 1.1 sends one, and so does 0.9 to
        // 2.1.
        if (device.accumulatedVibrationTime.FloorToInt() != before)
            SendRumble(frame.Vibration, own.controller, own.hand, vibration.time);
    }
}
