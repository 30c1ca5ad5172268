namespace Zelk.Services;

/// <summary>Keeps the best scores.</summary>
public interface ILeaderboardsService : IService
{
    /// <summary>
    /// Fills the result, now or in a later frame, and sets its state when that is done or has failed.
    /// </summary>
    void DownloadLeaderboard(LeaderboardResult leaderboard);

    void SetLeaderboardValue(LeaderboardSubmission submission);

    /// <summary>What is known under one key is known under another one as well from now on, where that is for the player to say.</summary>
    void CopyLeaderboard(string key, string newKey)
    {
    }
}
