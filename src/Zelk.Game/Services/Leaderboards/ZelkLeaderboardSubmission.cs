namespace Zelk.Services;

/// <summary>A score of this game on its way to a leaderboard.</summary>
public class ZelkLeaderboardSubmission(LeaderboardGameType gameType) : LeaderboardSubmission
{
    public readonly LeaderboardGameType gameType = gameType;

    protected override void OnLeaderboardSubmitted()
    {
        base.OnLeaderboardSubmitted();
        (PlayerSettingsData.Instance?.LeaderboardSubmissionsMade).AddValue(1);
        AchievementSystem.Instance?.ProcessLeaderboardSubmitted(this);
    }
}
