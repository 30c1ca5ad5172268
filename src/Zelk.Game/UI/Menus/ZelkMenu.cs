namespace Zelk.UI;

/// <summary>
/// A screen that opens and closes with a state of the game. It keeps its canvas on while it is there, and never leaves
/// somebody without a mouse with nothing selected.
/// </summary>
[UpdateIn(UpdateGroup.Menus)]
public partial class ZelkMenu : Behaviour
{
    private static readonly List<ZelkMenu> s_allActiveZelkMenus = [];

    public NavigationType supportedNavigationType = NavigationType.AxisSubmitCancel;
    public NavigationAxis navigationAxis;

    /// <summary>Cancel leaves the menu, as Exit does.</summary>
    public bool cancelDoublesAsExitOnThisMenu;

    /// <summary>Where leaving leads to, by name; without one, to the main menu.</summary>
    public string? gameStateToChangeToOnExitPress;
    public NavigableGroupHighlight[] navigableGroupHighlights = [];

    /// <summary>Leaves the menu in its next late update.</summary>
    [NotStored] public bool ShouldClose;

    private readonly List<ZuNavigableGroup.Group> _navigableGroups = [];
    [NotStored] private ZelkCanvasEnabler? _canvasEnabler;

    static ZelkMenu() => StaticState.OnReset(static () =>
    {
        s_allActiveZelkMenus.Clear();
        LastHadSelectionAtTime = 0f;
    });

    public enum NavigationType
    {
        /// <summary>Nothing in it is ever selected by itself.</summary>
        None = 0,
        AxisSubmitCancel = 1,
    }

    /// <summary>Where a device leads that only knows to and fro.</summary>
    public enum NavigationAxis
    {
        Vertical = 0,
        Horizontal = 1,
    }

    [field: NotStored] public NavigationType CurrentNavigationType { get; private set; }

    [field: NotStored]
    public bool ShouldBeOpen
    {
        get;
        protected set
        {
            if (Utils.UpdateValue(ref field, value)) GameStateManager.Instance?.ForgetCurrentMenus();
        }
    }

    /// <summary>From 0, closed, to 1, open.</summary>
    [field: NotStored] public float InAmount { get; protected set; }

    [field: NotStored] public ZelkMenuGroup? MenuGroup { get; internal set; }

    [field: NotStored] public ZuNavigableGroup.Group? ActiveNavigableGroup { get; private set; }

    [field: NotStored] public ZuNavigable? LastSelectedNavigable { get; private set; }

    public RectTransform RectT => (RectTransform)Transform;

    public float DesiredInAmount => ShouldBeOpen ? 1f : 0f;

    /// <summary>By their order.</summary>
    public List<ZuNavigableGroup.Group> Groups => _navigableGroups;

    public ZuNavigableGroup.Group? DefaultNavigableGroup => GetGroupForId(0, createIfNotThere: false) ?? _navigableGroups.GetElementOrDefault(0);

    /// <summary>How far away it stands while it is closed, in sizes of its parent.</summary>
    protected virtual Vector2 MenuTransitionAnchorOffset => new(0f, -1.5f);

    protected ZelkCanvasEnabler CanvasEnabler => _canvasEnabler ??= SceneObject.GetOrAdd<ZelkCanvasEnabler>();

    /// <summary>Another menu than this is on its way.</summary>
    public static bool AnyTransitioning(ZelkMenu? exclude)
    {
        foreach (var menu in s_allActiveZelkMenus)
            if (menu != exclude && menu.InAmount is > 0f and < 1f) return true;
        return false;
    }

    public ZuNavigableGroup.Group? GetGroupForId(int order, bool createIfNotThere)
    {
        foreach (var known in _navigableGroups)
            if (known.Order == order) return known;
        if (!createIfNotThere) return null;
        var group = new ZuNavigableGroup.Group(this, order);
        var at = _navigableGroups.FindIndex(other => other.Order > order);
        _navigableGroups.Insert(at < 0 ? _navigableGroups.Count : at, group);
        for (var i = 0; i < _navigableGroups.Count; i++) _navigableGroups[i].Index = i;
        return group;
    }

    public virtual void OpenMenu(bool immediate)
    {
        ActiveNavigableGroup = DefaultNavigableGroup;
        SceneObject.SetActiveIfNeeded(true);
        CanvasEnabler.ShouldEnableCanvas = true;
        ShouldBeOpen = true;
        if (immediate) InAmount = 1f;
        UpdateAnimateInOut();
    }

    public virtual void CloseMenu(bool immediate)
    {
        ShouldBeOpen = false;
        if (immediate)
        {
            SceneObject.SetActiveIfNeeded(false);
            CanvasEnabler.ShouldEnableCanvas = false;
            InAmount = 0f;
        }
        if (UIUtils.SelectedObject is { } selected && selected.Transform.IsChildOf(Transform)) UIUtils.SelectedObject = null;
        ZuInputModule.Instance.Alive()?.EndAllActiveDrags();
    }

    /// <summary>What Exit does: closes a menu that lies over others, and leads from all others to where they say.</summary>
    public virtual void ExitButtonPressed()
    {
        if (DesiredInAmount == 0f) return;
        if (this is IOverrideMenu) CloseMenu(false);
        else (GameStates.Find(gameStateToChangeToOnExitPress ?? "") ?? GameStates.MainMenu).BecomeActive();
        SoundEffectAssets.Instance?.backSound.Play();
    }

    protected override void OnCreated()
    {
        CanvasEnabler.ShouldEnableCanvas = false;
        ColorHighlights();
    }

    protected override void OnEnable()
    {
        s_allActiveZelkMenus.Add(this);
        _lastSelectedSceneObject = null;
        ActiveNavigableGroup = null;
        foreach (var group in _navigableGroups) group.LastSelectedChild = null;
    }

    protected override void OnDisable() => s_allActiveZelkMenus.Remove(this);

    protected override void OnUpdate()
    {
        UpdateNavigableGroupHighlight();
        if (InputIsActive) UpdateInputChecks();
        UpdateAnimateInOut();
        UpdateInputSelection();
    }

    protected override void OnLateUpdate()
    {
        if (!ShouldClose) return;
        ShouldClose = false;
        ExitButtonPressed();
    }
}
