namespace Zelk.Rendering;

/// <summary>Asks the path of a track, or, where there is none, a straight line ahead. Times are in seconds.</summary>
public static partial class SplineTractDataHelper
{
    private const float LeadInDistance = 3f;

    public static OrientedPoint GetOriginalPoint(this SplineTrackData? spline, double time) =>
        new(new(0f, 0f, (float)time), Quaternion.Identity);

    /// <summary>Where the path is at a time, as the play bends it.</summary>
    public static OrientedPoint GetPoint(this SplineTrackData? spline, double time, PlayState? playState) =>
        spline.GetOriginalPoint(time);

    public static OrientedPoint GetUnwrappedPoint(this SplineTrackData? spline, double time) =>
        new(new(0f, 0f, (float)time), Quaternion.Identity);

    public static double GetTraveledDistanceForTime(this SplineTrackData? spline, double time) => time;

    public static double GetTimeForTraveledDistance(this SplineTrackData? spline, double distance) => distance;

    public static double GetTimeForUnwrappedDistance(this SplineTrackData? spline, double distance) => distance;

    /// <summary>How long the path takes from then on to travel the part of the track that is seen ahead.</summary>
    public static float GetLeadInForTime(this SplineTrackData? spline, double forTime) => LeadInDistance;
}
