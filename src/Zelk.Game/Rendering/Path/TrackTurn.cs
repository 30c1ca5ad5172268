namespace Zelk.Rendering;

/// <summary>One turn that the chart's author laid into the path.</summary>
public struct TrackTurn
{
    private const float ShortestLength = 0.1f;

    /// <summary>
    /// Angular acceleration while the turn lasts, in degrees per second per second about the path's own axes; z is the
    /// direction of travel.
    /// </summary>
    public Vector3 turnAmount;

    /// <summary>Seconds since the start of the chart.</summary>
    public float startTime;

    public float length;

    /// <summary>Dragging the end never makes the turn shorter than a tenth of a second.</summary>
    public float EndTime
    {
        readonly get => startTime + length;
        set => length = MathF.Max(value - startTime, ShortestLength);
    }

    public readonly FloatRange TimeRange => new(startTime, EndTime);

    public readonly bool IsAbout(TrackTurn other) =>
        turnAmount.IsAbout(other.turnAmount) && startTime.IsAbout(other.startTime) && length.IsAbout(other.length);
}
