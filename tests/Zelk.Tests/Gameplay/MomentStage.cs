/*
 * Builds one small offscreen play in a world and lets a caller jump to a moment with At or Hit,
 * then ask one question of it. Both go through Go, which resets health, notes, log and wheel
 * before running the song, so answers don't depend on what was asked before. Questions that need
 * time to pass use Pass, and those that need a picture use Show, as drawing is otherwise off.
 * Answers are mostly boxed as object, so that values of different types can be compared alike.
 */
using Zelk.Backgrounds;
using Zelk.Framework;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Backgrounds;
using Zelk.Tests.Chart;
using Zelk.Tests.Rendering;
using Zelk.UI;

namespace Zelk.Tests.Gameplay;

/// <summary>
/// A play before a world that goes to any moment of its song, as often as wanted and always in the same way. What is asked of
/// it is what a player with all devices would see, hear or feel there.
/// </summary>
internal sealed class MomentStage : IDisposable
{
    /// <summary>In seconds: many taps follow, and whoever does nothing is hurt.</summary>
    public const double Hard = 10;

    /// <summary>
    /// In seconds, well after the last tap at 17.8 s, so the turn does not bend the track under the
    /// notes.
    /// </summary>
    private const float FirstTurn = 24f;
    private const string Harbour = "6f1c2a90e3b74d51a8c0b1d2e3f40001";

    /// <summary>
    /// Single notes of several kinds come first, then 40 taps 200 ms apart, from 10.0 to 17.8 s.
    /// </summary>
    private static readonly string Notes = "2000:t 2500:mr 3000:d 4000:h 5500:. 7000:> 8500:t " +
        string.Join(' ', Enumerable.Range(0, 40).Select(static i => $"{1000 * Hard + i * 200}:t"));

    private static readonly int Alpha = ShaderIds.Of("_Alpha");

    private readonly TestHost _host = new(graphics: true) { DrawsAll = false };
    private readonly WorldStage _world;
    private readonly SongRun _run;
    private readonly PlayableTrackDataHandle _song;
    private readonly Gamepad _pad;
    private readonly ScriptedPlayer _player;

    /// <summary>
    /// The order matters: the window gets its size before the world is made, lyrics and turns are
    /// in the chart before the run prepares it, and the pad joins the rig that the run brings.
    /// </summary>
    public MomentStage()
    {
        Window.Close();
        // BeatsWithFingerAt returns to this size after standing upright, so change both together.
        Window.OpenOffscreen(new Int2(320, 180));
        _world = new WorldStage(_host);
        _world.Stage.IsSeen = false;
        SoundEffectAssets.SetInstance(ContentStore.Load<SoundEffectAssets>("settings", "SoundEffectAssetsSystem"));
        var clip = TestSongs.Clip();
        clip.lyrics = new SerializedLyricData { fullLyricsString = "Streets" };
        clip.lyrics.events.Add(new() { Tick = TrackTick.OneSecond, type = SerializedLyricData.ClipEvent.EventType.Syllable });
        clip.lyrics.events.Add(new() { Tick = TrackTick.OneSecond * 2, type = SerializedLyricData.ClipEvent.EventType.SyllableEnd });
        var chart = TestSongs.Chart(Notes, clip);
        chart.splinePath = new SplinePathDataEmbeded
        {
            trackTurns = [new TrackTurn { turnAmount = new Vector3(0f, 60f, 0f), startTime = FirstTurn, length = 2f }],
        };
        _run = new SongRun(_world.Prepare(chart, Harbour), _host);
        // Kept because Go needs the handle to start the song again once a play is completed.
        _song = Play.Handle!;
        // The empty handler takes the rumble, while Tremble reads the pad's own Rumble value.
        _pad = new Gamepad { SendRumble = static _ => { } };
        _pad.AddMotionSensors();
        _run.Rig.PlugInGamepad(_pad);
        _player = new ScriptedPlayer.WithMouse(_host);
        ColorValueWrapper.GetColorValueWrapper(NoteColorType.NoteA, 1).Hue = 0.3f;
        // The first pictures lack what is made for them.
        for (var i = 0; i < 3; i++) At(1.8).Show();
    }

    /// <summary>
    /// Read anew at each use, so a play started again by Go is the one that is asked.
    /// </summary>
    private static PlayState Play => SongRun.Play;

    public object Zoom => MainCamera.MainCameraObject!.Projection;

    /// <summary>
    /// Null when the scene has no such mesh.
    /// </summary>
    public object? Tiles => Scene.Find<FacetedGroundMesh>()?.MeshSettings.CountX;

    public object? World => Count<Renderer>(BackgroundActiveLayer.MainActive!.SceneObject);

    public object Words => Count<BackgroundLyricLineDisplay>(BackgroundActiveLayer.MainActive!.SceneObject);

    public object Sky => BackgroundActiveLayer.MainActive!.CurrentVisualBlend.t;

