/*
 * Checks who may drive the menus when several people share a screen. BuildStates puts up just the
 * game states a test needs, and the frame loop keeps them and LocalMultiplayerSystem up to date. A
 * test then makes a state active, steps a frame and looks at who is among
 * InputMapping.AllControllers.
 */
using Zelk.States;
using Zelk.UI;
using Zelk.XR;

namespace Zelk.Tests.Input;

public class LocalMultiplayerTests
{
    [Fact]
    public void Everybody_may_pause_and_drives_the_menu_until_the_song_goes_on()
    {
        using var rig = new InputRig();
        var system = new LocalMultiplayerSystem();
        FrameLoop.Add(FramePhase.Update, system.UpdateInitialised);
        BuildStates("LevelSelect", "PlayingTrack", "PausedTrack/PausedActually", "LevelComplete");
        var first = rig.PlugInGamepad();
        var second = rig.PlugInGamepad();

        // They are asked first who plays with what.
        Assert.False(system.EnterLevelSelectWhenPlayerCountReached(2));
        rig.Host.Step();
        // The players are there only after the frame that follows the request. Index 1 is the
        // second pad, shown as "P2".
        var player = system.ActivePlayers![1];
        Assert.Equal(("P2", 1, 2), (player.DisplayName, player.GetSettingsProfile(), LocalMultiplayerSystem.ActivePlayerCount));
        Assert.Same(second, ((EngineInputSystemController)Assert.Single(player.controllers)).Device);

        GameStates.PlayingTrack.BecomeActive();
        rig.Host.Step();
        Assert.False(DrivesMenus(second));
        second.Start.Press();
        rig.Host.Step();
        Assert.True(GameStates.PausedTrack.ShouldBeActive());
        // The menu belongs to player 1, who pressed Start, but the first pad can drive it as well.
        // When the song goes on, the menu has no player again.
        Assert.Equal(1, LocalMultiplayerSystem.ActiveMenuPlayerIndex);
        Assert.True(DrivesMenus(second));
        Assert.True(DrivesMenus(first));

        GameStates.PlayingTrack.BecomeActive();
        rig.Host.Step();
        Assert.Null(system.ActiveMenuPlayer);
        Assert.False(DrivesMenus(second));

        // A pad drives the menus if its controller is in AllControllers at this moment, so the
        // answer can change with each frame.
        static bool DrivesMenus(Gamepad pad) =>
            InputMapping.AllControllers.Exists(c => c is EngineInputSystemController { Device: var device } && device == pad);
    }

    [Fact]
    public void A_headset_that_is_put_on_ends_the_shared_screen()
    {
        using var rig = new InputRig();
        var system = new LocalMultiplayerSystem();
        system.Init(null);
        BuildStates("LevelSelect", "PlayingTrack");
        system.EnterLevelSelectWhenPlayerCountReached(3);
        Assert.True(LocalMultiplayerSystem.IsShared);
        new XRSystem().ChangeConnection(connected: true);
        // The connection ends the sharing at once: three players become one without a step.
        Assert.Equal(1, LocalMultiplayerSystem.ActivePlayerCount);
    }

    /// <summary>
    /// A slash nests states: "PausedTrack/PausedActually" makes a child within PausedTrack. Each
    /// path starts at the root again, so two paths with the same first name would make two objects.
    /// The check for changes runs once here and then in the Latest phase of each frame.
    /// </summary>
    private static void BuildStates(params string[] paths)
    {
        var root = new SceneObject("Root").Add<RootGameState>();
        foreach (var path in paths)
        {
            var at = root.Transform;
            foreach (var name in path.Split('/')) at = new SceneObject(name, at).Transform;
        }
        GameStates.Build(root);
        root.CheckIsActiveChangedOnAllChildren();
        FrameLoop.Add(FramePhase.Latest, root.CheckIsActiveChangedOnAllChildren);
    }
}
