/*
 * Runs the whole game from a song through a failure or an early end to the results, and from there
 * into practice. The tests share one path: load a track, step until its music plays, let the
 * computer steer for a while or to the end, then step to the results. What follows is checked
 * against the PlayState of the first run, which is kept in a variable because PlayState.Active
 * changes once practice starts. Positions in the song are compared in seconds, with some room for
 * the frames that pass meanwhile.
 */
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;

namespace Zelk.Tests.Practice;

/// <summary>Somebody fails in a song, and wants to practise where it happened.</summary>
public sealed class AfterFailureTests
{
    /// <summary>
    /// Set the variable PICTURES to have the results saved as a picture by the keyboard run of the
    /// last test.
    /// </summary>
    private static readonly bool IsSeen = Environment.GetEnvironmentVariable("PICTURES") != null;

    /// <summary>The camera goes on moving behind the results.</summary>
    [Theory]
    [InlineData(1 / 60.0)]
    [InlineData(1 / 8.0)]
    public void A_click_on_the_results_practises_from_where_the_mouse_is(double frame)
    {
        using var game = new WholeGame();
        game.Settle();
        // Marks the easy lesson as tried, so that the tutorial isn't offered before the song.
        TutorialSystem.Instance!.TutorialMetadata!.Stats!.AttemptDifficulty(TrackData.DifficultyType.Easy);
        LoadIntoPlayingGameState.LoadTrack(
            TrackListSystem.PrimaryTrackList!.Handles[2].GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        game.Host.Step(200);
        Track.CompleteSong();
        game.StepToResults();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Agree(game);

        var play = PlayState.Active!;
        var graphs = new List<PerformanceGraph>();
        ZuSelectionListMenu.Instance!.SceneObject.GetAllInDescendants(graphs);
        var graph = graphs.Find(static graph => graph.CanPracticeTrack)!;
        var place = MenuPlayer.PlaceOf(graph.SceneObject) + new Vector2(60f, 0f);
        // The mouse moves one pixel a frame while the picture moves too, so the indicator has to
        // be placed anew from both each frame. At 1/8 of a second a frame, an indicator that lags
        // by one frame would be easier to see.
        for (var i = 0; i < 8; i++)
        {
            game.Host.Mouse.Report(place + new Vector2(i, 0f), Vector2.UnitX);
            game.Host.Step(1, frame);
        }
        Assert.InRange(MenuPlayer.PlaceOf(graph.practiceIndicator!.SceneObject).X - game.Host.Mouse.Position.X, -3f, 3f);
        // Kept before the clicks, since the graph may show another time once frames go on.
        var time = graph.songTimeMousePos;
        Assert.InRange(time / play.TrackData!.GameplayEndTick.ToSeconds(), 0.4, 0.7);
        // The other button must not start a practice: after 60 frames the same play is still
        // active.
        Click(1);
        game.Host.Step(60);
        Assert.Same(play, PlayState.Active);
        Click(0);
        // Waits for a play that is in practice mode and isn't the first one, so neither the old
        // run nor a plain restart would do.
        game.StepUntil(() => PlayState.Active is { IsInPracticeMode: true } practice && practice != play && GameStates.PlayingTrack.IsActive());
        Assert.InRange(PlayState.Active!.GetMusicTime() - time, -3, 3);

        void Click(int button)
        {
            // The button is held for two frames so that the press is seen. The release is noticed
            // only when the caller steps on.
            game.Host.Mouse.Buttons[button].Press();
            game.Host.Step(2);
            game.Host.Mouse.Buttons[button].Release();
        }
    }

    [Fact]
    public void Who_plays_on_after_failing_reads_the_same_of_it_everywhere()
    {
        using var game = new WholeGame(new Int2(1280, 720));
        game.Settle();
        // With this mode on, a failure is recorded in failedState but the song goes on to its end.
        PlayerSettingsProfileStore.Instance!.NoFailMode!.SetValue(1);
        var song = TrackListSystem.PrimaryTrackList!.Handles[2];
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        var play = PlayState.Active!;
        // The computer steers for 300 frames and then lets go, so some score is made before the
        // misses lead to the failure.
        play.wheelState.cpuControlledUntilFrame = Clock.Frame + 300;
        while (play.ScoreState!.failedState == null) game.StepUnseen(1);
        // Handing the wheel back for good lets the score grow after the failure. Without that, the
        // score kept at the failure might equal the total, and the check below could not tell them
        // apart.
        play.wheelState.cpuControlledUntilFrame = int.MaxValue;
        while (!play.Completed) game.StepUnseen(1);
        game.StepToResults();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Agree(game);
        game.Host.Step(120);
        Picture.Keep("played on after failing");

        var (results, kept) = (new MedalValue(play, 1.0), play.ScoreState.failedState!.Value.scoreAtFailure);
        var listed = song.GetMedalForDifficulty(TrackData.DifficultyType.Easy);
        Assert.True(results.Rank >= 0 && kept < play.TotalScore);
        // The results and the song list have to show the same medal, both marked as failed, and
        // the run must not count as a completion.
        Assert.Equal((results.value, true, true, 0), (listed.value, results.failed, listed.failed, song.Stats!.GetTimesCompletedDifficulty(TrackData.DifficultyType.Easy)));
        var notes = new List<ScoreAtFailureNote>();
        ZuSelectionListMenu.Instance!.SceneObject.GetAllInDescendants(notes);
        // Notes that are hidden are left out; exactly one may be visible, and it shows the score
        // at the failure, not the final one.
        Assert.Contains($"{kept}", Assert.Single(notes, static note => note.text!.SceneObject.ActiveInHierarchy).text!.TextComponent!.Text);

        // Ten failures later it still is the best that they have done.
        for (var i = 0; i < 10; i++)
            song.Stats.UpdateStatsFromPlayStateStats(new PlayStateStats { finalScore = 5, scoreAtFailure = 5, healthRemainingPlusOne = 1 }, song.TrackDataMetadata!.GetMetadataForDifficulty(TrackData.DifficultyType.Easy)!);
        // The ten runs scored 5 each, far less than the first, so neither their number nor their
        // being later may change the medal.
        Assert.Equal(listed, song.GetMedalForDifficulty(TrackData.DifficultyType.Easy));
        GameStates.LevelSelect.BecomeActive();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Host.Step(120);
        Picture.Keep("medal after failing");
    }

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
        // The song is looked up by title, so the order of the list doesn't matter here.
        var song = TrackListSystem.PrimaryTrackList!.Handles.First(static song => song.Title == "Neon Harbour");
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(TrackData.DifficultyType.Hard), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        var play = PlayState.Active!;
        // After 900 frames nobody steers any more, and the run ends by failing partway, which
        // gives the results a section to practise.
        play.wheelState.cpuControlledUntilFrame = Clock.Frame + 900;
        game.StepUntil(() => play.Completed);
        game.StepToResults();
        player.Agree(game);
        if (IsSeen && device == MenuPlayer.Device.Keyboard) new Picture().Save("practice-after-failure");

        // The choice leaves the menus for the track, so the player must not expect to find a menu
        // afterwards.
        player.Use(ZuSelectionListMenu.Instance!, "Practise", staysInMenus: false);
        game.StepUntil(() => GameStates.PlayingTrack.IsActive() && PlayState.Active != play);
        // diedAtSection is an index into the scoring sections of the first play; the start of that
        // section is turned from ticks into seconds.
        var part = play.NoteData!.ScoringSections[play.playStateStats.diedAtSection].TickRange.min.ToSeconds();
        Assert.True(PlayState.Active!.IsInPracticeMode);
        // Practice starts four seconds ahead of the section, but not before the song: a section at
        // 30 s gives 26 s, one at 2.5 s gives 0. Three seconds either way are allowed.
        Assert.InRange(PlayState.Active.GetMusicTime() - Math.Max(part - 4, 0), -3, 3);
    }
}
