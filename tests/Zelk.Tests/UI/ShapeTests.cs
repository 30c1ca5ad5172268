/*
 * Checks the meshes that UI graphics build: positions, triangle order and the shape data packed
 * into uv0, uv2 and the vertex colour. A test gets its graphic and a MeshProbe from Add, sets
 * properties and lets the host step a frame. The rebuild belongs to that step, so the probe is
 * read only after it.
 */
using Zelk.Rendering;
using Zelk.UI;
using Zelk.XR;
using Sides = Zelk.UI.ExtendPastBoundsInDirectionFlags;

namespace Zelk.Tests.UI;

public class ShapeTests : IDisposable
{
    /// <summary>
    /// Stands before the canvas because field initialisers run in textual order. xUnit makes a new
    /// instance for each case, so cases do not share a host or canvas.
    /// </summary>
    private readonly TestHost _host = new();
    private readonly Canvas _canvas = UiBuilder.Canvas();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_plain_panel_is_one_quad_that_tells_its_outline()
    {
        var (panel, probe) = Add<SlantedRectangle>(100f, 40f);
        panel.Radius = 10f;
        _host.Step();
        Assert.Equal([0, 1, 2, 2, 3, 0], probe.Triangles);
        // The quad reaches half a unit past each edge, so the offsets from the centre are 100 / 2
        // + 0.5 = 50.5 and 40 / 2 + 0.5 = 20.5. Z and W hold the size less a radius on both sides:
        // 80 and 20.
        Assert.Equal([new(-50.5f, -20.5f, 80f, 20f), new(-50.5f, 20.5f, 80f, 20f), new(50.5f, 20.5f, 80f, 20f), new(50.5f, -20.5f, 80f, 20f)],
            probe.Last.Select(static v => v.uv0));
        Assert.All(probe.Last, static v => Assert.Equal(new Vector4(0f, 10f, 20f, 1f), v.uv2));
        Assert.Equal(new Vector3(-0.5f, -0.5f, 0f), probe.Last[0].position);
    }

    [Theory]
    [InlineData(false, 20f, 60f, 0f)]
    [InlineData(true, 20f, 40f, 0f)]
    public void Corners_that_do_not_fit_shrink_or_push_the_edges_in(bool slides, float radius, float coreWidth, float coreHeight)
    {
        var (panel, probe) = Add<SlantedRectangle>(100f, 40f);
        (panel.Radius, panel.SlideInEdgesWhenShrinking) = (30f, slides);
        _host.Step();
        // A radius of 30 does not fit a height of 40 and drops to 20. The core width is then 100 -
        // 2 * 20 = 60, or 100 - 2 * 30 = 40 when the edges slide in by the radius asked for.
        Assert.Equal(radius, probe.Last[0].uv2.Y);
        Assert.Equal((coreWidth, coreHeight), (probe.Last[0].uv0.Z, probe.Last[0].uv0.W));
    }

    [Theory]
    [InlineData(SlantFitType.FitOutside, 0f, 140f)]
    [InlineData(SlantFitType.FitInside, 0f, 60f)]
    [InlineData(SlantFitType.FromBottom, 20f, 100f)]
    [InlineData(SlantFitType.FromTop, -20f, 100f)]
    public void A_slant_fits_its_rectangle_as_it_is_told(SlantFitType fit, float centerShift, float width)
    {
        var (panel, probe) = Add<SlantedRectangle>(100f, 40f);
        (panel.Slant, panel.SlantFit) = (45f, fit);
        _host.Step();
        // Vertices 0 and 2 are opposite corners, so their mean is the centre and the half-unit
        // margins cancel out.
        Assert.Equal(50f + centerShift, (probe.Last[0].position.X + probe.Last[2].position.X) / 2f, 0.01f);
        // At 45 degrees the slant shifts the top against the bottom by the height, 40. FitOutside
        // adds that to the width of 100, FitInside takes it off, and the other two keep the width
        // but move the centre by half of it.
        Assert.Equal(width, probe.Last[0].uv0.Z, 0.01f);
        Assert.Equal(40f, probe.Last[0].uv2.X, 0.01f);
    }

    [Fact]
    public void A_side_that_goes_on_is_cut_at_the_rectangle()
    {
        var (panel, probe) = Add<SlantedRectangle>(100f, 40f);
        (panel.Radius, panel.ExtendPastBoundsInDirection) = (10f, Sides.Top | Sides.Left);
        _host.Step();
        // An extended side loses the half-unit margin: left is 0 instead of -0.5, top 40 instead
        // of 40.5. The core grows from 80 by 20 to 100 by 40, so the outline runs on beyond the
        // cut.
        Assert.Equal(0f, probe.Last[0].position.X, 0.001f);
        Assert.Equal(40f, probe.Last[1].position.Y, 0.001f);
        Assert.Equal((100f, 40f), (probe.Last[0].uv0.Z, probe.Last[0].uv0.W));
    }

