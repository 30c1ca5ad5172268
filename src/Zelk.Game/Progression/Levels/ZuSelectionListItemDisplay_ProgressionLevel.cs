/*
 * Writes a level's number into its row of a list; only progression level items are accepted, and
 * Setup falls back to a default LevelInfo for anything else.
 */
namespace Unlocks;

public sealed class ZuSelectionListItemDisplay_ProgressionLevel : ZuSelectionListItemDisplay
{
    public TranslatedText? label;

    public override bool TemplateValidForItem(ItemWithContext item) => item.item is SelectionListItem_ProgressionLevel;

    public override void Setup() =>
        label.SetIntParam(((Item.item as SelectionListItem_ProgressionLevel)?.LevelInfo ?? default).DisplayNumber);
}
