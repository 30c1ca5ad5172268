/*
 * Builds a menu by hand in a headless window and measures what one frame of it costs. Open resets
 * the static state, puts a clock that reads _now in place, loads the settings, builds the menu and
 * then runs frames until it has settled. Both benchmarks go through Frame, which moves that clock
 * on, updates the services and runs the frame loop. The static state is shared by the whole
 * process, so Close resets it again.
 */
using Zelk.Gameplay;
using Zelk.Input;
using Zelk.Rendering;
using Zelk.Scenes;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Benchmarks.UI;

/// <summary>
/// The whole frame of a game that shows a menu of 24 buttons and a list of 1,000 songs, with input, states and drawing. At
/// rest half a millisecond is allowed, and no allocation.
/// </summary>
[MemoryDiagnoser]
public class OpenMenu
{
    private const double FrameTime = 1 / 60.0;
    /// <summary>
    /// Frame alone moves this on, by a sixtieth of a second, so the game sees the same step however
    /// long a measured frame really takes.
    /// </summary>
    private double _now = 10.0;
    private Songs _songs = null!;
    private PlayerServiceManager _manager = null!;

    [GlobalSetup]
    public void Open()
    {
        StaticState.ResetAll();
        Clock.Use(() => _now);
        Window.OpenHeadless(Engine.CountingGraphics.Find);
        SceneContent.Register();
        new GraphicsSystem().InitSettings(ContentStore.Load<GraphicsSystemSettings>("settings", "GraphicsSystem"));
        new ColorSystem().InitSettings(ContentStore.Load<ColorSystemSettings>("settings", "ColorSystem"));
        new FontAssetSystem().InitSettings(ContentStore.Load<FontAssetSystemSettings>("settings", "FontAssetSystem"));
        new TranslationSystem().InitSettings(ContentStore.Load<TranslationSystemSettings>("settings", "TranslationSystem"));
        BuildSettingsAsset.SetInstance(ContentStore.Load<SceneObject>("settings", "BuildSettings")!.Get<BuildSettingsAsset>()!);
        MenuPicture.AddFeatures();
        InputDevices.Add(new Keyboard());
        InputDevices.Add(new Mouse());
        InputDevices.Add(new Gamepad());
        _manager = new PlayerServiceManager();
        _manager.InitServices([typeof(MemoryProvider), typeof(KeyboardInputService), typeof(MouseInputService), typeof(EngineInputSystemService)]);
        new SceneObject("Main Camera", typeof(Camera), typeof(MainCamera));

        var states = new SceneObject("States");
        foreach (var name in new[] { "PlayingGameRoot", "WorldMenu" }) _ = new SceneObject(name, states.Transform);
        GameplayVariables.Instance.gameStateHierarchy = states;
        GameStateManager.CreateInstance();
        MakeMenu();
        GameStates.WorldMenu.BecomeActive();
        GameStateManager.LoadingScenes = false;
        // These are 3.3 seconds on the game's clock, and the 60 frames after the glyph atlas is
        // finished are one more, so that work done once on opening stays out of the measurement.
        for (var i = 0; i < 200; i++) Frame();
        GlyphAtlas.FinishNow();
        for (var i = 0; i < 60; i++) Frame();
        // Without this check a menu that failed to open would still be measured, and would look
        // cheap.
        if (_songs is not { InputIsActive: true } || EventSystem.Current?.SelectedObject == null) throw new InvalidOperationException("The menu is not open.");
    }

    [Benchmark]
    public void AtRest() => Frame();

    [Benchmark]
    public void ListScrolls()
    {
        // A new target is set only when the list has come to rest, so it travels the long way each
        // time: from 0 to 990, as 0 is not above 500, and from 990 back to 0.
        if (_songs.ActiveList.IsAtRest) _songs.ActiveList.targetPosition = _songs.ActiveList.targetPosition.index > 500 ? 0 : 990;
        Frame();
    }

    [GlobalCleanup]
    public void Close() => StaticState.ResetAll();

    private void Frame()
    {
        _now += FrameTime;
        _manager.UpdateServices();
        FrameLoop.RunFrame();
    }

    private void MakeMenu()
    {
        var group = MenuParts.MenuGroup(GameStateManager.GameState.WorldMenu);
        _songs = group.Menu<Songs>("Songs");
        var buttons = _songs.Box("Buttons", 230f, 400f, 40f, 0f, new Vector2(0f, 0.5f));
        buttons.Column(4f);
        buttons.Navigation();
        for (var i = 0; i < 24; i++) buttons.Box($"Button {i}", 200f, 16f).Button("PlaySong", 10f);
        _songs.Build();
        group.OnStartupInitialise();
    }

    private sealed record Song(string Title) : ISelectionListItem
    {
        public Texture2DAssetReference? DisplayTexture => null;
    }

    private sealed class Songs : ZuSelectionListMenuBase
    {
        public override SelectionList ActiveList { get; } = new();

        public void Build()
        {
            for (var i = 0; i < 1000; i++) ActiveList.items.Add(new Song($"Song {i}"));
            var display = this.Box("List", 400f, 400f, 200f).SceneObject.Add<ZuSelectionListDisplay>();
            (display.displayType, display.defaultHeight) = (ZuSelectionListDisplay.DisplayType.FillViewportDown, 40f);
            var row = display.Box("Row", 400f, 36f);
            row.ButtonGround().Fill("Text", 20f).Text("", 16f);
            display.templates = [row.SceneObject.Add<Row>()];
            // The row serves only as a template, so it is switched off once the display knows it
            // and does not show up as an entry itself.
            row.SceneObject.SetActive(false);
        }

        /// <summary>
        /// Nothing is left to create, since ActiveList is made together with the menu and Build
        /// fills it.
        /// </summary>
        protected override void CreateListIfNeeded()
        {
        }
    }

    private sealed class Row : ZuSelectionListItemDisplay
    {
        public override bool TemplateValidForItem(ItemWithContext item) => item.item is Song;

        /// <summary>
        /// The name must be the one that Build gives to Fill, or the text is not found.
        /// </summary>
        public override void Setup() => Transform.FindChild("Text")!.SceneObject.Get<CustomUIText>()!.Text = Item.item?.Title ?? "";
    }
}
