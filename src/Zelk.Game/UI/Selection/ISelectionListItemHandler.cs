namespace Zelk.UI;

/// <summary>Shows a part of an item. It is given the empty item when its view is put away.</summary>
public interface ISelectionListItemHandler
{
    void SetupListItem(ItemWithContext item);
}
