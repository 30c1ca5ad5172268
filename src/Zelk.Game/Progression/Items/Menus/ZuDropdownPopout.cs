namespace Zelk.UI;

/// <summary>A list that opens beside an option. What is looked at in it counts as worn for as long as it is open.</summary>
public sealed class ZuDropdownPopout : Behaviour
{
    private static readonly List<ZuDropdownPopout> _activeDropdowns = [];

    public TranslatedText? title;
    public ZuSelectionListDisplay? listDisplay;

    [NotStored] private ItemWithContext _lastSelectedItem;
    [NotStored] private float? _originalXPosition;

    static ZuDropdownPopout() => StaticState.OnReset(_activeDropdowns.Clear);

    /// <summary>The list that is open, and the item in it that was looked at last; none while no list is open.</summary>
    public static (SelectionList? List, ItemWithContext Item) ActiveSelectedListAndItem
    {
        get
        {
            foreach (var popout in _activeDropdowns)
                if (popout.listDisplay.Alive()?.CurrentList is { } list) return (list, popout._lastSelectedItem);
            return default;
        }
    }

    /// <summary>Moves the panel to the side, from where it was made to stand.</summary>
    public void SetXOffset(float x)
    {
        if (Transform is not RectTransform rect) return;
        _originalXPosition ??= rect.AnchoredPosition.X;
        rect.AnchoredPosition = rect.AnchoredPosition with { X = _originalXPosition.Value + x };
    }

    protected override void OnEnable()
    {
        _lastSelectedItem = default;
        _activeDropdowns.Add(this);
    }

    protected override void OnDisable()
    {
        _lastSelectedItem = default;
        _activeDropdowns.Remove(this);
    }

    protected override void OnUpdate()
    {
        if (listDisplay.Alive()?.container.IsParentOfSelectedSceneObject() != true) return;
        if (UIUtils.SelectedObject.Alive()?.FindInAncestors<ZuSelectionListItemDisplay>() is { } view) _lastSelectedItem = view.Item;
    }
}
