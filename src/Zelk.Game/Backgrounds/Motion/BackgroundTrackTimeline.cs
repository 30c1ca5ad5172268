namespace Zelk.Backgrounds;

/// <summary>Shows a timeline as far as the music has come.</summary>
public sealed class BackgroundTrackTimeline : BackgroundBehaviour
{
    public TrackAnimationTimeScale timeScaleType;
    public float timeScale = 1f;

    private TimelinePlayer? _director;

    private TimelinePlayer? Director => _director ??= Get<TimelinePlayer>();

    /// <summary>When in the track the timeline is at a time of its own; both in seconds.</summary>
    public double GetTrackTimeForMyTime(double time)
    {
        if (PlayState?.TrackData is not { } track || timeScale.IsAbout(0f)) return 0;
        var at = time / timeScale;
        return timeScaleType switch
        {
            TrackAnimationTimeScale.Bar => track.GetTimeAtBar(at),
            TrackAnimationTimeScale.Beat => track.GetTimeForBeat(at),
            TrackAnimationTimeScale.Seconds => at,
            _ => 0,
        };
    }

    protected override void OnActivatingBackgroundAsset()
    {
        if (Director.Alive() is not { } director) return;
        director.Clock = TimelinePlayer.Clocks.Manual;
        director.RebuildGraph();
        director.Play();
    }

    protected override void OnUpdate()
    {
        if (Director.Alive() is not { } director) return;
        director.Time = TimeReactiveObjectSystem.Payload.GetTime(timeScaleType, 0, timeScale);
        director.Evaluate();
    }
}
