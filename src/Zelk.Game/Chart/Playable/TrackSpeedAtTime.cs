namespace Zelk.Chart;

/// <summary>How fast the track comes from a time on.</summary>
public struct TrackSpeedAtTime(float speed, float time, bool interpolateToNextSpeed)
{
    public float speed = speed;

    /// <summary>In seconds.</summary>
    public float time = time;

    public bool interpolateToNextSpeed = interpolateToNextSpeed;

    public readonly bool IsAbout(TrackSpeedAtTime other) =>
        speed.IsAbout(other.speed) && time.IsAbout(other.time) && interpolateToNextSpeed == other.interpolateToNextSpeed;
}
