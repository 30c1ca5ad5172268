using Zelk.Benchmarks.Engine;
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Scenes;
using Zelk.Services;
using Zelk.States;

namespace Zelk.Benchmarks.Gameplay;

/// <summary>
/// A frame of the whole game while the computer plays its first song, drawing included as far as the game does it. No
/// allocation is allowed in a steady frame; notes that are hit and numbers that change leave some bytes on average.
/// </summary>
[MemoryDiagnoser]
public class GameFrames
{
    private const double Begin = 5, End = 20;
    private const int FramesPerSecond = 60;

    private readonly float[] _sound = new float[AudioOutput.SampleRate / FramesPerSecond * AudioOutput.Channels];
    private double _now;

    [GlobalSetup]
    public void Start()
    {
        StaticState.ResetAll();
        Clock.Use(() => _now);
        MainThread.Claim();
        Paths.Data = Directory.CreateTempSubdirectory("zelk-benchmark-").FullName;
        Window.OpenHeadless(CountingGraphics.Find);
        SceneContent.Register();
        Game.Create();
        SceneContent.ShowStart();
        RunUntil(static () => GameStateManager.AllScenesLoadedAndActivated && GameStates.MainMenu.IsActive());
        GameStates.LevelSelect.BecomeActive();
        RunUntil(static () => GameStates.LevelSelect.IsActive());
        var song = TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy);
        LoadIntoPlayingGameState.LoadTrack(song, fromUserRequest: false);
        RunUntil(static () => GameStates.PlayingTrack.IsActive());
        for (var i = 0; i < 1200; i++) Frame();
        if (Track.PlayStates[0].TotalScore == 0) throw new InvalidOperationException("Nothing was hit.");
        foreach (var achievement in AchievementSystem.Instance!.Achievements) achievement.SetUnlock(false);
    }

    [GlobalCleanup]
    public void Stop()
    {
        Game.Instance?.Shutdown();
        Directory.Delete(Paths.Data, recursive: true);
    }

    [Benchmark]
    public int Frame()
    {
        var play = Track.PlayStates[0];
        play.wheelState.MakeCpuControlledThisFrame();
        if (play.GetMusicTime() > End)
        {
            play.SetMusicPlaybackTime(Begin);
            play.ClearNoteStatesUntilTick(null);
        }
        RunFrame();
        return play.TotalScore;
    }

    /// <summary>What achievements hear in a frame with a note, while all of them are still locked.</summary>
    [Benchmark]
    public bool Achievements()
    {
        var system = AchievementSystem.Instance!;
        system.ProcessTrackUpdate(Track.PlayStates);
        system.ProcessNoteComplete(Track.PlayStates[0], 0);
        return system.Achievements[0].IsUnlocked();
    }

    private void RunUntil(Func<bool> condition)
    {
        for (var i = 0; !condition(); i++)
        {
            if (i > 20_000) throw new InvalidOperationException($"Stuck in {GameStates.Root?.GetDeepestActiveState()}.");
            RunFrame();
            Thread.Sleep(1);
        }
    }

    /// <summary>The song's clock is that of its sound: without any, no note would ever come.</summary>
    private void RunFrame()
    {
        _now += 1.0 / FramesPerSecond;
        AudioOutput.Render(_sound);
        FrameLoop.RunFrame();
    }
}
