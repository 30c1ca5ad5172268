namespace Zelk.Rendering;

/// <summary>
/// A path, frame by frame. Flat poses lie in the unbent world of the track; the others are bent round the sphere below
/// it. Times are in seconds.
/// </summary>
public interface ISplineSimulator
{
    SplineTrackData.DataToGenerate Input { get; }

    /// <summary>Whether what was worked out for a time stays right.</summary>
    bool AllowTransformCache { get; }

    /// <summary>Answers whether there was anything to do.</summary>
    bool SimulateUntilTime(float untilTime);

    /// <summary>The frame at or before a time, and the part of the way to the next one.</summary>
    (int frame, float t) GetSimIndexForTime(double time);

    OrientedPoint GetPoint(int simIndex, float t);

    OrientedPoint GetUnwrappedPoint(int simIndex, float t);

    /// <summary>How far forward the flat pose lies.</summary>
    double GetUnwrappedDistance(int simIndex, float t);

    double GetTraveledDistanceForTime(double time);

    double GetTimeForTraveledDistance(double distance);

    double GetTimeForUnwrappedDistance(double distance);

    /// <summary>How long the path takes from then on for the part of the track that is seen ahead.</summary>
    float GetLeadInForTime(float time);
}
