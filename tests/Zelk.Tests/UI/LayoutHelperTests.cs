/*
 * Checks components that take a size, padding, position or on/off state from another object, along
 * with a few authoring helpers. Tests that need a scene open a TestHost first, build objects on a
 * canvas or as bare scene objects, and then set the component's fields. Results that are worked
 * out per frame are read after host.Step; where no step stands between change and check, the
 * result has to be there at once.
 */
using Zelk.UI;

namespace Zelk.Tests.UI;

public class LayoutHelperTests
{
    /// <summary>
    /// The parent is 100 by 200 and the ratio 1.5, so the width becomes 200 * 1.5 = 300 and the
    /// height 100 * 1.5 = 150. The other axis reports -1, as do both axes once the element is
    /// disabled.
    /// </summary>
    [Theory]
    [InlineData(AspectRatioLayoutElement.LayoutMode.SetWidthBasedOnParentHeight, 300f, -1f)]
    [InlineData(AspectRatioLayoutElement.LayoutMode.SetHeightBasedOnParentWidth, -1f, 150f)]
    public void An_element_keeps_its_ratio_to_its_parent(AspectRatioLayoutElement.LayoutMode mode, float width, float height)
    {
        using var host = new TestHost();
        var element = UiBuilder.Canvas().Add<RectTransform>("parent", 0f, 0f, 100f, 200f).Add<AspectRatioLayoutElement>("e", 0f, 0f, 1f, 1f);
        (element.layoutMode, element.ratio) = (mode, 1.5f);
        Assert.Equal((width, height), (element.PreferredWidth, element.MinHeight));
        element.Enabled = false;
        Assert.Equal((-1f, -1f), (element.MinWidth, element.PreferredHeight));
    }

    /// <summary>
    /// minSize is an upper bound for PreferredSizeFitter and a lower bound for
    /// RectTransformSizeFitter: a source of 500 against 300 gives 300 and 500, a source of 200
    /// gives 200 and 300.
    /// </summary>
    [Theory]
    [InlineData(500f, 300f, 500f)]
    [InlineData(200f, 200f, 300f)]
    public void Fitters_follow_another_element_within_their_limit(float source, float preferred, float actual)
    {
        using var host = new TestHost();
        var canvas = UiBuilder.Canvas();
        var measured = canvas.Add<LayoutElement>("source", 0f, 0f, source, 10f);
        measured.PreferredWidth = source;
        var upTo = canvas.Add<PreferredSizeFitter>("up to", 0f, 0f, 300f, 10f);
        var from = canvas.Add<RectTransformSizeFitter>("from", 0f, 0f, 300f, 10f);
        (upTo.sourceRect, upTo.minSize, from.sourceRect, from.minSize) = (measured.RectTransform, 300f, measured.RectTransform, 300f);
        host.Step();
        Assert.Equal((preferred, actual), (upTo.RectTransform.Rect.width, from.RectTransform.Rect.width));
    }

    [Fact]
    public void A_mask_keeps_showing_the_same_width()
    {
        using var host = new TestHost();
        var rect = UiBuilder.Canvas().Add<RectTransform>("mask", 0f, 0f, 300f, 100f);
        var mask = rect.SceneObject.Add<RectMask>();
        var keeper = rect.SceneObject.Add<KeepFixedRectMaskSizeFromEdge>();
        keeper.valueFromOppositeSide = 80f;
        // Keeping 80 units visible of a width of 301 takes a padding of 301 - 80 = 221. No frame
        // passes before the check, so the padding may not wait for the next update.
        rect.SizeDelta = new Vector2(301f, 100f);
        Assert.Equal(new Vector4(221f, 0f, 0f, 0f), mask.Padding);
    }

