/*
 * Starts a game for two with gamepads and follows who owns which device, from the dialog into the
 * song. The dialog lets the game go on only while both players have something to play with. Its
 * result is checked twice: in the controllers of the active players, and in the track by pressing
 * a button on each device and asking whose drum is held. The local functions at the end do the
 * pressing, tilting and looking up.
 */
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Two players, a keyboard and two gamepads.</summary>
public sealed class DeviceAssignmentTests
{
    [Fact]
    public void The_game_goes_on_once_both_have_a_device()
    {
        using var game = new WholeGame(new Int2(800, 450));
        // Both pads are there before the game settles, whereas the third one comes only after the
        // choices are made.
        var (first, second) = (PlugIn(), PlugIn());
        game.Settle();
        Scene.Find<ZuMainMenu>()!.StartWithPlayerCount(2);
        game.Settle();
        Assert.True(GameStates.MainMenu.IsActive(), "They choose a song before they know who plays with what.");
        var dialog = ModalMessageDialog.Instance!;
        // Both buttons stay down while the picture is kept, so it shows the dialog with the second
        // pad in use.
        second.North.Press();
        second.West.Press();
        game.Host.Step(2);
        Picture.Keep("devices of two players");
        second.North.Release();
        second.West.Release();
        game.Settle();
        Assert.True(dialog.affirmativeButton!.SceneObject.ActiveSelf);

        // The second player's gamepad moves its own choice, wherever the first player is.
        Tilt(second, -1f);
        // The tilt to the left takes the second pad away from its player, which hides the button;
        // the tilt to the right gives it back.
        Assert.False(dialog.affirmativeButton.SceneObject.ActiveSelf, "The second player has nothing to play with.");
        Tilt(second, 1f);
        Assert.True(dialog.affirmativeButton.SceneObject.ActiveSelf);

        // One that comes late belongs to nobody: everybody has something.
        var third = PlugIn();
        game.Host.Step(4);
        dialog.affirmativeButton.Clicked.Invoke();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        var players = LocalMultiplayerSystem.Instance!.ActivePlayers!;
        // Player 0 must have only the first pad and player 1 only the second, so a third pad or a
        // keyboard in either list fails here.
        Assert.Equal([Find(first)], players[0].controllers);
        Assert.Equal([Find(second)], players[1].controllers);

        LoadIntoPlayingGameState.LoadTrack(
            TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        // The first press only skips the flight to the track.
        _ = WhoDrums(first.East);
        game.Host.Step(20);
        // Neither the late pad nor the keyboard was given to a player, so pressing them must move
        // no drum at all.
        Assert.Empty(WhoDrums(third.East));
        Assert.Equal([1], WhoDrums(second.East));
        Assert.Equal([0], WhoDrums(first.East));
        Assert.Empty(WhoDrums(game.Host.Keyboard[KeyCode.F]!));

        // Holds the button for one frame and collects the indexes of the players whose input of
        // that frame holds the drum, so [1] means the second player alone. The button is released
        // and another frame stepped before returning, so that one call does not leak into the
        // next.
        int[] WhoDrums(ButtonControl button)
        {
            button.Press();
            game.Host.Step();
            int[] players = [.. Track.PlayStates.Where(static play => play.wheelState.currentInputFrame.state.holdingDrum)
                .Select(static play => play.playerIndex)];
            button.Release();
            game.Host.Step();
            return players;
        }

        // The stick goes back to the middle and rests there for three frames, so that the next
        // tilt is a movement of its own.
        void Tilt(Gamepad pad, float way)
        {
            pad.LeftStick.Report(new Vector2(way, 0f));
            game.Host.Step(3);
            pad.LeftStick.Report(Vector2.Zero);
            game.Host.Step(3);
        }

        static Gamepad PlugIn()
        {
            var pad = new Gamepad();
            InputDevices.Add(pad);
            return pad;
        }

        // Goes from the pad to the controller the game wraps around it, because players hold
        // controllers and not devices. It throws if the pad has no controller or more than one.
        static IGameController Find(Gamepad pad) =>
            PlayerServiceManager.Instance!.GetAllGameControllers().Single(c => c is EngineInputSystemController { Device: var device } && device == pad);
    }
}
