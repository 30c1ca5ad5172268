namespace Zelk.Backgrounds;

/// <summary>One way in which a play stirs the world around it.</summary>
public interface ITrackActivityCurveFromPlayState
{
    float GetCurveTotal(TrackTick tick, PlayState? playState);
}
