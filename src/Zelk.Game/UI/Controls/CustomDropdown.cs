/*
 * Keeps the list and its rows in place of destroying them, by overriding the hooks with which the
 * base dropdown makes and removes them. The first opening builds the list and remembers its
 * template and content size; later ones reuse it. Rows move between the active and inactive lists
 * as they are released and requested. Creating the blocker is also the moment at which the view is
 * scrolled to the chosen row.
 */
namespace Zelk.UI;

/// <summary>A dropdown whose list and rows are made once and used again. It opens where the chosen option is.</summary>
public sealed class CustomDropdown : Dropdown
{
    /// <summary>
    /// Shared by all dropdowns: raised for each list created and lowered for each one destroyed, so
    /// those two calls must stay paired.
    /// </summary>
    private static int s_dropdownActiveCount;

    private readonly List<DropdownItem> _activeItems = [], _inactiveItems = [];
    [NotStored] private SceneObject? _dropdown;
    [NotStored] private DropdownItem? _itemTemplate;
    [NotStored] private Vector2 _initialContentSize;
    [NotStored] private RectTransform? _contentRectTransform;

    static CustomDropdown() => StaticState.OnReset(static () => s_dropdownActiveCount = 0);

    /// <summary>Keys mean the open list then, not what lies below it.</summary>
    public static bool AnyDropdownActive => s_dropdownActiveCount > 0;

    protected override SceneObject CreateDropdownList(SceneObject listTemplate)
    {
        if (!_dropdown.IsAlive())
        {
            _dropdown = base.CreateDropdownList(listTemplate);
            _itemTemplate = _dropdown.FindInDescendants<DropdownItem>(inactiveToo: true);
            _contentRectTransform = _itemTemplate?.Transform.Parent as RectTransform;
            _initialContentSize = _contentRectTransform?.SizeDelta ?? Vector2.Zero;
        }
        // The list survives closing, so the size it had at the last opening is undone before rows
        // are laid out again.
        if (_contentRectTransform.IsAlive()) _contentRectTransform.SizeDelta = _initialContentSize;
        _itemTemplate.Alive()?.SceneObject.SetActive(true);
        s_dropdownActiveCount++;
        return _dropdown;
    }

    protected override void DestroyDropdownList(SceneObject list)
    {
        s_dropdownActiveCount--;
        _dropdown.Alive()?.SetActive(false);
    }

    protected override DropdownItem CreateItem(DropdownItem itemTemplate)
    {
        var item = _inactiveItems.Count > 0 ? _inactiveItems[^1] : base.CreateItem(itemTemplate);
        if (_inactiveItems.Count > 0) _inactiveItems.RemoveAt(_inactiveItems.Count - 1);
        // A reused row still has the listeners of its last use, which would choose an old option.
        item.toggle?.ValueChanged.Clear();
        _activeItems.Add(item);
        // Counted after adding, so the first row gets 1 and place 0 stays free. Reused rows
        // thereby take the order in which they are requested.
        item.Transform.SiblingIndex = _activeItems.Count;
        return item;
    }

    protected override void DestroyItem(DropdownItem item)
    {
        item.toggle?.ValueChanged.Clear();
        _activeItems.Remove(item);
        _inactiveItems.Add(item);
        item.SceneObject.SetActive(false);
    }

    protected override SceneObject CreateBlocker(Canvas rootCanvas)
    {
        // Rows run downwards from 0. For value 3 and a height of 20 the rectangle starts at -80
        // and ends at -60, which is the fourth row.
        if (_dropdown.Alive()?.FindInDescendants<CustomScrollRect>() is { } view && _itemTemplate.Alive()?.RectTransform.Rect is { } row)
            view.SetContentAnchoredPosition(
                view.CalculateTargetPositionForCenteringRect(new Rect(0f, -(Value + 1) * row.height, row.width, row.height)));
        return base.CreateBlocker(rootCanvas);
    }
}
