/*
 * Plays a generated dense chart in a headless window and measures its frames up to the draw calls.
 * Start loads the tuning and the look, hooks Play into the update phase, loads the chart and goes
 * once through the song. Frame moves _now and runs the frame loop, which calls Play; Play turns
 * _now into a place in the song, updates the play and puts the camera in position. When _end is
 * passed, the song begins again, so Frame can be called any number of times.
 */
using Zelk.Benchmarks.Chart;
using Zelk.Benchmarks.Engine;
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Progression;
using Zelk.Rendering;
using Zelk.Scenes;
using Zelk.UI;

namespace Zelk.Benchmarks.Rendering;

/// <summary>
/// A whole frame of the densest moment that is played: 60 notes in sight and somebody who hits them, the wheel, its
/// effects and the display, until the graphics card has its turn. Two milliseconds are allowed, and no allocation.
/// </summary>
[MemoryDiagnoser]
public class DenseMoment
{
    private const string ChartGuid = "0123456789abcdef0123456789abcde0", SongGuid = "0123456789abcdef0123456789abcde1";
    private const double FrameTime = 1 / 60.0;
    private const int NotesInSight = 60;
    private static readonly SetupParameters PlayedByItself = new() { previewState = PreviewState.Accessibility };
    private PlayState _play = null!;
    private Camera _eye = null!;
    private double _now, _end;

    [GlobalSetup]
    public void Start()
    {
        StaticState.ResetAll();
        Clock.Use(() => _now);
        ContentStore.ReadsInBackground = false;
        Window.OpenHeadless(CountingGraphics.Find);
        SceneContent.Register();
        LongChart.UseTuning();
        var chart = LongChart.CreateChart(LongChart.CreateClip(), pace: 1.7f);
        var build = ContentStore.Load<SceneObject>("settings", "BuildSettings")!;
        BuildSettingsAsset.SetInstance(build.Get<BuildSettingsAsset>()!);
        GameplayVariables.Instance.playStateContainerTemplate = ContentStore.Load<SceneObject>("play", "Container");
        LoadLook();

        _eye = new SceneObject("Main Camera").Add<Camera>();
        _eye.SceneObject.Add<MainCamera>();
        PlayPicture.AddFeatures();
        TrackRenderer.Setup();
        // Registered before _play exists: the loading below runs frames too, and in those Play
        // returns at once.
        FrameLoop.Add(FramePhase.Update, Play);

        _ = new TrackPlaybackSystem();
        _play = new PlayState(Load(chart), 0);
        _play.Start();
        _play.SetIsMusicPlaying(true);
        // Must be known before Frame is first called: Play takes the remainder by it, and by 0
        // that would be NaN.
        _end = _play.TrackData!.GameplayEndTick.ToSeconds();
        // Once through the song: the path is made as far as somebody has asked for it, and effects have their room.
        var (frames, draws, fewestNotes) = (0, 0L, int.MaxValue);
        // Both time and _now start at 0 and grow by FrameTime, so time tells where the play stands
        // in this first pass.
        for (var time = 0.0; time < _end; time += FrameTime)
        {
            draws += Frame();
            frames++;
            // At the end of the song there are fewer.
            if (time < _end - 10) fewestNotes = Math.Min(fewestNotes, CountNotesInSight());
        }
        Console.WriteLine($"// {draws / frames} draws a frame, {fewestNotes} notes in sight or more");
        // A chart that is too thin, or a play that hits nothing, would give fast but meaningless
        // results, so the setup fails instead.
        if (fewestNotes < NotesInSight || _play.TotalScore == 0) throw new InvalidOperationException("There is little to see.");
    }

    [Benchmark]
    public int Frame()
    {
        _now += FrameTime;
        FrameLoop.RunFrame();
        return RenderPipeline.DrawCalls;
    }

    [GlobalCleanup]
    public void Close() => StaticState.ResetAll();

    private int CountNotesInSight()
    {
        var (notes, now) = (_play.NoteData!, _play.CurrentTrackTick);
        // The difference of the two indices is the number of notes between now and the end of the
        // lead-in: 103 less 40 makes 63, enough for the 60 that are demanded.
        return notes.GetLastNoteIndexBeforeTick(now + _play.LeadInTicks) - notes.GetLastNoteIndexBeforeTick(now);
    }

    private static PlayableTrackDataHandle Load(TrackData chart)
    {
        ContentStore.AddAsset("benchmarks", "chart", ChartGuid, () => chart);
        ContentStore.AddAsset("benchmarks", "song", SongGuid, static () => new TrackInfo
        {
            title = "Song", trackId = 1, difficulties = [new TrackDataAssetReference { m_guid = ChartGuid }],
        });
        var loading = new TrackLoadingSystem();
        var song = loading.BorrowHandle(new TrackInfoAssetReference { m_guid = SongGuid })!;
        var handle = loading.BorrowHandle(new PlayableTrackDataSetup(song, chart.difficultyType, PlayedByItself));
        // Loading goes on in steps, so each round drives the frame loop, the assets, the song, the
        // handle and the loading system in turn. After 600 rounds without success the method
        // throws.
        for (var i = 0; i < 600 && !handle.IsLoaded(); i++)
        {
            FrameLoop.RunFrame();
            AssetLoadingSystem.Instance!.Update();
            song.LoadIfNeeded();
            handle.LoadIfNeeded();
            loading.Update();
        }
        return handle.IsLoaded() ? handle : throw new InvalidOperationException("The song does not load.");
    }

    private static void LoadLook()
    {
        new GraphicsSystem().InitSettings(ContentStore.Load<GraphicsSystemSettings>("settings", "GraphicsSystem"));
        new NamedTexturesSystem().InitSettings(ContentStore.Load<NamedTextureAssets>("settings",
            "NamedTexturesSystem"));
        new FontAssetSystem().InitSettings(ContentStore.Load<FontAssetSystemSettings>("settings", "FontAssetSystem"));
        var items = new ItemSystem();
        items.InitSettings(ContentStore.Load<ItemSystemSettings>("settings", "ItemSystem"));
        // The items are initialised step by step, so they get twenty rounds in which the assets
        // they wait for can move on as well.
        for (var i = 0; i < 20; i++)
        {
            FrameLoop.RunFrame();
            AssetLoadingSystem.Instance!.Update();
            items.UpdateInitialising();
        }
        new ColorSystem().InitSettings(ContentStore.Load<ColorSystemSettings>("settings", "ColorSystem"));
        ColorValueWrapper.LoadColors(0);
    }

    private void Play()
    {
        if (_play is null) return;
        _play.PreUpdate();
        _play.UpdatePlaybackTime((_now % _end).ToTrackTick());
        // A step back means that the song has begun again: with an _end of 100 s, 100.01 becomes
        // 0.01. Without clearing, the notes would keep their states from the pass before.
        if (_play.CurrentTrackTick < _play.previousTrackTick) _play.ClearNoteStatesUntilTick(null);
        TrackRenderer.AddCameraRender(new TrackRenderer.RenderSetup(null, _play));
        _play.UpdateGameplay();
        _play.UpdateVisuals();
        var at = _play.Container!.cameraContainer!;
        // The default pose is relative to the container and is carried over into the world here,
        // so the eye goes wherever the container goes.
        _eye.Transform.SetPose(at.PointToWorld(MainCamera.DefaultPosition), at.Rotation * MainCamera.DefaultRotation);
    }
}
