/*
 * Drives the editor's timelines with a simulated mouse and keys, then reads back the cursor's
 * time, the labels and the markers. Each test starts from a fresh editor, paused at 30 s. The
 * helpers at the end turn places on the interface into pointer positions and step two frames after
 * each action, so the editor has dealt with one before the next comes.
 */
namespace Zelk.Tests.Editor;

/// <summary>What the mouse does on the timelines.</summary>
public sealed class TimelineTests : IDisposable
{
    /// <summary>
    /// The interface is 480 units high on 360 pixels, so a unit is 0.75 of a pixel.
    /// </summary>
    private const float Width = 640f, Height = 360f, UnitsHigh = 480f;
    private const double Start = 30.0;

    private readonly EditorGame _own = new(new Int2((int)Width, (int)Height));

    public TimelineTests()
    {
        Track.SetDebugPaused(true);
        _own.Editor.SetCurrentTrackTime(Start, true, false);
        _own.Game.Host.Step(2);
    }

    private double Time => _own.Editor.CurrentEditingTime;

    private Mouse Mouse => _own.Game.Host.Mouse;

    public void Dispose() => _own.Dispose();

    [Fact]
    public void The_strip_is_pulled_along_below_the_cursor()
    {
        Move(0.5f, 75f);
        Press();
        // The way counts from the press at 0.5, this first small move included: 0.25 of 8 s takes
        // the cursor from 30 s to 28 s.
        Move(0.55f, 75f);
        Move(0.75f, 75f);
        // The window is 8 seconds wide.
        Assert.Equal(Start - 0.25 * 8.0, Time, 0.001);
        Release();
        PlayerSettingsData.Instance!.EditorCursorTimelineSnappingValue = true;
        Press();
        Move(0.5f, 75f);
        // With snapping on, the released cursor must lie on an eighth of a tick unit, give or take
        // 0.02 of a step.
        Assert.True(_own.Track.GetTickAtTime(Time).AsDouble * 8.0 is var steps && Math.Abs(steps - Math.Round(steps)) < 0.02, $"{steps}");
        Release();
    }

    /// <summary>Music that begins before its first beat has bars before it, which nobody counts.</summary>
    [Fact]
    public void Seen_from_afar_bars_have_round_numbers()
    {
        var clip = _own.File.GetAsset<ClipInfo>("Clip")!;
        clip.bpmMarkers = [new ClipInfo.BPMMarker(0.5, 1.0)];
        clip.SetDirty();
        _own.Step(5);
        Assert.Equal(1, _own.Track.LeadOfMusic.Bars);
        _own.Editor.GUIEditorZoom = 60f;
        _own.Step(5);
        var labels = new List<DetailedTimelineText>();
        // The labels may come in any order, so they are sorted before the step is taken from the
        // first two. Labels such as -8, 0, 8 would pass with a step of 8, and a text that is no
        // whole number makes the parse throw.
        _own.Editor.DetailedTimelineUI!.detailedTimelineTextBar!.SceneObject.GetAllInDescendants(labels);
        var bars = labels.ConvertAll(static label => int.Parse(label.SceneObject.FindInDescendants<SdfUiText>()!.Text));
        bars.Sort();
        var step = bars[1] - bars[0];
        Assert.True(step > 1 && bars.TrueForAll(bar => bar % step == 0), string.Join(' ', bars));
    }

    [Fact]
    public void The_whole_song_is_at_hand()
    {
        var (end, places) = (_own.Track.SoundEndTime, _own.Track.EditorTrackCuePoints);
        var chosen = places[^1];
        // The strip shows 1.2 song lengths, with a margin of 0.1 on either side. A time t
        // therefore lies at (t / end + 0.1) / 1.2, which puts the middle of the song at 0.5. The
        // pointer goes one second past the last place, so the click below must jump to the place
        // and not to the pointer.
        Move((float)((chosen.time + 1.0) / end / 1.2 + 0.1 / 1.2), 15f);
        Assert.Equal((places[0].name, chosen.name), (Label("Chosen place"), Label("Place at the pointer")));
        Press();
        Release();
        Assert.Equal(chosen.time, Time, 0.001);
        Assert.Equal((chosen.name, null), (Label("Chosen place"), Label("Place at the pointer")));

        Press();
        Move(0.45f, 15f);
        Move(0.5f, 15f);
        Release();
        Assert.Equal(end * 0.5, Time, 0.001);
        // Pulling with button 1 must leave the time alone on both strips.
        foreach (var top in new[] { 75f, 15f })
        {
            Press(button: 1);
            Move(0.7f, top);
            Move(0.8f, top);
            Release(button: 1);
            Assert.Equal(end * 0.5, Time, 0.001);
        }
        // By the formula above, 0.99 would be about 1.09 song lengths, so the time must stop at
        // the end.
        Press();
        Move(0.99f, 15f);
        Release();
        Assert.Equal(end, Time, 0.001);
    }

    [Fact]
    public void A_marker_that_was_just_set_is_the_chosen_one_and_none_lies_before_the_music()
    {
        var clip = _own.File.GetAsset<ClipInfo>("Clip")!;
        // The bar before the first beat begins before the music.
        clip.bpmMarkers = [new ClipInfo.BPMMarker(0.5, 0.5)];
        clip.SetDirty();
        _own.Step(5);
        var before = Markers();
        // Markers set at 3 s and 40 s stay there, while the one asked for at 0 s ends up at 1.5 s.
        foreach (var time in new[] { 3.0, 40.0, 0.0 })
        {
            _own.Editor.SetCurrentTrackTime(time, canChangeSelection: true, canChangeCue: false);
            _own.Press("X");
            Assert.Equal(before.Count + 1, clip.cuePoints.Count);
            Assert.True(clip.cuePoints.TrueForAll(static marker => marker.time >= 0));
            _own.Press("Home");
            Assert.Equal(time == 0.0 ? 1.5 : time, Time, 0.001);
            // The marker is taken away again, so that the next round starts with the same count.
            _own.Press("Shift-X");
            Assert.Equal(before, Markers());
        }

        List<double> Markers() => clip.cuePoints.ConvertAll(static marker => marker.time);
    }

    /// <summary>
    /// A hidden label gives null, which the tests read as nobody being shown a name.
    /// </summary>
    private string? Label(string name) =>
        _own.Editor.FullTimelineUI!.Transform.FindChild(name)!.SceneObject is { ActiveSelf: true } label ? label.FindInDescendants<SdfText>()!.Text : null;

    /// <param name="x">Of the window.</param>
    /// <param name="top">In units of the interface.</param>
    private void Move(float x, float top)
    {
        // The top is counted downwards but the pointer's height upwards: 75 units become 360 -
        // 56.25 = 303.75.
        Mouse.Report(new Vector2(x * Width, Height - top * Height / UnitsHigh), Vector2.One);
        _own.Game.Host.Step(2);
    }

    private void Press(int button = 0)
    {
        Mouse.Buttons[button].Press();
        _own.Game.Host.Step(2);
    }

    private void Release(int button = 0)
    {
        Mouse.Buttons[button].Release();
        _own.Game.Host.Step(2);
    }
}
