/*
 * Judges a template by buildCondition alone, so an empty item fits too, and has nothing to fill.
 */
namespace Zelk.UI;

/// <summary>A panel that needs no item.</summary>
public sealed class ZuSelectionListItemDisplay_TabPanel : ZuSelectionListItemDisplay
{
    public BuildCondition buildCondition;

    public override bool TemplateValidForItem(ItemWithContext item) => buildCondition.MeetsCondition;

    public override void Setup()
    {
    }
}
