/*
 * Turns a finished play into a submission and passes it to the preferred signed-in leaderboard
 * service. SubmitTrackLeaderboard checks the player's settings and the key first;
 * SubmitLeaderboard also keeps the outcome in s_activeSubmission.
 */
namespace Zelk.Services;

/// <summary>Hands scores on to the leaderboards.</summary>
public static class LeaderboardSubmissionHelper
{
    static LeaderboardSubmissionHelper() => StaticState.OnReset(static () => s_activeSubmission = null);

    /// <summary>The last one, until menus show it.</summary>
    public static LeaderboardSubmission? s_activeSubmission { get; set; }

    /// <summary>
    /// A play that may not be submitted sets null here, so an earlier submission is not taken for
    /// this one.
    /// </summary>
    public static void SubmitLeaderboard(PlayState playState) => s_activeSubmission = SubmitTrackLeaderboard(playState);

    /// <summary>None when the player keeps such scores to themselves, or when there is no leaderboard for the play.</summary>
    public static LeaderboardSubmission? SubmitTrackLeaderboard(PlayState playState)
    {
        if (!IsAllowed(playState) || playState.TrackData?.GetLeaderboardKey() is not { Length: > 0 } key) return null;
        // Charts that are not custom may always create their leaderboard; a custom one needs the
        // flag in its track metadata.
        var submission = new TrackLeaderboardSubmission(key, playState, LeaderboardGameType.Track)
        {
            allowLeaderboardCreation = playState.TrackInfoRef is not { IsCustomFile: true } ||
                playState.TrackData.GetFirstSegment().GetTrackInfoMetadata() is { allowCustomLeaderboardCreation: true },
        };
        SetLeaderboardValue(submission);
        // Returned even when no service is signed in; Submitted then stays false.
        return submission;
    }

    public static void SetLeaderboardValue(ZelkLeaderboardSubmission submission) =>
        PlayerServiceManager.Instance?.GetPreferredSignedInServiceProvider<ILeaderboardsService>()?.SetLeaderboardValue(submission);

    private static bool IsAllowed(PlayState playState)
    {
        // One-shot plays are submitted whatever the settings say. For others, missing settings
        // count as a refusal, and custom charts have a switch of their own.
        if (playState.SetupParameters.isOneShot) return true;
        return PlayerSettingsData.Instance is { } settings && (playState.TrackInfoRef is { IsCustomFile: true }
            ? settings.AllowCustomsLeaderboardSubmissions : settings.AllowLeaderboardSubmissions);
    }
}
