using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;
using Device = Zelk.Tests.Menus.MenuPlayer.Device;

namespace Zelk.Tests.Practice;

/// <summary>From the songs into a practice and back, with one kind of device.</summary>
public sealed class PracticeWalkTests
{
    [Theory]
    [InlineData(Device.Keyboard)]
    [InlineData(Device.Gamepad)]
    [InlineData(Device.Mouse)]
    public void Every_device_repeats_the_chorus_slowly_and_goes_on_to_the_next_part(MenuPlayer.Device device)
    {
        using var game = new WholeGame(device == Device.Mouse ? new Int2(480, 270) : null);
        var player = MenuPlayer.With(device, game);
        var songs = ZuSelectionListMenu.Instance!;
        game.Settle();
        songs.ScrollToTrack(TrackListSystem.PrimaryTrackList!.Handles.First(static song => song.Title == "Neon Harbour"));
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        player.Agree(game);

        player.Use(songs, "Practise");
        player.Use(ModalMessageDialog.Instance!, "Alternative");
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        game.Host.Step(60);
        var play = PlayState.Active!;
        var panel = ZuPracticeModeMenu.Instance!;
        player.Pause();
        player.Agree(game);
        var parts = play.PracticeModeScoringSections;
        var chorus = parts.FindIndex(static part => part.name == "Chorus");
        Press(chorus, chorus, held: true);
        Assert.Equal(new IntRange(chorus, chorus + 1), play.practiceScoreSectionsLoop);
        player.Set(panel, "Speed", -5);
        Assert.Equal(0.75, PlayState.BasePitch);
        player.Use(panel, "Play");
        game.Host.Step(90);
        AssertPlays(chorus);
        Assert.Equal(0.75f, Clock.TimeScale);

        player.Pause();
        game.Settle();
        Press(chorus + 1, 1, held: false);
        player.Use(panel, "Play");
        game.Host.Step(90);
        AssertPlays(chorus + 1);
        if (device != Device.Mouse)
        {
            player.JumpToNextPart();
            AssertPlays(chorus + 2);
        }

        player.Pause();
        game.Settle();
        player.Use(panel, "Songs");
        player.Use(ModalMessageDialog.Instance!, "Affirmative");
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        Assert.Equal((1.0, 1f), (PlayState.BasePitch, Clock.TimeScale));

        void Press(int part, int steps, bool held) =>
            player.PressAt(panel, "Graph", steps, parts[part].TickRange.Center.value / (float)parts[^1].TickRange.max.value, held ? 40 : 2);

        void AssertPlays(int part)
        {
            Assert.True(GameStates.PlayingTrack.IsActive());
            Assert.InRange(play.GetMusicTime() - parts[part].TickRange.min.ToSeconds(), -2, 0);
        }
    }
}
