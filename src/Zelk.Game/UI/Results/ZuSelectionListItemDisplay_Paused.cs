namespace ZuMenuPlay.LevelComplete;

/// <summary>A play that waits for its player.</summary>
public sealed class ZuSelectionListItemDisplay_Paused : ZuSelectionListItemDisplay
{
    public SceneObject? replayButton;

    public override bool TemplateValidForItem(ItemWithContext item) =>
        item.item is IPlayStateItem { CompleteStateType: LevelCompleteStateType.None };

    public override void Setup() =>
        replayButton.Alive()?.SetActiveIfNeeded((Item.item as IPlayStateItem)?.PlayState is not { SetupParameters.editMode: true });
}