    /// <summary>
    /// Name of the object that holds the newest judgement text, or null when there is none.
    /// </summary>
    public object? Judgement => Judgements.LastOrDefault()?.Transform.Parent!.SceneObject.Name;

    public object DisplayPlace
    {
        get
        {
            var parts = new List<DomeHudLayoutElement>();
            Play.Hud!.SceneObject.GetAllInDescendants(parts);
            return parts.Find(static part => part.playerValue == nameof(DomeHud.HudDistance))!.Transform.LocalPosition;
        }
    }

    /// <summary>Whether the track leaves the straight way.</summary>
    public object Bends
    {
        get
        {
            // As the page of the setting does.
            TrackSpeeds.CheckForChanges();
            // Looks at 29 s, three seconds after the turn from 24 to 26 s has ended. An offset to
            // the side of up to 1 counts as straight.
            return MathF.Abs(Play.TrackData!.Spline!.GetUnwrappedPoint(FirstTurn + 5.0).position.X) > 1f;
        }
    }

    public object Title => Play.Hud!.trackTitleText!.Enabled;

    private static List<TextRenderer> Judgements
    {
        get
        {
            var all = new List<TextRenderer>();
            Play.Hud!.SceneObject.GetAllInDescendants(all);
            return all.FindAll(static text => text.SceneObject.Name == "Accuracy");
        }
    }

    /// <summary>Nobody has played until then.</summary>
    public MomentStage At(double time, double passes = 0.03) => Go(time, time + passes, null);

    /// <summary>Somebody plays well until then.</summary>
    public MomentStage Hit(double time) => Go(time - 0.8, time, _player);

    /// <summary>How many things the picture is made of.</summary>
    public object CountDrawn()
    {
        Show();
        return RenderPipeline.DrawCalls;
    }

    public object ReadTrack()
    {
        Show();
        var hash = new HashCode();
        // Every pixel goes into the hash, so two equal answers mean an equal track picture.
        // HashCode is seeded for each process, so compare answers only within one run and never
        // store them.
        foreach (var pixel in Play.Container!.TrackRenderingState.TrackTexture!.ReadPixels()) hash.Add(pixel);
        return hash.ToHashCode();
    }

    public object CountJudgements()
    {
        // Five are added at once, and after 0.3 s only those still visible count, so the answer
        // tells how many the display keeps.
        for (var i = 0; i < 5; i++) Play.Hud!.AddToAccuracyLog(NoteTimingAccuracy.Great);
        Pass(0.3);
        return Judgements.Count(static judgement => judgement.Tint.a > 0.1f);
    }

    /// <summary>Whether the display gives way to damage.</summary>
    public object Shake()
    {
        // As after the pause in which it was set.
        Play.Hud!.UpdateLayout();
        var display = Play.Hud.animators[0].Transform;
        var before = display.LocalPosition;
        Play.Hud.TookDamage();
        Pass(0.03);
        // Read before the longer wait, which only lets the movement run out before the next
        // question.
        var shakes = display.LocalPosition != before;
        Pass(0.5);
        return shakes;
    }

    public object CountNoteSounds()
    {
        var sounds = new List<TrackPlaybackHandle.FrameSample>();
        // Asks the playback directly for three seconds of output frames instead of waiting for
        // them, and counts the samples that bring a preloaded clip.
        Play.PlaybackHandle!.OnFillFrameCallback!(new IntRange(0, 3 * TrackPlaybackSystem.OutputFrequency), sounds);
        return sounds.Count(static sound => sound.preloadedClip != null);
    }

    /// <summary>
    /// The pointer stays in place and only the movement is reported.
    /// </summary>
    public object TurnWithMouse(float pixels) => Turn(() => _host.Mouse.Report(_host.Mouse.Position, new Vector2(pixels, 0f)));

    public object TurnWithStick()
    {
        var turned = Turn(() => _pad.LeftStick.Report(new Vector2(0.7f, 0f)), 0.1);
        // Without this the stick would stay pushed and turn the wheel during later questions.
        _pad.LeftStick.Report(Vector2.Zero);
        return turned;
    }

    public object TurnWithFinger()
    {
        var place = new Vector2(Window.Width * 0.6f, 50f);
        _host.TouchScreen.Begin(1, place);
        // The touch needs a frame of its own, so that only the 10 pixels of movement fall into the
        // measured turn.
        Pass(0.02);
        var turned = Turn(() => _host.TouchScreen.Move(1, place + new Vector2(10f, 0f)));
        _host.TouchScreen.End(1, place);
        return turned;
    }

    /// <summary>How much further than the finger the wheel is seen to turn.</summary>
    public object AimWithFinger()
    {
        TurnWithFinger();
        // Taken right after the finger lifts, before the wait below gives the two angles time to
        // come together.
        var further = MathF.Round(Play.wheelState.visualAngle - Play.wheelState.currentAngle, 1);
        Pass(0.1);
        return further;
    }

