namespace Zelk.UI;

/// <summary>
/// Says of a play that went on after the health had run out which score the table of best plays keeps. The results show another.
/// </summary>
public sealed class ScoreAtFailureNote : Behaviour, ISelectionListItemHandler
{
    public TranslatedText? text;

    public void SetupListItem(ItemWithContext item) => Show((item.item as IPlayStateItem)?.PlayState);

    public void Show(PlayState? play)
    {
        var score = play?.ScoreInTableAfterFailure;
        text.Alive()?.SceneObject.SetActiveIfNeeded(score != null);
        text.SetIntParam(score ?? 0);
    }
}
