namespace Zelk.Rendering;

/// <summary>Asks the path of a track, or, where there is none, a straight line ahead. Times are in seconds.</summary>
public static class SplineTractDataHelper
{
    /// <summary>So much of the track is seen ahead of the wheel.</summary>
    internal const float LeadInDistance = 3f;

    public static OrientedPoint GetOriginalPoint(this SplineTrackData? spline, double time) =>
        spline?.Simulator == null ? GetStraightPoint(time) : spline.GetSimLerp(time).GetPoint();

    /// <summary>Where the path is at a time, as the kind of play bends it.</summary>
    public static OrientedPoint GetPoint(this SplineTrackData? spline, double time, PlayState? playState)
    {
        var point = spline.GetOriginalPoint(time);
        if (playState is not { AllowSplineRealignment: true }) return point;
        var moved = spline.GetPointRealignment(time, playState);
        return new(point.LocalToWorld(moved.position), point.rotation * moved.rotation);
    }

    public static OrientedPoint GetUnwrappedPoint(this SplineTrackData? spline, double time) =>
        spline?.Simulator == null ? GetStraightPoint(time) : spline.GetSimLerp(time).GetUnwrappedPoint();

    public static double GetUnwrappedDistance(this SplineTrackData? spline, TrackTick tick) =>
        spline?.Simulator == null ? tick.ToSeconds() : spline.GetSimLerp(tick.ToSeconds()).GetUnwrappedDistance();

    public static double GetTraveledDistanceForTime(this SplineTrackData? spline, double time) =>
        spline?.Simulator?.GetTraveledDistanceForTime(time) ?? time;

    public static double GetTimeForTraveledDistance(this SplineTrackData? spline, double distance) =>
        spline?.Simulator?.GetTimeForTraveledDistance(distance) ?? distance;

    public static double GetTimeForUnwrappedDistance(this SplineTrackData? spline, double distance) =>
        spline?.Simulator?.GetTimeForUnwrappedDistance(distance) ?? distance;

    public static double GetTravelDistanceForUnwrappedDistance(this SplineTrackData? spline, double distance) =>
        spline.GetTraveledDistanceForTime(spline.GetTimeForUnwrappedDistance(distance));

    /// <summary>How long the path takes from then on to travel the part of the track that is seen ahead.</summary>
    public static float GetLeadInForTime(this SplineTrackData? spline, double forTime) =>
        spline?.Simulator?.GetLeadInForTime((float)forTime) ?? LeadInDistance;

    /// <summary>
    /// The offset that the kind of play gives the path at a time, turned so that it follows its own course.
    /// </summary>
    public static OrientedPoint GetPointRealignment(this SplineTrackData? spline, double time, PlayState playState)
    {
        const double Near = 0.05;
        if (playState.modifiers is not { } modifiers) return OrientedPoint.Default;
        var leadIn = playState.LeadInTicks.ToSecondsFloat();
        var here = modifiers.TrackRealignment(playState, time, leadIn);
        var back = here - modifiers.TrackRealignment(playState, time - Near, leadIn) + GetStep(time - Near, time);
        var ahead = modifiers.TrackRealignment(playState, time + Near, leadIn) - here + GetStep(time, time + Near);
        var rotation = Rotation.Slerp(Rotation.Look(back), Rotation.Look(ahead), 0.5f);
        return new(
            here, rotation * Rotation.AngleAxis(modifiers.TrackRollOffset(playState, time, leadIn), Vector3.UnitZ));

        Vector3 GetStep(double from, double to) => new(
            0f, 0f, Vector3.Distance(spline.GetOriginalPoint(from).position, spline.GetOriginalPoint(to).position));
    }

    private static OrientedPoint GetStraightPoint(double time) => new(new(0f, 0f, (float)time), Quaternion.Identity);
}
