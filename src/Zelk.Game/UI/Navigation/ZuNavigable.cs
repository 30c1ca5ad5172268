namespace Zelk.UI;

/// <summary>
/// Stands beside each control that keys, sticks and wheels can reach. It belongs to the group above it; where a step
/// leads from it is found by where things are on the screen.
/// </summary>
[UpdateIn(UpdateGroup.Controls)]
public partial class ZuNavigable : Behaviour,
    IMoveHandler, IPointerEnterHandler, IPointerMoveHandler, ISelectHandler
{
    /// <summary>How many more times the menu may open before this button is forgotten as the way that the player went.</summary>
    private const int RememberedForOpenings = 2;
    private const int UsualPadding = 15, MorePadding = 10;

    private static readonly int SelectedHash = Brenko.Engine.Animator.Hash("Selected");
    private static readonly int ExpandedHash = Brenko.Engine.Animator.Hash("Expanded");
    private static readonly int VisibleHash = Brenko.Engine.Animator.Hash("Visible");

    /// <summary>On a large interface: more room above and below; negative for the usual amount.</summary>
    public int scaledUIPadding = -1;
    public bool selectOnHover = true;
    public bool forceExpanded, forceDisplayAsSelected;
    public bool expandWithSelection = true;
    public bool navigable = true;

    /// <summary>A group may begin with it.</summary>
    public bool canBeDefaultNavigable = true;

    /// <summary>Sounds by name, in place of the usual ones.</summary>
    public string? submitSoundOverride, selectSoundOverride;

    /// <summary>Steps from other groups do not lead here.</summary>
    public bool disableHorizontalNavigabilityFromDifferentGroup, disableVerticalNavigabilityFromDifferentGroup;

    [Stored] private bool _visible = true;
    [NotStored] private ParentComponentGetter<ZuNavigableGroup> _parentGroupComponent;
    [NotStored] private ZuNavigableGroup.Group? _navigableGroup;
    [NotStored] private AnimatorCache? _animatorCache;
    [NotStored] private Selectable? _selectable;

    /// <summary>Above 0 after it has led to another screen: whoever comes back begins here.</summary>
    [field: NotStored] public int WasUsedToChangeGameState { get; private set; }

    /// <summary>Takes the selection in its next update.</summary>
    [field: NotStored] public bool WantedToBecomeSeleceted { get; private set; }

    public Selectable? Selectable => _selectable ??= SceneObject.Get<Selectable>();

    public RectTransform RectTransform => (RectTransform)Transform;

    public ZuNavigableGroup.Group? Group => _navigableGroup;

    public AnimatorCache Animator => _animatorCache ??= new AnimatorCache(this);

    public bool IsSelected => EventSystem.Current is { } system && system.SelectedObject == SceneObject;

    public bool Visible
    {
        get => _visible;
        set
        {
            if (Utils.UpdateValue(ref _visible, value)) Animator.SetBoolIfNeeded(VisibleHash, value);
        }
    }

    public bool DisplayAsSelected =>
        forceDisplayAsSelected || IsSelected ||
        Selectable is INavigableSelectable { NavigableState: SelectionState.Pressed };

    public bool DisplayAsExpanded =>
        forceExpanded || (expandWithSelection && DisplayAsSelected) || Selectable is INavigableSelectable { ForceExpandNavigable: true };

    public void BecomeSelected() => WantedToBecomeSeleceted = true;

    /// <summary>At once, unless nothing can be selected right now: then in its next update.</summary>
    public void BecomeSelectedImmediate()
    {
        var system = EventSystem.Current;
        if (system is null or { AlreadySelecting: true } || !IsActiveAndEnabled) WantedToBecomeSeleceted = true;
        system?.SetSelectedObject(SceneObject);
    }

    internal void ForgetUse() => WasUsedToChangeGameState = 0;

    public void Deselect()
    {
        if (IsSelected) EventSystem.Current!.SetSelectedObject(null);
    }

    /// <param name="isOnEnable">Without the way there.</param>
    public void UpdateAnimators(bool isOnEnable)
    {
        Animator.SetBoolIfNeeded(SelectedHash, DisplayAsSelected, isOnEnable);
        Animator.SetBoolIfNeeded(ExpandedHash, DisplayAsExpanded, isOnEnable);
        Animator.SetBoolIfNeeded(VisibleHash, _visible, isOnEnable);
        UpdateGlyph(isOnEnable);
    }

    protected override void OnCreated()
    {
        if (Selectable is { } selectable)
        {
            // Where steps and presses lead is decided here.
            selectable.SelectOnLeft = selectable.SelectOnUp = selectable.SelectOnRight = selectable.SelectOnDown = null;
            if (selectable is not InputField) selectable.SelectsOnPress = false;
            if (selectable is Button button) button.Clicked.Add(OnClicked);
        }
        var animator = Animator;
        animator.UseUnscaledTime = true;
    }

    protected override void OnStart() => AddPaddingForScaledUI();

    protected override void OnEnable()
    {
        UpdateNavigableGroupRegistration();
        if (WasUsedToChangeGameState > 0) WasUsedToChangeGameState--;
        UpdateAnimators(true);
    }

    protected override void OnDisable()
    {
        WantedToBecomeSeleceted = false;
        UpdateNavigableGroupRegistration();
    }

    protected override void OnUpdate()
    {
        if (WantedToBecomeSeleceted)
        {
            WantedToBecomeSeleceted = false;
            EventSystem.Current?.SetSelectedObject(SceneObject);
        }
        UpdateAnimators(false);
    }

    private void OnClicked()
    {
        SoundEffectAssets.Instance?.forwardSound.Play(submitSoundOverride);
        if (Selectable is Button button && button.Clicked.HasListener(GameStateButton.MethodName))
            WasUsedToChangeGameState = RememberedForOpenings;
    }

    private void UpdateNavigableGroupRegistration()
    {
        var wanted = IsActiveAndEnabled ? _parentGroupComponent.GetValue(this)?.group : null;
        if (wanted == _navigableGroup) return;
        _navigableGroup?.UnregisterNavigable(this);
        _navigableGroup = wanted;
        wanted?.RegisterNavigable(this);
    }

    private void AddPaddingForScaledUI()
    {
        if (!ZelkGame.ScaleUI || scaledUIPadding == 0 || SceneObject.Get<VerticalLayoutGroup>() is not { } layout ||
            layout.Padding is not { top: UsualPadding, bottom: UsualPadding } padding) return;
        var more = scaledUIPadding < 0 ? MorePadding : scaledUIPadding;
        layout.Padding = new Margins(padding.left, padding.right, padding.top + more, padding.bottom + more);
        // The value beside the name stays in the middle of the taller row.
        if (SceneObject.Get<ZuNavigableOptionMultiChoice>()?.optionItem.Alive()?.Transform.Parent is RectTransform values)
            values.AnchoredPosition -= new Vector2(0f, more);
    }
}
