namespace Zelk.Chart;

public sealed partial class PlayableTrackDataSetup
{
    /// <summary>Remembers that a play has started: in the player's settings and in the statistics of its songs.</summary>
    public void MarkAsPlayed()
    {
        if (SetupParameters is { playType: PlayType.Competitive, competitiveType: CompetitiveType.Daily })
            PlayerServiceManager.Instance?.GetPreferredSignedInServiceProvider<ITimelyLeaderboardsService>()?.ConsumeDailyLeaderboardSubmission();
        // Which songs endless play brings is not the player's doing.
        if (SetupParameters.playType == PlayType.Endless) return;
        for (var i = 0; i < TrackDataSegments.Count; i++)
        {
            if (TrackDataSegments[i].metadata is not { } song) continue;
            if (i == 0 && PlayerSettingsData.Instance is { } settings) settings.LastPlayedTrackHandle = song;
            song.Stats?.AttemptDifficulty(TrackDataSegments[i].difficulty);
        }
    }
}
