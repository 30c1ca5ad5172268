/*
 * Checks the layout groups, the size fitter and the canvas scaler by their results. Each test
 * builds a canvas with UiBuilder, sets the wishes of the elements and steps the host, because the
 * layout is worked out during a step. After any further change another step is needed before sizes
 * are read.
 */
namespace Zelk.Tests.Engine.UI;

public class LayoutTests
{
    [Theory]
    // Room for all wishes: the spare room goes by shares.
    [InlineData(400f, "0 100, 110 200, 320 80")]
    // Less than they want: all give way by the same share, down to their minimum.
    [InlineData(230f, "0 75, 85 75, 170 60")]
    public void A_row_shares_its_room(float width, string expected)
    {
        using var host = new TestHost();
        var row = UiBuilder.Canvas().Add<HorizontalLayoutGroup>("row", 0f, 0f, width, 50f);
        row.Spacing = 10f;
        // At 400, the wishes of 280 and two gaps of 10 leave 100 spare, which all goes to b as the
        // only flexible one, so c starts at 100 + 10 + 200 + 10. At 230, the gaps leave 210, which
        // is halfway between the minimums (140) and the wishes (280), so each element ends halfway
        // too: 75, 75 and 60.
        var a = AddElement(row, min: 50f, preferred: 100f, flexible: 0f);
        var b = AddElement(row, min: 50f, preferred: 100f, flexible: 1f);
        var c = AddElement(row, min: 40f, preferred: 80f, flexible: 0f);

        host.Step();

        // Subtracting the pivot's share of the width turns the position into the left edge, so
        // each entry reads as left edge and width.
        Assert.Equal(expected, string.Join(", ", new[] { a, b, c }.Select(r => $"{r.LocalPosition.X - r.Rect.width * r.Pivot.X:0} {r.Rect.width:0}")));
        Assert.Equal(50f, a.Rect.height);
    }

    [Fact]
    public void A_column_grows_with_its_content_and_leaves_out_what_is_hidden()
    {
        using var host = new TestHost();
        var column = UiBuilder.Canvas().Add<VerticalLayoutGroup>("column", 0f, 0f, 200f, 10f);
        column.Padding = new Margins(5);
        column.SceneObject.Add<ContentSizeFitter>().FitHeight = true;
        for (var i = 0; i < 3; i++) column.Add<LayoutElement>($"{i}", 0f, 0f, 10f, 10f).PreferredHeight = 30f;

        host.Step();
        // Three times 30, and a padding of 5 above and below.
        Assert.Equal(100f, column.RectTransform.Rect.height);

        // A hidden child takes no room: 2 * 30 + 10 is left.
        column.Transform.GetChild(0).SceneObject.SetActive(false);
        host.Step();
        Assert.Equal(70f, column.RectTransform.Rect.height);

        column.Transform.GetChild(1).SceneObject.Get<LayoutElement>()!.PreferredHeight = 100f;
        host.Step();
        // The hidden child still counts as number 0, so it is the middle one that grew: 100 + 30 +
        // 10.
        Assert.Equal(140f, column.RectTransform.Rect.height);
    }

    [Fact]
    public void A_canvas_keeps_its_designed_size_on_any_screen()
    {
        using var host = new TestHost();
        var canvas = UiBuilder.Canvas();
        var scaler = canvas.SceneObject.Add<CanvasScaler>();
        scaler.ReferenceResolution = new Vector2(640f, 360f);
        host.Step();
        Assert.Equal(new Vector2(640f, 360f), canvas.RectTransform.Rect.Size);
        // The window is 1280 by 720, twice the reference in both directions.
        Assert.Equal(2f, canvas.ScaleFactor);

        Window.SetMode(new Resolution(1280, 1440, default), WindowMode.Windowed);
        scaler.MatchWidthOrHeight = 0.5f;
        host.Step();
        // The width now asks for a factor of 2 and the height for 4. Halfway between them is meant
        // by ratio, so the result is the root of 2 * 4, about 2.83, and not 3.
        Assert.Equal(MathF.Sqrt(8f), canvas.ScaleFactor, 0.001f);
    }

    /// <summary>
    /// Elements start at 10 by 10, so any other size that a test reads was given by the layout. The
    /// wished height of 50 is that of the row.
    /// </summary>
    private static RectTransform AddElement(Component row, float min, float preferred, float flexible)
    {
        var element = row.Add<LayoutElement>("element", 0f, 0f, 10f, 10f);
        (element.MinWidth, element.PreferredWidth, element.FlexibleWidth) = (min, preferred, flexible);
        element.PreferredHeight = 50f;
        return element.RectTransform;
    }
}
