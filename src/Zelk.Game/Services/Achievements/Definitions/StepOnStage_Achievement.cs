namespace Zelk.Services;

/// <summary>For a score in the table of the day.</summary>
[StoredType("StepOnStage_Achievement")]
public sealed class StepOnStage_Achievement : Achievement
{
    public override void RegisterCallbacks(AchievementSystem system) => system.OnLeaderboardSubmitted += static (achievement, submission) =>
    {
        if (submission.gameType == LeaderboardGameType.Daily) achievement.SetUnlock(true);
    };
}
