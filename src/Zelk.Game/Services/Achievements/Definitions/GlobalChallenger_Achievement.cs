namespace Zelk.Services;

/// <summary>For a score in the table of a whole pack.</summary>
[StoredType("GlobalChallenger_Achievement")]
public sealed class GlobalChallenger_Achievement : Achievement
{
    public override void RegisterCallbacks(AchievementSystem system) => system.OnLeaderboardSubmitted += static (achievement, submission) =>
    {
        if (submission.gameType == LeaderboardGameType.GlobalTrackList) achievement.SetUnlock(true);
    };
}
