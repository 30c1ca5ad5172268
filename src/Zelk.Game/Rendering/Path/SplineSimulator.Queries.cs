/*
 * Answers where the path is at a time and when it comes to a distance. Frames before _end are
 * blended from the recorded arrays; from there on the straight run is calculated. GetPoint,
 * GetUnwrappedPoint and GetUnwrappedDistance do not simulate, so SimulateUntilTime has to get past
 * the frame after theirs first, while the queries for traveled distance and for time fly on as
 * needed.
 */
namespace Zelk.Rendering;

public sealed partial class SplineSimulator
{
    private const float SearchStep = 10f;

    public (int frame, float t) GetSimIndexForTime(double time)
    {
        // Time 0.05 is position 301.5, so frame 301 and part 0.5. The frame stops one short of the
        // last, since callers read the next one too; later times let the part grow past 1, and
        // times before the path's start make it negative.
        var position = (time + SplineTrackData.StartOffset) * SplineTrackData.SimulationRatePerSecond;
        var frame = position.FloorToInt().Clamp(0, Math.Max(Input.frameCount - 2, 0));
        return (frame, (float)(position - frame));
    }

    public OrientedPoint GetPoint(int simIndex, float t) => IsPastEnd(simIndex)
        ? GetUnwrappedPoint(simIndex, t).WrappedAroundSphere(Input.sizeSettings)
        : OrientedPoint.Lerp(_points[simIndex], _points[simIndex + 1], t);

    public OrientedPoint GetUnwrappedPoint(int simIndex, float t)
    {
        if (!IsPastEnd(simIndex)) return OrientedPoint.Lerp(_flatPoints[simIndex], _flatPoints[simIndex + 1], t);
        var end = _end!.Value;
        return end.flatPoint.WithZ(end.flatPoint.position.Z + (simIndex - end.frame + t) * end.flatDistancePerFrame);
    }

    public double GetUnwrappedDistance(int simIndex, float t)
    {
        if (IsPastEnd(simIndex)) return GetUnwrappedPoint(simIndex, t).position.Z;
        return MathUtils.LerpUnclamped(_flatPoints[simIndex].position.Z, _flatPoints[simIndex + 1].position.Z, t);
    }

    public double GetTraveledDistanceForTime(double time)
    {
        // Asks for a second more, so that the frame after the wanted one is recorded as well.
        SimulateUntilTime((float)time + 1f);
        var (frame, t) = GetSimIndexForTime(time);
        if (IsPastEnd(frame))
            return _end!.Value.distance + _end.Value.distancePerFrame * (t + frame - _end.Value.frame);
        return MathUtils.LerpUnclamped(_distances[frame], _distances[frame + 1], t);
    }

    public double GetTimeForTraveledDistance(double distance)
    {
        // Ends once the flight is more than a unit past the distance, or when no frames are left
        // to fly and SimulateUntilTime answers false.
        while (_flight.distance <= distance + 1 && SimulateUntilTime(_flight.time + SearchStep))
        {
        }
        if (_end is { } end && distance > end.distance)
            return (distance - end.distance) / end.distancePerFrame / SplineTrackData.SimulationRatePerSecond
                + end.time;
        return Find(_frameForDistance, isFlat: false, (float)distance);
    }

    public double GetTimeForUnwrappedDistance(double distance)
    {
        while (_flight.FlatDistance <= distance + 1 && SimulateUntilTime(_flight.time + SearchStep))
        {
        }
        return Find(_frameForFlatDistance, isFlat: true, (float)distance);
    }

    public float GetLeadInForTime(float time)
    {
        const float Distance = SplineTractDataHelper.LeadInDistance;
        if (Input.trackSpeeds.Count == 1) return Distance / Input.trackSpeeds[0].speed;
        return (float)(GetTimeForTraveledDistance(GetTraveledDistanceForTime(time) + Distance) - time);
    }

    private bool IsPastEnd(int frame) => _end is { } end && frame >= end.frame;

    private float GetDistance(int frame, bool isFlat) => isFlat ? _flatPoints[frame].position.Z : _distances[frame];

    /// <summary>When the path has come so far. It goes to a frame near by and walks from there.</summary>
    private double Find(List<int> frames, bool isFlat, float distance)
    {
        if (_flight.frame < 2) return 0.0;
        // Both frame and frame + 1 have to be recorded, so the last start is two below the next
        // frame to be written.
        var last = Math.Max(_flight.frame - 2, 0);
        // The lookup entry is only a first guess, so the walk goes both ways; flat distance can
        // also shrink from one frame to the next.
        var frame = Math.Min(frames.GetClampedElementOrDefault(distance.FloorToInt()), last);
        while (frame < last && GetDistance(frame + 1, isFlat) <= distance) frame++;
        while (frame > 0 && GetDistance(frame, isFlat) > distance) frame--;
        var (from, to) = (GetDistance(frame, isFlat), GetDistance(frame + 1, isFlat));
        var part = from == to ? 0f : MathUtils.Unlerp(from, to, distance).Clamp01();
        return (frame + (double)part) / SplineTrackData.SimulationRatePerSecond - SplineTrackData.StartOffset;
    }
}
