namespace Zelk.Services;

/// <summary>What a leaderboard is for.</summary>
public enum LeaderboardGameType
{
    Unknown = 0,

    /// <summary>One song on one difficulty, whoever made it.</summary>
    Track = 1,
    Custom = 2,

    /// <summary>All songs of a pack together.</summary>
    GlobalTrackList = 3,
    Daily = 4,
    Weekly = 5,
    Other = 6,
}
