using BoardKey = (string Key, Zelk.Services.LeaderboardRequestType Request, Zelk.Services.LeaderboardGameType Game, int Size);

namespace Zelk.Services;

/// <summary>Shows one leaderboard at a time. What was downloaded is kept, and asked for again when it is old or has changed.</summary>
public sealed partial class LeaderboardsDisplay : Behaviour
{
    private const int SecondsUntilTaken = 2;

    private static readonly Dictionary<BoardKey, ZelkLeaderboardResult> s_leaderboards = [];
    private static readonly HashSet<string> s_uids = [];

    /// <summary>So many rows are shown before the player asks for more.</summary>
    public int numItems = 25;
    public SceneObject? loadingSpinner;

    /// <summary>Shown in place of a table without a score.</summary>
    public SceneObject? noScores;
    public float minTimeInSecondsBetweenApiCalls = 2f, minTimeBeforeUpdatingLeaderboard = 60f;
    public int requestSize = 30;
    public LeaderboardRequestType requestType;
    public bool displayLoadingSpinner = true;

    [NotStored] private LocalComponentGetter<ZuSelectionListOverride> _listOverride;
    [NotStored] private double _timeLastApiCall;
    [NotStored] private ZelkLeaderboardResult? _leaderboardResult;

    static LeaderboardsDisplay() => StaticState.OnReset(s_leaderboards.Clear);

    public ZelkLeaderboardResult? currentLeaderboard
    {
        get => _leaderboardResult;
        set
        {
            if (_leaderboardResult == value) return;
            _leaderboardResult = value;
            if (DisplayList is not { } list) return;
            list.items.Clear();
            if (value != null) list.items.Add(value);
        }
    }

    public SelectionList? DisplayList => _listOverride.TryGetValue(this, out var list) ? list.ActiveList : null;

    private static ILeaderboardsService? Service => PlayerServiceManager.Instance?.GetPreferredSignedInServiceProvider<ILeaderboardsService>();

    /// <summary>The leaderboard of a song that has loaded.</summary>
    public void DisplayLeaderboard(PlayableTrackData? track)
    {
        if (track?.Setup is not { IsSetupForSingleTrackSegment: true } setup || track.GetLeaderboardKey() is not { Length: > 0 } key) return;
        var segment = setup.TrackDataSegmentForSingleTrackDataSetup;
        if (segment.GetTrackDataMetadata() is not { } chart) return;
        var known = new BoardKey(key, requestType, LeaderboardGameType.Track, requestSize);
        if (!s_leaderboards.TryGetValue(known, out var result))
        {
            result = new TrackLeaderboardResult(LeaderboardGameType.Track, chart, segment.metadata, key, requestSize, requestType);
            if (numItems < requestSize) result.rowLimit = numItems;
            s_leaderboards.Add(known, result);
        }
        currentLeaderboard = result;
    }

    public void HideLeaderboard() => currentLeaderboard = null;

    /// <summary>Asks again for what is old.</summary>
    public void RefreshIfNeeded(bool force)
    {
        if (_leaderboardResult is { } shown && (force || Clock.UnscaledNow - shown.timeCreated > minTimeBeforeUpdatingLeaderboard)) shown.Clear();
    }

    public static void ClearAllFailedLeaderboards()
    {
        foreach (var result in s_leaderboards.Values)
            if (result.State == LeaderboardResult.RequestState.Failed) result.Clear();
    }

    /// <summary>Each player has one row, the first. Who is not known is nobody's double.</summary>
    public static void RemoveDuplicates(LeaderboardResult leaderboard)
    {
        s_uids.Clear();
        leaderboard.leaderboardEntries.RemoveAll(static entry => entry.PlayerId != null && !s_uids.Add(entry.PlayerId));
    }

    protected override void OnUpdate()
    {
        if (Clock.UnscaledNow > _timeLastApiCall + minTimeInSecondsBetweenApiCalls)
        {
            RefreshIfNeeded(force: false);
            Download();
        }
        if (_leaderboardResult is { State: LeaderboardResult.RequestState.Success } arrived)
        {
            RemoveDuplicates(arrived);
            arrived.FilterResults();
            arrived.State = LeaderboardResult.RequestState.Processed;
        }
        loadingSpinner.SetActiveIfNeeded(displayLoadingSpinner && Service != null && _leaderboardResult is { IsComplete: false });
        noScores.SetActiveIfNeeded(_leaderboardResult is { State: LeaderboardResult.RequestState.Processed, leaderboardEntries.Count: 0 });
    }

    private void Download()
    {
        if (Service == null || _leaderboardResult is not { } shown) return;
        ForgetBeforeOwnScore();
        if (shown.key == "" || shown.State != LeaderboardResult.RequestState.Prerequest) return;
        PlayerServiceManager.Instance!.DownloadLeaderboard(shown);
        _timeLastApiCall = Clock.UnscaledNow;
    }

    /// <summary>What was downloaded before the player's last score lacks it, whichever table is open by now.</summary>
    private static void ForgetBeforeOwnScore()
    {
        if (LeaderboardSubmissionHelper.s_activeSubmission is not { Submitted: true } own ||
            PlayerServiceManager.CurrentUnixTime <= own.submittedAtTime + SecondsUntilTaken) return;
        LeaderboardSubmissionHelper.s_activeSubmission = null;
        foreach (var result in s_leaderboards.Values)
            if (result.key == own.key) result.Clear();
    }
}
