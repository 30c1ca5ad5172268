namespace ZuMenuPlay.LevelComplete;

/// <summary>Any step on the way to the results, in words.</summary>
public class ZuSelectionListItemDisplay_CompleteSequence : ZuSelectionListItemDisplay
{
    public TranslatedText? title;

    public override bool TemplateValidForItem(ItemWithContext item) => item.item is SelectionListItem_CompleteSequence;

    public override void Setup() => title.SetTranslationKeyOrString(Item.item?.Title);
}
