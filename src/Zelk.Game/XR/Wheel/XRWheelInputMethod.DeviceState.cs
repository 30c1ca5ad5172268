namespace Zelk.XR;

public sealed partial class XRWheelInputMethod
{
    /// <summary>What is kept of a hand from frame to frame. Times are the wheel's, angles are degrees.</summary>
    public struct DeviceState
    {
        public const int Never = -1;

        /// <summary>It came in while holding a button, or far from any beat: that is no touch and no hit.</summary>
        public bool enteredZoneSafely;
        public int deviceId;

        /// <summary>Where the hand meets the rim, without its tremble.</summary>
        public float motionValue;

        /// <summary>The last frame in which the hand met the rim.</summary>
        public int usedOnFrame;
        public float accumulatedVibrationAmount;
        public float accumulatedVibrationTime;
        public int controllerUniqueId;

        /// <summary>In this frame.</summary>
        public float currentDelta;
        public SimpleSpinDetectionState? spinDetector;

        /// <summary>In the last frame the hand held the wheel because it had moved into it.</summary>
        public bool wasEngagingWheelFromMotion;
        public int canDetectSpinsOnFrame;
        public float isInWheelChangedAtTime;
        public int isInWheelChangedOnFrame;
        public float startedHitAtTime;
        public float? lastMovedWheelAtTime;
        public bool wasEngaged;

        // Since the hand took hold of the wheel.
        public float totalMotionCancelled;
        public float totalRawMotionSinceGrabbed;
        public float totalUsedMotionSinceGrabbed;

        /// <summary>How much of the movement the wheel follows, from 0 to 1.</summary>
        public float movedToFullMotionAmount;
        public OneEuroFilter? angleFilter;
        public XRPlayerRig.GrabbableWheelHitResult prevWheelHitResult;

        /// <summary>How the player's other controls know this hand.</summary>
        public readonly ref PlayState.ControllerState GetControllerState(PlayState playState) =>
            ref playState.GetControllerState(controllerUniqueId);
    }

    /// <summary>All zero for a hand that is not tracked.</summary>
    public DeviceState GetDeviceStateForHand(XRHand? hand)
    {
        if (hand.Alive()?.device is { } device)
            foreach (var state in _valuesForDevices)
                if (state.deviceId == device.Id) return state;
        return default;
    }

    public ref DeviceState GetOrCreateStateForId(int deviceId)
    {
        for (var i = 0; i < _valuesForDevices.Length; i++)
            if (_valuesForDevices[i].deviceId == deviceId) return ref _valuesForDevices[i];
        _valuesForDevices.Add(new DeviceState { deviceId = deviceId, usedOnFrame = DeviceState.Never });
        return ref _valuesForDevices[_valuesForDevices.Length - 1];
    }

    /// <summary>A hand that did not meet the rim in the last frame starts anew when it comes back.</summary>
    private void ForgetLostHands()
    {
        for (var i = _valuesForDevices.Length - 1; i >= 0; i--)
        {
            ref var state = ref _valuesForDevices[i];
            state.currentDelta = 0f;
            if (state.usedOnFrame >= Clock.Frame - 1) continue;
            state.spinDetector?.Reset();
            state = new DeviceState
            {
                deviceId = state.deviceId, usedOnFrame = DeviceState.Never,
                spinDetector = state.spinDetector, angleFilter = state.angleFilter,
            };
        }
    }
}
