/*
 * Measures a frame of the whole headless game in practice mode, once with the song running and
 * once paused. Open starts the game, loads a practice copy of a song, lets the computer play it
 * and pauses if IsPaused says so; Close shuts the game down and resets the static state. Game time
 * comes from _now, which only Frame moves, so setup and measurement take the same steps.
 */
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Scenes;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Benchmarks.Gameplay;

/// <summary>
/// The whole frame of the whole game while somebody practises: play, panel, backgrounds and drawing. It allocates nothing,
/// neither while the song plays nor in the pause.
/// </summary>
[MemoryDiagnoser]
public class PracticeFrames
{
    private const double FrameTime = 1 / 60.0;

    private double _now = 10.0;

    [Params(false, true)]
    public bool IsPaused { get; set; }

    [GlobalSetup]
    public void Open()
    {
        StaticState.ResetAll();
        Clock.Use(() => _now);
        MainThread.Claim();
        Paths.Data = Directory.CreateTempSubdirectory("zelk-benchmark-").FullName;
        Window.OpenHeadless(Engine.CountingGraphics.Find);
        if (ContentStore.FindBundle("notes") == null) SceneContent.Register();
        Game.Create();
        SceneContent.ShowStart();
        FrameUntil(static () => GameStateManager.AllScenesLoadedAndActivated);
        var song = TrackListSystem.PrimaryTrackList!.Handles[2];
        LoadIntoPlayingGameState.LoadTrack(
            song.GetSetupForDifficulty(TrackData.DifficultyType.Normal)!.GetCloneForPractice(0f), fromUserRequest: false);
        FrameUntil(static () => GameStates.PlayingTrack.IsActive());
        // The computer keeps the wheel for as long as frames can be counted, so no input device is
        // needed.
        PlayState.Active!.wheelState.cpuControlledUntilFrame = int.MaxValue;
        for (var i = 0; i < 600; i++) Frame();
        if (IsPaused) Track.PauseGame();
        // Ten seconds of game time; the dialog is closed about two seconds in.
        for (var i = 0; i < 600; i++)
        {
            Frame();
            // What is new is explained once.
            if (i == 120) ModalMessageDialog.Instance!.CloseMenu(immediate: true);
        }
        GlyphAtlas.FinishNow();
        // Setup fails unless the panel is fully in, as frames without it would otherwise be
        // measured.
        if (ZuPracticeModeMenu.Instance is not { InAmount: 1f }) throw new InvalidOperationException("The panel is not open.");
    }

    [Benchmark]
    public void Frame()
    {
        _now += FrameTime;
        FrameLoop.RunFrame();
    }

    [GlobalCleanup]
    public void Close()
    {
        Game.Instance?.Shutdown();
        StaticState.ResetAll();
    }

    private void FrameUntil(Func<bool> condition)
    {
        for (var i = 0; i < 20_000 && !condition(); i++)
        {
            Frame();
            Thread.Sleep(1);
        }
        // Asked once more, because the last frame of the loop may have met the condition.
        if (!condition()) throw new InvalidOperationException("Not reached.");
    }
}
