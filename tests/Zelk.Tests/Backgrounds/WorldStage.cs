using Zelk.Backgrounds;
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Rendering;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;
using Zelk.Tests.Rendering;

namespace Zelk.Tests.Backgrounds;

/// <summary>A play with the world around it.</summary>
internal sealed class WorldStage : IDisposable
{
    private readonly TestHost _host;

    public WorldStage(TestHost host)
    {
        _host = host;
        ContentStore.ReadsInBackground = false;
        if (AssetLoadingSystem.Instance == null) _ = new AssetLoadingSystem();
        Stage = new PlayStage();
        var sky = GameLook.SettingsOf<BackgroundSystemSettings>("BackgroundSystem");
        var system = new BackgroundSystem();
        system.InitSettings(sky);
        host.StepUntil(() =>
        {
            AssetLoadingSystem.Instance!.Update();
            system.UpdateInitialising();
            return system.BackgroundLists.Count == 2;
        });
        MainCamera.Instance!.mainDirectionLight = new SceneObject("Light").Add<Light>();
        BackgroundManager.CreateInstance();
    }

    public PlayStage Stage { get; }

    /// <summary>Loads all that a chart's background needs, so that a play can start at once.</summary>
    public TrackData Prepare(TrackData chart, string world)
    {
        chart.backgroundId = new BackgroundId(world);
        var loading = new TrackLoadingSystem();
        var song = loading.BorrowHandle(TestSongs.Refer<TrackInfoAssetReference>(TestSongs.Song("Song", chart)))!;
        song.LoadIfNeeded();
        var handle = loading.BorrowHandle(new PlayableTrackDataSetup(song, chart.difficultyType));
        _host.StepUntil(() =>
        {
            AssetLoadingSystem.Instance!.Update();
            handle.LoadIfNeeded();
            loading.Update();
            return handle.IsLoaded();
        });
        return chart;
    }

    public void Dispose() => Stage.Dispose();
}
