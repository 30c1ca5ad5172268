namespace Zelk.UI;

/// <summary>An entry and what tells it from others that show the same item, such as the difficulty.</summary>
public readonly record struct ItemWithContext(ISelectionListItem? item, int? contextValue = null);
