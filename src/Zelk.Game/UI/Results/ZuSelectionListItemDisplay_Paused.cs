namespace ZuMenuPlay.LevelComplete;

/// <summary>A play that waits for its player.</summary>
public sealed class ZuSelectionListItemDisplay_Paused : ZuSelectionListItemDisplay
{
    public SceneObject? replayButton;

    /// <summary>For a chart that is being tried.</summary>
    public SceneObject? editorButton;

    public override bool TemplateValidForItem(ItemWithContext item) =>
        item.item is IPlayStateItem { CompleteStateType: LevelCompleteStateType.None };

    public override void Setup()
    {
        var isTried = (Item.item as IPlayStateItem)?.PlayState is { SetupParameters.editMode: true };
        replayButton.Alive()?.SetActiveIfNeeded(!isTried);
        editorButton.Alive()?.SetActiveIfNeeded(isTried);
    }
}
