using Zelk.Benchmarks.Engine;
using Zelk.Input;
using Zelk.Scenes;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Benchmarks.UI;

/// <summary>
/// The frame of the whole game with one of the longest pages of the settings open and nobody touching it, without the track beside
/// it; and, to compare, with the first menu. On the page of looks a list is open whose title shows a note. A page may cost half a
/// millisecond and allocates nothing, and pictures of what does not move are not drawn again.
/// </summary>
[MemoryDiagnoser]
public class OpenSettings
{
    private double _now;

    [Params("MainMenuHome", "CustomisePicture", "CustomiseInputSettings", "CustomiseWheelSkin")]
    public string Screen { get; set; } = "";

    [GlobalSetup]
    public void Open()
    {
        StaticState.ResetAll();
        Clock.Use(() => _now);
        MainThread.Claim();
        Paths.Data = Directory.CreateTempSubdirectory("zelk-benchmark-").FullName;
        Window.OpenHeadless(CountingGraphics.Find);
        InputDevices.Add(new Keyboard());
        InputDevices.Add(new Mouse());
        InputDevices.Add(new Gamepad());
        SceneContent.Register();
        Game.Create();
        SceneContent.ShowStart();
        RunUntil(static () => GameStateManager.AllScenesLoadedAndActivated && GameStates.MainMenu.IsActive());
        ZuCustomiseMenu.Instance!.previewRenderer = null;
        KeyboardKey.IsKeyboardConnected = true;
        GameStates.FindRelativeToDeepestState(Screen).BecomeActive();
        RunUntil(() => GameStates.ActiveGameStateMatchesName(Screen) != null);
        for (var i = 0; i < 60; i++) AtRest();
        if (Screen == "CustomiseWheelSkin") OpenList();
        for (var i = 0; i < 900; i++) AtRest();
        AssertPicturesRest();
    }

    [GlobalCleanup]
    public void Close()
    {
        Game.Instance?.Shutdown();
        Directory.Delete(Paths.Data, recursive: true);
    }

    [Benchmark]
    public void AtRest()
    {
        _now += 1 / 60.0;
        FrameLoop.RunFrame();
    }

    private static void OpenList()
    {
        var menu = ZuCustomiseMenu.Instance!;
        menu.SceneObject.FindInDescendants<NoteSkinChangeHandler>()!.ToggleSeperateNoteSkins();
        var openers = new List<ZuDropdownPopoutOpener>();
        menu.SceneObject.GetAllInDescendants(openers);
        openers.Find(static opener => opener.Name == "NoteSkinUnlocks.TapA")!.OpenPopout();
    }

    private void AssertPicturesRest()
    {
        var isShown = SceneObjectsToRenderTexture.renderTexture != null;
        if (isShown != (Screen == "CustomiseWheelSkin")) throw new InvalidOperationException("The list does not show its note.");
        for (var i = 0; i < 60; i++)
        {
            AtRest();
            if (SceneObjectsToRenderTexture.IsDrawing) throw new InvalidOperationException("A note that does not move is drawn again.");
        }
    }

    private void RunUntil(Func<bool> condition)
    {
        for (var i = 0; !condition(); i++)
        {
            if (i > 20_000) throw new InvalidOperationException($"Stuck in {GameStates.Root?.GetDeepestActiveState()}.");
            AtRest();
            Thread.Sleep(1);
        }
    }
}
