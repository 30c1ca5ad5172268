/*
 * Follows a player who gives the drum a new key, through two games that share one kept directory.
 * In the first game the key is added through the menus and a whole song is played with it. The
 * second game starts from what the first one kept, plays again without touching the settings, then
 * resets the page and checks that the key no longer drums. NewDrum and MakeHand must name the same
 * key for each device, since one is bound and the other is played.
 */
using Zelk.Chart;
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
    public void The_drum_gets_another_key_which_plays_until_it_is_reset(MenuPlayer.Device device)
    {
        string kept;
        using (var game = new WholeGame())
        {
            var player = MenuPlayer.With(device, game);
            OpenControls(game, player);
            // The question takes the next press as the new key, so it has to be open before
            // NewDrum is pressed.
            player.Use(ZuCustomiseMenu.Instance!, "Add TapDrumButton", staysInMenus: false);
            game.Host.Step(30);
            Assert.True(ModalMessageDialog.Instance!.IsActive, "Nobody asks for a key.");
            Press(game, NewDrum(device, game));
            game.Settle();
            Assert.False(ModalMessageDialog.Instance.IsActive);
            player.Back(ZuCustomiseMenu.Instance!);
            player.Use(GameStateManager.Instance!.CurrentMenu!, "Play", staysInMenus: false);
            PlaySong(game, device);
            // Ends the first game and gives the directory that the second one loads. It is deleted
            // at the end of the test, so a failure before that leaves it on the disk.
            kept = game.EndAndKeep();
        }

        using (var game = new WholeGame(saved: kept))
        {
            var player = MenuPlayer.With(device, game);
            game.Settle();
            // The track is loaded directly, so the first song of this game is played before any
            // menu could change the binding.
            LoadIntoPlayingGameState.LoadTrack(
                TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
            PlaySong(game, device);
            GameStates.MainMenu.BecomeActive();
            game.StepUntil(static () => GameStates.MainMenu.IsActive());
            OpenControls(game, player);
            var bindings = ZuCustomiseMenu.Instance!.SceneObject.FindInDescendants<InteractiveInputBindingMenu>()!;
            // Only the mouse has to scroll, six times, before it can use Reset; the other devices
            // skip the loop because the condition is false at once.
            for (var i = 0; device == Device.Mouse && i < 6; i++) player.ScrollDown((RectTransform)bindings.Transform.Parent!);
            game.Host.Step(60);
            player.Use(ZuCustomiseMenu.Instance, "Reset");
            // The check runs while the key is down, since a released key would read false even if
            // it were still bound.
            Press(game, NewDrum(device, game), () => Assert.False(InputMapping.GetKey(ZelkCommands.TapDrumButton)));
        }
        Directory.Delete(kept, recursive: true);
    }

    private static void OpenControls(WholeGame game, MenuPlayer player)
    {
        game.Settle();
        player.Use(GameStateManager.Instance!.CurrentMenu!, "Settings");
        player.Use(ZuCustomiseMenu.Instance!, "Tab CustomiseInputSettings");
    }

    /// <summary>
    /// Holds the key for two frames, runs the check if there is one, then lets go and steps two
    /// more so that the release is seen as well.
    /// </summary>
    private static void Press(WholeGame game, ButtonControl key, Action? whileHeld = null)
    {
        key.Press();
        game.Host.Step(2);
        whileHeld?.Invoke();
        key.Release();
        game.Host.Step(2);
    }

    private static void PlaySong(WholeGame game, MenuPlayer.Device device)
    {
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        var hand = MakeHand(device, game);
        var play = Track.PlayStates[0];
        // Gives up after 60 × 240 = 14400 frames, four minutes at 60 frames a second. A song that
        // has not completed by then fails at the status check instead of hanging the test.
        for (var frame = 0; frame < 60 * 240 && !play.Completed; frame++)
        {
            // The hand is told the tick one frame ahead, because its input is only read in the
            // step that follows.
            hand.Act(play, play.CurrentTrackTick + TrackTick.OneSecond / 60, 1f / 60f);
            game.Host.Step();
        }
        Assert.Equal(PlayStateStatus.Success, play.playStateStatus);
        game.StepToResults();
        game.Settle();
    }

    /// <summary>
    /// Single throws unless exactly one gamepad is plugged in, so the gamepad case relies on
    /// MenuPlayer having added just one.
    /// </summary>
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
