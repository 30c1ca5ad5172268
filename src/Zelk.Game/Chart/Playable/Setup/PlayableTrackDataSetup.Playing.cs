namespace Zelk.Chart;

public sealed partial class PlayableTrackDataSetup
{
    /// <summary>Remembers that a play has started: in the player's settings and in the statistics of its songs.</summary>
    public void MarkAsPlayed()
    {
        for (var i = 0; i < TrackDataSegments.Count; i++)
            TrackDataSegments[i].metadata?.Stats?.AttemptDifficulty(TrackDataSegments[i].difficulty);
    }
}
