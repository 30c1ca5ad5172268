namespace Zelk.Services;

/// <summary>Stands in place of the rows of a leaderboard, and says why there are none.</summary>
public sealed class LeaderboardStatusDisplayElement : ZuSelectionListItemDisplay
{
    public LeaderboardResult.RequestState requestState;

    public override bool TemplateValidForItem(ItemWithContext item) =>
        item.item is ZelkLeaderboardResult && item.contextValue == ZelkLeaderboardResult.GetContextForState(requestState);

    public override void Setup()
    {
    }
}
