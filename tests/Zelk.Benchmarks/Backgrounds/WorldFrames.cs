using Zelk.Backgrounds;
using Zelk.Benchmarks.Chart;
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Rendering;
using Zelk.Scenes;

namespace Zelk.Benchmarks.Backgrounds;

/// <summary>
/// A frame of the world round the track, while a song runs through it: what is placed and put away, how it looks, what
/// moves in it. Drawing is not part of it. A millisecond is allowed, and no allocation.
/// </summary>
[MemoryDiagnoser]
public class WorldFrames
{
    private const double FrameTime = 1 / 60.0;
    private readonly List<AssetScope> _held = [];
    private PlayState _play = null!;
    private double _now, _end;
    private int _hit;

    [Params("Harbour", "Canyon", "Reef", "Orbit")]
    public string World { get; set; } = "";

    [GlobalSetup]
    public void Start()
    {
        StaticState.ResetAll();
        Clock.Use(() => _now);
        ContentStore.ReadsInBackground = false;
        if (ContentStore.FindBundle("t_worlds") == null) SceneContent.Register();
        LongChart.UseTuning();
        GameplayVariables.SetInstance(ContentStore.Load<GameplayVariables>("tuning", "Gameplay"));
        // The chart brings the system that loads content.
        var chart = LongChart.CreateChart(LongChart.CreateClip());
        _ = new TrackPlaybackSystem();
        _ = new TimeReactiveObjectSystem();
        new BackgroundSystem().InitSettings(ContentStore.Load<BackgroundSystemSettings>("settings",
            "BackgroundSystem"));

        var background = ContentStore.Load<Background>("t_worlds", World)!;
        Hold(background.GetDependantAssets(null!));
        var track = new PlayableTrackData();
        track.AssignNewData(new PlayableTrackDataSetup([default], default), new PlayableTrackDataHandle.LoadedData
        {
            spline = new SplineTrackData(),
            segments = [new() { trackData = chart, background = background }],
        });
        _play = new PlayState(track);
        _play.Start();
        _end = track.GameplayEndTick.ToSeconds();
        BackgroundManager.CreateInstance();
        // Once through the song: the path is made as far as somebody has asked for it.
        for (var time = 0.0; time < _end; time += FrameTime) Frame();
        if (BackgroundAssetInstance.CurrentCreationCount < 5)
            throw new InvalidOperationException("The world is empty.");
    }

    [Benchmark]
    public int Frame()
    {
        _now += FrameTime;
        _play.CurrentTrackTick = (_now % _end).ToTrackTick();
        HitNotes();
        TimeReactiveObjectSystem.Instance!.UpdateInitialised();
        BackgroundManager.Instance!.UpdateBackgroundChunks(null, _play);
        FrameLoop.RunFrame();
        return BackgroundAssetInstance.CurrentCreationCount;
    }

    /// <summary>Nobody judges them here, and worlds look at every note that is still in play.</summary>
    private void HitNotes()
    {
        var (notes, states) = (_play.NoteData!.notes, _play.ScoreState!.noteStates);
        if (_hit > 0 && notes[_hit - 1].tick > _play.CurrentTrackTick)
        {
            Array.Clear(states);
            _hit = 0;
        }
        for (; _hit < notes.Count && notes[_hit].tick <= _play.CurrentTrackTick; _hit++)
            states[_hit].clearType = NoteClearType.Cleared;
    }

    /// <summary>Loads them, and all that they need themselves.</summary>
    private void Hold(IEnumerable<AssetReference> references)
    {
        foreach (var reference in references)
        {
            var scope = new AssetScope();
            _held.Add(scope);
            scope.ChangeReference(reference);
            while (!reference.IsDoneLoading)
            {
                _now += FrameTime;
                FrameLoop.RunFrame();
                AssetLoadingSystem.Instance!.Update();
            }
            if (reference.LoadedObject is not SceneObject template) continue;
            var behaviours = new List<BackgroundBehaviour>();
            template.GetAllInDescendants(behaviours, inactiveToo: true);
            foreach (var behaviour in behaviours) Hold(behaviour.GetDependantAssets(null!).List.ToArray());
        }
    }
}
