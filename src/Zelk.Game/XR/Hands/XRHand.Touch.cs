namespace Zelk.XR;

public sealed partial class XRHand
{
    /// <summary>Degrees from the top of the wheel within which no stroke of the drum is drawn.</summary>
    private const float DrumAngle = 20.25f;

    /// <summary>Within these, a stroke stays on the side where it was.</summary>
    private const float UndecidedAngle = 14.175f;

    private const double KeptAngle = 0.6;

    /// <summary>Moves the touch along the rim; a stroke of the drum that changes sides glides there.</summary>
    internal void EaseAngle(in XRWheelInputMethod.DeviceState state, bool isBeat, Curve? beatClampCurve)
    {
        var angle = state.motionValue;
        if (isBeat && MathF.Abs(angle) < DrumAngle) angle = PushFromTop(angle, beatClampCurve);
        var isOnSameSide = MathF.Min(angle, lerpedPointOnWheelAngle) >= DrumAngle ||
            MathF.Max(angle, lerpedPointOnWheelAngle) <= -DrumAngle;
        lerpedPointOnWheelAngleTarget = angle;
        if (!isBeat || isOnSameSide)
        {
            lerpedPointOnWheelAngle = angle;
            return;
        }
        var kept = ((float)Math.Pow(KeptAngle, 60.0 * Clock.UnscaledDelta)).Clamp01();
        var eased = angle + kept * (lerpedPointOnWheelAngle - angle);
        lerpedPointOnWheelAngle = MathF.Abs(angle - eased) <= 0.001f ? angle : eased;
    }

    private float PushFromTop(float angle, Curve? curve)
    {
        var isRight = MathF.Abs(angle) > UndecidedAngle ? angle > 0f : lerpedPointOnWheelAngleTarget > 0f;
        var side = isRight ? DrumAngle : -DrumAngle;
        var beyond = Wheel.WrapToHalfCircle(angle - side);
        return side + MathF.Sign(beyond) * (curve?.Evaluate(MathF.Abs(beyond)) ?? 0f);
    }
}
