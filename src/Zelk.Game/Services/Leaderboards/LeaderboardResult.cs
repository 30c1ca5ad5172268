/*
 * Carries a leaderboard request to a service and the rows back. The service adds entries in order
 * and sets State, which calls OnLeaderboardComplete for each new state past Partial. FilterResults
 * then gives equal scores the same position, which needs rows sorted by Value and already
 * numbered. Clear makes the object ready for another request.
 */
namespace Zelk.Services;

/// <summary>The question for a leaderboard, and the rows that came back, the best one first.</summary>
public abstract partial class LeaderboardResult(string id, int requestSize, LeaderboardRequestType requestType)
{
    public readonly LeaderboardRequestType requestType = requestType;
    public readonly int requestSize = requestSize;
    public readonly string key = id;
    public readonly List<LeaderboardEntry> leaderboardEntries = [];

    public LeaderboardEntry playerEntry;
    public LeaderboardBins? leaderboardBins;

    /// <summary>-1 while it is not known.</summary>
    public int playerEntryIndex = -1;
    public int totalLeaderboardEntries;

    /// <summary>When it was asked, or cleared.</summary>
    public double timeCreated = Clock.UnscaledNow;

    private RequestState _state;

    public RequestState State
    {
        get => _state;
        set
        {
            // Setting the same state again does nothing, but going from Success to Processed calls
            // the hook a second time.
            if (_state == value) return;
            _state = value;
            if (IsComplete) OnLeaderboardComplete();
        }
    }

    /// <summary>
    /// Complete means that the request has ended, so Failed counts too.
    /// </summary>
    public bool IsComplete => _state > RequestState.Partial;

    /// <summary>
    /// The cast to uint turns -1 into a huge number, so one comparison rejects both an unknown
    /// index and one past the end.
    /// </summary>
    public bool HasPlayerEntry =>
        playerEntry.IsCurrentPlayer || (uint)playerEntryIndex < (uint)leaderboardEntries.Count;

    public virtual void Clear()
    {
        // Written to the field directly, past the setter and its hook.
        _state = RequestState.Prerequest;
        leaderboardEntries.Clear();
        playerEntry = default;
        playerEntryIndex = totalLeaderboardEntries = -1;
        timeCreated = Clock.UnscaledNow;
    }

    public void AddEntry(LeaderboardEntry entry)
    {
        // Only the first entry of the player is kept. The count is read before the entry is added,
        // so it is the index that the entry gets.
        if (entry.IsCurrentPlayer && !HasPlayerEntry)
            (playerEntry, playerEntryIndex) = (entry, leaderboardEntries.Count);
        leaderboardEntries.Add(entry);
    }

    public virtual void FilterResults() => CollateNumbersAndMovePlayerFirst();

    /// <summary>
    /// Numbers rows by their place in the list alone; ties become shared only in
    /// CollateNumbersAndMovePlayerFirst, which copies these positions.
    /// </summary>
    public void ReorderRanks()
    {
        for (var i = 0; i < leaderboardEntries.Count; i++)
            leaderboardEntries[i] = leaderboardEntries[i] with { Position = i + 1 };
    }

    protected virtual void OnLeaderboardComplete()
    {
    }

    /// <summary>Equal scores share a rank, and among them the player comes first.</summary>
    protected void CollateNumbersAndMovePlayerFirst()
    {
        // The first row of the current run of equal scores. Scores 900, 800, 800, 700 at positions
        // 1 to 4 become 1, 2, 2, 4; if the third row is the player's, it changes places with the
        // second.
        var head = 0;
        for (var i = 1; i < leaderboardEntries.Count; i++)
        {
            var first = leaderboardEntries[head];
            if (leaderboardEntries[i].Value != first.Value)
            {
                head = i;
                continue;
            }
            leaderboardEntries[i] = leaderboardEntries[i] with { Position = first.Position };
            if (leaderboardEntries[i].IsCurrentPlayer)
                (leaderboardEntries[head], leaderboardEntries[i]) = (leaderboardEntries[i], first);
        }
    }

    /// <summary>
    /// The numbers are compared by size, in IsComplete and in
    /// FullGameLeaderboardHandler.HandleSubmit, so a new state must go in at the right place.
    /// </summary>
    public enum RequestState
    {
        Prerequest = 0,
        Pending = 1,
        Partial = 2,
        Success = 3,
        Failed = 4,

        /// <summary>Ready to be shown.</summary>
        Processed = 5,
    }
}
