/*
 * Keeps score tables in memory, one sorted list for each board name, and fails or hangs for the
 * names in Broken and Silent. SignIn has to come before any question about scores, because Check
 * throws while PlayerId is null. AddScore stores through Add, which can also be called directly,
 * without a sign-in, to put in other players.
 */
namespace Zelk.Tests.Online;

/// <summary>Common tables that exist only in the test. Each player's best score stays.</summary>
internal sealed class ScriptedBoards : IOnlineBoards
{
    /// <summary>
    /// Calls of GetPlayerScore that have begun and not yet resumed. MostAtOnce keeps its peak.
    /// </summary>
    private int _asked;

    public Dictionary<string, List<BoardEntry>> Boards { get; } = [];

    /// <summary>These fail.</summary>
    public HashSet<string> Broken { get; } = [];

    /// <summary>These never answer.</summary>
    public HashSet<string> Silent { get; } = [];

    /// <summary>Questions for a player's own score.</summary>
    public int MostAtOnce { get; private set; }

    public string? PlayerId { get; private set; }

    public string? PlayerName { get; private set; }

    /// <summary>
    /// The yield gives the caller an unfinished task, as a real service would.
    /// </summary>
    public async Task Initialize() => await Task.Yield();

    /// <summary>
    /// "code of ada" becomes "id of ada", the id that ScriptedGames gives the same player. The name
    /// is null until SetPlayerName.
    /// </summary>
    public async Task SignIn(string code)
    {
        await Task.Yield();
        (PlayerId, PlayerName) = (code.Replace("code", "id"), null);
    }

    public async Task SetPlayerName(string name)
    {
        await Task.Yield();
        PlayerName = name;
    }

    public async Task AddScore(string board, double score, string metadata)
    {
        Check(board);
        await Task.Yield();
        Add(board, PlayerId!, PlayerName!, score, metadata);
    }

    public async Task<IReadOnlyList<BoardEntry>> GetScores(string board, int limit)
    {
        Check(board);
        await Task.Yield();
        // A copy, so later scores do not change a list already handed out. An unknown board gives
        // an empty one.
        return [.. Boards.GetValueOrDefault(board, []).Take(limit)];
    }

    public async Task<BoardEntry?> GetPlayerScore(string board)
    {
        MostAtOnce = Math.Max(MostAtOnce, ++_asked);
        await Task.Yield();
        _asked--;
        // Nobody completes this source, so the call never ends. It was counted down before, so
        // hanging calls do not raise MostAtOnce.
        if (Silent.Contains(board)) await new TaskCompletionSource().Task;
        Check(board);
        return Boards.GetValueOrDefault(board, []).Find(entry => entry.PlayerId == PlayerId);
    }

    public void Add(string board, string id, string name, double score, string? metadata)
    {
        var entries = Boards.TryGetValue(board, out var known) ? known : Boards[board] = [];
        if (entries.Find(entry => entry.PlayerId == id) is { } old)
        {
            // An equal score changes nothing either, so the older entry keeps its metadata.
            if (old.Score >= score) return;
            entries.Remove(old);
        }
        entries.Add(new BoardEntry(id, name, 0, score, metadata));
        entries.Sort(static (a, b) => b.Score.CompareTo(a.Score));
        // Ranks follow the sorted order from 1, and equal scores still get different ranks.
        for (var i = 0; i < entries.Count; i++) entries[i] = entries[i] with { Rank = i + 1 };
    }

    private void Check(string board)
    {
        if (PlayerId == null) throw new UnauthorizedAccessException("Nobody is signed in.");
        if (Broken.Contains(board)) throw new IOException("The table does not answer.");
    }
}
