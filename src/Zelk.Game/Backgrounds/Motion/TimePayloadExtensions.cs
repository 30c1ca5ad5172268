namespace Zelk.Backgrounds;

public static class TimePayloadExtensions
{
    /// <summary>0 for a clock that there isn't.</summary>
    public static double GetTime(this in TimePayload time, TrackAnimationTimeScale type) => type switch
    {
        TrackAnimationTimeScale.Bar => time.BarTime.AsDouble,
        TrackAnimationTimeScale.Beat => time.BeatTime.AsDouble,
        TrackAnimationTimeScale.Seconds => time.TrackTime,
        TrackAnimationTimeScale.TimeSinceStartup => time.Time,
        TrackAnimationTimeScale.NormalisedTrackTime => time.NormalisedTrackTime,
        _ => 0,
    };

    /// <summary>Moved on, then hastened, then wound round, if there is a length to wind round.</summary>
    public static double GetTime(
        this in TimePayload time, TrackAnimationTimeScale type, double offset, double timeScale, double repeat = 0)
    {
        if (type > TrackAnimationTimeScale.NormalisedTrackTime) return 0;
        var at = (time.GetTime(type) + offset) * timeScale;
        return repeat > 0 ? (at - repeat * Math.Floor(at / repeat)).Clamp(0, repeat) : at;
    }
}
