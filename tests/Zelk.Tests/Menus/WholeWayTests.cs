/*
 * Takes a whole game through its states, by the input of a device or by calls, and checks where it
 * arrives. One test goes through the first lesson, a song, its results and back to the question
 * before the end. The others look at the flight into a play: how long it is seen, what it shows
 * with motion off, and what becomes of the song that loads meanwhile. Something is set off, and
 * StepUntil then waits for the state that follows, because no change of state is there at once.
 */
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;
using Device = Zelk.Tests.Menus.MenuPlayer.Device;

namespace Zelk.Tests.Menus;

/// <summary>From the game's name to a song, its results and back, with one kind of device.</summary>
public sealed class WholeWayTests
{
    [Theory]
    [InlineData(Device.Keyboard)]
    [InlineData(Device.Gamepad)]
    [InlineData(Device.Mouse)]
    public void Nobody_needs_a_second_device(MenuPlayer.Device device)
    {
        using var game = new WholeGame();
        var player = MenuPlayer.With(device, game);
        var songs = ZuSelectionListMenu.Instance!;
        game.Settle();

        // The first press of "play" is the first lesson.
        player.Use(GameStateManager.Instance!.CurrentMenu!, "Play");
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        game.Host.Step(60);
        // The lesson is left through the pause, not played to its end.
        player.Pause();
        game.Settle();
        player.Use(songs, "Songs");
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        player.Agree(game);

        songs.ScrollToTrack(Zelk.Chart.TrackListSystem.PrimaryTrackList!.Handles[0]);
        game.Host.Step(60);
        player.Use(songs, "Play");
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        game.Host.Step(60);
        // Ends the song by a call, since only the way through the menus is tested here and not the
        // playing.
        Track.CompleteSong();
        game.StepToResults();
        game.Settle();
        player.Agree(game);
        player.Use(songs, "BackButton");
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        player.Back(songs);
        game.StepUntil(static () => GameStates.MainMenu.IsActive());
        game.Settle();
        player.Use(GameStateManager.Instance.CurrentMenu!, "Exit");
        Assert.True(ModalMessageDialog.Instance!.IsActive, "Nobody asks before the game ends.");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_flight_into_a_play_is_seen_until_the_screen_is_covered(bool isSkipped)
    {
        using var game = new WholeGame();
        game.Settle();
        ((ZuMainMenu)GameStateManager.Instance!.CurrentMenu!).OpenLevelSelect();
        // In a new game this leads straight into a play, so the flight comes without a song being
        // chosen.
        game.StepUntil(static () => GameStates.LaunchToGameTransition.IsActive());
        game.Host.Step(20);
        var flight = Scene.Find<LaunchToGameTransitionTimeline>()!;
        if (isSkipped) game.Host.Keyboard.Press(KeyCode.Return);
        // After 23 steps the flight must still be under way if nobody pressed a key; after Return
        // it must be complete within three.
        game.Host.Step(3);
        Assert.Equal(isSkipped, LaunchToGameTransitionTimeline.IsComplete());
        // It says where it leads.
        var song = GameStates.LoadIntoPlayingGameState!.Handle!.Setup.TrackDataSegments[0].metadata!;
        Assert.Equal(song.Title, flight.SceneObject.FindInDescendants<SelectionItemBasicHandler>()!.title!.TextComponent!.Text);
        // A skipped flight, too, stays visible for as long as its state is active. As soon as the
        // state has ended, it must be gone.
        while (GameStates.LaunchToGameTransition.IsActive())
        {
            Assert.True(flight.SceneObject.ActiveInHierarchy);
            game.Host.Step();
        }
        Assert.False(flight.SceneObject.ActiveInHierarchy);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void Nothing_rushes_past_who_has_turned_the_motion_of_tracks_off(int isOff, bool seesGates)
    {
        using var game = new WholeGame();
        game.Settle();
        TrackPlayerSettings.Instance!.DisableTrackMotion!.SetValue(isOff);
        ((ZuMainMenu)GameStateManager.Instance!.CurrentMenu!).OpenLevelSelect();
        game.StepUntil(static () => GameStates.LaunchToGameTransition.IsActive());
        game.Host.Step(60);
        var flight = Scene.Find<LaunchToGameTransitionTimeline>()!.Transform;
        // Only the gates go when the setting is 1; the dark is there with either value. One tuple
        // holds both, so a failure shows the two together.
        Assert.Equal((seesGates, true), (flight.FindChild("Way")!.FindChild("Gate 0")!.SceneObject.ActiveInHierarchy, flight.FindChild("Dark")!.SceneObject.ActiveInHierarchy));
    }

    [Fact]
    public void A_song_loads_during_the_flight_and_is_let_go_by_who_turns_back()
    {
        using var game = new WholeGame();
        game.Settle();
        ((ZuMainMenu)GameStateManager.Instance!.CurrentMenu!).OpenLevelSelect();
        game.StepUntil(static () => GameStates.LaunchToGameTransition.IsActive());
        // Taken while the flight is on, so that the same song can still be asked after the game
        // has gone back to the main menu.
        var song = GameStates.LoadIntoPlayingGameState!.Handle!;
        game.Host.Step();
        Assert.NotEqual(HandleState.Unloaded, song.State);
        GameStates.MainMenu.BecomeActive();
        game.StepUntil(song.IsDestroyingOrDestroyed);
        Assert.True(GameStates.MainMenu.IsActive());
    }
}
