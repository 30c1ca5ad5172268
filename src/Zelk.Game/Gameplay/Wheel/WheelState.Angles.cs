namespace Zelk.Gameplay;

/// <summary>
/// Two frames of reference meet here: angles of the track, in which notes lie, and angles round the wheel, which turns
/// under them.
/// </summary>
public sealed partial class WheelState
{
    /// <summary>An angle of the track as a wheel at another angle sees it.</summary>
    public static float GetAngleWheelForOffset(float currentAngle, float angleOffset) =>
        Wheel.WrapToCircle(angleOffset - currentAngle);

    public float GetCurrentAngleAroundWheelForOffset(float angleOffset) =>
        GetAngleWheelForOffset(currentAngle, angleOffset);

    public float GetCurrentVisualAngleAroundWheelForOffset(float angleOffset) =>
        GetAngleWheelForOffset(visualAngle, angleOffset);

    /// <summary>Where on the track a place of the wheel is now.</summary>
    public float GetOffsetForCurrentAngleAroundWheel(float angleAroundWheel) =>
        Wheel.WrapToHalfCircle(currentAngle + angleAroundWheel);

    public float GetOffsetForCurrentVisualAngleAroundWheel(float angleAroundWheel) =>
        Wheel.WrapToHalfCircle(visualAngle + angleAroundWheel);

    /// <summary>The colour of the slot under an angle of the track.</summary>
    public int GetColorForAngleOffset(float angleOffset) =>
        (GetCurrentAngleAroundWheelForOffset(angleOffset) / Wheel.ColorAngle).FloorToInt().Repeat(Wheel.ColorCount);

    /// <summary>The middle of the nearest slot of that colour, in angles round the wheel.</summary>
    public static float GetAngleOfClosestColourWedgeCenterForColor(float angleAroundWheel, int colorIndex) =>
        angleAroundWheel + Wheel.WrapToColorCycle(Wheel.GetSlotCenter(colorIndex) - angleAroundWheel);

    /// <summary>The shortest turn after which the colours lie as they do at the desired angle.</summary>
    public float GetDeltaToDesiredWheelAngle(float desiredWheelAngle) =>
        Wheel.WrapToHalfCircle(Wheel.WrapToColorCycle(desiredWheelAngle - currentAngle));

    /// <summary>
    /// Turns the wheel at once, by the shortest way after which its colours lie as desired, and stops it.
    /// </summary>
    public void SnapWheelToDesiredAngle(float desiredAngle)
    {
        rotationSpeed = 0f;
        snapWheelWhenNoLongerAccelerating = false;
        currentAngle += Wheel.WrapToColorCycle(desiredAngle - currentAngle);
        prevFrameAngle = visualAngle = prevVisualAngle = currentAngle;
        rotationSpeedsOverPrevFrames.Clear();
        foreach (var method in wheelInputMethods) method.SnappedWheel();
    }

    /// <summary>Brings the nearest slot of the colour under an angle of the track.</summary>
    public void SnapWheelToMatchColor(float offsetAngle, int colorIndex) =>
        SnapWheelToDesiredAngle(offsetAngle - Wheel.GetSlotCenter(colorIndex));
}
