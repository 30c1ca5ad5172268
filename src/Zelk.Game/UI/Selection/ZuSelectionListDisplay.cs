namespace Zelk.UI;

/// <summary>
/// Shows a list of any length with as many views as there is room for. Whoever owns the list calls
/// <see cref="UpdateList"/> every frame.
/// </summary>
public sealed partial class ZuSelectionListDisplay : Behaviour
{
    private static readonly SelectionList EmptyList = new();

    /// <summary>The display shows its list only.</summary>
    [Stored] private ZuSelectionListOverride? listOverride;

    /// <summary>Shows the lists in the items in their place.</summary>
    public bool allowChildItems;
    public bool displayNothingIfUserInputIsDisabled;

    /// <summary>The list runs from left to right, and the lists in its items down.</summary>
    public bool transpose;

    /// <summary>The last one that fits an item shows it.</summary>
    public ZuSelectionListItemDisplay[] templates = [];

    /// <summary>Holds the views; the display itself if there is none.</summary>
    public RectTransform? container;
    public DisplayType displayType;

    /// <summary>What can be seen of a container that is as long as its list.</summary>
    public RectTransform? ViewportTransform;

    /// <summary>Lets another item than the chosen one stand in its place, so many further down.</summary>
    public int displayOffset;
    public float defaultHeight = 100f, defaultWidth = 100f;

    /// <summary>Moves each item a little further to the side than the one before.</summary>
    public float orthogonalOffsetPerItem;
    public bool displayOnlyTargetItem;

    /// <summary>More items at both ends, along the list and along those in its items.</summary>
    public IntRange extendRange, extendRangeOrthogonal;
    public bool disableItems;

    /// <summary>How long the selected item becomes; 0 for no change.</summary>
    public float overrideSelectedItemSize;

    /// <summary>Shows the list of the menu above.</summary>
    public bool canAttachSelfToMenu;

    /// <summary>Keeps an item selected that gets another view.</summary>
    public bool keepSelectedNavigable;

    /// <summary>Shows all items, in rows or columns.</summary>
    public bool wrapVisible;
    public bool individualItemSized;
    public FadeRange fadeRange;

    /// <summary>Views take their time to be made: from the chosen item outwards, each frame brings the next two.</summary>
    public bool fillsFromMiddle;

    /// <summary>Comes so many frames after its menu, which has enough to do in the first ones.</summary>
    public int framesLate;

    private readonly List<ZuSelectionListItemDisplay> _activeItems = [];
    private readonly Dictionary<ZuSelectionListItemDisplay, List<ZuSelectionListItemDisplay>> _pool = [];
    [NotStored] private ZuSelectionListOverride? _registeredToListOverride;
    [NotStored] private ParentComponentGetter<ZuSelectionListMenuBase> _parentMenu;
    [NotStored] private int _currentUpdateCount, _updatesSinceEnabled;
    [NotStored] private bool _snapNextFrame = true;

    public enum DisplayType
    {
        /// <summary>One item fills the rectangle.</summary>
        FullRectSingle = 0,

        /// <summary>The next one pushes it out.</summary>
        FullRectSmoothTransition = 1,

        /// <summary>The next one fades in over it.</summary>
        FullRectAlphaTransition = 2,

        /// <summary>The chosen item stands at the top, the following ones below it; or at the bottom, with the others above.</summary>
        FillViewportDown = 3,
        FillViewportUp = 4,

        /// <summary>The container is as long as the list, and scrolls.</summary>
        FillVisibleDown = 5,
        FillVisibleRight = 6,
    }

    public ZuSelectionListOverride? ListOverride
    {
        get => listOverride;
        set
        {
            listOverride = value;
            UpdateListOverrideRegistration();
        }
    }

    /// <summary>The views that are in use, in the order in which they came.</summary>
    public IReadOnlyList<ZuSelectionListItemDisplay> ActiveItems => _activeItems;

    /// <summary>The view of the item that the list is at.</summary>
    [field: NotStored] public ZuSelectionListItemDisplay? ActiveDisplayItem { get; private set; }

    [field: NotStored] public SelectionList CurrentList { get; private set; } = EmptyList;

    /// <summary>How large something is that fades in with its size.</summary>
    public static float ScaleForAlpha(float alpha) => MathF.Pow(0.8f, (1f - alpha) * (1f - alpha));

    public ZuSelectionListItemDisplay? GetActiveItemDisplay(ItemWithContext item)
    {
        foreach (var view in _activeItems)
            if (view.Item == item) return view;
        return null;
    }

    /// <summary>The item at a place; where lists in items are shown, what its own list is at.</summary>
    public ItemWithContext GetItemSingleAxis(SelectionList list, int index)
    {
        var item = list.items.GetElementOrDefault(index);
        return allowChildItems && item is IOrthogonalSelectionListItem inner
            ? inner.GetItemAtOrthogonalIndex(inner.GetOrthogonalPosition().index)
            : new ItemWithContext(item);
    }

    /// <summary>Numbers run: those that can keep up show them.</summary>
    public void FireRapidTrackDataChange()
    {
        foreach (var view in _activeItems)
            foreach (var handler in view.Handlers)
                if (handler is ZuSelectionListItemHandler_TrackDifficultyBase { AllowRapidUpdates: true } rapid) rapid.OnTrackOrDifficultyChanged();
    }

    protected override void OnCreated()
    {
        // Templates may lie in the scene, where nobody shall see them.
        foreach (var template in templates)
            if (template.IsAlive() && !template.SceneObject.IsTemplate) template.SceneObject.SetActiveIfNeeded(false);
    }

    protected override void OnEnable()
    {
        _snapNextFrame = true;
        _updatesSinceEnabled = 0;
        if (canAttachSelfToMenu) _parentMenu.GetValue(this)?.RegisterListDisplay(this);
        UpdateListOverrideRegistration();
    }

    protected override void OnDisable()
    {
        for (var i = _activeItems.Count - 1; i >= 0; i--) DeactivateItem(i);
        UpdateListOverrideRegistration();
        if (canAttachSelfToMenu) _parentMenu.GetValue(this)?.UnregisterListDisplay(this);
    }

    private void UpdateListOverrideRegistration()
    {
        var wanted = IsActiveAndEnabled ? listOverride.Alive() : null;
        if (wanted == _registeredToListOverride) return;
        _registeredToListOverride.Alive()?.UnRegisterDisplay(this);
        _registeredToListOverride = wanted;
        wanted?.RegisterDisplay(this);
    }
}
