namespace Zelk.UI;

/// <summary>
/// A screen of the interface. It opens and closes with its group, over some frames; while it is on its way nobody can
/// press anything on it.
/// </summary>
public partial class ZelkMenu : Behaviour
{
    private const float InputFrom = 0.9f, Gone = 0.001f, OnTheWay = 0.25f;
    private static readonly List<ZelkMenu> AllActive = [];

    public NavigationType supportedNavigationType = NavigationType.AxisSubmitCancel;
    public NavigationAxis navigationAxis;

    /// <summary>The Cancel command leaves the menu too.</summary>
    public bool cancelDoublesAsExitOnThisMenu;

    /// <summary>The name of the state that leaving leads to.</summary>
    public string gameStateToChangeToOnExitPress = "";

    [NotStored] private ZelkCanvasEnabler? _canvasEnabler;

    static ZelkMenu() => StaticState.OnReset(AllActive.Clear);

    public enum NavigationType
    {
        None = 0,
        AxisSubmitCancel = 1,
    }

    public enum NavigationAxis
    {
        Vertical = 0,
        Horizontal = 1,
    }

    [field: NotStored] public ZelkMenuGroup? MenuGroup { get; set; }

    [field: NotStored] public bool ShouldBeOpen { get; private set; }

    /// <summary>0 closed, 1 fully open.</summary>
    [field: NotStored] public float InAmount { get; private set; }

    /// <summary>It presses its own exit at the end of the frame.</summary>
    [field: NotStored] public bool ShouldClose { get; set; }

    public float DesiredInAmount => ShouldBeOpen ? 1f : 0f;

    public virtual bool InputIsActive => InAmount > InputFrom && InputInFocus;

    public virtual bool InputInFocus
    {
        get
        {
            if (!ShouldBeOpen || GameStateManager.RawInstance.Alive() is not { } manager) return false;
            if (manager.ScreenTransitioner.IsTransitioning) return false;
            return manager.CurrentOverrideMenu is not { } over || over == this;
        }
    }

    /// <summary>Where a closed menu waits, in sizes of its parent.</summary>
    protected virtual Vector2 MenuTransitionAnchorOffset => new(0f, -1.5f);

    protected ZelkCanvasEnabler CanvasEnabler => _canvasEnabler ??= SceneObject.GetOrAdd<ZelkCanvasEnabler>();

    public static bool AnyTransitioning(ZelkMenu? except)
    {
        foreach (var menu in AllActive)
            if (menu != except && menu.InAmount is > 0f and < 1f) return true;
        return false;
    }

    /// <summary>Once a frame, for all menus.</summary>
    public static void UpdateInAmount()
    {
        const float KeptAtSixtieth = 0.8f, ClosingPerSecond = 0.3f;
        var kept = Numbers.Clamp01(MathF.Pow(KeptAtSixtieth, 60f * Clock.UnscaledDelta));
        for (var i = 0; i < AllActive.Count; i++)
        {
            var menu = AllActive[i];
            var (wanted, amount) = (menu.DesiredInAmount, menu.InAmount);
            if (amount > wanted) amount = Numbers.MoveTowards(amount, wanted, ClosingPerSecond * Clock.UnscaledDelta);
            amount = wanted + kept * (amount - wanted);
            menu.InAmount = MathF.Abs(amount - wanted) <= Gone ? wanted : amount;
            if (MathF.Abs(menu.InAmount - wanted) > OnTheWay) InputMapping.DisableInputTemporarily(2);
        }
    }

    public virtual void OpenMenu(bool immediate)
    {
        SceneObject.SetActive(true);
        CanvasEnabler.ShouldEnableCanvas = true;
        ShouldBeOpen = true;
        if (immediate) InAmount = 1f;
        UpdateAnimateInOut();
    }

    public virtual void CloseMenu(bool immediate)
    {
        ShouldBeOpen = false;
        if (!immediate) return;
        SceneObject.SetActive(false);
        CanvasEnabler.ShouldEnableCanvas = false;
        InAmount = 0f;
    }

    /// <summary>A dialog closes; any other menu leads to another state.</summary>
    public virtual void ExitButtonPressed()
    {
        if (!ShouldBeOpen) return;
        if (this is IOverrideMenu) CloseMenu(false);
        else (GameStates.Find(gameStateToChangeToOnExitPress) ?? GameStates.MainMenu).BecomeActive();
        if (SoundEffectAssets.Instance.Alive() is { } sounds) SoundEffectPlayer.Instance?.PlayOneShot(sounds.backSound);
    }

    protected virtual void UpdateAnimateInOut()
    {
        SceneObject.SetActive(ShouldBeOpen || InAmount > Gone);
        if (Transform is not RectTransform rect) return;
        var offset = MenuTransitionAnchorOffset * (1f - InAmount);
        (rect.AnchorMin, rect.AnchorMax) = (offset, Vector2.One + offset);
    }

    protected override void OnCreated() => CanvasEnabler.ShouldEnableCanvas = false;

    protected override void OnEnable() => AllActive.Add(this);

    protected override void OnDisable() => AllActive.Remove(this);

    protected override void OnUpdate() => UpdateAnimateInOut();

    protected override void OnLateUpdate()
    {
        if (!ShouldClose) return;
        ShouldClose = false;
        ExitButtonPressed();
    }
}
