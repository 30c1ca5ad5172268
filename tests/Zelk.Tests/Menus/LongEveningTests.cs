using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.States;
using Zelk.Tests.Editor;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>One song after the other, ended in every way there is.</summary>
public sealed class LongEveningTests
{
    private enum End { Finished, Failed, Left, StartedOver }

    [Fact]
    public void Thirty_songs_leave_nothing_behind_but_their_results()
    {
        using var game = new WholeGame();
        game.Settle();
        var songs = TrackListSystem.PrimaryTrackList!.Handles.Where(static song => song.IsUnlocked).ToList();
        // Else it is offered whenever a song is started over.
        TutorialSystem.Instance!.TutorialMetadata!.Stats!.AttemptDifficulty(TrackData.DifficultyType.Easy);
        var random = new Random(7);
        var memory = new List<double>();
        for (var i = 0; i < 30; i++)
        {
            var song = songs[i < songs.Count ? i : random.Next(songs.Count)];
            Play(game, song, (End)random.Next(4));
            if (i >= songs.Count) memory.Add(GC.GetTotalMemory(forceFullCollection: true) / 1e6);
        }
        // The list may be on its way to play a song or not, which makes 10 MB: the lowest counts, of as many plays that there is one.
        var half = memory.Count / 2;
        var more = memory.Skip(half).Min() - memory.Take(half).Min();
        Assert.True(more < 3.0, $"{more:f1} MB more than after every song had been played once.");
    }

    [Fact]
    public void The_first_menu_holds_no_more_after_songs_and_visits_to_the_editor()
    {
        using var editor = new EditorGame();
        // Some of what the menus show is made only when somebody comes there again.
        SpendRound(editor);
        var before = SpendRound(editor);
        var after = SpendRound(editor);
        // A pool may need one more by chance. What songs leave behind are a hundred each.
        Assert.InRange(after.Objects - before.Objects, int.MinValue, 20);
        Assert.True(after.Memory - before.Memory < 3.0, $"{after.Memory - before.Memory:f1} MB more.");
    }

    private static (int Objects, double Memory) SpendRound(EditorGame editor)
    {
        var game = editor.Game;
        if (!GameStates.EditingTrack.IsActive()) editor.Open(TrackData.DifficultyType.Normal);
        game.StepUntil(editor.Track.LoadAllRawClipInfo);
        GoTo(game, GameStates.LevelSelect);
        foreach (var song in TrackListSystem.PrimaryTrackList!.Handles.Where(static song => song.IsUnlocked)) Play(game, song, End.Left);
        GoTo(game, GameStates.MainMenu);
        return (Scene.Roots.Sum(Count), Enumerable.Range(0, 5).Min(_ => MeasureMemory(game)));

        static int Count(Transform parent) => 1 + Enumerable.Range(0, parent.ChildCount).Sum(i => Count(parent.GetChild(i)));
    }

    /// <summary>A song that was left early may still be read by a job, which lets go of it soon after: the lowest of some looks counts.</summary>
    private static double MeasureMemory(WholeGame game)
    {
        game.Host.Step(60);
        return GC.GetTotalMemory(forceFullCollection: true) / 1e6;
    }

    private static void GoTo(WholeGame game, GameState? state)
    {
        state.BecomeActive();
        game.StepPastQuestionsUntil(() => state.IsActive());
        game.Host.Step(120);
    }

    private static void Play(WholeGame game, MetadataHandle song, End end)
    {
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        Arrive(game, song);
        if (end == End.StartedOver)
        {
            var first = PlayState.Active;
            Track.RestartTrack();
            game.StepUntil(() => PlayState.Active != first);
            Arrive(game, song);
        }
        if (end is End.Finished or End.Failed)
        {
            if (end == End.Finished) PlayState.Active!.wheelState.cpuControlledUntilFrame = int.MaxValue;
            game.Host.Step(end == End.Finished ? 600 : 30);
            var score = PlayState.Active!.TotalScore;
            if (end == End.Finished) Track.CompleteSong();
            else Track.FailSong();
            game.StepUntil(static () => GameStates.LevelComplete.IsActive() || GameStates.CompleteSequence.IsActive());
            var chart = song.TrackDataMetadata!.GetMetadataForDifficulty(TrackData.DifficultyType.Easy);
            if (end == End.Finished) Assert.True(song.Stats!.GetBestScoreForDifficulty(chart) >= score);
        }
        else Track.PauseGame();
        ModalMessageDialog.Instance!.CloseMenu(immediate: true);
        GameStates.LevelSelect.BecomeActive();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Host.Step(60);
        // What is new is explained once.
        ModalMessageDialog.Instance.CloseMenu(immediate: true);
        game.Host.Step(10);
    }

    private static void Arrive(WholeGame game, MetadataHandle song)
    {
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        Assert.Equal(song, PlayState.Active!.TrackDataSetup!.TrackDataSegments[0].metadata);
    }
}
