namespace Zelk.UI;

/// <summary>
/// Shows one item of a list. It is made from a template, put away when its item is out of sight, and used again for
/// another; its handlers fill the parts of it.
/// </summary>
public abstract class ZuSelectionListItemDisplay : Behaviour
{
    /// <summary>Makes the item that much longer while it is selected.</summary>
    public RectTransform? addToHeightOverride;

    /// <summary>The place in the list, and in the item's own list.</summary>
    [NotStored] public Int2 listIndex;

    private readonly List<ISelectionListItemHandler> _handlers = [];
    [NotStored] private bool _hasGeneratedHandlerList;
    [NotStored] private CanvasGroup? _group;

    /// <summary>Empty while it is put away.</summary>
    [field: NotStored] public ItemWithContext Item { get; internal set; }

    /// <summary>The display that it belongs to.</summary>
    [field: NotStored] public ZuSelectionListDisplay? ParentListDisplay { get; internal set; }

    public RectTransform RectTransform => (RectTransform)Transform;

    public CanvasGroup Group => _group ??= SceneObject.GetOrAdd<CanvasGroup>();

    public SelectionList? ParentList => ParentListDisplay.Alive()?.CurrentList;

    public List<ISelectionListItemHandler> Handlers
    {
        get
        {
            if (Utils.UpdateValue(ref _hasGeneratedHandlerList, true)) SceneObject.GetAllInDescendants(_handlers, inactiveToo: true);
            return _handlers;
        }
    }

    /// <summary>What it was made from.</summary>
    [field: NotStored] internal ZuSelectionListItemDisplay? Template { get; set; }

    /// <summary>The update of the display that last needed it.</summary>
    [field: NotStored] internal int RequiredOnFrame { get; set; }

    public abstract bool TemplateValidForItem(ItemWithContext item);

    /// <summary>It has another item, or none.</summary>
    public abstract void Setup();

    public void SetupItem(ItemWithContext item)
    {
        Item = item;
        Setup();
    }

    public void SetupHandlers()
    {
        foreach (var handler in Handlers) handler.SetupListItem(Item);
    }

    /// <summary>Parts of it came or went.</summary>
    public void DirtyHandlers()
    {
        if (!Utils.UpdateValue(ref _hasGeneratedHandlerList, false)) return;
        SetupHandlers();
    }

    /// <summary>The list goes to it; where lists in items are shown, the chosen item's own list does.</summary>
    public void SelectItem()
    {
        if (ParentList is not { } list) return;
        if (!ParentListDisplay!.allowChildItems) list.targetPosition = listIndex.x;
        else if (list.TargetItem is IOrthogonalSelectionListItem inner) inner.DesiredOrthogonalPosition = listIndex.y;
    }
}
