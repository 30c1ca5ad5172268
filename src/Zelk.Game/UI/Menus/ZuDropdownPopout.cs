namespace Zelk.UI;

/// <summary>A list that opens beside an option.</summary>
public static class ZuDropdownPopout
{
    /// <summary>
    /// The slot that the open list is for, and the item in it that was looked at last; none while no list is open.
    /// </summary>
    public static (string? EquipSlotName, ISelectionListItem Item)? ActiveSelectedListAndItem => null;
}
