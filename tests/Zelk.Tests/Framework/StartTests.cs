/*
 * Boots the whole game on a test host and checks start-up, kept settings, live changes of
 * settings, allocation and the loading of scenes. xUnit makes a new instance for each test, so
 * each has its own host, disposed afterwards. Most tests go through Start, which registers the
 * content if need be, creates the game and steps the host until it is initialised; then they
 * change something, step again and shut the game down. Settings, scenes and the window are reached
 * through static members.
 */
using GameSystems.TrackPlayback;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Playback;
using Zelk.Scenes;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Framework;

public sealed class StartTests : IDisposable
{
    /// <summary>
    /// Start looks this key up in the content store, and registers the content only when nothing is
    /// found under it.
    /// </summary>
    private const string BuildSettings = "45c47f9b7e677ff8b95b9cd5b0434427";

    private readonly TestHost _host = new();
    /// <summary>
    /// Field initialisers run in order, so this is the path as it stands once the host is built;
    /// Dispose puts it back after the test.
    /// </summary>
    private readonly string _content = Paths.Content;

    public void Dispose()
    {
        Paths.Content = _content;
        _host.Dispose();
    }

    [Fact]
    public void The_game_starts_from_nothing_and_remembers_what_was_set()
    {
        var game = Start();
        // Whoever adds or removes a system has to change this number.
        Assert.Equal(27, game.Systems.Count);
        Assert.All(game.Systems, static system => Assert.True(system.IsInitialized, system.SystemName));
        Assert.Equal(2, GraphicsSettingsDataStore.Instance!.GraphicsLevel!.Value);
        PlayerSettingsData.Instance!.MusicVolume!.Value = 33;
        GraphicsSettingsDataStore.Instance.RenderScale!.Value = 75;
        game.Shutdown();

        // The second game runs on the same host, so the 33 and the 75 must come back from what the
        // first game left behind.
        game = Start();
        Assert.Equal(33, PlayerSettingsData.Instance!.MusicVolume!.Value);
        // The render scale is read only after this wait. The setting counts in percent, the
        // renderer in fractions: 75 becomes 0.75.
        _host.StepUntil(static () => SaveDataLoader.Instance!.HasLoadedVolume);
        Assert.Equal(0.75f, RenderSettings.RenderScale);
        game.Shutdown();
    }

    [Fact]
    public void Settings_take_effect_when_they_change()
    {
        var game = Start();
        _host.StepUntil(static () => SaveDataLoader.Instance!.HasLoadedVolume);
        var settings = PlayerSettingsData.Instance!;
        var mixer = SoundEffectAssets.Instance!.MixerSettings!;
        Assert.True(mixer.mainMixer!.GetFloat(mixer.sfxVolume, out var decibels));
        Assert.Equal(-12f, decibels);
        settings.MasterVolume!.Value = 0;
        // Only the first two pairs are usable: the later width is no number and the last height
        // has no value. The window must still become 1000 by 500, so bad arguments leave the
        // earlier ones standing.
        SaveDataLoader.ProcessCommandLineArguments(
            ["-screen-width", "1000", "-screen-height", "500", "-screen-width", "x", "-screen-height"]);
        GraphicsSettingsDataStore.Instance!.GraphicsLevel!.Value = 0;
        // Changes need not arrive at once, but they must have done so after eleven steps.
        _host.Step(11);
        Assert.Equal((0f, 0f), (TrackPlaybackSystem.Instance!.MusicVolume, TrackPlaybackSystem.Instance.SfxVolume));
        Assert.Equal(new Int2(1000, 500), Window.Size);
        Assert.Equal((0.6f, false), (RenderSettings.RenderScale, RenderSettings.PostProcessing));
        game.Shutdown();
    }

    [Fact]
    public void A_steady_frame_of_all_systems_allocates_nothing()
    {
        var game = Start();
        _host.StepUntil(static () => SaveDataLoader.Instance!.HasLoadedVolume);
        // These steps let work that is done only once finish first, so the hundred measured below
        // show the steady state.
        _host.Step(300);
        Assert.Equal(0, Allocation.OfSteady(() => _host.Step(100)));
        game.Shutdown();
    }

