namespace Zelk.Services;

/// <summary>Keeps leaderboards that begin anew every day and every week.</summary>
public interface ITimelyLeaderboardsService : ILeaderboardsService
{
    uint LeaderboardSubmissionReadyAtUnixTime { get; }

    bool HasSubmittedDailyLeaderboard { get; }

    bool HasSubmittedWeeklyLeaderboard { get; }

    /// <summary>Which day it is; the keys of its leaderboards hold it.</summary>
    int DailySeed { get; }

    int WeeklySeed { get; }

    int SecondsUntilDailyReset { get; }

    int SecondsUntilWeeklyReset { get; }

    void SetTimeUntilNextLeaderboardSubmission(int timeUntilNextLeaderboard);

    void SetDailyLeaderboardValue(LeaderboardSubmission submission);

    void SetWeeklyLeaderboardValue(LeaderboardSubmission submission);

    void ConsumeDailyLeaderboardSubmission();

    void ConsumeWeeklyLeaderboardSubmission();

    string GetDailyLeaderboardKey(string variation, int daysOffset);

    string GetWeeklyLeaderboardKey(string variation, int weeksOffset);
}
