namespace Zelk.UI;

/// <summary>Shows whatever there is. It stands before all others, which then take what they know.</summary>
public sealed class ZuSelectionListItemDisplay_Any : ZuSelectionListItemDisplay
{
    public bool allowNull;
    public BuildCondition buildCondition;

    public override bool TemplateValidForItem(ItemWithContext item) => (allowNull || item.item != null) && buildCondition.MeetsCondition;

    public override void Setup()
    {
    }
}
