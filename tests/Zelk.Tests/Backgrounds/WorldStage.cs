/*
 * Sets up the background system, a play stage and the frame callbacks that a chart needs to be
 * played inside a world. The constructor steps the host until the background lists are there;
 * after that the Load overloads turn charts or song names into segments and end in one private
 * Load, which steps until the play's handle is loaded. On later frames the registered callbacks
 * move the time-reactive objects and turn the stage towards the track.
 */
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
    private readonly TimeReactiveObjectSystem _time;

    public WorldStage(TestHost host)
    {
        _host = host;
        ContentStore.ReadsInBackground = false;
        // An existing loading system is kept; one must be there before the loops below, which
        // update it through Instance.
        if (AssetLoadingSystem.Instance == null) _ = new AssetLoadingSystem();
        Stage = new PlayStage();
        var sky = GameLook.SettingsOf<BackgroundSystemSettings>("BackgroundSystem");
        var system = new BackgroundSystem();
        system.InitSettings(sky);
        // Nothing else drives these systems yet, so the wait updates them itself. Two background
        // lists mark the end of it.
        host.StepUntil(() =>
        {
            AssetLoadingSystem.Instance!.Update();
            system.UpdateInitialising();
            return system.BackgroundLists.Count == 2;
        });
        MainCamera.Instance!.mainDirectionLight = new SceneObject("Light").Add<Light>();
        BackgroundManager.CreateInstance();
        _time = new TimeReactiveObjectSystem();
        FrameLoop.Add(FramePhase.Update, MoveWithMusic);
        FrameLoop.Add(FramePhase.LateUpdate, LookAtTrack);
    }

    public PlayStage Stage { get; }

    /// <summary>Loads all that a chart's background needs, so that a play can start at once.</summary>
    public TrackData Prepare(TrackData chart, string world)
    {
        // The handle is not needed here: the call is made for its effects, which are the world's
        // id set on the chart and the data loaded.
        Load((chart, world));
        return chart;
    }

    /// <summary>One track of several charts, each before its own world.</summary>
    public PlayableTrackDataHandle Load(params ReadOnlySpan<(TrackData chart, string world)> parts)
    {
        var loading = new TrackLoadingSystem();
        var segments = new List<TrackDataSegment>();
        foreach (var (chart, world) in parts)
        {
            // The id is set before the song is borrowed and loaded, so that the world is loaded
            // along with the chart.
            chart.backgroundId = new BackgroundId(world);
            var song = loading.BorrowHandle(TestSongs.Refer<TrackInfoAssetReference>(TestSongs.Song("Song", chart)))!;
            segments.Add(new TrackDataSegment { metadata = song, difficulty = chart.difficultyType });
        }
        return Load(loading, segments);
    }

    /// <summary>A song of the game, by its name.</summary>
    public PlayableTrackDataHandle Load(string song) => Load(PlayType.Standard, song);

    /// <summary>Songs of the game, one after the other; of each only a piece in endless play.</summary>
    public PlayableTrackDataHandle Load(PlayType type, params string[] songs)
    {
        var loading = new TrackLoadingSystem();
        // Endless play takes bars 4 to 12 of each song, which are eight bars; other types leave
        // both ends at 0.
        return Load(loading, [.. songs.Select(song => new TrackDataSegment
        {
            metadata = loading.BorrowHandle(new TrackInfoAssetReference
            {
                Guid = ContentStore.FindBundle("t_songs")!.Find($"{song}/{song}", typeof(TrackInfo))!.Guid,
            }),
            difficulty = TrackData.DifficultyType.Easy,
            startingBar = type == PlayType.Endless ? 4 : 0,
            endBar = type == PlayType.Endless ? 12 : 0,
        })], type);
    }

    private PlayableTrackDataHandle Load(TrackLoadingSystem loading, List<TrackDataSegment> segments,
        PlayType type = PlayType.Standard)
    {
        var handle = loading.BorrowHandle(new PlayableTrackDataSetup(segments,
            new SetupParameters { playType = type }));
        // Loading is asked for again on each step, since the play depends on song data that
        // arrives over several updates. The songs are asked before the play that is built from
        // them.
        _host.StepUntil(() =>
        {
            AssetLoadingSystem.Instance!.Update();
            foreach (var segment in segments) segment.metadata!.LoadIfNeeded();
            handle.LoadIfNeeded();
            loading.Update();
            return handle.IsLoaded();
        });
        return handle;
    }

    public void Dispose() => Stage.Dispose();

    private void MoveWithMusic() => _time.UpdateInitialised();

    private void LookAtTrack()
    {
        // Callbacks also run before a track exists and after it is gone, so both cases are passed
        // over.
        if (Track.PlayStates.Length > 0 && Track.PlayStates[0].Container.IsAlive()) Stage.LookAtTrack();
    }
}
