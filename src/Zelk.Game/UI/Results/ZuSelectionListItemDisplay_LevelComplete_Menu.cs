/*
 * Shows the graph and the detailed statistics of a finished play once its item has reached the
 * Menu step. Setup takes the play from the item and fills both parts from the same statistics, or
 * hides them when there is no play.
 */
namespace ZuMenuPlay.LevelComplete;

/// <summary>All about a play that is over.</summary>
public sealed class ZuSelectionListItemDisplay_LevelComplete_Menu : ZuSelectionListItemDisplay
{
    /// <summary>In which the graph grows, in seconds.</summary>
    public float animationDuration = 1.2f;
    public PerformanceGraph? performanceGraph;
    public ExtendedStats? extendedStats;

    public override bool TemplateValidForItem(ItemWithContext item) =>
        item.item is SelectionListItem_LevelComplete { ResultState: LevelCompleteStateType.Menu };

    public override void Setup()
    {
        var play = (Item.item as SelectionListItem_LevelComplete)?.PlayState;
        if (performanceGraph.IsAlive())
        {
            performanceGraph.SceneObject.SetActiveIfNeeded(play != null);
            // Given a duration, this graph grows; the one inside ExtendedStats is set up with 0.
            if (play != null) performanceGraph.SetupPerformanceGraph(play, play.playStateStats, animationDuration);
        }
        if (!extendedStats.IsAlive()) return;
        extendedStats.SceneObject.SetActiveIfNeeded(play != null);
        if (play != null) extendedStats.Setup(play.playStateStats);
    }
}
