namespace Zelk.Rendering;

/// <summary>
/// Where samples of a wheel would be written down to compare devices. The game itself gathers none: the calls are here
/// for who tunes a new device.
/// </summary>
public static class WheelStatisticGatherer
{
    public static void StartRecording()
    {
    }

    public static void GrabStatsForWheel(WheelState wheelState)
    {
    }

    public static void EndRecording()
    {
    }

    public struct WheelStateSample
    {
        public float inputTime, rotationDelta, rotationDeltaChange, wheelAngle, rotationSpeed;

        public static string CSVHeader =>
            "Input_Time, Rotation_Delta, Rotation_Delta_Change, Wheel_Angle, Rotation_Speed";

        public readonly string CSVLine =>
            $"{inputTime}, {rotationDelta}, {rotationDeltaChange}, {wheelAngle}, {rotationSpeed}";
    }
}
