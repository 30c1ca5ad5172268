namespace Zelk.Input;

/// <summary>How a device is moved and held. All zero means that it tells nothing.</summary>
public struct MotionData
{
    public bool hasMotion;
    public Vector3 positionAcceleration;
    public Vector3 angularVelocityRaw;

    /// <summary>In radians per second.</summary>
    public Vector3 angularVelocity;
    public Quaternion quaternion;
}
