using Zelk.Gameplay;
using Zelk.States;
using Zelk.Tests.Gameplay;
using Zelk.UI;
using Device = Zelk.Tests.Menus.MenuPlayer.Device;

namespace Zelk.Tests.Menus;

/// <summary>Somebody with one kind of device beats the drum with a key of their own.</summary>
public sealed class ControlsWayTests
{
    [Theory]
    [InlineData(Device.Keyboard)]
    [InlineData(Device.Gamepad)]
    [InlineData(Device.Mouse)]
    public void The_drum_gets_another_key_and_a_song_is_played_with_it(MenuPlayer.Device device)
    {
        using var game = new WholeGame();
        var player = MenuPlayer.With(device, game);
        game.Settle();
        player.Use(GameStateManager.Instance!.CurrentMenu!, "Settings");
        player.Use(ZuCustomiseMenu.Instance!, "Tab CustomiseInputSettings");
        player.Use(ZuCustomiseMenu.Instance!, "Add TapDrumButton", staysInMenus: false);
        game.Host.Step(30);
        Assert.True(ModalMessageDialog.Instance!.IsActive, "Nobody asks for a key.");
        var key = NewDrum(device, game);
        key.Press();
        game.Host.Step(2);
        key.Release();
        game.Settle();
        Assert.False(ModalMessageDialog.Instance.IsActive);
        player.Back(ZuCustomiseMenu.Instance!);

        player.Use(GameStateManager.Instance.CurrentMenu!, "Play", staysInMenus: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        var hand = MakeHand(device, game);
        var play = Track.PlayStates[0];
        for (var frame = 0; frame < 60 * 240 && !play.Completed; frame++)
        {
            hand.Act(play, play.CurrentTrackTick + TrackTick.OneSecond / 60, 1f / 60f);
            game.Host.Step();
        }
        Assert.Equal(PlayStateStatus.Success, play.playStateStatus);
    }

    private static ButtonControl NewDrum(MenuPlayer.Device device, WholeGame game) => device switch
    {
        Device.Keyboard => game.Host.Keyboard[KeyCode.L]!,
        Device.Mouse => game.Host.Mouse.Buttons[3],
        _ => InputDevices.All.OfType<Gamepad>().Single().North,
    };

    private static ScriptedPlayer MakeHand(MenuPlayer.Device device, WholeGame game) => device switch
    {
        Device.Keyboard => new ScriptedPlayer.WithKeyboard(game.Host) { DrumKey = KeyCode.L },
        Device.Mouse => new ScriptedPlayer.WithMouse(game.Host) { DrumButton = 3 },
        _ => new ScriptedPlayer.WithGamepad(InputDevices.All.OfType<Gamepad>().Single()) { DrumButton = InputDevices.All.OfType<Gamepad>().Single().North },
    };
}