    [Fact]
    public void A_start_without_its_build_settings_says_what_is_missing()
    {
        _host.ExpectErrors();
        var lines = new List<string>();
        // Listens before the game is created, so that lines written during creation are caught
        // too.
        Log.Written += (_, text) => lines.Add(text);
        // The template is made by code, which is not told of here.
        Game.Create();
        // Start is no use here, as it waits for a state that this game must not reach. The log
        // line ends the wait instead.
        _host.StepWhileLoading(() => lines.Exists(static line => line.Contains("BuildSettingsSystem waits for the build settings")));
        Assert.Equal(Game.GameState.Initialising, Game.Instance!.State);
        Game.Instance.Shutdown();
    }

    [Fact]
    public void The_first_menu_comes_even_when_a_part_of_the_scene_is_missing()
    {
        _host.ExpectErrors();
        var game = Start();
        // Replaced after the start but before ShowStart, so the scene is built from a list whose
        // only entry cannot be found.
        BuildSettingsAsset.Instance!.sceneTemplates = [new SceneObjectPermanentReference { guid = "missing" }];
        SceneContent.ShowStart();
        _host.StepWhileLoading(static () => GameStates.WorldMenu.IsActive());
        game.Shutdown();
        Assert.Null(GameStateManager.GameScene);
    }

    [Fact]
    public void On_a_slow_machine_the_scene_wakes_in_parts_whatever_the_player_does_meanwhile()
    {
        _host.SecondsPerLook = 0.005;
        var game = Start();
        SceneContent.ShowStart();
        KeyCode[] keys = [KeyCode.Escape, KeyCode.Return, KeyCode.DownArrow];
        int frame = 1, waking = 0;
        // The condition also plays the player. Even frames give focus and press a key, odd ones
        // take focus away and release the same key, because the halving is in whole numbers:
        // frames 2 and 3 use Return, 4 and 5 DownArrow, 6 and 7 Escape.
        _host.StepWhileLoading(() =>
        {
            App.ReportFocus(++frame % 2 == 0);
            var key = keys[frame / 2 % keys.Length];
            if (App.HasFocus) _host.Keyboard.Press(key);
            else _host.Keyboard.Release(key);
            // Counts the checks at which the scene is already active but its menu is not. Fewer
            // than five would mean that it woke nearly at once.
            if (GameStateManager.GameScene is { ActiveSelf: true } && !GameStates.WorldMenu.IsActive()) waking++;
            return GameStateManager.AllScenesLoadedAndActivated;
        });
        Assert.InRange(waking, 5, 100);
        game.Shutdown();
    }

    [Fact]
    public void A_state_without_a_menu_is_named_and_the_game_has_none()
    {
        _host.ExpectErrors();
        var game = Start();
        var tuning = GameplayVariables.Instance;
        // Diary is added to a copy, so the hierarchy that was loaded stays as it was.
        tuning.gameStateHierarchy = SceneObject.Instantiate(tuning.gameStateHierarchy!);
        _ = new SceneObject("Diary", tuning.gameStateHierarchy.Transform.FindChild("WorldMenu"));
        SceneContent.ShowStart();
        _host.StepWhileLoading(static () => GameStates.WorldMenu.IsActive());
        Assert.Equal(["The state Diary has no menu."], _host.Errors);
        game.Shutdown();
    }

    private Game Start()
    {
        // A test may start the game twice, and the second start must not register the content
        // again.
        if (ContentStore.Find(BuildSettings) == null) SceneContent.Register();
        var game = Game.Create();
        // The second function lists the systems that are not yet initialised, which tells what the
        // wait hangs on.
        _host.StepWhileLoading(() => game.State == Game.GameState.Initialised,
            tell: () => string.Join(", ", game.Systems.Where(static s => !s.IsInitialized).Select(static s => s.SystemName)));
        return game;
    }
}