    /// <summary>
    /// 40 frames at 30 per second and 320 at 240 both last 4/3 seconds, so both must leave the same
    /// rest of the way, 10 - 9.963 = 0.037.
    /// </summary>
    [Theory]
    [InlineData(30.0, 40)]
    [InlineData(240.0, 320)]
    public void What_lags_behind_arrives_at_the_same_place_at_any_frame_rate(double framesPerSecond, int frames)
    {
        using var host = new TestHost();
        var target = new SceneObject("target");
        var lagger = new SceneObject("lagger", typeof(LagToTransform)).Get<LagToTransform>()!;
        (lagger.DesiredTransform, lagger.m_acceleration) = (target.Transform, 20f);
        host.Step(20);
        target.Transform.Position = new Vector3(10f, 0f, 0f);
        target.Transform.LocalEuler = new Vector3(0f, 90f, 0f);

        host.Step(frames, 1.0 / framesPerSecond);
        Assert.Equal(9.963f, lagger.Transform.Position.X, 0.001f);
        // 90 degrees over 10 units make 9 degrees per unit, so turning and moving must have
        // covered the same share of their ways.
        Assert.Equal(lagger.Transform.Position.X * 9f, lagger.Transform.LocalEuler.Y, 0.1f);

        // A push from outside is eased away, not undone at once: after one frame at least half of
        // the 5 units must be left.
        lagger.Transform.Position += new Vector3(0f, 5f, 0f);
        host.Step(1, 1.0 / framesPerSecond);
        Assert.InRange(lagger.Transform.Position.Y, 2.5f, 5.001f);
        lagger.InstantUpdate();
        Assert.Equal(target.Transform.Position, lagger.Transform.Position);
    }

    [Fact]
    public void A_canvas_is_on_while_a_menu_on_it_wants_it()
    {
        using var host = new TestHost();
        var changes = new List<bool>();
        // Subscribed before the canvas is built, so that the list also holds the first change to
        // true.
        ZelkCanvas.OnAnyActiveChanged += changes.Add;
        var canvas = UiBuilder.Canvas();
        var a = canvas.Add<ZelkCanvasEnabler>("a", 0f, 0f, 1f, 1f);
        var b = canvas.Add<RectTransform>("nested", 0f, 0f, 1f, 1f).SceneObject.Add<Canvas>().Add<ZelkCanvasEnabler>("b", 0f, 0f, 1f, 1f);
        // The second enabler sits below a nested canvas and still counts for the outer one.
        Assert.Equal(2, canvas.Get<ZelkCanvas>()!.EnablerCount);

        // Withdrawing twice must count once, or the canvas would go off while b still wants it.
        a.ShouldEnableCanvas = a.ShouldEnableCanvas = false;
        host.Step();
        Assert.True(canvas.SceneObject.ActiveSelf);
        b.ShouldEnableCanvas = false;
        host.Step();
        Assert.False(canvas.SceneObject.ActiveSelf);
        a.ShouldEnableCanvas = true;
        Assert.True(canvas.SceneObject.ActiveSelf);
        Assert.Equal([true, false, true], changes);
    }

    [Fact]
    public void Authoring_helpers_name_columns_and_values()
    {
        // Columns count in base 26 with A as 1, so AAA is 26 * 26 + 26 + 1 = 703.
        Assert.Equal([1, 26, 27, 703], new[] { "A", "Z", "AA", "AAA" }.Select(DownloadGoogleSpreadsheet.CalcStringValue));
        Assert.Equal("Hard", new EnumStringAttribute(typeof(Choice)).GetClosestMatch("Hrad"));
        Assert.Equal(["Easy", "Normal", "Hard"], new EnumAsIndexArrayAttribute(typeof(Choice)).names!);
        // The enum skips 2, so its values cannot serve as consecutive indices and no names are
        // given.
        Assert.Empty(new EnumAsIndexArrayAttribute(typeof(TouchPhaseGap)).names!);
    }

    private enum Choice { Easy, Normal, Hard }

    private enum TouchPhaseGap { A, B, D = 3 }
}
