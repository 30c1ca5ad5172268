namespace Brenko.Engine;

/// <summary>Common tables of scores, with their own sign-in. Every question may fail by an exception, and may take its time.</summary>
public interface IOnlineBoards
{
    /// <summary>None without a signed-in player.</summary>
    string? PlayerId { get; }

    string? PlayerName { get; }

    Task Initialize();

    /// <param name="code">From the player's platform.</param>
    Task SignIn(string code);

    Task SetPlayerName(string name);

    /// <param name="metadata">Comes back with the score.</param>
    Task AddScore(string board, double score, string metadata);

    /// <summary>The best ones, in their order.</summary>
    Task<IReadOnlyList<BoardEntry>> GetScores(string board, int limit);

    /// <summary>None when the signed-in player has no score there.</summary>
    Task<BoardEntry?> GetPlayerScore(string board);
}
