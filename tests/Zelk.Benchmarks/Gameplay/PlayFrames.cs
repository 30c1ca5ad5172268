using GameSystems.TrackPlayback;
using Zelk.Benchmarks.Chart;
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Rendering;

namespace Zelk.Benchmarks.Gameplay;

/// <summary>
/// A frame of play at 17 notes a second, all logic of it: the clock, the wheel, judging, score and health. One call
/// after the other goes through the whole track and starts again. 300 microseconds are allowed, and no allocation.
/// </summary>
[MemoryDiagnoser]
public class PlayFrames
{
    private const double FrameTime = 1 / 60.0;
    private PlayState _play = null!;
    private double _now;
    private double _end;

    [GlobalSetup]
    public void Start()
    {
        StaticState.ResetAll();
        Clock.Use(() => _now);
        LongChart.UseTuning();
        GameplayVariables.SetInstance(ContentStore.Load<GameplayVariables>("tuning", "Gameplay"));
        var track = new PlayableTrackData();
        track.AssignNewData(
            new PlayableTrackDataSetup([default], new SetupParameters { previewState = PreviewState.InputTest }),
            new PlayableTrackDataHandle.LoadedData
            {
                spline = new SplineTrackData(),
                segments = [new() { trackData = LongChart.CreateChart(LongChart.CreateClip()) }],
            });
        _ = new TrackPlaybackSystem();
        _play = new PlayState(track);
        _play.Start();
        _play.wheelState.wheelInputMethods.Add(new Hand());
        _play.SetIsMusicPlaying(true);
        _end = track.GameplayEndTick.ToSeconds();
        for (var i = 0; i < 600; i++) Frame();
        if (_play.TotalScore == 0) throw new InvalidOperationException("Nothing was hit.");
    }

    [Benchmark]
    public int Frame()
    {
        _now += FrameTime;
        FrameLoop.RunFrame();
        _play.PreUpdate();
        _play.UpdatePlaybackTime((_now % _end).ToTrackTick());
        if (_play.CurrentTrackTick < _play.previousTrackTick) _play.ClearNoteStatesUntilTick(null);
        _play.UpdateGameplay();
        _play.UpdateVisuals();
        return _play.thisFrame.totalScore;
    }

    /// <summary>Turns evenly and taps everything ten times a second: some of it hits.</summary>
    private sealed class Hand : WheelInputMethod
    {
        protected override WheelInputState CalculateWheelInputState(PlayState playState)
        {
            var taps = Clock.Frame % 6 == 0;
            return new WheelInputState
            {
                cursorAngleDelta = 1f,
                cursorIsEngaged = true,
                tappedWheel = taps ? new() : null,
                tappedDrum = taps ? new() : null,
                holdingWheel = true,
                holdingDrum = true,
            };
        }
    }
}
