/*
 * Plays the way of a newcomer from the main menu through the lesson and the results to the first
 * song, once per kind of device. MenuPlayer works the menus and a ScriptedPlayer plays the track,
 * both with the same device. A second test skips the lesson and looks at the suggested song
 * instead.
 */
using Zelk.Gameplay;
using Zelk.States;
using Zelk.Tests.Gameplay;
using Zelk.UI;
using Device = Zelk.Tests.Menus.MenuPlayer.Device;

namespace Zelk.Tests.Menus;

/// <summary>The first minutes of somebody who has never played, with one kind of device.</summary>
public sealed class LessonWayTests
{
    [Theory]
    [InlineData(Device.Keyboard)]
    [InlineData(Device.Gamepad)]
    [InlineData(Device.Mouse)]
    public void From_an_empty_folder_through_the_first_lesson_to_the_first_song(MenuPlayer.Device device) => Play(device);

    [Fact]
    public void Who_skips_the_lesson_is_offered_the_easiest_song_too()
    {
        using var game = new WholeGame();
        game.Settle();
        GameStates.LevelSelect.BecomeActive();
        game.Host.Step(5);
        // Fails unless there is exactly one suggestion.
        var next = Assert.Single(ZuSelectionListOverride.GetOrCreateList("Suggestions")!.items) as ITrackItem;
        Assert.Equal("First Road", next?.Metadata?.Title);
    }

    private static void Play(MenuPlayer.Device device)
    {
        using var game = new WholeGame();
        var player = MenuPlayer.With(device, game);
        game.Settle();
        player.Use(GameStateManager.Instance!.CurrentMenu!, "Play", staysInMenus: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        // Made after MenuPlayer.With, because the gamepad hand expects exactly one pad among the
        // devices.
        var hand = MakeHand(device, game);
        var play = Track.PlayStates[0];
        // A lesson waits anyway.
        Assert.False(play.Container!.countdownAnimation!.SceneObject.ActiveSelf);
        // Gives up after 14400 frames, four minutes at 60 a second; an unfinished lesson then
        // fails at the status below.
        for (var frame = 0; frame < 60 * 240 && !play.Completed; frame++)
        {
            // The hand acts before the step and aims one sixtieth of a second ahead, at the moment
            // that step reaches.
            hand.Act(play, play.CurrentTrackTick + TrackTick.OneSecond / 60, 1f / 60f);
            game.Host.Step();
        }
        Assert.Equal(PlayStateStatus.Success, play.playStateStatus);
        game.StepToResults();
        game.Settle();

        // Nothing is left out between the other two ways.
        var (again, songs) = (RectOf("Again"), RectOf("BackButton"));
        // The left edge of one button minus the right edge of the other. With centres 100 and 190
        // and widths 80 and 90, the edges are 140 and 145; the gap of 5 lies within the allowed 0
        // to 8.
        Assert.InRange(songs.position.X - songs.size.X / 2f - again.position.X - again.size.X / 2f, 0f, again.size.X / 10f);

        // The way on is large, chosen already, and leads to the easiest song.
        if (device != Device.Mouse) Assert.Equal("Button", EventSystem.Current?.SelectedObject?.Name);
        player.Use(ZuSelectionListMenu.Instance!, "Button", staysInMenus: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        Assert.Equal("First Road", Track.PlayStates[0].TrackDataSetup!.TrackDataSegments[0].metadata!.Title);
        // A real song counts down, unlike the lesson before.
        Assert.True(Track.PlayStates[0].Container!.countdownAnimation!.SceneObject.ActiveSelf);
    }

    private static TransformUtils.OrientedRect RectOf(string button)
    {
        var rect = MenuPlayer.Find(ZuSelectionListMenu.Instance!, button).RectTransform!.GetWorldRect();
        // The size comes without the scale and is multiplied here, so that it can be combined with
        // the world position.
        return rect with { size = rect.size * rect.scale.X };
    }

    private static ScriptedPlayer MakeHand(MenuPlayer.Device device, WholeGame game) => device switch
    {
        Device.Keyboard => new ScriptedPlayer.WithKeyboard(game.Host),
        Device.Mouse => new ScriptedPlayer.WithMouse(game.Host),
        _ => new ScriptedPlayer.WithGamepad(InputDevices.All.OfType<Gamepad>().Single()),
    };
}
