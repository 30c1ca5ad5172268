/*
 * Tests the building blocks of the timelines one at a time on a bare canvas: waveform peaks, bar
 * lines, reusable labels and surfaces that report the pointer. Components are added to the canvas,
 * given input, and stepped for a frame or more before their output is read. Bar lines are checked
 * through the vertices a probe collects, and pointer surfaces through the events they raise.
 */
using Zelk.Tests.Chart;
using Zelk.UI;
using Peaks = Zelk.Editor.AudioSpectrumTextureGenerator.PeakAmplitudes;

namespace Zelk.Tests.Editor;

/// <summary>What the timelines are put together from.</summary>
public sealed class TimelinePartTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly Canvas _canvas = UiBuilder.Canvas();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(1, 0.0, 0.5f, 0.5f)]
    [InlineData(2, 0.0, 0.5f, 0.25f)]
    [InlineData(2, 0.01, 0f, 0f)] // only below zero
    [InlineData(2, -0.01, 0f, 0f)] // before the audio
    [InlineData(2, 0.02, 0f, 0f)] // after it
    public void A_column_is_as_high_as_its_loudest_sample(int channels, double time, float up, float down)
    {
        var samples = new float[20 * channels];
        // The first 10 of 20 samples per channel are positive, 0.5 in the first channel and 0.25
        // in the second; the rest are -1. At 1000 a second a column of 0.01 seconds covers one
        // half. The first channel gives the upper side and the second the lower; a single one
        // gives both.
        for (var i = 0; i < samples.Length; i++) samples[i] = i < samples.Length / 2 ? i % channels == 0 ? 0.5f : 0.25f : -1f;
        // A sample that is no number must not spoil the peak of its column.
        samples[0] = float.NaN;
        var peaks = default(Peaks);
        peaks.Add(new AudioData(true, samples, 1000, channels, 20), time, 0.01);
        Assert.Equal((up, down), (peaks.up, peaks.down));
    }

    [Fact]
    public void Bars_of_a_clip_come_no_closer_than_two_pixels()
    {
        var clip = TestSongs.Clip(bpm: 120);
        var lines = _canvas.Add<ClipInfoBarLineGraphic>("lines", 0f, 0f, 100f, 10f);
        var probe = lines.SceneObject.Add<MeshProbe>();
        lines.tickLineSettings = new() { color = Color.White, width = 1f, percentageHeight = 0.5f };
        lines.barLineSettings = lines.tickLineSettings with { percentageHeight = 1f };

        // Beats fall at 0.5, 1.0, 1.5, 2.0 and 2.5 seconds. A bar lasts 2 seconds, so the fourth
        // line begins one and has the full height of 10; the others have half.
        Assert.Equal([5f, 5f, 5f, 10f, 5f], HeightsFor(0.5, 2.5));
        // 2 pixels are 8 seconds, or 4 bars.
        Assert.Equal(51, HeightsFor(0.0, 400.0).Length);

        float[] HeightsFor(double from, double until)
        {
            lines.UpdateState(clip, from, until);
            lines.RebuildVertexUIVertexStream();
            _host.Step();
            // Four vertices make one line, and the first two differ in Y by its height.
            return [.. probe.Last.Chunk(4).Select(static quad => quad[1].position.Y - quad[0].position.Y)];
        }
    }

    [Fact]
    public void Labels_that_say_the_same_are_used_again()
    {
        new FontAssetSystem().InitSettings(null);
        var bar = _canvas.Add<DetailedTimelineTextBar>("bar", 0f, 0f, 100f, 10f);
        bar.Add<DetailedTimelineText>("label", 0f, 0f, 10f, 10f).SceneObject.Add<CustomUIText>();
        Place("1", "2", "3");
        // The object itself is kept, to show below that the same label returns and not merely the
        // same text.
        var kept = LabelFor("3");
        Place("3", "4");
        Assert.Equal((kept, 5f), (LabelFor("3"), kept.RectTransform.AnchoredPosition.X));
        Assert.Equal(["3", "4"], Shown().Select(static label => label.Text.Text));

        void Place(params string[] texts)
        {
            // Texts asked for between start and end are shown; labels left over, as "1" and "2" in
            // the second round, are hidden.
            bar.StartPlacingText();
            foreach (var text in texts) bar.AddText(text, 5f, Color.White, 20f, 0f);
            bar.EndPlacingText();
            _host.Step();
        }

        DetailedTimelineText LabelFor(string text) => Shown().Single(label => label.Text.Text == text);

        IEnumerable<DetailedTimelineText> Shown() => Enumerable.Range(0, bar.Transform.ChildCount)
            .Select(i => bar.Transform.GetChild(i).SceneObject.Get<DetailedTimelineText>()!).Where(static label => label.SceneObject.ActiveSelf);
    }

    [Fact]
    public void Surfaces_tell_of_the_pointer_in_shares_of_themselves()
    {
        UiBuilder.EventSystem();
        var surface = _canvas.Add<DragResponsiveRectTransform>("surface", 100f, 100f, 200f, 100f);
        surface.SceneObject.Add<NonDrawingGraphic>();
        var pointer = surface.SceneObject.Add<PointerResponsiveRectTransform>();
        List<(Vector2 Delta, Vector2 Place)> drags = [], moves = [];
        surface.OnMoveDrag += (delta, place) => drags.Add((delta, place));
        pointer.OnPointerUpdate += (delta, place) => moves.Add((delta, place));
        _host.Step(2);

        // The first report has no earlier place to differ from, so it raises no move.
        Move(150f, 150f);
        Move(170f, 150f);
        // The surface starts at 100 and is 200 wide: 20 pixels are 0.1 of it, and 170 lies at
        // 0.35.
        Assert.Equal([(new Vector2(0.1f, 0f), new Vector2(0.35f, 0.5f))], moves);
        _host.Mouse.Buttons[0].Press();
        _host.Step();
        Move(190f, 150f);
        Assert.Equal(1, KeyboardInputService.SourcesPreventingKeyboardInput);
        Move(350f, 150f);
        // 350 lies beyond the right edge at 300. The place stops at 1, but the delta keeps the
        // whole way: 160 / 200 = 0.8.
        Assert.Equal([(new Vector2(0.1f, 0f), new Vector2(0.45f, 0.5f)), (new Vector2(0.8f, 0f), new Vector2(1f, 0.5f))], drags);
        // The surface vanishes in the middle of a drag and must still give up its hold on the
        // keyboard, a shared count that would otherwise stay at 1.
        surface.SceneObject.SetActive(false);
        _host.Mouse.Buttons[0].Release();
        _host.Step(2);
        Assert.Equal(0, KeyboardInputService.SourcesPreventingKeyboardInput);

        void Move(float x, float y)
        {
            _host.Mouse.Report(new Vector2(x, y), Vector2.One);
            _host.Step();
        }
    }
}
