namespace Zelk.UI;

/// <summary>Brings a list to an item, and knows when the player can see it there.</summary>
public interface ISelectionTargetingHandler
{
    bool IsItemActivelyDisplayedAtRest(ISelectionListItem? item);

    /// <summary>Whether the list can come to it at all.</summary>
    bool HasItem(ISelectionListItem item);

    void ScrollToItem(ISelectionListItem? item);
}
