namespace Zelk.States;

/// <summary>
/// Owns the tree of states and runs it every frame: states, menus, input, the cover between them, and the moments at which
/// garbage may be collected.
/// </summary>
[UpdateIn(UpdateGroup.Root)]
public sealed partial class GameStateManager : Component
{
    private readonly Dictionary<GameState, ZelkMenuGroup> _menuGroups = [];
    private readonly List<IOverrideMenu> _overrideMenus = [];
    private ScreenTransitioner? _screenTransitioner;
    private int _menuFrame = -1, _overrideFrame = -1;
    private ZelkMenu? _menu, _override;

    static GameStateManager() => StaticState.OnReset(static () =>
    {
        RawInstance = null;
        GameScene = null;
        _lostSoundOnTheWay = false;
        PreviewedPlay = null;
        OnAllScenesActivated = null;
        (AllScenesLoadedAndActivated, AllScenesLoadedAndActivatedOnFrame, LoadingScenes) = (false, -1, true);
    });

    /// <summary>Once, when the game's scene has been switched on.</summary>
    public static event Action? OnAllScenesActivated;

    public static GameStateManager? RawInstance { get; private set; }

    public static GameStateManager? Instance => RawInstance.Alive();

    /// <summary>The play that a menu shows, while it shows one.</summary>
    public static Func<PlayState?>? PreviewedPlay { get; set; }

    /// <summary>Everything of the game that is seen, apart from this.</summary>
    public static SceneObject? GameScene { get; set; }

    /// <summary>The first scene still prepares the game.</summary>
    public static bool LoadingScenes { get; set; } = true;

    public static bool AllScenesLoadedAndActivated { get; private set; }

    public static int AllScenesLoadedAndActivatedOnFrame { get; private set; } = -1;

    public static int FramesSinceActivated => AllScenesLoadedAndActivated ? Clock.Frame - AllScenesLoadedAndActivatedOnFrame : -1;

    public ScreenTransitioner ScreenTransitioner => _screenTransitioner ??= MakeTransitioner();

    public EventSystem? EventSystem { get; private set; }

    /// <summary>Takes the input now; a dialog goes before the menus of the state.</summary>
    public ZelkMenu? CurrentMenu
    {
        get
        {
            if (Utils.UpdateValue(ref _menuFrame, Clock.Frame))
                _menu = CurrentOverrideMenu is { ShouldBeOpen: true } over ? over : GameStates.Root?.CurrentMenuGroup?.MenuWithInputFocus;
            return _menu.Alive();
        }
    }

    public ZelkMenu? CurrentOverrideMenu
    {
        get
        {
            if (!Utils.UpdateValue(ref _overrideFrame, Clock.Frame)) return _override.Alive();
            _override = null;
            foreach (var menu in _overrideMenus)
            {
                if (!menu.IsActive && menu is not Behaviour { IsActiveAndEnabled: true }) continue;
                _override = menu as ZelkMenu;
                break;
            }
            return _override;
        }
    }

    /// <summary>The kinds of menu groups. Each goes with the state of its name.</summary>
    public enum GameState
    {
        None = 0,
        Initializing = 1,
        MainMenu = 2,
        Options = 3,
        LevelSelect = 4,
        PlayingTrack = 5,
        PausedTrack = 6,
        LevelComplete = 7,
        CustomLevelSelect = 8,
        OnlineSelect = 9,
        WorldMenu = 10,
        Competition = 11,
        PracticeModePaused = 12,
        Achievements = 13,
        TrackUnlocksMenu = 14,
        ArcadeNameEntry = 20,
        ArcadeLeaderboard = 21,
        Root = 10000,
    }

    /// <summary>Once, when the game's content is there.</summary>
    public static void CreateInstance()
    {
        if (RawInstance.IsAlive() || GameplayVariables.Instance.gameStateHierarchy.Alive() is not { } hierarchy) return;
        RawInstance = new SceneObject("GameStateManager").Add<GameStateManager>();
        var root = SceneObject.Instantiate(hierarchy).GetOrAdd<RootGameState>();
        GameStates.Build(root);
        RawInstance.CreateOverrideMenus();
        PlayerServiceManager.CurrentActionSetFunc = CurrentActionSet;
    }

    public static void Shutdown()
    {
        DestroyNow(GameScene);
        DestroyNow(RawInstance.Alive()?.SceneObject);
        (GameScene, RawInstance) = (null, null);
    }

    public static ActionSets CurrentActionSet() =>
        GameStates.PlayingTrack.IsActive() || PreviewedPlay?.Invoke() is { AllowUserControl: true } ? ActionSets.Gameplay : ActionSets.Menu;

    public static States.GameState? GetGameStateForType(GameState type) => GameStates.Find(type.ToString());

    /// <returns>Whether there is such a state.</returns>
    public static bool OpenMenuExclusively(GameState type)
    {
        var state = GetGameStateForType(type);
        state.BecomeActive();
        return state != null;
    }

    public static void ChangeState(GameState type) => GetGameStateForType(type).BecomeActive();

    /// <summary>The first group of a kind goes with the state of that name, and is closed until the state is active.</summary>
    public States.GameState? RegisterMenuSystem(ZelkMenuGroup? group)
    {
        if (!group.IsAlive() || !_menuGroups.TryAdd(group.menuType, group)) return null;
        var state = GetGameStateForType(group.menuType);
        if (state != null) state.menuGroup = group;
        else Log.Error($"There is no state {group.menuType} for its menus.");
        group.CloseMenu(immediate: true);
        state?.SetupMenu();
        return state;
    }

    public void RegisterOverrideMenu(IOverrideMenu? menu)
    {
        if (menu == null) return;
        _overrideMenus.Add(menu);
        menu.CloseMenu(immediate: true);
    }

    /// <summary>Menus have opened or closed since somebody last asked.</summary>
    internal void ForgetCurrentMenus() => _menuFrame = _overrideFrame = -1;

    private void CreateOverrideMenus()
    {
        if (BuildSettingsAsset.Instance?.overrideMenuCanvas.Alive() is not { } template) return;
        if (SceneObject.Instantiate(template).FindInDescendants<ModalMessageDialog>(inactiveToo: true) is not { } dialog) return;
        ModalMessageDialog.AssignInstance(dialog);
        RegisterOverrideMenu(dialog);
    }

    private void CreateEventSystem()
    {
        EventSystem = EventSystem.Current ?? new SceneObject("EventSystem").Add<EventSystem>();
        EventSystem.SceneObject.GetOrAdd<ZuInputModule>();
    }

    private static ScreenTransitioner MakeTransitioner()
    {
        var template = BuildSettingsAsset.Instance?.letterboxAndTransitionerTemplate.Alive();
        var made = template == null ? null : SceneObject.Instantiate(template).FindInDescendants<ScreenTransitioner>(inactiveToo: true);
        return made ?? new SceneObject("Screen transitioner").Add<ScreenTransitioner>();
    }
}