    [Theory]
    [InlineData(200f, 200f, 10f, 12, 36)]
    [InlineData(40f, 200f, 30f, 10, 30)]
    [InlineData(200f, 40f, 30f, 10, 30)]
    [InlineData(60f, 60f, 40f, 8, 24)]
    public void The_middle_of_a_ring_is_cut_out_without_gaps(float width, float height, float radius, int vertices, int indices)
    {
        var (panel, probe) = Add<SlantedRectangle>(width, height);
        (panel.Radius, panel.InnerRadius, panel.InnerRadiusFillAmount) = (radius, 2f, 0f);
        _host.Step();
        Assert.Equal((vertices, indices), (probe.Last.Length, probe.Triangles.Length));
        var covered = 0f;
        for (var i = 0; i < indices; i += 3)
        {
            Vector3 a = probe.Last[probe.Triangles[i]].position,
                b = probe.Last[probe.Triangles[i + 1]].position, c = probe.Last[probe.Triangles[i + 2]].position;
            // The cross product points to negative Z for a clockwise triangle, so dividing by -2
            // makes its area positive. The tolerance below lets triangles without area pass.
            var area = Vector3.Cross(b - a, c - a).Z / -2f;
            Assert.True(area >= -0.01f, "All triangles run clockwise.");
            covered += area;
        }
        // The margin counts here too: for 200 by 200 the limit is 201 * 201 * 0.95, about 38381,
        // so at least a twentieth must stay open.
        Assert.InRange(covered, 1f, (width + 1f) * (height + 1f) * 0.95f);
    }

    [Theory]
    [InlineData(3f, 0f, 0f)]
    [InlineData(3.5f, 0f, 6f)]
    [InlineData(4f, 0f, 0f)]
    [InlineData(3.5f, 50f, 0f)]
    public void A_polygon_between_triangle_and_square_is_lifted(float sides, float radius, float rise)
    {
        var (polygon, probe) = Add<RoundedPolygon>(100f, 60f);
        (polygon.Sides, polygon.CornerRadius) = (sides, radius);
        _host.Step();
        // uv0 keeps the unlifted rectangle, so the difference is the rise alone: 6, a tenth of the
        // height, at 3.5 sides.
        Assert.Equal(rise, probe.Last[0].position.Y - probe.Last[0].uv0.Y, 0.001f);
        Assert.Equal(new Vector4(-50f, -30f, 100f, 60f), probe.Last[0].uv0);
    }

    [Fact]
    public void The_cover_has_depth_only_in_a_headset()
    {
        var (_, probe) = Add<RoundedMaskGraphic>(100f, 60f);
        _host.Step();
        Assert.Equal((4, 6), (probe.Last.Length, probe.Triangles.Length));
        Wearing.Headset();
        _host.Step();
        Assert.Equal((10, 36), (probe.Last.Length, probe.Triangles.Length));
    }

    [Theory]
    [InlineData(3, 2.5f, 26, 128)]
    [InlineData(0, -1f, 0, 0)]
    [InlineData(1, 99f, 15, 0)]
    [InlineData(1, float.NaN, 15, 0)]
    [InlineData(-1, 1f, 1, 0)]
    public void Vertices_carry_the_place_of_their_colour(int palette, float index, byte red, byte green)
    {
        var palettes = Enumerable.Range(0, 4).Select(static _ => new ColorPalette { colorArrays = [new() { colors = new Color[8] }] }).ToArray();
        new ColorSystem().InitSettings(new ColorSystemSettings { ColorPalettes = palettes });
        var (panel, probe) = Add<SlantedRectangle>(100f, 40f);
        (panel.Palette, panel.ColorIndex, panel.Color) = (palette < 0 ? null : palettes[palette], index, new Color(4f, 2f, 4f, 0.5f));
        _host.Step();
        // Red counts slots through palettes of 8 colours and green holds the fraction: palette 3
        // at 2.5 gives 3 * 8 + 2 = 26 and 0.5 * 255, rounded to 128. Index -1 stops at 0, while 99
        // and NaN end on the last slot, 8 + 7 = 15.
        Assert.Equal(new Color32(red, green, 255, 128), probe.Last[0].color);
        // The largest channel, 4, moves to the renderer, which leaves blue as 4 / 4 = 255 in the
        // vertex.
        Assert.Equal(new Color(4f, 4f, 4f), panel.CanvasRenderer.Color);
    }

    [Fact]
    public void Code_built_graphics_know_their_pixels_and_draw_nothing_without_any()
    {
        var (bars, probe) = Add<TwoBars>(100f, 40f);
        bars.Transform.LocalScale = new Vector3(2f);
        _host.Step();
        Assert.Equal([0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7], probe.Triangles);
        Assert.Equal(0.5f, bars.Pixel);
        bars.RectTransform.SizeDelta = new Vector2(100f, 0f);
        // OnRebuild adds its quads at any size, so the empty mesh at zero height has to come from
        // the base class.
        _host.Step();
        Assert.Empty(probe.Last);
    }

    private (T Graphic, MeshProbe Probe) Add<T>(float width, float height) where T : Graphic
    {
        var graphic = _canvas.Add<T>("shape", 0f, 0f, width, height);
        return (graphic, graphic.SceneObject.Add<MeshProbe>());
    }

    private sealed class TwoBars : CodeControlledMaskableGraphic
    {
        public float Pixel => pixelWidth;

        protected override void OnRebuild()
        {
            AddQuad(0f, 10f, 0f, 10f, Color.White);
            AddQuad(20f, 30f, 0f, 10f, Color.White);
        }
    }
}
