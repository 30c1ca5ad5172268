/*
 * Checks how held, short and crowded key presses and the mouse wheel change the cursor, the zoom,
 * the grid and the speed in the editor. Each test gets its own EditorGame, with the cursor put at
 * 10 s. Input is reported to the keyboard or mouse of the test host and takes effect when frames
 * are stepped, so the number and length of the frames are part of what is tested.
 */
using Zelk.States;

namespace Zelk.Tests.Editor;

/// <summary>How keys and the mouse wheel move the cursor and the view. A beat takes half a second, a step 62.5 ms.</summary>
public sealed class CursorTests : IDisposable
{
    /// <summary>
    /// An eighth of the half-second beat, which is a thirty-second note.
    /// </summary>
    private const double Step = 0.0625;

    private readonly EditorGame _own = new(beatLength: 0.5);

    public CursorTests()
    {
        _own.Press("Space");
        Go(10);
    }

    private TrackEditorGUI Gui => _own.Editor;

    /// <summary>
    /// Used directly where a test has to choose the frames in which a key goes down and up.
    /// EditorGame.Press holds a key for two frames.
    /// </summary>
    private Keyboard Keyboard => _own.Game.Host.Keyboard;

    private double Time => Gui.frameInfo.currentTimeNoLatency;

    public void Dispose() => _own.Dispose();

    [Fact]
    public void A_held_key_steps_ever_faster_and_a_slow_frame_misses_nothing()
    {
        // Both arrows are held, and the one pressed first decides: the cursor goes to 10.0625 s
        // and is not taken back.
        Keyboard.Press(KeyCode.UpArrow);
        Keyboard.Press(KeyCode.DownArrow);
        _own.Step(1);
        Assert.Equal(10 + Step, Time, 6);
        _own.Step(1);
        Assert.Equal(10 + Step, Time, 6);
        // One frame of half a second must give the repeats that fell into it. There are two, so
        // with the first step the cursor is at 10.1875 s.
        _own.Game.Host.Step(1, 0.5);
        _own.Step(1);
        Assert.Equal(10 + 3 * Step, Time, 6);
        Keyboard.Release(KeyCode.UpArrow);
        Keyboard.Release(KeyCode.DownArrow);

        // Another key is no step, but gives its command again.
        Keyboard.Press(KeyCode.Minus);
        var before = Gui.GUIEditorZoom;
        _own.Step(25);
        // The first press alone makes the factor √2, and after 25 frames it has not been repeated.
        // Ten frames later it has, and the factor is 2.
        Assert.Equal(2f, Gui.GUIEditorZoom / before * MathF.Sqrt(2f), 3);
        _own.Step(10);
        Assert.Equal(2f, Gui.GUIEditorZoom / before, 3);
    }

    [Fact]
    public void A_press_that_is_over_before_the_next_frame_is_a_step_like_any_other()
    {
        // The second round shows that the first press left no key held and no step pending.
        foreach (var steps in new[] { 1, 2 })
        {
            Keyboard.Press(KeyCode.UpArrow);
            Keyboard.Release(KeyCode.UpArrow);
            _own.Step(3);
            Assert.Equal(10 + steps * Step, Time, 6);
        }
    }

    [Fact]
    public void Keys_of_one_long_frame_are_commands_in_their_order()
    {
        _own.Press("Alpha1");
        var notes = _own.Track.NoteData.noteCount;
        // The order shows in the result. Delete has to act at 10 s, where the note was just set;
        // if Home came first, the cursor would be at 0 and that note would stay.
        foreach (var key in new[] { KeyCode.Delete, KeyCode.Home })
        {
            Keyboard.Press(key);
            Keyboard.Release(key);
        }
        _own.Step(4);
        Assert.Equal((notes - 1, 0.0), (_own.Track.NoteData.noteCount, Time));
    }

    [Fact]
    public void The_mouse_wheel_zooms_where_the_pointer_is_and_moves_the_cursor_elsewhere()
    {
        // However near the camera looks at the track, panels fill the window.
        var strip = Gui.DetailedTimelineUI!.RectTransform.RectTransformToScreenSpace();
        Assert.Equal((0, Window.Width), (strip.xMin.RoundToInt(), strip.width.RoundToInt()));
        // One strip height away from its centre, so the pointer is outside the strip. The wheel
        // then moves the cursor by two steps and leaves the zoom alone.
        _own.Game.Host.Mouse.MoveTo(strip.Center - strip.Size * Vector2.UnitY);
        Turn(2);
        Assert.Equal(10 + 2 * Step, Time, 5);
        Assert.Equal(TrackEditorGUI.DefaultEditorZoom, Gui.GUIEditorZoom);

        // What lies below the pointer stays there.
        Go(10);
        _own.Game.Host.Mouse.MoveTo(strip.Min + strip.Size * new Vector2(0.75f, 0.5f));
        Turn(2);
        // The pointer is a quarter of the strip's width to the right of the cursor. For the time
        // below it to stay, the cursor has to move towards it while less of the song is shown:
        // here by one second, as the strip shows four seconds less.
        Assert.Equal((2f, 11.0), (Gui.GUIEditorZoom, Math.Round(Time, 5)));
        Turn(-40);
        // Forty notches go far beyond the limit, so this is the limit itself, about 724.
        Assert.Equal(MathF.Pow(2f, 9.5f), Gui.GUIEditorZoom, 2);
    }

