/*
 * Works out which indexes of the row should exist now and the spawn state for a given index. Both
 * start from PlacementSettings and choose by IsAlongTrack: a distance other than 0 measures along
 * the track, otherwise the offset gives a straight line. The range is a window round the player
 * counted in steps, and the rest of the class creates and drops copies as it shifts. Range and
 * spawn state must use the same step, or copies would appear away from the player.
 */
namespace Zelk.Backgrounds;

/// <summary>Which copies there have to be, and where.</summary>
public partial class RepeatedBackgroundTemplateLoader
{
    private static readonly FloatRange AlongTrack = new(-5f, 30f), Ahead = new(-10f, 25f), Around = new(-10f, 10f);
    /// <summary>
    /// In steps to either side of the player, so a tiny step can't ask for thousands of copies.
    /// </summary>
    private static readonly IntRange Most = new(-100, 100);

    /// <summary>From one copy to the next, for this device.</summary>
    public (Vector3 offset, float distance) PlacementSettings
    {
        get
        {
            var scalar = GetScalar();
            // The distance along the track is doubled and the offset is not: with a scalar of 1, a
            // distance of 2 puts copies 4 apart.
            return (offsetPerInstance * scalar, _distancePerInstance * scalar * 2f);
        }
    }

    public virtual IntRange GetIndexRangeToCreateIn()
    {
        // An empty range, on which the copies that exist are let go.
        if (BackgroundManager.IsGroundAndSkyAlone || PlayState is { IsLocalMultiplayer: true }) return default;
        var (offset, distance) = PlacementSettings;
        return IsAlongTrack(distance) ? GetRangeAlongTrack(distance) : GetRangeOnLine(offset);
    }

    protected virtual SpawnState GetSpawnState(int localIndex)
    {
        var (offset, distance) = PlacementSettings;
        if (IsAlongTrack(distance))
        {
            var time = SplineData.GetTimeForTraveledDistance(distance * localIndex);
            return Place(GetPointOnTrack(time), (float)time);
        }
        // Bends the line only if the asset this belongs to is not wrapped already; otherwise the
        // plain local offset below is used.
        if (wrapInstances && BackgroundAssetInstance.Alive() is { SpawnState.isWrapped: false })
        {
            var point = GetUnwrappedPoint();
            point.Position += point.point.LocalToWorldDirection(offset * localIndex);
            return Place(point.WrappedAroundSphere(GetSphereSizeSettings()), SpawnState.UnknownTime);
        }
        var local = OrientedScaledPoint.Default;
        local.Position = offset * localIndex;
        return GetSpawnState(GetResolvedTemplate(), local, localIndex, false, SpawnState.UnknownTime);

        // Targets are points in the world, while a spawn state takes a point local to this object.
        SpawnState Place(in OrientedScaledPoint target, float time) => GetSpawnState(
            GetResolvedTemplate(), GetWorldPoint().InverseTransformPoint(target), localIndex, true, time);
    }

    private static bool IsAlongTrack(float distance) => !distance.IsAbout(0f);

    private IntRange GetRangeAlongTrack(float distance)
    {
        if (BackgroundLayer.Alive() is not { } layer) return GetRange(AlongTrack, distance, 0f);
        var path = layer.SplineData;
        var current = path.GetTraveledDistanceForTime(layer.CurrentTrackTick.ToSeconds());
        var window = AlongTrack;
        // Both ends are given as positive distances: 10 and 50 mean from 10 behind to 50 ahead.
        // They are unwrapped distances, so Travel turns them into distances travelled from the
        // current place.
        if (path != null && !distanceRangeToCreateIn.IsAbout(0f, 0f))
            window = new FloatRange(Travel(-distanceRangeToCreateIn.min), Travel(distanceRangeToCreateIn.max));
        return GetRange(window, distance, (float)current);

        float Travel(float unwrapped) =>
            (float)(path.GetTravelDistanceForUnwrappedDistance(layer.CurrentUnwrappedDistance + unwrapped) - current);
    }

    private IntRange GetRangeOnLine(Vector3 offset)
    {
        // How far one step leads along the track. A line straight across it has no step to follow
        // the player by, so it gets a fixed range round index 0.
        var ahead = Vector3.Transform(offset, Transform.Rotation).Z;
        return ahead.IsAbout(0f)
            ? GetRange(Around, 1f, 0f)
            : GetRange(Ahead, ahead, BackgroundLayer.Alive()?.CurrentUnwrappedDistance ?? 0f);
    }

    /// <summary>
    /// A window of -5 to 30 with step 4 is -1.25 to 7.5 steps, widened to -2 and 9. At a current
    /// distance of 41 that moves by 10 steps, to 8 and 19. The limit is applied before the move, so
    /// it counts from the player and not from the start of the track.
    /// </summary>
    private static IntRange GetRange(FloatRange window, float step, float current)
    {
        // A line that leads back has its window the other way round.
        var inSteps = new FloatRange(window.min / step, window.max / step).Sanitized;
        var range = new IntRange(inSteps.min.FloorToInt(), inSteps.max.CeilToInt() + 1);
        return range.Clamp(Most) + (current / step).RoundToInt();
    }

    private OrientedScaledPoint GetPointOnTrack(double time)
    {
        if (SplineData == null) return new OrientedScaledPoint(new Vector3(0f, 0f, (float)time), Quaternion.Identity);
        var point = SplineData.GetOriginalPoint(time);
        // Takes the point off the sphere, drops its rotation and wraps it again, so the tilt of
        // the sphere stays and the roll of the track goes.
        if (clearRotation)
        {
            var sphere = GetSphereSizeSettings();
            var upright = new OrientedPoint(point.UnwrappedAroundSphere(sphere).position, Quaternion.Identity);
            point = upright.WrappedAroundSphere(sphere);
        }
        return new OrientedScaledPoint(point, Vector3.One);
    }

    private float GetScalar()
    {
        // The first entry that fits wins, so narrower ones belong before broader ones.
        foreach (var entry in platformOverrides)
        {
            var quality = GraphicsSettingsDataStore.Instance?.BackgroundQualityLevel ?? 0;
            var isForQuality = entry.BackgroundQualityRange == default ||
                IntRangeHelpers.IsIndexInRange(quality, entry.BackgroundQualityRange);
            if (isForQuality && entry.Condition.MeetsCondition) return entry.Scalar;
        }
        return 1f;
    }
}
