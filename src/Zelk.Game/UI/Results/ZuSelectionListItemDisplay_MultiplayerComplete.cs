/*
 * Hands every living player display its index, hides those without a play, and puts a title above
 * them. Setup does all of it in one pass.
 */
namespace ZuMenuPlay.TrackMenus;

/// <summary>The results of several players, side by side.</summary>
public sealed class ZuSelectionListItemDisplay_MultiplayerComplete : ZuSelectionListItemDisplay
{
    public List<MultiplayerPlayerDisplay> playerDisplays = [];

    /// <summary>Who has won, as soon as points are counted.</summary>
    public TranslatedText? title;

    public override bool TemplateValidForItem(ItemWithContext item) => item.IsMultiplayerPlayState();

    public override void Setup()
    {
        for (var i = 0; i < playerDisplays.Count; i++)
        {
            if (playerDisplays[i].Alive() is not { } display) continue;
            display.playerIndex = i;
            // With four displays and two plays, 0 and 1 stay visible.
            display.SceneObject.SetActiveIfNeeded(i < Track.PlayStates.Length);
            display.Setup();
        }
        title.SetTranslationKeyOrString(Item.item is SelectionListItem_CompleteSequence step
            ? step.Title : SelectionListItem_CompleteSequence_MultiplayerReport.GetTitle(Track.HighestScoringPlayState));
        // Comes last, since hidden displays and a new title change the sizes to be measured.
        LayoutRebuilder.ForceRebuildNow(RectTransform);
    }
}
