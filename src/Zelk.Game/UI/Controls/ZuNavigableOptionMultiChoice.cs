namespace Zelk.UI;

/// <summary>
/// Chooses one of several values: with steps to the sides, clicks, drags, digits, or from a list of all of them. What the
/// values are and what becomes of the choice, the owner of the setting says.
/// </summary>
public partial class ZuNavigableOptionMultiChoice : Selectable, INavigableSelectable,
    IPointerClickHandler, IPointerMoveHandler, IPotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler,
    IUpdateSelectedHandler, ISubmitHandler, ICancelHandler
{
    /// <summary>For settings that are plain numbers.</summary>
    public static readonly Callbacks.OnValueTextRequested DefaultNumberValueTextRequest = StringUtils.GetTextForNumberBelow1000;

    private const int MostDots = 9;

    /// <summary>Shows the values below the label, and tells where a pointer is among them.</summary>
    public DotCollectionGraphic? dotGraphic;
    public ZuNavigableOptionPopout.Alignment popoutAlignment;

    /// <summary>Many values become a bar.</summary>
    public bool allowBarDisplay = true;
    public Graphic? LeftArrowGraphic, RightArrowGraphic;

    /// <summary>The label of the value.</summary>
    public SceneObject? optionItem;

    /// <summary>Clicks count only in here.</summary>
    public SceneObject? valueContainer;
    public ZuNavigable? navigable;

    /// <summary>Steps change the value wherever the control stands, and lead on only from the last one.</summary>
    public bool stepsBeforeMovingOn;

    [NotStored] private State _state;
    [NotStored] private ZuNavigableOptionPopout? _activePopout;
    [NotStored] private bool _hasLookedForPopout;

    private struct State
    {
        public Callbacks callbacks;
        public OptionItemInstance item;

        /// <summary>Where the pointer is, seen from the value: -1, 0 or 1.</summary>
        public int highlightedSide;

        /// <summary>What is shown, on its way to the choice.</summary>
        public ListDisplayPosition currentPosition;
        public int targetIndex;

        /// <summary>A number that is being typed.</summary>
        public string? currentTypedValue;
        public bool displayTypedValue;
    }

    public SelectionState NavigableState => CurrentSelectionState;

    public OptionItemInstance ItemInstance => _state.item;

    public IntRange ValueRange => _state.callbacks.onValueRangeRequested?.Invoke() ?? default;

    /// <summary>Not held within the range: a stored value may lie outside.</summary>
    public int TargetIndex
    {
        get => _state.targetIndex;
        set
        {
            if (Utils.UpdateValue(ref _state.targetIndex, value)) _state.callbacks.onValueChanged?.Invoke(value);
        }
    }

    public bool UseBarDisplay => allowBarDisplay && ValueRange.Length > MostDots;

    public bool CanSpawnPopout => _state.currentTypedValue == null && !UseBarDisplay;

    /// <summary>The list of its values while it is open.</summary>
    public ZuNavigableOptionPopout? ActivePopout
    {
        get
        {
            if (Utils.UpdateValue(ref _hasLookedForPopout, true)) _activePopout = FindPopout();
            return _activePopout.Alive();
        }
    }

    /// <summary>Without telling that the value has changed.</summary>
    public void SetCallbacksAndValue(int value, Callbacks callbacks)
    {
        if (callbacks.onValueTextRequested == DefaultNumberValueTextRequest) callbacks.onValueRequestedForText ??= DefaultNumberValueForString;
        _state.callbacks = callbacks with { onValueChanged = null };
        SetValueInstantly(value);
        SetDirty();
        _state.callbacks.onValueChanged = callbacks.onValueChanged;
    }

    public Callbacks GetCallbacks() => _state.callbacks;

    public ListDisplayPosition GetCurrentPosition() => _state.currentPosition;

    public string? GetValueText(int index) => _state.callbacks.onValueTextRequested?.Invoke(index);

    public void SetValueInstantly(int value)
    {
        TargetIndex = value;
        _state.currentPosition = value;
        UpdateItemPosition();
    }

    /// <summary>Goes on by so many values, to the end at most.</summary>
    public void ChangeOption(int direction, bool instant)
    {
        if (direction == 0) return;
        ApplyCurrentTypedValue();
        TargetIndex = IntRangeHelpers.ClampIndex(TargetIndex + direction, ValueRange);
        if (instant) _state.currentPosition = TargetIndex;
    }

    /// <summary>Asks for the text of the value again.</summary>
    public void SetDirty() => _state.item.index = null;

    public bool TogglePopout()
    {
        if (ActivePopout is { } popout) popout.Deactivate();
        else ActivatePopout();
        return true;
    }

    /// <summary>Opens the list of the values. Of two, it takes the other one.</summary>
    /// <returns>Whether either was possible.</returns>
    public bool ActivatePopout()
    {
        var range = ValueRange;
        if (UseBarDisplay || range.Length <= 1) return false;
        if (range.Length == 2)
        {
            TargetIndex = TargetIndex == range.min ? range.min + 1 : range.min;
            return true;
        }
        navigable.Alive()?.BecomeSelectedImmediate();
        ZuNavigableOptionPopout.ActivatePopout(
            this, BuildSettingsAsset.SkuSettings?.multiOptionPopoutTemplate.Alive()?.FindInDescendants<ZuNavigableOptionPopout>(inactiveToo: true));
        return true;
    }

    public void DeactivatePopout() => ActivePopout?.Deactivate();

    protected override void OnCreated() => navigable = navigable.Alive() ?? SceneObject.Get<ZuNavigable>();

    protected override void OnEnable()
    {
        base.OnEnable();
        UpdateItemPosition();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        ApplyCurrentTypedValue();
    }

    protected override void OnUpdate() => UpdateItemPosition();

    protected override void OnChildrenChanged() => _hasLookedForPopout = false;

    private ZuNavigableOptionPopout? FindPopout()
    {
        for (var i = Transform.ChildCount - 1; i >= 0; i--)
            if (Transform.GetChild(i).SceneObject.Get<ZuNavigableOptionPopout>() is { } popout) return popout;
        return null;
    }
}
