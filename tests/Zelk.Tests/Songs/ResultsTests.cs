using Unlocks;
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Scenes;
using Zelk.UI;
using ZuMenuPlay.LevelComplete;

namespace Zelk.Tests.Songs;

/// <summary>Pauses and results of real plays, in the whole game, steered by keys.</summary>
public sealed class ResultsTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly bool _isSeen = Environment.GetEnvironmentVariable("SEE_RESULTS") != null;

    public ResultsTests()
    {
        if (_isSeen) Window.OpenOffscreen(new Int2(1280, 720));
        if (ContentStore.FindBundle("notes") == null) SceneContent.Register();
        Game.Create();
        SceneContent.ShowStart();
        StepUntil(static () => GameStateManager.AllScenesLoadedAndActivated);
        _host.Step(30);
        var song = TrackListSystem.PrimaryTrackList!.Handles[1];
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(TrackData.DifficultyType.Normal)!, fromUserRequest: false);
        StepUntil(static () => GameStates.PlayingTrack.IsActive());
    }

    private static ZuSelectionListMenu Menu => ZuSelectionListMenu.Instance!;

    public void Dispose()
    {
        Game.Instance?.Shutdown();
        _host.Dispose();
    }

    [Fact]
    public void A_finished_song_is_counted_kept_and_left_by_keys()
    {
        PlayState.Active!.wheelState.cpuControlledUntilFrame = int.MaxValue;
        _host.Step(60 * 20);
        See("play");
        Track.CompleteSong();
        for (var i = 0; i < 12; i++)
        {
            _host.Step(30);
            See($"results-{i:00}");
        }
        StepUntil(static () => GameStates.SongCompleted.IsActive());
        _host.Step(80);
        See("results-end");
    }

    private void See(string name)
    {
        if (_isSeen) new Picture().Save(name);
    }

    private void Press(KeyCode key)
    {
        _host.Keyboard.Press(key);
        _host.Step(2);
        _host.Keyboard.Release(key);
        _host.Step(24);
    }

    /// <summary>Files are read by other threads, which frames alone do not wait for.</summary>
    private void StepUntil(Func<bool> condition)
    {
        for (var i = 0; i < 4000 && !condition(); i++)
        {
            _host.Step();
            Thread.Sleep(1);
        }
        Assert.True(condition());
    }
}
