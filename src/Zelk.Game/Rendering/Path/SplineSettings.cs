namespace Zelk.Rendering;

/// <summary>How the path is steered.</summary>
public struct SplineSettings
{
    /// <summary>Places the path's start ten seconds before the track's; the speed of travel is the chart's own.</summary>
    public float speed;

    /// <summary>The part of the rotation speed that is left after a second.</summary>
    public float rotationalFriction;

    /// <summary>How strongly the path turns back to its usual direction, by the angle it is off.</summary>
    public float faceDefaultRotationAmount;

    /// <summary>The most of that, in degrees per second per second.</summary>
    public float maxCorrectionTorque;

    public readonly bool IsAbout(SplineSettings other) =>
        speed.IsAbout(other.speed) && rotationalFriction.IsAbout(other.rotationalFriction) &&
        faceDefaultRotationAmount.IsAbout(other.faceDefaultRotationAmount) &&
        maxCorrectionTorque.IsAbout(other.maxCorrectionTorque);
}
