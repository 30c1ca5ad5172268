/*
 * Keeps downloaded tables in one static dictionary and shows one of them through the selection
 * list and the bins display. A DisplayLeaderboard call finds or creates the result and makes it
 * current; it downloads nothing itself. OnUpdate does that work: it clears an old result, requests
 * one in state Prerequest, and turns Success into Processed by removing doubles and filtering.
 * Since displays share the kept results, a clear or a changed row limit reaches all that show the
 * same one. OnStart must have run before daily or weekly keys can be made.
 */
using BoardKey = (string Key, Zelk.Services.LeaderboardRequestType Request, Zelk.Services.LeaderboardGameType Game, int Size);

namespace Zelk.Services;

/// <summary>Shows one leaderboard at a time. What was downloaded is kept, and asked for again when it is old or has changed.</summary>
public sealed partial class LeaderboardsDisplay : Behaviour
{
    private const int SecondsUntilTaken = 2;

    /// <summary>
    /// Request type, game type and size are part of the key, so the same table asked for in two
    /// ways is kept twice.
    /// </summary>
    private static readonly Dictionary<BoardKey, ZelkLeaderboardResult> s_leaderboards = [];
    /// <summary>
    /// Scratch for RemoveDuplicates, emptied at its start; as a static field it lets the predicate
    /// capture nothing.
    /// </summary>
    private static readonly HashSet<string> s_uids = [];

    /// <summary>So many rows are shown before the player asks for more.</summary>
    public int numItems = 25;
    public SceneObject? loadingSpinner;
    public LeaderboardBinsDisplay? binsDisplay;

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
            binsDisplay.Alive()?.Setup(value);
            // Hidden until UpdateShowMore finds the new result processed and long enough.
            showMoreButton.Alive()?.SceneObject.SetActiveIfNeeded(false);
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
        if (track?.Setup is not { IsSetupForSingleTrackSegment: true } setup) return;
        var segment = setup.TrackDataSegmentForSingleTrackDataSetup;
        var type = GetGameType(setup.SetupParameters);
        if (GetKey(type, track, setup) is not { Length: > 0 } key || segment.GetTrackDataMetadata() is not { } chart) return;
        if (!s_leaderboards.TryGetValue((key, requestType, type, requestSize), out var result))
        {
            result = new TrackLeaderboardResult(type, chart, segment.metadata, key, requestSize, requestType);
            // Set at creation only, so a kept result keeps the choice the player made with the
            // button.
            if (numItems < requestSize) result.rowLimit = numItems;
            s_leaderboards.Add((key, requestType, type, requestSize), result);
        }
        currentLeaderboard = result;
    }

    /// <summary>One that is known by its key, such as that of a pack.</summary>
    public void DisplayLeaderboard(LeaderboardGameType type, string id, string subtitle)
    {
        if (!s_leaderboards.TryGetValue((id, requestType, type, requestSize), out var result))
            s_leaderboards.Add((id, requestType, type, requestSize), result = new ZelkLeaderboardResult(type, id, requestSize, requestType));
        currentLeaderboard = result;
    }

    public void HideLeaderboard() => currentLeaderboard = null;

    /// <summary>Asks again for what is old.</summary>
    public void RefreshIfNeeded(bool force)
    {
        // The age is counted from timeCreated, with a default limit of 60 seconds. Clear has to
        // bring back Prerequest, the one state in which Download asks.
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
        // RemoveAll goes from the front and Add returns false for an id already seen: A, B, A,
        // null, null becomes A, B, null, null.
        leaderboard.leaderboardEntries.RemoveAll(static entry => entry.PlayerId != null && !s_uids.Add(entry.PlayerId));
    }

    protected override void OnStart()
    {
        timelyService = PlayerServiceManager.Instance?.GetPreferredServiceProvider<ITimelyLeaderboardsService>();
        showMoreButton.Alive()?.Clicked.Add(ShowMorePressed);
        UpdateShowMore();
        binsDisplay.Alive()?.Setup(_leaderboardResult);
    }

    protected override void OnUpdate()
    {
        UpdateCountdown();
        // _timeLastApiCall moves only when a request is made, so these checks run each frame until
        // then and pause for two seconds, by default, after it.
        if (Clock.UnscaledNow > _timeLastApiCall + minTimeInSecondsBetweenApiCalls)
        {
            RefreshIfNeeded(force: false);
            Download();
        }
        if (_leaderboardResult is { State: LeaderboardResult.RequestState.Success } arrived)
        {
            // Doubles go before FilterResults, since a song's ranks come from the place in the
            // list and a double would push later rows down.
            RemoveDuplicates(arrived);
            arrived.FilterResults();
            // Ends this step after one run per download, and lets the button and noScores below
            // appear in the same frame.
            arrived.State = LeaderboardResult.RequestState.Processed;
        }
        binsDisplay.Alive()?.Setup(_leaderboardResult);
        UpdateShowMore();
        loadingSpinner.SetActiveIfNeeded(displayLoadingSpinner && Service != null && _leaderboardResult is { IsComplete: false });
        noScores.SetActiveIfNeeded(_leaderboardResult is { State: LeaderboardResult.RequestState.Processed, leaderboardEntries.Count: 0 });
    }

    private static LeaderboardGameType GetGameType(in SetupParameters parameters) => parameters switch
    {
        { playType: PlayType.Competitive, competitiveType: CompetitiveType.Daily } => LeaderboardGameType.Daily,
        { playType: PlayType.Competitive, competitiveType: CompetitiveType.Weekly } => LeaderboardGameType.Weekly,
        _ => LeaderboardGameType.Track,
    };

    private string? GetKey(LeaderboardGameType type, PlayableTrackData track, PlayableTrackDataSetup setup) => type switch
    {
        LeaderboardGameType.Daily => timelyService?.GetDailyLeaderboardKey($"{track.Difficulty}", setup.SetupParameters.leaderboardOffset),
        LeaderboardGameType.Weekly => timelyService?.GetWeeklyLeaderboardKey($"{track.Difficulty}", setup.SetupParameters.leaderboardOffset),
        _ => track.GetLeaderboardKey(),
    };

    private void Download()
    {
        if (Service == null || _leaderboardResult is not { } shown) return;
        // Comes before the state check, so a shown table forgotten here can be asked for in the
        // same call.
        ForgetBeforeOwnScore();
        if (shown.key == "" || shown.State != LeaderboardResult.RequestState.Prerequest) return;
        PlayerServiceManager.Instance!.DownloadLeaderboard(shown);
        _timeLastApiCall = Clock.UnscaledNow;
    }

    /// <summary>What was downloaded before the player's last score lacks it, whichever table is open by now.</summary>
    private static void ForgetBeforeOwnScore()
    {
        // More than two seconds must have passed: a score submitted at 100 is still waited for at
        // 102 and acted on at 103.
        if (LeaderboardSubmissionHelper.s_activeSubmission is not { Submitted: true } own ||
            PlayerServiceManager.CurrentUnixTime <= own.submittedAtTime + SecondsUntilTaken) return;
        // Cleared so that this happens once per score. TrackListLeaderboardSubmissionWrapper holds
        // its own reference and still sees Submitted.
        LeaderboardSubmissionHelper.s_activeSubmission = null;
        // One key may be kept under several request types and sizes, hence the walk through all
        // values.
        foreach (var result in s_leaderboards.Values)
            if (result.key == own.key) result.Clear();
    }
}
