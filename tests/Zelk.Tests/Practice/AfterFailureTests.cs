using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;

namespace Zelk.Tests.Practice;

/// <summary>Somebody fails in a song, and wants to practise where it happened.</summary>
public sealed class AfterFailureTests
{
    private static readonly bool IsSeen = Environment.GetEnvironmentVariable("SEE_PRACTICE") != null;

    [Theory]
    [InlineData(MenuPlayer.Device.Keyboard)]
    [InlineData(MenuPlayer.Device.Gamepad)]
    [InlineData(MenuPlayer.Device.Mouse)]
    public void The_results_lead_into_a_practice_of_the_part_that_was_too_hard(MenuPlayer.Device device)
    {
        using var game = new WholeGame(IsSeen && device == MenuPlayer.Device.Keyboard ? new Int2(800, 450) : null);
        var player = MenuPlayer.With(device, game);
        game.Settle();
        // Else they are offered first.
        foreach (var lesson in new[] { TrackData.DifficultyType.Easy, TrackData.DifficultyType.Normal, TrackData.DifficultyType.Hard })
            TutorialSystem.Instance!.TutorialMetadata!.Stats!.AttemptDifficulty(lesson);
        var song = TrackListSystem.PrimaryTrackList!.Handles.First(static song => song.Title == "Neon Harbour");
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(TrackData.DifficultyType.Hard), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        var play = PlayState.Active!;
        play.wheelState.cpuControlledUntilFrame = Clock.Frame + 900;
        game.StepUntil(() => play.Completed);
        game.StepUntil(static () => GameStates.LevelComplete.IsActive());
        player.Agree(game);
        if (IsSeen && device == MenuPlayer.Device.Keyboard) new Picture().Save("practice-after-failure");

        player.Use(ZuSelectionListMenu.Instance!, "Practise", staysInMenus: false);
        game.StepUntil(() => GameStates.PlayingTrack.IsActive() && PlayState.Active != play);
        var part = play.NoteData!.ScoringSections[play.playStateStats.diedAtSection].TickRange.min.ToSeconds();
        Assert.True(PlayState.Active!.IsInPracticeMode);
        Assert.InRange(PlayState.Active.GetMusicTime() - Math.Max(part - 4, 0), -3, 3);
    }
}
