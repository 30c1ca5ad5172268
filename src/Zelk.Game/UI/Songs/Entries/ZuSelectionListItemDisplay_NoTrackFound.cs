/*
 * Draws the NoTrackFoundItem of a list, with nothing to fill in from it.
 */
namespace Zelk.UI;

public sealed class ZuSelectionListItemDisplay_NoTrackFound : ZuSelectionListItemDisplay
{
    public override bool TemplateValidForItem(ItemWithContext item) => item.item is NoTrackFoundItem;

    public override void Setup()
    {
    }
}
