/*
 * Works out places on the track straight from the time, with no steps simulated beforehand.
 * GetSimIndexForTime splits a time into tick and fraction, GetUnwrappedDistance turns these into a
 * length along the straight track, and GetPoint folds that into one trip round the sphere and
 * bends it. Traveled distance uses the plain speed and unwrapped distance a scaled one, so each
 * has its own way back to time and the two must not be mixed.
 */
namespace Zelk.Rendering;

/// <summary>A path straight ahead, at one speed, round and round the sphere.</summary>
public sealed class ConstantSplineSimulator : ISplineSimulator
{
    private const float DefaultHeight = 0.5f;

    /// <summary>Carries the whole track to a place, for a preview in the room of a player with a headset.</summary>
    public OrientedPoint? OverrideTransform;
    /// <summary>
    /// Scales unwrapped distance only; traveled distance ignores it.
    /// </summary>
    public float OverrideTrackScale = 1f;

    /// <summary>Added to all times: lets tracks of different speed meet, or holds the track still.</summary>
    public double timeOffset;

    public readonly float speed;
    private readonly float _timeToUnwrappedScale, _height;

    public ConstantSplineSimulator(SplineTrackData.DataToGenerate input)
    {
        Input = input;
        // Takes the first speed alone, so the input needs at least one.
        speed = input.trackSpeeds[0].speed;
        _height = DefaultHeight + (XRSystem.Connected ? XRSystem.Settings.Alive()?.playerSplineHeightOffset ?? 0f : 0f);
        // Raises the speed for the height above the sphere: speed 4, size 10 and height 0.5 give 4
        // * 10.5 / 10 = 4.2.
        _timeToUnwrappedScale = speed * (input.sizeSettings.size + _height) / input.sizeSettings.size;
    }

    public SplineTrackData.DataToGenerate Input { get; }

    /// <summary>
    /// Points depend on the offset, so stored ones hold only while it is 0.
    /// </summary>
    public bool AllowTransformCache => timeOffset == 0;

    public bool SimulateUntilTime(float untilTime) => false;

    public (int frame, float t) GetSimIndexForTime(double time)
    {
        var position = time * SplineTrackData.SimulationRatePerSecond;
        // Rounding down keeps the fraction from 0 up to 1 before time zero too: position -0.25
        // gives tick -1 and 0.75.
        return (position.FloorToInt(), (float)(position - Math.Floor(position)));
    }

    public OrientedPoint GetPoint(int simIndex, float t)
    {
        var around = 2.0 * Math.PI * Input.sizeSettings.size;
        var distance = GetUnwrappedDistance(simIndex, t);
        // Floor also brings negative distances into range: with 60 around, -10 becomes 50 and 130
        // becomes 10. The clamp catches rounding errors at the ends.
        distance = (distance - around * Math.Floor(distance / around)).Clamp(0.0, around);
        var point = new OrientedPoint(new(0f, _height, (float)distance), Quaternion.Identity)
            .WrappedAroundSphere(Input.sizeSettings);
        // The height is taken off first, so that it doesn't lift the track above the given place.
        return OverrideTransform is { } place
            ? new(place.LocalToWorld(point.position - new Vector3(0f, _height, 0f)), place.rotation * point.rotation)
            : point;
    }

    public OrientedPoint GetUnwrappedPoint(int simIndex, float t) =>
        new(new(0f, _height, (float)GetUnwrappedDistance(simIndex, t)), Quaternion.Identity);

    public double GetUnwrappedDistance(int simIndex, float t) =>
        ((simIndex + (double)t) / SplineTrackData.SimulationRatePerSecond + timeOffset) *
        _timeToUnwrappedScale * OverrideTrackScale;

    public double GetTraveledDistanceForTime(double time) => (timeOffset + time) * speed;

    public double GetTimeForTraveledDistance(double distance) => distance / speed - timeOffset;

    public double GetTimeForUnwrappedDistance(double distance) =>
        distance / (_timeToUnwrappedScale * OverrideTrackScale) - timeOffset;

    /// <summary>
    /// With one speed the lead-in is the same at each time, so the argument isn't used.
    /// </summary>
    public float GetLeadInForTime(float time) => SplineTractDataHelper.LeadInDistance / speed;
}
