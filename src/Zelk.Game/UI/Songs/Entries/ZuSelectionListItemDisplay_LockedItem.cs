namespace Zelk.UI;

/// <summary>Shows what the player cannot use yet.</summary>
public sealed class ZuSelectionListItemDisplay_LockedItem : ZuSelectionListItemDisplay
{
    public override bool TemplateValidForItem(ItemWithContext item) => item.item.IsItemLocked();

    public override void Setup()
    {
    }

    /// <summary>The first click brings the list to it, the next one leads to what opens it.</summary>
    public void SelectOrOpen()
    {
        if (ParentList?.TargetItem == Item.item) Open();
        else SelectItem();
    }

    public void Open() => GlobalUIMethods.TriggerUnlockSequence(SceneObject);
}
