/*
 * Gives the corkscrew size and height that a path has at a tick, blended from its list over time
 * or, without one, taken from its two fixed values.
 */
namespace Zelk.Rendering;

public static class SplinePathDataExtensions
{
    public static TrackTurnDefaultSettings GetTrackTurnDefaultSettingsForTick(
        this ISplinePathData data, TrackTick backgroundTick)
    {
        var overTime = data.TrackTurnDefaultSettingsAtTime;
        if (overTime.IsNullOrEmpty()) return new(data.CorkscrewSize, data.DefaultHeight);
        var blend = BlendHelper.GetBlendForTime(overTime, backgroundTick);
        return TrackTurnDefaultSettings.Lerp(blend.a.turnSettings, blend.b.turnSettings, blend.t);
    }
}
