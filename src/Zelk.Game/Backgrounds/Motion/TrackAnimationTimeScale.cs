namespace Zelk.Backgrounds;

/// <summary>Which of the music's clocks something follows.</summary>
public enum TrackAnimationTimeScale
{
    Bar = 0,
    Beat = 1,
    Seconds = 2,
    TimeSinceStartup = 3,
    NormalisedTrackTime = 4,
}
