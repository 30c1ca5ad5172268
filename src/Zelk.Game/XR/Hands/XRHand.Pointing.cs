namespace Zelk.XR;

/// <summary>A hand that moves points at menus; one that rests does not.</summary>
public sealed partial class XRHand
{
    private const float Blocked = -1f, Recovered = -0.5f, Dragging = 1.5f;

    /// <summary>
    /// -1 while something else drives the menus, up to -0.5 while the hand recovers from that; the ray is on from 0, and
    /// the hand points from 1.
    /// </summary>
    [NotStored] public float engageRaycast;
    [NotStored] private (Vector3 Place, int Frame) previousHandEndPoint;

    public void UpdateRaycastingMovementDetection(XRPlayerRig? parentRig)
    {
        if (activePointerEvent is not null)
        {
            (engageRaycast, previousHandEndPoint) = (Dragging, default);
            return;
        }
        if (device is not { } held || parentRig is null || parentRig.RecentlyReceivedStickMotion ||
            XRSystem.Settings.Alive()?.uiRaycastSettings is not { } settings)
        {
            (engageRaycast, previousHandEndPoint) = (Blocked, default);
            return;
        }
        var dt = Clock.UnscaledDelta;
        var pose = parentRig.GetPointFromDevice(held);
        var end = pose.LocalToWorld(new Vector3(0f, 0f, settings.detectionPointDistance));
        if (engageRaycast < Recovered)
            engageRaycast = MathF.Min(engageRaycast + 0.5f / settings.timeTillUsableAfterStickMovement * dt, Recovered);
        if (engageRaycast > 0f) engageRaycast = MathF.Max(engageRaycast - settings.decreaseWithTimeScale * dt, 0f);
        if (previousHandEndPoint.Frame == Clock.Frame - 1)
        {
            // A hand that hangs down and points backward moves for other reasons.
            var forward = (pose.LocalToWorldDirection(Vector3.UnitZ).Z + 0.9) / 0.4;
            var moved = Vector3.Distance(end, previousHandEndPoint.Place) * settings.increaseWithMovementScale;
            engageRaycast = MathF.Min(engageRaycast + moved * ((float)forward).Clamp01(), 1f);
        }
        previousHandEndPoint = (end, Clock.Frame);
    }
}
