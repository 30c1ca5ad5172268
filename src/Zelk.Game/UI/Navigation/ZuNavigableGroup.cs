namespace Zelk.UI;

/// <summary>
/// Holds the navigables below it together. Several of one menu with the same <see cref="Order"/> are one group.
/// </summary>
public partial class ZuNavigableGroup : Behaviour
{
    /// <summary>Among the preferred groups of a direction: steps lead nowhere else.</summary>
    public const int OnlyPreferredGroups = 666;

    public int Order;
    public List<PreferredGroupInDirection> preferredGroupInDirections = [];

    /// <summary>Steps up and down look at heights alone, those to the sides at the sides alone.</summary>
    public bool ignoreXForVerticalMoves, ignoreYForHorizontalMoves;
    public NavigableGroupHighlightSettings navigableGroupHighlightSettings;

    [NotStored] private ParentComponentGetter<ZelkMenu> _parentMenu;
    [NotStored] private Group? _group;

    public struct PreferredGroupInDirection
    {
        public MoveDirection direction;

        /// <summary>The order of the group.</summary>
        public int groupId;
    }

    /// <summary>What the highlight of the active group lies behind, and how far it reaches past it.</summary>
    public struct NavigableGroupHighlightSettings
    {
        public RectTransform? targetTransform;
        public float leftWidth, rightWidth;
    }

    /// <summary>None without a menu.</summary>
    public Group? group => _group ??= JoinGroup();

    public bool IsMenuInputActive => _parentMenu.GetValue(this) is { InputIsActive: true };

    public bool IsActiveGroup => _parentMenu.GetValue(this)?.ActiveNavigableGroup is { } active && active == group;

    public void BecomeSelected() => group?.GetDefaultNavigable()?.BecomeSelected();

    private Group? JoinGroup()
    {
        var joined = _parentMenu.GetValue(this)?.GetGroupForId(Order, createIfNotThere: true);
        if (joined == null) return null;
        foreach (var preferred in preferredGroupInDirections) joined.Prefer(preferred.direction, preferred.groupId);
        joined.IgnoreXForVerticalMoves |= ignoreXForVerticalMoves;
        joined.IgnoreYForHorizontalMoves |= ignoreYForHorizontalMoves;
        return joined;
    }
}
