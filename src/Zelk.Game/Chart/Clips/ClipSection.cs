namespace Zelk.Chart;

/// <summary>
/// A stretch of a clip on a timeline: the bars that play, where they lie in the clip and on the track, and how they fade
/// in and out. The nominal span is the one without the fades, which may reach beyond it.
/// </summary>
public partial struct ClipSection
{
    public int trackDataIndex;
    public int clipDataIndex;

    /// <summary>Which clip of the chart; negative for none.</summary>
    public int clipIndex;

    // The fades, in seconds from the nominal start and the nominal end.
    public FloatRange transitionClipIn;
    public FloatRange transitionClipOut;
    public FloatRange transitionTrackIn;
    public FloatRange transitionTrackOut;

    public float startVolume;
    public float endVolume;

    public int startingTrackBar;
    public int endTrackBar;
    public int startingClipBar;
    public int endClipBar;

    public double StartClipTimeNoTransition;
    public double EndClipTimeNoTransition;
    public double StartTrackTimeNoTransition;
    public double EndTrackTimeNoTransition;

    public readonly double StartClipTime => StartClipTimeNoTransition + transitionClipIn.min;

    public readonly double EndClipTime => EndClipTimeNoTransition + transitionClipOut.max;

    public readonly double StartTrackTime => StartTrackTimeNoTransition + transitionTrackIn.min;

    public readonly double EndTrackTime => EndTrackTimeNoTransition + transitionTrackOut.max;

    public readonly int BarCount => endTrackBar - startingTrackBar;

    public readonly bool IsTrackTimeInClipSection(double currentTime) =>
        StartTrackTime <= currentTime && currentTime <= EndTrackTime;

    public readonly bool IsTimeInClipSectionNoTransition(double currentTime) =>
        StartTrackTimeNoTransition <= currentTime && currentTime <= EndTrackTimeNoTransition;

    /// <summary>Whether any of the section lies in that time; touching counts.</summary>
    public readonly bool IsClipContainedInTimeRange(double minTime, double maxTime) =>
        (minTime <= StartTrackTime && EndTrackTime <= maxTime) ||
        IsTrackTimeInClipSection(minTime) || IsTrackTimeInClipSection(maxTime);

    public readonly double TrackTimeToClipTime(double trackTime) =>
        trackTime - StartTrackTimeNoTransition + StartClipTimeNoTransition;

    public readonly double ClipTimeToTrackTime(double clipTime) =>
        clipTime - StartClipTimeNoTransition + StartTrackTimeNoTransition;

    public readonly double TrackTimeToClipTimeClamped(double trackTime) =>
        TrackTimeToClipTime(trackTime).Clamp(StartClipTime, EndClipTime);

    public void RemoveTransitionIn() => transitionClipIn = transitionTrackIn = default;

    public void RemoveTransitionOut() => transitionClipOut = transitionTrackOut = default;
}
