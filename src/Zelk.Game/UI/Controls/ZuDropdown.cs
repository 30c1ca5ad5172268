/*
 * Watches the dropdown on its object and closes its list when another is opened, on cancel, or on
 * a press outside. Clicks and submits go to ClosePrevious, which hides the list remembered in the
 * shared lastExpandedDropdown and may put this one there. OnUpdate records whether the list is
 * open, scrolls to the selection and handles cancel and outside presses.
 */
namespace Zelk.UI;

/// <summary>
/// Keeps one list open at a time. Cancel closes it and leaves the menu where it is, and so does a click elsewhere.
/// </summary>
[UpdateIn(UpdateGroup.Controls)]
public sealed class ZuDropdown : Behaviour, IPointerClickHandler, ISubmitHandler
{
    private static ZuDropdown? lastExpandedDropdown;

    [NotStored] private Dropdown? _dropdown;
    [NotStored] private ZelkMenu? _parentMenu;
    /// <summary>
    /// The state at the last update. During a click it therefore tells whether the list was open
    /// before that click.
    /// </summary>
    [NotStored] private bool _wasExpanded;
    [NotStored] private SceneObject? _followed;

    static ZuDropdown() => StaticState.OnReset(static () => lastExpandedDropdown = null);

    public void OnPointerClick(PointerEventData eventData) => ClosePrevious();

    public void OnSubmit(BaseEventData eventData) => ClosePrevious();

    public void ClosePrevious()
    {
        var keep = true;
        if (lastExpandedDropdown.Alive() is { IsExpanded: true } last)
        {
            // Another control's list is hidden at once; its own only if it was open before, so a
            // list that this very click opened stays.
            if (_wasExpanded || last != this) last._dropdown!.Hide();
            keep = last != this;
            lastExpandedDropdown = null;
        }
        if (!IsExpanded) return;
        // Scrolls just on opening, so a click in an open list does not move it.
        if (!_wasExpanded) ScrollTo(_dropdown!.Value, _dropdown.Options.Count);
        if (keep) lastExpandedDropdown = this;
    }

    protected override void OnCreated()
    {
        _dropdown = SceneObject.Get<Dropdown>();
        _dropdown?.ValueChanged.Add(static _ => lastExpandedDropdown = null);
        _parentMenu = SceneObject.FindInAncestors<ZelkMenu>();
    }

    protected override void OnUpdate()
    {
        var isNew = !_wasExpanded;
        _wasExpanded = IsExpanded;
        if (!_wasExpanded) return;
        FollowSelection();
        if (InputMapping.GetKeyDown(ZelkCommands.Cancel))
        {
            _dropdown!.Hide();
            // Tells the menu that this cancel is spent, or it would close as well.
            _parentMenu.Alive()?.ConsumedCancel(SceneObject);
        }
        // A short click may open the list in the frame in which it began.
        else if (!isNew && MouseWrapper.GetMouseButtonDown(0) &&
            ZuInputModule.Instance.Alive()?.CurrentFocusedSceneObject.Alive() is { } pointed && !pointed.Transform.IsChildOf(Transform))
            _dropdown!.Hide();
    }

    private bool IsExpanded => _dropdown.Alive() is { IsExpanded: true };

    /// <summary>Whoever steps through the list sees the item that is selected.</summary>
    private void FollowSelection()
    {
        var selected = EventSystem.Current?.SelectedObject;
        // Acts on a change of selection alone, so scrolling by hand is not undone every frame.
        if (_followed == selected) return;
        _followed = selected;
        if (selected == null || InputMapping.LastControllerType == GameControllerType.Mouse) return;
        using var items = ListPool<ZuSelectable>.GetBorrowBlock();
        SceneObject.GetAllInDescendants(items.List);
        var index = items.List.FindIndex(item => item.SceneObject == selected);
        // Shifted so that entry 1 is the top and the last entry the bottom: of six entries, index
        // 1 gives 0 of 4 and index 5 gives 4 of 4. Entry 0 is clamped to the top.
        if (index >= 0) ScrollTo(index - 1, items.List.Count - 2);
    }

    private void ScrollTo(int index, int count)
    {
        // The position is 1 at the top and 0 at the bottom, so index 2 of 8 gives 0.75. A count of
        // 0 or less shows the top.
        if (SceneObject.FindInDescendants<ScrollRect>() is { } view)
            view.VerticalNormalizedPosition = count > 0 ? (1f - index / (float)count).Clamp01() : 1f;
    }
}
