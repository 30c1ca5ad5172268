/*
 * Packs the score and tie-breaker of a play into one value by way of the chart's metadata, and
 * sends both along as an int array that TrackLeaderboardResult can check the row against.
 */
namespace Zelk.Services;

/// <summary>The score of one play.</summary>
public sealed class TrackLeaderboardSubmission : ZelkLeaderboardSubmission
{
    public TrackLeaderboardSubmission(string key, PlayState playState, LeaderboardGameType type) : base(type)
    {
        this.key = key;
        var about = new LeaderboardSubmissionMetaData(playState);
        var chart = playState.TrackDataSetup?.TrackDataSegments.GetFirstElementOrDefault().GetTrackDataMetadata();
        // Without a chart the plain score is sent.
        score = chart?.GetSaveInt(about.score, about.tiebreakerScore) ?? about.score;
        metaData = about.ToIntArray();
    }
}
