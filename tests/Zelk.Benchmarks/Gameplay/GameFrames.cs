using Zelk.Benchmarks.Engine;
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Input;
using Zelk.Scenes;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Benchmarks.Gameplay;

/// <summary>
/// A frame of the whole game while the computer plays its first song, drawing included as far as the game does it. No
/// frame may allocate, also when notes are hit and numbers change. Up to 13 B are .NET's own: it looks through its pools
/// after each collection, and the measurement begins with some.
/// </summary>
[MemoryDiagnoser]
public class GameFrames
{
    private const double Begin = 5;
    private const int FramesPerSecond = 60;

    // No longer than music stays decoded: what its decoder allocates on other threads is no part of a frame.
    private const int FramesInARow = 400;

    private readonly float[] _sound = new float[AudioOutput.SampleRate / FramesPerSecond * AudioOutput.Channels];
    private double _now;

    /// <summary>Four at one screen may cost less than three times the frame of one.</summary>
    [Params(1, 4)]
    public int Players { get; set; }

    [GlobalSetup]
    public void Start()
    {
        StaticState.ResetAll();
        Clock.Use(() => _now);
        MainThread.Claim();
        Paths.Data = Directory.CreateTempSubdirectory("zelk-benchmark-").FullName;
        Window.OpenHeadless(CountingGraphics.Find);
        SceneContent.Register();
        // The library that decodes music allocates, on other threads: what is played here again and again is decoded before.
        ContentStore.Load<TrackPlaybackSystemSettings>("settings", "TrackPlaybackSystem")!.cacheSizeInMegabytes = 16f;
        Game.Create();
        SceneContent.ShowStart();
        RunUntil(static () => GameStateManager.AllScenesLoadedAndActivated && GameStates.MainMenu.IsActive());
        // Whoever had nothing to play with would be asked about it in the middle of the song.
        for (var i = 0; i < Players; i++) InputDevices.Add(new Gamepad { Serial = $"{i}" });
        RunFrame();
        LocalMultiplayerSystem.Instance!.EnterLevelSelectWhenPlayerCountReached(Players);
        if (Players > 1)
        {
            RunUntil(static () => ModalMessageDialog.Instance!.IsActive);
            ModalMessageDialog.Instance!.affirmativeButton!.Clicked.Invoke();
        }
        RunUntil(static () => GameStates.LevelSelect.IsActive());
        var song = TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy);
        LoadIntoPlayingGameState.LoadTrack(song, fromUserRequest: false);
        RunUntil(static () => GameStates.PlayingTrack.IsActive());
        for (var i = 0; i < 2; i++)
        {
            Rewind();
            Frame();
        }
        if (Track.PlayStates.Length != Players || Track.PlayStates[^1].TotalScore == 0) throw new InvalidOperationException("Nothing was hit.");
        foreach (var achievement in AchievementSystem.Instance!.Achievements) achievement.SetUnlock(false);
    }

    [GlobalCleanup]
    public void Stop()
    {
        Game.Instance?.Shutdown();
        Directory.Delete(Paths.Data, recursive: true);
    }

    /// <summary>A new beginning is no frame of play.</summary>
    [IterationSetup(Target = nameof(Frame))]
    public void Rewind()
    {
        Track.PlayStates[0].SetMusicPlaybackTime(Begin);
        foreach (var play in Track.PlayStates) play.ClearNoteStatesUntilTick(null);
        for (var i = 0; i < FramesPerSecond; i++) Play();
    }

    [Benchmark(OperationsPerInvoke = FramesInARow)]
    public int Frame()
    {
        for (var i = 0; i < FramesInARow; i++) Play();
        return Track.PlayStates[0].TotalScore;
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

    private void Play()
    {
        foreach (var play in Track.PlayStates) play.wheelState.MakeCpuControlledThisFrame();
        RunFrame();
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
