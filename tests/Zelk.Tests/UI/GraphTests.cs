/*
 * Checks the numbers that the bar graph and the pie graph hand to their shaders. For bars, Draw
 * sets up a graph at a fixed moment of its animation, steps a frame and returns the vertices that
 * a probe on the same object caught, four for each bar. The pie is read from its material instead.
 */
using Zelk.UI;

namespace Zelk.Tests.UI;

public class GraphTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly Canvas _canvas = UiBuilder.Canvas();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(5, 100f, 16f, 21f)]
    [InlineData(2, 10f, 2.75f, 7.25f)]
    public void Bars_share_the_width_with_their_gaps(int count, float room, float width, float step)
    {
        var bars = Draw(Enumerable.Repeat(1f, count), room, AnimatedBarGraph.AnimationMode.TaperIn, 1f);
        // Vertices 0 and 3 are the two sides of the first bar, and 4 starts the next. Five bars of
        // 16 with four gaps of 5 fill 100; two of 2.75 with one gap of 4.5 fill 10.
        Assert.Equal(width, bars[3].position.X - bars[0].position.X, 0.001f);
        Assert.Equal(step, bars[4].position.X - bars[0].position.X, 0.001f);
    }

    [Fact]
    public void Bars_grow_one_after_the_other()
    {
        var bars = Draw([0.5f, 0.2f, 0.04f, 0f], 100f, AnimatedBarGraph.AnimationMode.NormalizeAgainstBars, 0.25f);
        // Bars that haven't grown yet, and the one with sample 0, still stand 8 high.
        Assert.Equal([50f * 0.5f, 8f, 8f, 8f], Enumerable.Range(0, 4).Select(i => bars[i * 4].uv1.W));
        // The largest sample, 0.5, counts as the full height of 100 in this mode.
        Assert.Equal(100f, bars[1].uv1.Y);

        bars = Draw([0.3f, 0.3f], 100f, AnimatedBarGraph.AnimationMode.NormalizeAgainstValue, 0.5f);
        // Against a value, 0.3 stays 30 of 100. Halfway through, the first of two bars is finished
        // and the second hasn't begun.
        Assert.Equal(30f, bars[1].position.Y - bars[0].position.Y, 0.001f);
        Assert.Equal(0f, bars[5].position.Y - bars[4].position.Y, 0.001f);
    }

    [Fact]
    public void A_ring_shows_shares_and_nothing_stays_nothing()
    {
        var ends = ShaderIds.Of("_Vector4_PieValues");
        var template = new SceneObject("graph", _canvas.Transform, typeof(RectTransform));
        // The object stays off until the material is set, because the graph needs it as soon as it
        // wakes.
        template.SetActive(false);
        var pie = template.Add<AnimatedPieGraph>();
        pie.materialToUse = new Material();
        template.SetActive(true);
        pie.SetupRatio([1f, 1f, 2f], 0f);
        // The ends add up: 1/4, 2/4, 4/4. The slot without a share repeats the full circle.
        Assert.Equal(new Vector4(0.25f, 0.5f, 1f, 1f), pie.Material!.GetVector(ends));
        pie.SetupRatio([0f, 0f], 0f);
        // A sum of zero must not be divided by; the ring stays empty.
        Assert.Equal(Vector4.Zero, pie.Material!.GetVector(ends));
    }

    private UiVertex[] Draw(IEnumerable<float> samples, float width, AnimatedBarGraph.AnimationMode mode, float time)
    {
        var graph = _canvas.Add<AnimatedBarGraph>("graph", 0f, 0f, width, 100f);
        // The probe has to be there before the frame, since it sees the mesh while it is built.
        var probe = graph.SceneObject.Add<MeshProbe>();
        (graph.normalizationMode, graph.currentTime) = (mode, time);
        graph.Setup([.. samples], false);
        _host.Step();
        return probe.Last;
    }
}