    [Fact]
    public void Steps_follow_the_grid_of_each_part_of_the_song()
    {
        var clip = _own.File.GetAsset<ClipInfo>("Clip")!;
        // Direction 0 snaps to the nearest step. 10.03 is less than half a step, 0.03125 s, after
        // 10.
        Assert.Equal(10, Gui.GetQuantizedMoveTime(10.03, 0), 6);
        // From the ninth beat on eighths are counted, and a step is as long in them.
        clip.ReplaceCurrentTimeSignatureMarkers([new(0, 4, 4), new(8, 6, 8)]);
        _own.Step(3);
        // The ninth beat begins at 4 s, on the border of the two parts. A step back has to use the
        // grid before it and a step forward the one after it.
        Assert.Equal(4 - Step, TrackEditorGUI.GetQuantizedMoveTime(clip, 1f / 32f, 4, -1), 6);
        Assert.Equal(4 - Step, Gui.GetQuantizedMoveTime(4, -1), 6);
        Assert.Equal(4 + Step, Gui.GetQuantizedMoveTime(4, 1), 6);
    }

    [Fact]
    public void The_cursor_stays_in_the_song_and_speed_and_steps_in_their_limits()
    {
        // Times outside the song are held at its ends.
        Go(-5);
        Assert.Equal(0, Time);
        Go(5000);
        Assert.Equal(_own.Track.SoundEndTime, Time);

        // More presses than needed, here and below, so that the last ones push against the limit:
        // a sixteenth of the speed, then sixteen times.
        for (var i = 0; i < 6; i++) _own.Press("F6");
        Assert.Equal(0.0625, PlayState.BasePitch, 4);
        for (var i = 0; i < 10; i++) _own.Press("Shift-F6");
        Assert.Equal(16, PlayState.BasePitch);
        for (var i = 0; i < 9; i++) _own.Press("Period");
        Assert.Equal(1f / 64f, Gui.Quantization);
        _own.Press("Comma");
        // The next coarser grid after 1/64 is 1/48, a triplet one, and not 1/32.
        Assert.Equal(1f / 48f, Gui.Quantization);
    }

    [Fact]
    public void Modes_go_round_and_the_cursor_goes_with_the_difficulty()
    {
        var modes = new List<TrackEditorGUI.EditorMode>();
        for (var i = 0; i < 5; i++)
        {
            _own.Press("Tab");
            modes.Add(TrackEditorGUI.editorMode);
        }
        // Five presses go once round, so the last mode seen is the one the round began with, and
        // it is moved to the front to match the list.
        Assert.Equal(Gui.AllowedEditorModes, [modes[^1], .. modes[..^1]]);

        _own.Press("F2");
        // Another chart has to be loaded first, so its difficulty is awaited and not a number of
        // frames. After the hardest chart the easiest one follows.
        _own.Game.StepUntil(() => Gui.frameInfo.trackData?.Difficulty == TrackData.DifficultyType.Hard);
        Assert.Equal(10, Time, 5);
        _own.Press("F2");
        _own.Game.StepUntil(() => Gui.frameInfo.trackData?.Difficulty == TrackData.DifficultyType.Easy);
        Assert.True(GameStates.EditingTrack.IsActive());
    }

    private void Go(double time)
    {
        Gui.SetCurrentTrackTime(time, canChangeSelection: false, canChangeCue: false);
        _own.Step(1);
    }

    /// <summary>
    /// The sign gives the direction. Each notch is reported alone and gets two frames, so that none
    /// are added up, and two more let the view settle.
    /// </summary>
    private void Turn(int notches)
    {
        for (var i = 0; i < Math.Abs(notches); i++)
        {
            _own.Game.Host.Mouse.Wheel.Report(new Vector2(0f, Math.Sign(notches)));
            _own.Step(2);
        }
        _own.Step(2);
    }
}
