namespace Zelk.Rendering;

/// <summary>
/// Flies a point through space and notes down where it was: always forward, turned by the chart's turns, and drawn back
/// to its height above the sphere where nothing turns it. It flies only as far as somebody asks.
/// </summary>
public sealed partial class SplineSimulator : ISplineSimulator
{
    private const int FramesPerBatch = 128;
    private const float FrameTime = 1f / SplineTrackData.SimulationRatePerSecond;

    private readonly OrientedPoint[] _points;
    private readonly OrientedPoint[] _flatPoints;
    private readonly float[] _distances;

    /// <summary>The first frame that has come so many whole units far.</summary>
    private readonly List<int> _frameForDistance = [];
    private readonly List<int> _frameForFlatDistance = [];
    private EndOfPath? _end;

    public SplineSimulator(SplineTrackData.DataToGenerate input)
    {
        Input = input;
        _points = new OrientedPoint[input.frameCount];
        _flatPoints = new OrientedPoint[input.frameCount];
        _distances = new float[input.frameCount];
        _flight = new Flight(input);
    }

    public SplineTrackData.DataToGenerate Input { get; }

    public bool AllowTransformCache => true;

    public bool SimulateUntilTime(float untilTime)
    {
        var frames = ((untilTime + SplineTrackData.StartOffset) * SplineTrackData.SimulationRatePerSecond).FloorToInt();
        var rounded = ((long)frames + FramesPerBatch - 1) / FramesPerBatch * FramesPerBatch;
        frames = (int)Math.Min(rounded, Input.frameCount);
        if (_flight.frame >= frames) return false;
        while (_flight.frame < frames) Step();
        return true;
    }

    /// <summary>How the path runs on straight after its last frames.</summary>
    private readonly record struct EndOfPath(
        int frame, OrientedPoint flatPoint, float time, float distance, float distancePerFrame,
        float flatDistancePerFrame);
}
