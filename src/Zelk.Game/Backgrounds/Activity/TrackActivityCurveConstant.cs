/*
 * Gives the same stored amount at any tick, with or without a play.
 */
namespace Zelk.Backgrounds;

[StoredType("TrackActivityCurveConstant")]
public sealed class TrackActivityCurveConstant : ITrackActivityCurveFromPlayState
{
    public float value;

    public float GetCurveTotal(TrackTick tick, PlayState? playState) => value;
}
