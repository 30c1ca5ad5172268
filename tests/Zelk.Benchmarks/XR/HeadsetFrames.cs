using Zelk.Benchmarks.Engine;
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Scenes;
using Zelk.States;
using Zelk.UI;
using Zelk.XR;

namespace Zelk.Benchmarks.XR;

/// <summary>
/// A frame of the whole game while a song is played with two hands in the air; and, to compare, without a headset. Where nothing
/// is drawn, the difference is what the headset asks for by itself: 0.3 milliseconds are allowed. Where it is drawn, both eyes
/// may take twice as long as the window. A steady frame allocates nothing.
/// </summary>
[MemoryDiagnoser]
public class HeadsetFrames
{
    private const double FrameTime = 1 / 60.0, Begin = 5, End = 40;

    private readonly ScriptedXrRuntime _headset = new() { PictureSize = new Int2(1280, 720) };
    private XRPlayerRig.CollisionCurve? _rim;
    private double _now;

    [Params(false, true)]
    public bool IsDrawn { get; set; }

    [Params(false, true)]
    public bool IsWorn { get; set; }

    [GlobalSetup]
    public void Start()
    {
        StaticState.ResetAll();
        Clock.Use(() => _now);
        MainThread.Claim();
        Paths.Data = Directory.CreateTempSubdirectory("zelk-benchmark-").FullName;
        if (IsDrawn) Window.OpenHeadless(CountingGraphics.Find);
        if (IsWorn) Xr.Runtime = _headset;
        SceneContent.Register();
        Game.Create();
        SceneContent.ShowStart();
        RunUntil(static () => GameStateManager.AllScenesLoadedAndActivated && GameStates.MainMenu.IsActive());
        if (IsWorn) PutOn();
        LoadIntoPlayingGameState.LoadTrack(
            TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        RunUntil(static () => GameStates.PlayingTrack.IsActive());
        if (IsWorn) _rim = new XRPlayerRig.CollisionCurve(Zelk.Rendering.MainCamera.DefaultRotation, XRSystem.Settings!.flatCircleRadius);
        var framesHeld = 0;
        for (var i = 0; i < 3000; i++)
        {
            Frame();
            if (Track.PlayStates[0].wheelState.wheelInputMethods.xrInputMethod is { CurrentState.cursorIsEngaged: true }) framesHeld++;
        }
        if (!GameStates.PlayingTrack.IsActive()) throw new InvalidOperationException("The song has ended.");
        if (IsWorn != framesHeld > 2000) throw new InvalidOperationException($"The wheel was held in {framesHeld} of 3000 frames.");
    }

    [GlobalCleanup]
    public void Stop()
    {
        Game.Instance?.Shutdown();
        Directory.Delete(Paths.Data, recursive: true);
    }

    [Benchmark]
    public int Frame()
    {
        var play = Track.PlayStates[0];
        // Nobody hits anything here, with a headset or without.
        play.Health = play.MaxHealth;
        if (play.GetMusicTime() > End)
        {
            play.SetMusicPlaybackTime(Begin);
            play.ClearNoteStatesUntilTick(null);
        }
        if (IsWorn) MoveHands();
        _now += FrameTime;
        FrameLoop.RunFrame();
        return RenderPipeline.DrawCalls;
    }

    private void PutOn()
    {
        GlobalUIMethods.ToggleVRConnection();
        RunUntil(static () => XRSystem.Connected);
        // Who knows how to play is not taught.
        XRPlayerSettingsData.Instance!.HasPlayedXRDifficulty!.Value = (int)TrackData.DifficultyType.Zu;
    }

    /// <summary>The right one turns the wheel to and fro, the left one beats the drum.</summary>
    private void MoveHands()
    {
        var swing = MathF.Sin((float)_now * 3f);
        // What hands have felt would fill ever more memory.
        _headset.Pulses.Clear();
        _headset.Moments[0] = ScriptedXrRuntime.Standing with
        {
            LeftHand = PointAt(-35f, 0.2f * swing),
            RightHand = PointAt(20f * swing, _now % 10 < 1 ? 0.2f : -0.1f),
        };
    }

    private Pose PointAt(float angle, float height)
    {
        var (rig, room) = (XRPlayerRig.Instance!, XRSystem.ActiveXROrigin!.floorOffset!);
        var place = _rim!.GetPointOnRimInternal(angle * MathUtils.DegreesToRadians) + new Vector3(0f, height, 0f);
        var target = rig.Transform.PointToLocal(rig.expectedWheelTransform!.PointToWorld(place));
        var from = target + new Vector3(0f, 0.12f, -0.35f);
        from.X /= XRPlayerSettingsData.Instance!.SensitivityLinear!.Value / 100f;
        var direction = room.DirectionToLocal(rig.Transform.DirectionToWorld(new Vector3(0f, -0.12f, 0.35f)));
        return new Pose(room.PointToLocal(rig.Transform.PointToWorld(from)), Rotation.Look(direction));
    }

    private void RunUntil(Func<bool> condition)
    {
        for (var i = 0; !condition(); i++)
        {
            if (i > 20_000) throw new InvalidOperationException($"Stuck in {GameStates.Root?.GetDeepestActiveState()}.");
            _now += FrameTime;
            FrameLoop.RunFrame();
            Thread.Sleep(1);
        }
    }
}
