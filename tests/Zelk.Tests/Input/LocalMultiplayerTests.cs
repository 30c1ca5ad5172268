namespace Zelk.Tests.Input;

public class LocalMultiplayerTests
{
    [Fact]
    public void Each_player_has_the_controllers_with_their_number_and_one_of_them_drives_the_menus()
    {
        using var rig = new InputRig();
        var system = new LocalMultiplayerSystem();
        var first = rig.PlugInGamepad();
        var second = rig.PlugInGamepad();
        system.SetPlayers(2);
        system.UpdateInitialised();
        var player = system.ActivePlayers![1];
        Assert.Equal(("P2", 1), (player.DisplayName, player.GetSettingsProfile()));
        Assert.Same(second, ((EngineInputSystemController)Assert.Single(player.controllers)).Device);
        Assert.False(DrivesMenus(second));

        system.SetActiveMenuPlayer(player);
        Assert.Equal((1, 2), (LocalMultiplayerSystem.ActiveMenuPlayerIndex, LocalMultiplayerSystem.ActivePlayerCount));
        Assert.True(DrivesMenus(second));
        Assert.True(DrivesMenus(first));
        system.SetActiveMenuPlayer(null);
        Assert.False(DrivesMenus(second));

        static bool DrivesMenus(Gamepad pad) =>
            InputMapping.AllControllers.Exists(c => c is EngineInputSystemController { Device: var device } && device == pad);
    }
}
