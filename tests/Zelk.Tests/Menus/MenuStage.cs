/*
 * Builds menus on a test host without loading the whole game: settings and states first, then a
 * camera, input and the state manager, and last the menus themselves. The constructor opens the
 * world menu and settles, so a new stage can be used at once. Tests send input through Host or
 * Input and call Settle before they look at the result. Dispose ends the host, which everything
 * else here runs on.
 */
using Zelk.Scenes;
using Zelk.States;
using Zelk.Tests.Gameplay;
using Zelk.Tests.Input;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>A small game that consists of menus: a first one, options below it, a list of songs beside it, a question.</summary>
public sealed class MenuStage : IMenuHost, IDisposable
{
    /// <summary>
    /// Paths in the tree of states, split at the commas. The buttons and the storm test name their
    /// goals by the last part of a path.
    /// </summary>
    private const string States = "PlayingGameRoot,WorldMenu/MainMenu/MainMenuHome,WorldMenu/MainMenu/Options,WorldMenu/LevelSelect";

    private readonly InputRig _rig;

    /// <param name="isSeen">Draws every frame.</param>
    public MenuStage(bool isSeen = false)
    {
        Host = new TestHost();
        Window.OpenOffscreen(new Int2(1280, 720));
        GameLook.Load();
        GameTuning.Load().gameStateHierarchy = MakeStates();
        new TranslationSystem().InitSettings(GameLook.SettingsOf<TranslationSystemSettings>("TranslationSystem"));
        BuildSettingsAsset.SetInstance(ContentStore.Load<SceneObject>("settings", "BuildSettings")!.Get<BuildSettingsAsset>()!);
        // A second tree of its own, not the one given to the tuning, since each call makes new
        // objects.
        GameplayVariables.Instance.gameStateHierarchy = MakeStates();
        MenuPicture.AddFeatures();
        var eye = new SceneObject("Main Camera").Add<Camera>();
        (eye.NearClipPlane, eye.Background) = (0.02f, new Color(0.043f, 0.031f, 0.125f));
        eye.SceneObject.Add<MainCamera>();
        eye.Enabled = isSeen;
        _rig = new InputRig(new Dictionary<string, string?> { ["EnableMouseScrollWheel"] = "2" }, Host);
        GameStateManager.CreateInstance();
        BuildMenus();
        GameStates.WorldMenu.BecomeActive();
        GameStateManager.LoadingScenes = false;
        Settle();
    }

    public TestHost Host { get; }

    internal InputRig Input => _rig;

    public ZelkMenu Main { get; private set; } = null!;
    public ZelkMenu Options { get; private set; } = null!;
    internal SongMenu Songs { get; private set; } = null!;

    /// <summary>How often the player has answered yes.</summary>
    public int Answers { get; private set; }

    public static SceneObject? Selected => EventSystem.Current?.SelectedObject;

    /// <summary>
    /// The first two frames let the last input take effect; otherwise the old menu, still open,
    /// could pass for the new one. After that a menu must be fully in and have the input, with no
    /// menu in transition, and both input mapping and shortcuts must be allowed again.
    /// </summary>
    public void Settle()
    {
        Host.Step(2);
        Host.StepUntil(static () => GameStateManager.Instance!.CurrentMenu is { InputIsActive: true, InAmount: 1f } &&
            !ZelkMenu.AnyTransitioning(null) && InputMapping.IsEnabled && ZuNavigable.CanUseShortcut, 300);
    }

    /// <summary>
    /// No has an empty callback, so the action given here runs on yes alone.
    /// </summary>
    public static void Ask(Action yes) => ModalMessageDialog.Instance!.AddMessage(
        "Leave?", Strings.ExitGame, yes, Strings.UI_Yes, ModalMessageDialog.EmptyCallback, Strings.UI_No);

    public void Dispose() => Host.Dispose();

    private static SceneObject MakeStates()
    {
        var root = new SceneObject("States");
        foreach (var path in States.Split(','))
        {
            var at = root.Transform;
            // Reuses a child that is there and makes one that is missing, so the three paths that
            // begin with WorldMenu share one object of that name.
            foreach (var name in path.Split('/')) at = at.FindChild(name) ?? new SceneObject(name, at).Transform;
        }
        return root;
    }

    private void BuildMenus()
    {
        var main = MenuParts.MenuGroup(GameStateManager.GameState.MainMenu);
        Main = main.Menu<ZelkMenu>("Main");
        var buttons = Column(Main, 40f);
        buttons.Box("Play", 230f, 44f).Button("PlaySong").To("LevelSelect");
        buttons.Box("Options", 230f, 44f).Button("Help").To("Options");
        buttons.Box("Exit", 230f, 44f).Button("ExitGame").Does(() => Ask(() => Answers++));

        var options = MenuParts.MenuGroup(GameStateManager.GameState.Options);
        Options = options.Menu<ZelkMenu>("Options", "MainMenuHome");
        buttons = Column(Options, 400f);
        buttons.Box("First", 230f, 44f).Button("PlayLevel");
        buttons.Box("BackButton", 230f, 44f).Button("Cancel").To("MainMenuHome");

        var songs = MenuParts.MenuGroup(GameStateManager.GameState.LevelSelect);
        Songs = songs.Menu<SongMenu>("Songs", "MainMenuHome");
        Songs.Build();
        Column(Songs, 900f).Box("BackButton", 150f, 44f).Button("Cancel").To("MainMenuHome");
        // Initialised after all three groups have been built and filled with their buttons.
        foreach (var group in new[] { main, options, songs }) group.OnStartupInitialise();
    }

    /// <summary>
    /// Places the column at two thirds of x: 40 becomes about 27, and 900 becomes 600. An x above
    /// 800, here just the one beside the songs, gets a different navigation value.
    /// </summary>
    private static RectTransform Column(ZelkMenu menu, float x)
    {
        var column = menu.Box("Buttons", 230f, 300f, x * 2f / 3f, 0f, new Vector2(0f, 0.5f));
        column.Column(10f);
        column.Navigation(x > 800f ? 1 : 0);
        return column;
    }
}
