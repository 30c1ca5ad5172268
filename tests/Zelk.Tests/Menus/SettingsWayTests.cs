using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;
using Device = Zelk.Tests.Menus.MenuPlayer.Device;

namespace Zelk.Tests.Menus;

/// <summary>Through all settings and back, with one kind of device: from the first menu, and from the pause of a play.</summary>
public sealed class SettingsWayTests
{
    [Theory]
    [InlineData(Device.Keyboard)]
    [InlineData(Device.Gamepad)]
    [InlineData(Device.Mouse)]
    public void Settings_change_in_the_menu_and_in_a_pause(Device device)
    {
        using var game = new WholeGame();
        var player = MenuPlayer.With(device, game);
        game.Settle();
        var settings = ZuCustomiseMenu.Instance!;

        player.Use(GameStateManager.Instance!.CurrentMenu!, "Settings");
        Assert.True(settings.InputIsActive);
        player.Use(settings, "Tab CustomiseCalibration");
        Assert.NotNull(GameStates.ActiveGameStateMatchesName("CustomiseCalibration"));
        player.Use(settings, "Tab CustomiseSettings");
        player.Use(settings, "NoFailMode");
        Assert.True(PlayerSettingsProfileStore.Instance!.NoFailMode!.GetBoolValue());
        player.Back(settings);
        Assert.True(GameStates.MainMenu.IsActive());

        player.Use(GameStateManager.Instance.CurrentMenu!, "Play");
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        game.Host.Step(60);
        player.Pause();
        game.Settle();
        player.Use(ZuSelectionListMenu.Instance!, "Settings");
        Assert.True(GameStates.PausedTrack.IsActive());
        player.Use(settings, "NoFailMode");
        Assert.False(PlayerSettingsProfileStore.Instance.NoFailMode!.GetBoolValue());
        player.Back(settings);
        player.Use(ZuSelectionListMenu.Instance!, "Continue");
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        var time = PlayState.Active!.GetMusicTime();
        game.StepUntil(() => PlayState.Active!.GetMusicTime() > time + 0.5);
    }
}
