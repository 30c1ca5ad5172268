namespace Zelk.Rendering;

/// <summary>
/// The path of a track in space. A simulator flies along it from some seconds before the track's start; a path without
/// turns is laid out straight.
/// </summary>
public sealed partial class SplineTrackData
{
    /// <summary>The path begins so many seconds before the track.</summary>
    internal const double StartOffset = 10.0;
    internal const int SimulationRatePerSecond = 30;

    /// <summary>How far a query wants the path to exist ahead, in seconds.</summary>
    private const float QueriedAhead = 0.5f;

    /// <summary>Grows whenever the path changed.</summary>
    public int cacheIndex = 1;

    /// <summary>None before the first update.</summary>
    public ISplineSimulator? Simulator { get; private set; }

    /// <summary>Takes the turns and speeds of a track. Only a change of them starts the path anew.</summary>
    public void UpdateData(PlayableTrackData track)
    {
        var input = new DataToGenerate(track);
        if (!input.IsDifferent(Simulator?.Input)) return;
        Simulator = input.trackTurns.Count > 1 ? new SplineSimulator(input) : new ConstantSplineSimulator(input);
        cacheIndex++;
    }

    /// <summary>A place on the path between two frames of the simulation.</summary>
    internal SimLerp GetSimLerp(double time)
    {
        Simulator!.SimulateUntilTime((float)time + QueriedAhead);
        var (frame, part) = Simulator.GetSimIndexForTime(time);
        return new SimLerp(Simulator, frame, part);
    }

    internal readonly record struct SimLerp(ISplineSimulator simulator, int simIndex, float t)
    {
        public OrientedPoint GetPoint() => simulator.GetPoint(simIndex, t);

        public OrientedPoint GetUnwrappedPoint() => simulator.GetUnwrappedPoint(simIndex, t);

        public double GetUnwrappedDistance() => simulator.GetUnwrappedDistance(simIndex, t);
    }
}
