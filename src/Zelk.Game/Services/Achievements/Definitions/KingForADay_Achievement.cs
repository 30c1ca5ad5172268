/*
 * Unlocks when a received daily leaderboard puts the player's own entry at position 1.
 */
namespace Zelk.Services;

/// <summary>For the best score of the day among all players.</summary>
[StoredType("KingForADay_Achievement")]
public sealed class KingForADay_Achievement : Achievement
{
    public override void RegisterCallbacks(AchievementSystem system) => system.OnLeaderboardReceived += static (achievement, result) =>
    {
        if (result is
            {
                // Only the two global requests count, since first place in a narrower table
                // wouldn't mean first among all players.
                gameType: LeaderboardGameType.Daily, requestType: LeaderboardRequestType.GlobalTop or LeaderboardRequestType.GlobalTopWithUser,
                HasPlayerEntry: true, playerEntry.Position: 1,
            }) achievement.SetUnlock(true);
    };
}
