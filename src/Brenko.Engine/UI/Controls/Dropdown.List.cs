/*
 * Show copies the template, adds an item for each option and lays a blocker one sorting step below
 * the list. Hide takes all of it away again. A toggle that changes leads to Choose, which sets
 * Value and then hides; a click on the blocker calls Hide directly. The two share _list, _blocker
 * and _items, so a subclass that replaces a Create method should look at the matching Destroy
 * method too.
 */
namespace Brenko.Engine;

/// <summary>The open list, and the blocker behind it that closes it on a click elsewhere.</summary>
public partial class Dropdown
{
    // Above everything that an interface may have lifted itself.
    private const int ListSortingOrder = 30000;

    private readonly List<DropdownItem> _items = [];
    private SceneObject? _list, _blocker;

    /// <summary>
    /// Asks whether the object lives, not only whether the field is set, so a list destroyed from
    /// elsewhere counts as closed.
    /// </summary>
    public bool IsExpanded => _list.IsAlive();

    public void Show()
    {
        if (IsExpanded || !IsActiveAndEnabled || !IsInteractable() || !template.IsAlive() || Canvas is not { } canvas) return;
        var list = CreateDropdownList(template.SceneObject);
        _list = list;
        list.SetActive(true);
        var listCanvas = list.GetOrAdd<Canvas>();
        listCanvas.OverrideSorting = true;
        listCanvas.SortingLayer = canvas.Root.SortingLayer;
        listCanvas.SortingOrder = ListSortingOrder;
        var itemTemplate = list.FindInDescendants<DropdownItem>(inactiveToo: true)
            ?? throw new InvalidOperationException($"The template of {this} has no dropdown item.");
        itemTemplate.SceneObject.SetActive(true);
        for (var i = 0; i < _options.Count; i++) AddItem(itemTemplate, i);
        // The copies are made beside the template, which must be hidden or it would show as one
        // more option.
        itemTemplate.SceneObject.SetActive(false);
        LinkItems();
        // The cast covers both ends in one test: -1 becomes a huge number and fails, so no item is
        // selected.
        if ((uint)_value < (uint)_items.Count) _items[_value].toggle?.Select();
        _blocker = CreateBlocker(canvas.Root);
    }

    public void Hide()
    {
        if (_list is null) return;
        var list = _list;
        // Cleared before anything is destroyed: a second Hide returns at once, and Choose ignores
        // toggles that still change.
        _list = null;
        foreach (var item in _items)
            if (item.IsAlive()) DestroyItem(item);
        _items.Clear();
        if (list.IsAlive()) DestroyDropdownList(list);
        if (_blocker.IsAlive()) DestroyBlocker(_blocker);
        _blocker = null;
        // The selected item is going away, so the selection returns to the dropdown itself.
        if (IsActiveAndEnabled) Select();
    }

    protected IReadOnlyList<DropdownItem> Items => _items;

    protected virtual SceneObject CreateDropdownList(SceneObject listTemplate) =>
        SceneObject.Instantiate(listTemplate, listTemplate.Transform.Parent);

    protected virtual void DestroyDropdownList(SceneObject list) => EngineObject.Destroy(list);

    protected virtual DropdownItem CreateItem(DropdownItem itemTemplate) =>
        SceneObject.Instantiate(itemTemplate, itemTemplate.Transform.Parent);

    protected virtual void DestroyItem(DropdownItem item) => EngineObject.Destroy(item.SceneObject);

    /// <summary>Covers the screen below the list, so that a press elsewhere closes it and meets nothing else.</summary>
    protected virtual SceneObject CreateBlocker(Canvas rootCanvas)
    {
        var blocker = new SceneObject("Blocker", rootCanvas.Transform, typeof(RectTransform));
        blocker.RectTransform!.Stretch();
        var canvas = blocker.Add<Canvas>();
        canvas.OverrideSorting = true;
        canvas.SortingLayer = rootCanvas.SortingLayer;
        // 29999, just under the list's 30000: the list stays in reach while the rest of the
        // interface is covered.
        canvas.SortingOrder = ListSortingOrder - 1;
        blocker.Add<Image>().Color = Color.Clear;
        var button = blocker.Add<Button>();
        button.SelectsOnPress = false;
        button.Clicked.Add(Hide);
        return blocker;
    }

    protected virtual void DestroyBlocker(SceneObject blocker) => EngineObject.Destroy(blocker);

    private Canvas? Canvas => FindCanvas();

    private void AddItem(DropdownItem itemTemplate, int index)
    {
        var item = CreateItem(itemTemplate);
        item.SceneObject.SetActive(true);
        item.SceneObject.Name = $"Item {index}: {_options[index].text}";
        if (item.text.IsAlive()) item.text.Text = _options[index].text;
        if (item.image.IsAlive()) item.image.Sprite = _options[index].image;
        if (item.toggle.IsAlive())
        {
            // Marked without notice and before the listener is added, so showing the current
            // option is not taken for a choice.
            item.toggle.SetIsOnWithoutNotify(index == _value);
            // The toggle's new state is ignored: pressing the option that is already on turns it
            // off, and that too chooses it and closes the list.
            item.toggle.ValueChanged.Add(_ => Choose(index));
        }
        _items.Add(item);
    }

    private void Choose(int index)
    {
        if (!IsExpanded) return;
        Value = index;
        Hide();
    }

    private void LinkItems()
    {
        // Starts at 1 because each item is linked to the one before: three items give the pairs
        // 0-1 and 1-2. The first gets no link up and the last none down, and an item without a
        // toggle breaks the chain.
        for (var i = 1; i < _items.Count; i++)
        {
            if (_items[i].toggle is not { } toggle || _items[i - 1].toggle is not { } above) continue;
            toggle.SelectOnUp = above;
            above.SelectOnDown = toggle;
        }
    }
}
