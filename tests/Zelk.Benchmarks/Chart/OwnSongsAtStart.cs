using BenchmarkDotNet.Engines;
using Zelk.Benchmarks.Engine;
using Zelk.Chart;
using Zelk.Scenes;
using Zelk.States;

namespace Zelk.Benchmarks.Chart;

/// <summary>
/// From nothing to the first menu with a full list, without and with songs of the player's own, each with a chart of 3,000 notes, that
/// an earlier start has seen. 2,000 of them may cost half a second and 20 MB.
/// </summary>
[SimpleJob(RunStrategy.Monitoring, warmupCount: 2, iterationCount: 8)]
public class OwnSongsAtStart
{
    private string _folder = "";
    private double _now;

    [Params(0, 2000)]
    public int Songs { get; set; }

    [GlobalSetup]
    public void MakeSongs()
    {
        _folder = Directory.CreateTempSubdirectory("zelk-benchmark-").FullName;
        Start();
        var file = (MultiAssetSaveFile)CustomSongs.Create()!.customFile!;
        file.GetAsset<TrackData>("Normal")!.SetNotes(
            [.. Enumerable.Range(0, 3000).Select(static i => new Note { tick = new TrackTick(i * 4000), column = (sbyte)(i % 9 - 4) })]);
        file.MarkDirty();
        file.WriteToDiskIfDirty(force: true);
        Game.Instance!.Shutdown();
        for (var i = 0; i < Songs; i++) File.Copy(file.FilePath, Path.Combine(CustomSongs.Folder, $"{i}.song"));
        File.Delete(file.FilePath);
        StartAndListAll();
    }

    [GlobalCleanup]
    public void Close()
    {
        Console.WriteLine($"// With {Songs} songs the game holds {MeasureMemory() / 1e6:f1} MB.");
        Game.Instance!.Shutdown();
        StaticState.ResetAll();
        Directory.Delete(_folder, recursive: true);
    }

    [Benchmark]
    public void StartAndListAll()
    {
        Start();
        var songs = TrackListSystem.Instance!.CustomTrackList!.Handles;
        while (songs.Count < Songs || !songs.All(static song => song.IsMetadataReady(MetadataHandle.AlwaysRequired))) RunFrame();
    }

    private void Start()
    {
        Game.Instance.Alive()?.Shutdown();
        StaticState.ResetAll();
        Clock.Use(() => _now);
        MainThread.Claim();
        Paths.Data = _folder;
        Window.OpenHeadless(CountingGraphics.Find);
        InputDevices.Add(new Keyboard());
        SceneContent.Register();
        Game.Create();
        SceneContent.ShowStart();
        while (!GameStateManager.AllScenesLoadedAndActivated || !GameStates.MainMenu.IsActive()) RunFrame();
    }

    /// <summary>Jobs still read the menu's music, and what that takes on the way is far more than all songs.</summary>
    private long MeasureMemory()
    {
        for (var i = 0; i < 1000; i++)
        {
            RunFrame();
            Thread.Sleep(2);
        }
        return GC.GetTotalMemory(forceFullCollection: true);
    }

    private void RunFrame()
    {
        _now += 1 / 60.0;
        FrameLoop.RunFrame();
    }
}
