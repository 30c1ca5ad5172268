namespace Zelk.Rendering;

/// <summary>What the play tells its part of the scene.</summary>
public partial class PlayStateContainer
{
    private const float CountdownBeats = 4f;

    /// <summary>Shows the beats that are counted in. Its clip is as many beats long.</summary>
    public TrackAnimation? countdownAnimation;

    /// <summary>So that the beats counted in end at this time, in seconds.</summary>
    public void SetCountdownEnd(double time)
    {
        if (countdownAnimation.IsAlive() && PlayState?.TrackData is { } track)
            countdownAnimation.barOffset = CountdownBeats - (float)track.Beats.GetBeatAtTime(time).AsDouble;
    }

    public void ClearHoldEdges() => holdNoteEdgeStrips.Alive()?.Clear();
}
