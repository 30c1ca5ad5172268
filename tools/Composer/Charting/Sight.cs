using System.Numerics;
using Zelk.Gameplay;
using Zelk.Rendering;

namespace Composer.Charting;

/// <summary>Looks along a path as the player does, and tells when its crests hide what comes.</summary>
public sealed class Sight
{
    private const int Steps = 24, FirstOfLastQuarter = Steps * 3 / 4;
    private const float Step = SplineRenderer.Length / Steps;

    /// <summary>Of the track, to each side.</summary>
    private const float HalfWidth = 0.31f;

    private readonly SplineSimulator _path;

    public Sight(ISplinePathData path, float speed, double length) =>
        _path = new SplineSimulator(new SplineTrackData.DataToGenerate(path, speed, (float)length));

    /// <summary>The share of a time in which most of the last quarter of the visible track is hidden.</summary>
    public double HiddenBetween(double start, double end)
    {
        const double Every = 0.1;
        var (looks, hidden) = (0, 0);
        for (var time = start; time < end; time += Every, looks++)
            if (IsHiddenAt(time))
                hidden++;
        return (double)hidden / Max(looks, 1);
    }

    /// <summary>Above the ground.</summary>
    public float HeightAt(double time)
    {
        _path.SimulateUntilTime((float)time + 1);
        var (frame, part) = _path.GetSimIndexForTime(time);
        return _path.GetUnwrappedPoint(frame, part).position.Y;
    }

    private bool IsHiddenAt(double time)
    {
        var tuning = GameplayVariables.Instance;
        var distance = _path.GetTraveledDistanceForTime(time);
        var eye = At(distance - tuning.cameraSplineOffset).LocalToWorld(tuning.trackCamPos);
        Span<OrientedPoint> track = stackalloc OrientedPoint[Steps + 1];
        for (var i = 0; i <= Steps; i++)
            track[i] = At(distance + i * Step);
        var hidden = 0;
        for (var i = FirstOfLastQuarter; i <= Steps; i++)
        {
            var isHidden = false;
            // What lies right before a place never covers it.
            for (var j = 1; j < i - 1 && !isHidden; j++)
                isHidden = IsBetween(track[j], eye, track[i].position);
            if (isHidden)
                hidden++;
        }
        return hidden > (Steps - FirstOfLastQuarter) / 2;
    }

    /// <summary>Whether a piece of the track cuts the line from the eye to a place.</summary>
    private static bool IsBetween(OrientedPoint piece, Vector3 eye, Vector3 place)
    {
        var up = piece.LocalToWorldDirection(Vector3.UnitY);
        var (from, to) = (Vector3.Dot(eye - piece.position, up), Vector3.Dot(place - piece.position, up));
        if (from > 0 == to > 0)
            return false;
        var cut = eye + (place - eye) * (from / (from - to)) - piece.position;
        return Abs(Vector3.Dot(cut, piece.LocalToWorldDirection(Vector3.UnitZ))) <= Step * 0.5f
            && Abs(Vector3.Dot(cut, piece.LocalToWorldDirection(Vector3.UnitX))) <= HalfWidth;
    }

    private OrientedPoint At(double distance)
    {
        var time = _path.GetTimeForTraveledDistance(distance);
        _path.SimulateUntilTime((float)time + 1);
        var (frame, part) = _path.GetSimIndexForTime(time);
        return _path.GetPoint(frame, part);
    }
}