    public object TurnPad(bool isOn = false)
    {
        var use = PlayerInputSettingsProfileStore.Instance!.UseMotionControls;
        // Motion control is switched on for this one turn only and set back to 0 afterwards.
        // Without isOn the pad turns under whatever setting the caller has made.
        if (isOn) use.SetValue(2);
        var turned = Turn(() => _pad.AngularVelocity!.Report(Vector3.UnitZ), 0.1);
        _pad.AngularVelocity!.Report(Vector3.Zero);
        if (isOn) use.SetValue(0);
        return turned;
    }

    /// <summary>
    /// Across and up are shares of the window, so the same place can be asked in both formats. The
    /// window is made upright before the touch is placed, because the pixels are worked out from
    /// its current size.
    /// </summary>
    public object BeatsWithFingerAt(float across, float up = 0.5f, bool isUpright = false)
    {
        if (isUpright) Window.SetMode(new Resolution(180, 320, default), WindowMode.Windowed);
        Pass(0.02);
        _host.TouchScreen.Begin(1, new Vector2(Window.Width * across, Window.Height * up));
        Pass(0.02);
        // Must be read while the finger is still down.
        var beats = Play.wheelState.inputState.drumTap.isHeldDown;
        _host.TouchScreen.End(1, Vector2.Zero);
        if (isUpright) Window.SetMode(new Resolution(320, 180, default), WindowMode.Windowed);
        return beats;
    }

    public object ReadPanel(Renderer panel)
    {
        // A touch in the middle of the window comes first, then 0.6 s pass, so the alpha is that
        // of a panel some time after a touch.
        BeatsWithFingerAt(0.5f);
        Pass(0.6);
        var values = new PropertyBlock();
        panel.GetBlock(values);
        return values.GetFloat(Alpha);
    }

    public object Tremble()
    {
        // The press makes the pad the device used last before the vibration is triggered.
        _pad.South.Press();
        Pass(0.02);
        _pad.South.Release();
        Play.TriggerVibration(NoteType.Tap, 0.5f, duration: 0.2f);
        Pass(0.02);
        var trembles = _pad.Rumble != Vector2.Zero;
        // Outlasts the 0.2 s of vibration, so none is left for the next question.
        Pass(0.3);
        return trembles;
    }

    public object CountSpinFlashes() => Play.WheelVisuals!.ActiveSpinSwipes.Count;

    /// <summary>
    /// Answers true or false: whether at least one note has been taken out of play.
    /// </summary>
    public object CountNotesTakenAway() => Play.ScoreState!.noteStates.Any(static note => note.damageDisabled);

    public object LoseAllHealth()
    {
        // With 1 health left the missed notes of the next half second decide. From Hard on, a tap
        // comes every 0.2 s.
        Play.Health = 1;
        Pass(0.5);
        return Play.playStateStatus;
    }

    public void Dispose()
    {
        _run.Dispose();
        _world.Dispose();
    }

    private static int Count<T>(SceneObject below) where T : Component
    {
        var all = new List<T>();
        below.GetAllInDescendants(all);
        return all.Count;
    }

    /// <summary>
    /// Measures the wheel angle before and after the act, in tenths, so small float errors don't
    /// disturb a comparison. The act itself doesn't move the wheel; the frames run by Pass do.
    /// </summary>
    private object Turn(Action act, double seconds = 0.02)
    {
        var before = Play.wheelState.currentAngle;
        act();
        Pass(seconds);
        return MathF.Round(Play.wheelState.currentAngle - before, 1);
    }

    /// <summary>
    /// Draws one picture and then switches drawing and the stage off again, which keeps the frames
    /// of Pass and Go quick.
    /// </summary>
    private void Show()
    {
        _host.DrawsAll = true;
        _world.Stage.Show(_host);
        _host.DrawsAll = _world.Stage.IsSeen = false;
    }

    private void Pass(double seconds) => _run.Run(null, until: _run.Time + seconds);

    private MomentStage Go(double from, double to, ScriptedPlayer? player)
    {
        // A completed play can't simply be set back, so the song is left for the menu and entered
        // again with the kept handle.
        if (Play.Completed)
        {
            GameStates.WorldMenu.BecomeActive();
            Track.PlayHandle = _song;
            GameStates.PlayingTrack.BecomeActive();
        }
        Play.Health = Play.MaxHealth;
        Play.CurrentTrackTick = from.ToTrackTick();
        // Uses the tick set just above, so the two lines can't change places.
        Play.ClearNoteStatesUntilTick(Play.CurrentTrackTick);
        Play.Hud!.ClearAccuracyLog();
        Play.SnapWheelToNextNote();
        // The run's own clock must agree with the play's tick before it runs on to the given
        // moment.
        _run.Start(from);
        _run.Run(player, until: to);
        return this;
    }
}
