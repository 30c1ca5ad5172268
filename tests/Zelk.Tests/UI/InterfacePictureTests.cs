using Zelk.UI;

namespace Zelk.Tests.UI;

/// <summary>Draws interfaces for real. The pictures lie in "pictures" beside the tests.</summary>
public class InterfacePictureTests : IDisposable
{
    private readonly TestHost _host = new(graphics: true);
    private readonly Canvas _canvas = UiBuilder.Canvas();

    public InterfacePictureTests() => GameLook.Load();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Five_scripts_in_one_column()
    {
        string[] lines = ["Play the wheel 0123456789", "Zażółć gęślą jaźń · ğışçöü", "Крути колесо в ритме", "音楽に合わせて回そう · 转动轮盘 · 轉動輪盤", "바퀴를 돌려요"];
        for (var i = 0; i < lines.Length; i++)
        {
            var text = _canvas.Add<SdfUiText>("line", 30f, 290f - i * 62f, 600f, 50f);
            (text.Text, text.FontSize, text.Alignment) = (lines[i], 30f, TextAlignment.Left);
        }
        _host.Step();
        GlyphAtlas.FinishNow();
        _host.Step();
        var picture = new Picture().Save("five-scripts");
        for (var i = 0; i < lines.Length; i++) Assert.InRange(picture.LitIn(30, 290 - i * 62, 200, 50), 0.05f, 0.6f);
    }

    [Fact]
    public void A_panel_of_slanted_shapes()
    {
        Shape(0f, 0f, 640f, 360f, 0f, GameLook.Night);
        for (var i = 0; i < 4; i++)
        {
            var selected = i == 1;
            var (x, y, width) = (60f + i * 14f, 250f - i * 62f, selected ? 300f : 260f);
            var glow = Shape(x, y, width, 48f, selected ? 3.5f : 0f, GameLook.Menu);
            (glow.Slant, glow.Radius, glow.SlantFit) = (15f, 6f, SlantFitType.FitInside);
            var edge = Shape(x, y, width, 48f, selected ? 2f : 3f, GameLook.Menu);
            (edge.Slant, edge.Radius, edge.InnerRadius, edge.InnerRadiusFillAmount, edge.SlantFit) = (15f, 6f, 1.5f, 0f, SlantFitType.FitInside);
            var label = _canvas.Add<SdfUiText>("label", x + 30f, y, width, 48f);
            (label.Text, label.FontSize, label.Alignment) = (new[] { "PLAY", "SONGS", "CUSTOMISE", "OPTIONS" }[i], 24f, TextAlignment.CaplineLeft);
        }
        var ring = Shape(440f, 180f, 130f, 130f, 4f, GameLook.Menu);
        (ring.Radius, ring.InnerRadius, ring.InnerRadiusFillAmount, ring.RadialFillAmount) = (65f, 10f, 0f, 0.7f);
        for (var i = 0; i < 5; i++)
        {
            var badge = _canvas.Add<RoundedPolygon>("badge", 400f + i * 42f, 90f, 36f, 36f);
            (badge.Palette, badge.ColorIndex, badge.Sides, badge.CornerRadius, badge.InnerRadiusFillAmount) = (GameLook.Menu, 3f + i * 0.5f, 3f + i, 4f, 1f);
        }
        _host.Step();
        GlyphAtlas.FinishNow();
        _host.Step();
        var picture = new Picture().Save("slanted-panel");
        Assert.True(picture.LitIn(90, 200, 200, 30) > 0.5f);
    }

    private SlantedRectangle Shape(float x, float y, float width, float height, float color, ColorPalette palette)
    {
        var shape = _canvas.Add<SlantedRectangle>("shape", x, y, width, height);
        (shape.Palette, shape.ColorIndex) = (palette, color);
        return shape;
    }
}
