/*
 * Runs the started game on a clock that only Frame moves, so game time does not depend on how long
 * a frame really takes. Start calls Frame until the game is initialised, and End shuts it down
 * before deleting its folder.
 */
using BenchmarkDotNet.Attributes;
using Zelk.Framework;
using Zelk.Scenes;
using Zelk.States;

namespace Zelk.Benchmarks.Framework;

/// <summary>One frame of the whole game, started and at rest, without a window.</summary>
[MemoryDiagnoser]
public class SteadyFrame
{
    private double _now;

    [GlobalSetup]
    public void Start()
    {
        Clock.Use(() => _now);
        MainThread.Claim();
        Paths.Data = Directory.CreateTempSubdirectory("zelk-benchmark-").FullName;
        SceneContent.Register();
        var game = Game.Create();
        while (game.State != Game.GameState.Initialised)
        {
            Frame();
            Thread.Sleep(1);
        }
        // At 120 frames a second this is five seconds of game time before anything is measured.
        for (var i = 0; i < 600; i++) Frame();
    }

    [GlobalCleanup]
    public void End()
    {
        Game.Instance?.Shutdown();
        Directory.Delete(Paths.Data, recursive: true);
    }

    [Benchmark]
    public void Frame()
    {
        _now += 1.0 / 120.0;
        FrameLoop.RunFrame();
    }
}
