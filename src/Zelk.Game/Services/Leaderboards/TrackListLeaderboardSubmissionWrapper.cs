/*
 * Runs as a state machine that Update moves on with each call. Pending waits for song metadata and
 * lists a request for each song that has a chart and a key; Partial downloads them, at most ten at
 * a time, adds up the player's scores and submits the sum; Success or Failed ends it. Requests
 * move from inactive to active to finished, and are counted on that last move. GetLeaderboardKey
 * gives the key for the sum.
 */
using RequestState = Zelk.Services.LeaderboardResult.RequestState;

namespace Zelk.Services;

/// <summary>
/// Adds up the player's own scores on all songs of a pack, as the common tables have them, and hands in the sum. Called every
/// frame until it has succeeded or failed.
/// </summary>
public sealed partial class TrackListLeaderboardSubmissionWrapper(TrackList? trackList, TrackData.DifficultyType difficulty)
{
    private const int MaxRequestsAtOnce = 10;
    /// <summary>
    /// Used twice: for the download of one table and, from _submittedAt, for the handing in of the
    /// sum.
    /// </summary>
    private const double SecondsUntilTaken = 30.0;

    private readonly List<Request> inactiveRequests = [], activeRequests = [], finishedRequests = [];
    private int totalTrackScores, totalTrackRequests;
    private double _submittedAt;

    public RequestState State { get; private set; } = RequestState.Pending;

    public ZelkLeaderboardSubmission? Submission { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; private set; }

    private static bool HasService => PlayerServiceManager.Instance?.GetPreferredSignedInServiceProvider<ILeaderboardsService>() != null;

    public void Update()
    {
        if (State is RequestState.Success or RequestState.Failed) return;
        // Checked before the other steps, so losing the list or the sign-in at any point ends in
        // Failed.
        if (!trackList.IsAlive() || !HasService) State = RequestState.Failed;
        else if (State == RequestState.Pending) Collect(trackList);
        else if (Submission == null) Ask(trackList);
        else if (Submission.Submitted) State = RequestState.Success;
        else if (Clock.UnscaledNow > _submittedAt + SecondsUntilTaken) State = RequestState.Failed;
    }

    private void Collect(TrackList list)
    {
        // A song with info but no track data yet holds up the whole step. One with neither does
        // not, and is passed over below if it has no chart.
        foreach (var song in list.Handles)
            if (song.IsMetadataReady(MetadataType.TrackInfo) && !song.IsMetadataReady(MetadataType.TrackData)) return;
        foreach (var song in list.Handles)
        {
            if (song.TrackDataMetadata?.GetMetadataForDifficulty(difficulty) is not { } chart) continue;
            if (song.GetLeaderboardAndStatsKey(difficulty, null) is not { Length: > 0 } key) continue;
            // One row is enough, as Score reads playerEntry alone.
            inactiveRequests.Add(new Request(new ZelkLeaderboardResult(LeaderboardGameType.Track, key, 1, LeaderboardRequestType.Nearest), chart));
        }
        totalTrackRequests = inactiveRequests.Count;
        State = RequestState.Partial;
    }

    private void Ask(TrackList list)
    {
        while (activeRequests.Count < MaxRequestsAtOnce && inactiveRequests.Count > 0)
        {
            var next = inactiveRequests[^1];
            inactiveRequests.RemoveAt(inactiveRequests.Count - 1);
            // The time is set when the request is made, not when it is listed, so waiting in the
            // queue does not use up the 30 seconds.
            activeRequests.Add(next with { AskedAt = Clock.UnscaledNow });
            PlayerServiceManager.Instance!.DownloadLeaderboard(next.Result);
        }
        // Backwards, because RemoveAt shifts the entries behind i.
        for (var i = activeRequests.Count - 1; i >= 0; i--)
        {
            if (!activeRequests[i].IsComplete) continue;
            totalTrackScores += activeRequests[i].Score;
            finishedRequests.Add(activeRequests[i]);
            activeRequests.RemoveAt(i);
        }
        // Max avoids 0 / 0 for a pack without requests; 5 finished of 25 give 0.2.
        Progress = finishedRequests.Count / (float)Math.Max(totalTrackRequests, 1);
        if (finishedRequests.Count == totalTrackRequests) Submit(list);
    }

    private void Submit(TrackList list)
    {
        // No key, as for a pack without songs, means that nothing is handed in.
        if (GetLeaderboardKey(list, difficulty) is not { } key)
        {
            State = RequestState.Failed;
            return;
        }
        Submission = new GlobalTrackListLeaderboardSubmission { key = key, score = totalTrackScores };
        _submittedAt = Clock.UnscaledNow;
        // LeaderboardsDisplay reads this to clear kept tables with the same key once the score is
        // in.
        LeaderboardSubmissionHelper.s_activeSubmission = Submission;
        LeaderboardSubmissionHelper.SetLeaderboardValue(Submission);
    }

    private readonly record struct Request(ZelkLeaderboardResult Result, TrackDataMetadata Metadata, double AskedAt = 0.0)
    {
        /// <summary>Or given up.</summary>
        public bool IsComplete => Result.IsComplete || Clock.UnscaledNow > AskedAt + SecondsUntilTaken;

        /// <summary>A table that did not come counts nothing.</summary>
        public int Score =>
            Result.IsComplete && Result.State != RequestState.Failed && Result.HasPlayerEntry ? Metadata.GetScoreForSaveInt(Result.playerEntry.Value) : 0;
    }

    private sealed class GlobalTrackListLeaderboardSubmission() : ZelkLeaderboardSubmission(LeaderboardGameType.GlobalTrackList);
}
