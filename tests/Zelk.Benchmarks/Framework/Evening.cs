using System.Diagnostics;
using System.Runtime.InteropServices;
using Zelk.Benchmarks.Engine;
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Scenes;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Benchmarks.Framework;

/// <summary>
/// An evening in the whole game, drawn and heard: the first menu, the list, one song after the other. It prints the
/// memory that the process holds at each stop, and the longest frame on the way there. Those that collect everything stand
/// apart, for the screen is covered. On a busy machine only the time of the processor means something; without a graphics
/// driver it is the game's own.
/// </summary>
public static partial class Evening
{
    private const int FramesPerSecond = 60, SecondsOfSong = 20, SecondsOfEndlessPlay = 100;

    private static readonly float[] Sound = new float[AudioOutput.SampleRate / FramesPerSecond * AudioOutput.Channels];
    private static double _now, _longest, _longestAtWork, _longestCovered;
    private static long _frameStart;

    /// <summary>All frames are as long for the game. Within one the clock runs: some work stops when its share of the frame is over.</summary>
    private static double Seconds => _now + Math.Min(Stopwatch.GetElapsedTime(_frameStart).TotalSeconds, 1.0 / FramesPerSecond);

    public static void Run(int songs, bool isDrawn)
    {
        StaticState.ResetAll();
        Clock.Use(static () => Seconds);
        MainThread.Claim();
        Paths.Data = Directory.CreateTempSubdirectory("zelk-evening-").FullName;
        if (isDrawn) Window.OpenOffscreen(new Int2(1280, 720));
        else Window.OpenHeadless(CountingGraphics.Find);
        SceneContent.Register();
        Game.Create();
        SceneContent.ShowStart();
        Console.WriteLine($"{"",-24}{"memory",10}{"of it heap",12}{"longest frame",16}{"at work",11}{"covered",11}");
        // Slow, but nothing was there that could stand still.
        RunFrame();
        Print("first picture");
        GoTo("menu", static () => GameStateManager.AllScenesLoadedAndActivated && GameStates.MainMenu.IsActive());
        GameStates.LevelSelect.BecomeActive();
        GoTo("list of songs", static () => GameStates.LevelSelect.IsActive());
        var handles = TrackListSystem.PrimaryTrackList!.Handles.Where(static song => song.IsUnlocked).ToList();
        for (var i = 0; i < songs; i++)
        {
            var song = handles[i % handles.Count].GetSetupForDifficulty(TrackData.DifficultyType.Easy)!;
            Play($"song {i + 1}", song, SecondsOfSong);
        }
        // Worlds change with its pieces.
        Play("endless play", EndlessPlayableTrackDataSetup.CreateSetup(TrackListSystem.PrimaryTrackList, TrackData.DifficultyType.Easy)!,
            SecondsOfEndlessPlay);
        Game.Instance?.Shutdown();
        Directory.Delete(Paths.Data, recursive: true);
    }

    private static void Play(string name, PlayableTrackDataSetup setup, int seconds)
    {
        FrameLoop.Add(FramePhase.Update, Launch);
        GoTo($"launch of {name}", static () => GameStates.PlayingTrack.IsActive());
        for (var frame = 0; frame < seconds * FramesPerSecond; frame++)
        {
            // Without a graphics card, drawing takes nearly all the time of a frame.
            RenderPipeline.DrawsFrames = frame % FramesPerSecond == 0;
            Track.PlayStates[0].wheelState.MakeCpuControlledThisFrame();
            RunFrame();
        }
        RenderPipeline.DrawsFrames = true;
        Print(name);
        Track.CompleteSong();
        GoTo("its results", static () => GameStates.CompleteSequence.IsActive());
        GameStates.LevelSelect.BecomeActive();
        GoTo("list of songs", static () => GameStates.LevelSelect.IsActive());

        // Within a frame, as a button does it.
        void Launch()
        {
            FrameLoop.Remove(FramePhase.Update, Launch);
            LoadIntoPlayingGameState.LoadTrack(setup, fromUserRequest: false);
        }
    }

    /// <summary>What is still on its way when a screen comes belongs to it.</summary>
    private static void GoTo(string stop, Func<bool> condition)
    {
        for (var i = 0; !condition(); i++)
        {
            if (i > 50_000) throw new InvalidOperationException($"Stuck in {GameStates.Root?.GetDeepestActiveState()}.");
            // Something new is explained, and would hold the player.
            if (ModalMessageDialog.Instance is { IsActive: true } dialog) dialog.CloseMenu(immediate: true);
            RunFrame();
            Thread.Sleep(1);
        }
        for (var i = 0; i < FramesPerSecond / 2; i++) RunFrame();
        Print(stop);
    }

    private static void Print(string stop)
    {
        using var process = Process.GetCurrentProcess();
        var heap = GC.GetGCMemoryInfo(GCKind.Any);
        Console.WriteLine($"{stop,-24}{process.WorkingSet64 >> 20,7} MB{heap.TotalCommittedBytes >> 20,9} MB" +
            $"{_longest,13:0} ms{_longestAtWork,8:0} ms{_longestCovered,8:0} ms");
        _longest = _longestAtWork = _longestCovered = 0;
    }

    private static void RunFrame()
    {
        _now += 1.0 / FramesPerSecond;
        AudioOutput.Render(Sound);
        _frameStart = Stopwatch.GetTimestamp();
        var (work, collection) = (ReadWork(), GC.GetGCMemoryInfo(GCKind.FullBlocking).Index);
        FrameLoop.RunFrame();
        var length = Stopwatch.GetElapsedTime(_frameStart).TotalMilliseconds;
        if (GC.GetGCMemoryInfo(GCKind.FullBlocking).Index != collection)
        {
            _longestCovered = Math.Max(_longestCovered, length);
            return;
        }
        _longest = Math.Max(_longest, length);
        _longestAtWork = Math.Max(_longestAtWork, ReadWork() - work);
    }

    /// <summary>Milliseconds of a processor that this thread has had, where the system tells.</summary>
    private static double ReadWork()
    {
        const int clockOfThread = 3;
        if (!OperatingSystem.IsLinux() || GetTime(clockOfThread, out var time) != 0) return 0.0;
        return time.Seconds * 1e3 + time.Nanoseconds * 1e-6;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out Time time);

    private struct Time
    {
        public nint Seconds, Nanoseconds;
    }
}
