/*
 * Turns the raw movement of an engaged hand into what the wheel does. The sums in DeviceState
 * count from the moment TakeHold zeroes them; PassDeadZone works out the whole used distance anew
 * and answers its difference from the last frame's.
 */
namespace Zelk.XR;

public sealed partial class XRWheelInputMethod
{
    /// <summary>
    /// The wheel ignores the first small movement of a hand that has just taken hold, then follows a growing part of it, and
    /// at last all of it. Answers how far the wheel turns.
    /// </summary>
    private float PassDeadZone(in Frame frame, ref DeviceState device, in HandFrame own)
    {
        var config = GetDeadZone(in frame, in device, own.isTouchingFromMotion);
        var raw = device.totalRawMotionSinceGrabbed + own.delta;
        var cancel = config.cancelInitialMovement;
        if (cancel > 0f && own.delta != 0f && device.totalMotionCancelled < cancel)
        {
            // Starts once the raw sum passes half of cancel, and takes off no more than cancel in
            // total. With cancel 2 and a raw sum of 1.5, 0.5 is taken and 1 is left.
            var cancelled = MathF.Max(MathF.Min(cancel - device.totalMotionCancelled, MathF.Abs(raw) - cancel / 2f), 0f);
            device.totalMotionCancelled += cancelled;
            raw = MathUtils.MoveTowards(raw, 0f, cancelled);
        }

        var range = config.deadZoneRange;
        var reached = MathUtils.SafeRatio0(MathF.Abs(raw) - range.min, range.Size).Clamp01();
        // The share must not shrink when the hand turns back, or the wheel would slip.
        device.movedToFullMotionAmount = MathF.Max(device.movedToFullMotionAmount, reached);
        var used = raw * device.movedToFullMotionAmount;
        // The share applies to the whole distance, so the wheel catches up: from raw 4 at 0.5 to
        // raw 5 at 1, used goes from 2 to 5.
        var delta = used - device.totalUsedMotionSinceGrabbed;
        device.totalUsedMotionSinceGrabbed = used;
        if (device.movedToFullMotionAmount > config.increaseWithTimeAfterThreshold)
            device.movedToFullMotionAmount += DeltaTime * config.increaseWithTimeSpeed;
        device.movedToFullMotionAmount = device.movedToFullMotionAmount.Clamp01();
        device.totalRawMotionSinceGrabbed = raw;
        return delta;
    }

    private XRSystemSettings.MotionDeadZoneConfig GetDeadZone(in Frame frame, in DeviceState device, bool isFromMotion)
    {
        if (!isFromMotion) return frame.Settings.deadZoneConfigButton;
        return frame.WheelHand is null && IsSecondHand(in device)
            ? frame.Settings.deadZoneConfigSecondHand : frame.Settings.deadZoneConfig;
    }

    private bool IsSecondHand(in DeviceState device)
    {
        // The earlier start wins; with equal times neither hand is second.
        foreach (var other in _valuesForDevices)
            if (other.deviceId != device.deviceId && other.wasEngagingWheelFromMotion &&
                other.startedHitAtTime < device.startedHitAtTime) return true;
        return false;
    }
}
