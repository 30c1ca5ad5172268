namespace Zelk.XR;

/// <summary>Where a hand meets the wheel.</summary>
public sealed partial class XRPlayerRig
{
    public struct GrabbableWheelHitResult
    {
        /// <summary>Along the rim, in degrees from the top.</summary>
        public float angle;

        /// <summary>Positive below the rim, negative above it.</summary>
        public float distanceToWheel;
        public bool isValid;
        public Ray ray;
        public bool wasInWheelLastFrame;
        public bool isInWheel;
    }

    public GrabbableWheelHitResult CalculateIntersectionWithWheel(XRHand hand, bool wasInWheelLastFrame) => default;
}
