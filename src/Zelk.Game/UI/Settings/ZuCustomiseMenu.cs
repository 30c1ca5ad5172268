namespace Zelk.UI;

/// <summary>
/// The screen for all settings, with a track beside them that shows what each one does. Its pages are the states below
/// "CustomiseMenu", which stands in the tree once for the menus and once for the pause of a play.
/// </summary>
public sealed partial class ZuCustomiseMenu : ZuSelectionListMenuBase, IStartupInitialiseHandler
{
    /// <summary>Also says whose looks they are, where several share the screen.</summary>
    public TranslatedText? skinsTabLabel;
    public TranslatedText? averageAccuracyText;
    public SceneObject? averageAccuracyContainer;

    /// <summary>Gives the preview to the player, and takes it back.</summary>
    public ZuNavigable? activatePracticeButton;
    public TrackPreviewRawImage? previewRenderer;

    /// <summary>From the settings, at 0 s, to the preview alone, at 1 s.</summary>
    public TimelinePlayer? practiceModeTimeline;

    [NotStored] private SelectionList? _selectionList;
    [NotStored] private (int PlayerCount, int Player, int Texts)? _knownPlayerState;

    static ZuCustomiseMenu() => StaticState.OnReset(static () => Instance = null);

    public static class StateNames
    {
        public const string CustomiseMenu = "CustomiseMenu";
        public const string CustomiseSettings = "CustomiseSettings";
        public const string CustomiseCalibration = "CustomiseCalibration";
        public const string CustomiseInputSettings = "CustomiseInputSettings";
        public const string CustomiseXRSettingsContainer = "CustomiseXRSettingsContainer";
        public const string CustomiseWheelSkin = "CustomiseWheelSkin";
    }

    public static ZuCustomiseMenu? Instance { get => field.Alive(); private set; }

    /// <summary>One of the active states belongs to it.</summary>
    public static bool ShouldCustomiseMenuBeActive
    {
        get
        {
            for (var state = GameStates.GetActiveChild(GameStates.Root); state != null; state = GameStates.GetActiveChild(state))
                if (state.StateName.EndsWith(StateNames.CustomiseMenu, StringComparison.Ordinal)) return true;
            return false;
        }
    }

    /// <summary>Where the way out leads.</summary>
    [field: NotStored] public GameState? LastGameStateNotCustomise { get; private set; }

    public override SelectionList? ActiveList => _selectionList;

    /// <summary>Once, when the scene is set up.</summary>
    public void OnStartupInitialise()
    {
        Instance = this;
        if (GameStates.AllNamedGameStates.TryGetValue(StateNames.CustomiseMenu, out var places))
            foreach (var place in places) BelongTo(place);
        GameState.OnAnyStateChanged += OnGameStateChange;
        (activatePracticeButton?.Selectable as Button).RegisterOnClick(ActivatePreviewUserControl);
        averageAccuracyContainer.Alive()?.SetActive(false);
        ZuNavigableOptionMultiChoice_IntValue.SetupProfilerChangeCallbacks();
        // Any set may be chosen here.
        ColorValueWrapper.LoadColors(ColorSystem.MostColorProfiles - 1);
    }

    /// <summary>The states that it stands below close their menus when they like, but another one may want it.</summary>
    public override void CloseMenu(bool immediate)
    {
        if (immediate || !ShouldCustomiseMenuBeActive) base.CloseMenu(immediate);
    }

    public override void ExitButtonPressed()
    {
        ZuNavigable.UsedShortcut();
        if (ZuPopoutControlHandler.ActivePopoutHandler is { } handler)
        {
            var hadNavigables = ZuPopoutControlHandler.ActivePopoutHasNavigables;
            handler.DisableActivePopout();
            if (hadNavigables) return;
        }
        if (PreviewHasUserControl)
        {
            PreviewHasUserControl = false;
            DefaultNavigableGroup?.GetDefaultNavigable()?.BecomeSelected();
            return;
        }
        SoundEffectAssets.Instance?.backSound.Play();
        if (!GoBackToConfigDefinedState()) LastGameStateNotCustomise.BecomeActive();
    }

    /// <summary>Whoever presses the tab again hands the page on to the next player.</summary>
    public void CycleActiveMenuPlayerIfAlreadyOnSkinsTab()
    {
        if (!LocalMultiplayerSystem.IsShared || !GameStates.FindRelativeToDeepestState(StateNames.CustomiseWheelSkin).IsActive()) return;
        var players = LocalMultiplayerSystem.Instance!.ActivePlayers!;
        LocalMultiplayerSystem.Instance.SetActiveMenuPlayer(players[(LocalMultiplayerSystem.ActiveMenuPlayerIndex + 1) % players.Count]);
    }

    protected override void CreateListIfNeeded() => _selectionList ??= new SelectionList();

    protected override void OnUpdate()
    {
        NamePlayer();
        UpdatePreview();
        UpdatePreviewControl();
        base.OnUpdate();
        UpdatePracticeTimeline();
    }

    protected override void OnDestroy() => GameState.OnAnyStateChanged -= OnGameStateChange;

    private void BelongTo(GameState place)
    {
        var group = new SceneObject("Settings", Transform.Parent).Add<ZelkMenuGroup>();
        (group.menus, place.menuGroup, MenuGroup) = ([this], group, group);
        place.OnActiveChanged += isActive =>
        {
            if (isActive) ChooseValidTab(place);
        };
    }

    private void OnGameStateChange(GameState newState)
    {
        var isWithin = false;
        foreach (var state in newState.GetAllStatesGoingUp()) isWithin |= state.IsNamed(StateNames.CustomiseMenu);
        if (isWithin && PreviewHasUserControl) PreviewHasUserControl = false;
        // The flight into a song passes by itself, and without the song it leads nowhere.
        var place = newState == GameStates.LaunchToGameTransition ? GameStates.LevelSelect : newState;
        if (!isWithin && !LastGameStateNotCustomise.IsChildOfOrThis(place)) LastGameStateNotCustomise = place;
        SetShouldBeOpen(ShouldCustomiseMenuBeActive, instantly: false);
        NamePlayer();
    }

    private void NamePlayer()
    {
        var state = (LocalMultiplayerSystem.ActivePlayerCount, LocalMultiplayerSystem.ActiveMenuPlayerIndex, TranslationSystem.GenerationId);
        if (!Utils.UpdateValue(ref _knownPlayerState, state) || !skinsTabLabel.IsAlive()) return;
        skinsTabLabel.TextToAppend = LocalMultiplayerSystem.IsShared ? $": {Strings.GetMPPlayer(state.ActiveMenuPlayerIndex)?.Translation}" : "";
    }

    /// <summary>Pages within a page say themselves where back leads.</summary>
    private static bool GoBackToConfigDefinedState()
    {
        foreach (var state in (GameStates.Root?.GetDeepestActiveState()).GetAllStatesGoingUp())
        {
            if (state.IsNamed(StateNames.CustomiseMenu)) return false;
            if (GameStates.FindRelativeToDeepestState(state.Config.BackGoesToState) is not { } back) continue;
            back.BecomeActive();
            return true;
        }
        return false;
    }
}
