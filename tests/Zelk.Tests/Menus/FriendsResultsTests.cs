/*
 * Plays songs with several players and checks who is said to have won, what the table shows and
 * which scores are kept. One player is steered by the computer while the rest do nothing, so the
 * winner is known beforehand. The same results display is read after two songs, so the wins of the
 * second add to those of the first. Show takes pictures in between and moves the game on while
 * doing so.
 */
using Zelk.Backgrounds;
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Scenes;
using Zelk.States;
using Zelk.UI;
using ZuMenuPlay.TrackMenus;

namespace Zelk.Tests.Menus;

public sealed class FriendsResultsTests
{
    [Fact]
    public void Four_see_who_has_won_and_go_on_with_one_press()
    {
        using var game = new WholeGame();
        _ = new Friends(game, 4);
        // They know how to play, and the others do something easier than the first.
        TutorialSystem.Instance!.TutorialMetadata!.Stats!.AttemptDifficulty(TrackData.DifficultyType.Easy);
        TutorialSystem.Instance.TutorialMetadata.Stats.AttemptDifficulty(TrackData.DifficultyType.Normal);
        // The loop gives Easy to the first player as well, but that one plays the Normal of the
        // setup: the score is kept under Normal below, and Easy stays at 0.
        foreach (var player in LocalMultiplayerSystem.Instance!.ActivePlayers!) player.preferredDifficulty = TrackData.DifficultyType.Easy;
        var song = TrackListSystem.PrimaryTrackList!.Handles.First(static song => song.IsUnlocked && song.TrackDataMetadata!.ActiveCount > 2);
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(TrackData.DifficultyType.Normal), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        // The first one's beats count all of them in.
        Assert.Equal([true, false, false, false], Track.PlayStates.Select(static play => play.Container!.countdownAnimation!.SceneObject.ActiveSelf));
        // The others fail, which ends nothing.
        for (var i = 0; i < 900 || Track.PlayStates[0].ScoreState!.failedState == null; i++)
        {
            Track.PlayStates[1].wheelState.MakeCpuControlledThisFrame();
            game.Host.Step();
        }
        Assert.Same(Track.PlayStates[1], Track.HighestScoringPlayState);
        Assert.Equal("Plain", BackgroundManager.Instance!.MainActiveLayer!.Background?.Name);
        // Above the tracks is room for one notice.
        foreach (var text in (string[])["First", "Second"]) NotificationSystemGUI.AddMessage(text, 1f, forceExtraMessageIfDuplicate: false);
        game.Host.Step(20);
        Assert.Equal("First", Assert.Single(NotificationSystemGUI.Instance!.ActiveMessages).notificationText!.Text);
        Show("friends-world");
        Show("friends-world-upright", 720, 1280);
        Show("friends-world-small", 800, 600);
        game.Host.Step(60);
        Assert.Equal("Second", Assert.Single(NotificationSystemGUI.Instance.ActiveMessages).notificationText!.Text);

        Track.PauseGame();
        game.StepUntil(static () => Track.IsPaused);
        game.Settle();
        Show("friends-pause");
        Show("friends-pause-upright", 720, 1280);
        Track.UnPauseGame();
        game.StepUntil(static () => Track.IsPlaying);

        Track.CompleteSong();
        game.StepToResults();
        game.Settle();
        // Songs remember what the first player did.
        Assert.NotEqual(0, Track.PlayStates[0].TotalScore);
        Assert.Equal(Track.PlayStates[0].TotalScore, song.GetBestScoreForDifficulty(TrackData.DifficultyType.Normal));
        Assert.Equal(0, song.GetBestScoreForDifficulty(TrackData.DifficultyType.Easy));
        var report = Scene.Find<ZuSelectionListItemDisplay_MultiplayerComplete>()!;
        Assert.Equal("P2 wins", report.title!.Get<CustomUIText>()!.Text);
        // It went on after that, and the table keeps what the first one had by then.
        Assert.Equal([true, false, false, false], report.playerDisplays.Select(static player => player.scoreAtFailure!.text!.SceneObject.ActiveInHierarchy));
        // "P2" in the title is index 1 here, and only that player gets the win.
        Assert.Equal([0, 1, 0, 0], LocalMultiplayerSystem.Instance.ActivePlayers!.Select(static player => player.totalWins));
        Show("friends-results");
        Show("friends-results-upright", 720, 1280);
        Show("friends-results-small", 800, 600);
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Agree(game);

        // One press at the results starts the next song, with all four still in it.
        game.Press(KeyCode.Return);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        Assert.Equal(4, Track.PlayStates.Length);

        // Nobody moves: all wear the crown, and the first of them has the win.
        Track.CompleteSong();
        game.StepToResults();
        game.Settle();
        Assert.All(report.playerDisplays, static display => Assert.True(display.crown!.ActiveInHierarchy));
        Assert.Equal("P1 wins", report.title!.Get<CustomUIText>()!.Text);
        // The tie adds one win to the first player only, so [0, 1, 0, 0] becomes [1, 1, 0, 0]
        // although all four wear the crown.
        Assert.Equal([1, 1, 0, 0], LocalMultiplayerSystem.Instance.ActivePlayers!.Select(static player => player.totalWins));

        // Opens an offscreen window of the given size, lets the layout settle for 3 steps,
        // finishes the glyphs and draws them for 2 more before the picture is kept. The order
        // matters, as text whose glyphs are not ready would be missing. Each call moves a running
        // song on by 5 steps.
        void Show(string name, int width = 1280, int height = 720)
        {
            Window.Close();
            Window.OpenOffscreen(new Int2(width, height));
            game.Host.Step(3);
            GlyphAtlas.FinishNow();
            game.Host.Step(2);
            Picture.Keep(name);
            Window.Close();
        }
    }

    [Fact]
    public void An_endless_play_says_whose_fall_ended_it()
    {
        using var game = new WholeGame();
        _ = new Friends(game, 2);
        LoadIntoPlayingGameState.LoadTrack(
            EndlessPlayableTrackDataSetup.CreateSetup(TrackListSystem.PrimaryTrackList, TrackData.DifficultyType.Normal), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        // At most 7200 steps, two minutes at 60 a second. The first player is steered and the
        // second does nothing, so it is the second who falls and ends the play for both.
        for (var i = 0; i < 60 * 120 && !Track.PlayStates[0].Completed; i++)
        {
            Track.PlayStates[0].wheelState.MakeCpuControlledThisFrame();
            game.Host.Step();
        }
        game.StepToResults();
        game.Settle();
        Assert.Equal("P1 wins – P2 is out", Scene.Find<ZuSelectionListItemDisplay_MultiplayerComplete>()!.title!.Get<CustomUIText>()!.Text);
    }
}
