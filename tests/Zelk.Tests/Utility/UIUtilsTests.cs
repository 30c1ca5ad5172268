/*
 * Checks vertex blending, the mesh effects, the layout components and the events of the user
 * interface. Changes to components take effect in the next host step, so the tests set values,
 * step once and then read the mesh or the rectangle. The event tests call their handlers directly
 * and count what was heard.
 */
namespace Zelk.Tests.Utility;

public class UIUtilsTests
{
    [Theory]
    [InlineData(0.5f, 127)]
    [InlineData(2f, 255)]
    public void Colours_between_two_vertices_are_cut_down(float t, byte expected)
    {
        // Half of 255 is 127.5, cut down to 127 and not rounded. An amount of 2 is limited to 1,
        // for colour and coordinates alike.
        var mixed = UIUtils.Lerp(default, new UiVertex { color = Color32.White, uv2 = Vector4.One }, t);
        Assert.Equal(new Color32(expected, expected, expected, expected), mixed.color);
        Assert.Equal(Vector4.One * Math.Min(t, 1f), mixed.uv2);
    }

    [Fact]
    public void Effects_write_what_the_shader_reads()
    {
        using var host = new TestHost();
        var image = UiBuilder.Canvas().Add<Image>("image", 0f, 0f, 20f, 10f);
        var custom = image.SceneObject.Add<UIAssignCustomUVs>();
        (custom.Channel, custom.Value) = (UIAssignCustomUVs.UVChannel.UV2, new Vector4(1f, 2f, 3f, 4f));
        image.SceneObject.Add<NormalizedPositionAsUV1>();
        // Added after both effects, so the mesh it keeps already holds what they wrote.
        var probe = image.SceneObject.Add<MeshProbe>();
        host.Step();

        Assert.All(probe.Last, static v => Assert.Equal(new Vector4(1f, 2f, 3f, 4f), v.uv2));
        // The corners come in the order bottom left, top left, top right, bottom right, each with
        // its place in the rectangle from 0 to 1.
        Assert.Equal([default, new(0f, 1f, 0f, 0f), new(1f, 1f, 0f, 0f), new(1f, 0f, 0f, 0f)], probe.Last.Select(static v => v.uv1));

        var before = CanvasUpdates.MeshesBuilt;
        // Assigning an equal value must not cost a rebuild; only the real change further down
        // builds the mesh once more.
        custom.Value = new Vector4(1f, 2f, 3f, 4f);
        host.Step();
        Assert.Equal(before, CanvasUpdates.MeshesBuilt);
        custom.Value = Vector4.Zero;
        host.Step();
        Assert.Equal(before + 1, CanvasUpdates.MeshesBuilt);
    }

    [Fact]
    public void Rectangles_are_blended_and_stretched_toward_what_moves()
    {
        using var host = new TestHost();
        var canvas = UiBuilder.Canvas();
        var frame = canvas.Add<RectTransform>("frame", 0f, 0f, 100f, 100f);
        var (a, b) = (canvas.Add<RectTransform>("a", 0f, 0f, 10f, 10f), canvas.Add<RectTransform>("b", 100f, 0f, 30f, 10f));
        var blend = frame.SceneObject.Add<BlendRectTransforms>();
        blend.blendAmount = 0.5f;
        // The second entry has no rectangles at all and must be passed over without an error.
        blend.rects = [new() { applyTo = frame, rect0 = a, rect1 = b, axisFlag = AxisFlag.All }, default];
        var resizer = canvas.Add<AnchoredRectResizer>("line", 0f, 0f, 1f, 5f);
        (resizer.target, resizer.useTargetAmount, resizer.sizeOffset) = (b, 0.5f, 3f);
        host.Step();

        // Half way between a and b the width is (10 + 30) / 2 = 20, and the centre lies at (5 +
        // 115) / 2 = 60.
        Assert.Equal(new Vector2(20f, 10f), frame.Rect.Size);
        Assert.Equal(new Vector2(60f, 5f), new Vector2(frame.Position.X, frame.Position.Y));
        // Half of the distance of 100 to b plus the offset of 3 gives 53.
        Assert.Equal(53f, resizer.RectTransform.Rect.width);
    }

    [Fact]
    public void Who_listens_twice_leaves_at_once()
    {
        var (pressed, heard) = (new UiEvent(), 0);
        Action listener = () => heard++;
        pressed.Add(listener);
        pressed.Add(listener);
        // One removal takes out both entries, unlike -= on a C# delegate, which removes just one.
        pressed.Remove(listener);
        pressed.Invoke();
        Assert.Equal(0, heard);
    }

    [Fact]
    public void Triggers_keep_one_entry_for_each_kind_of_event_and_let_the_others_pass()
    {
        using var host = new TestHost();
        var events = UiBuilder.EventSystem();
        var outer = new SceneObject("outer", typeof(EventTrigger));
        var inner = new SceneObject("inner", outer.Transform, typeof(EventTrigger));
        var heard = 0;
        inner.Get<EventTrigger>().AddEventTrigger(EventTriggerType.PointerClick, _ => heard++);
        inner.Get<EventTrigger>().AddEventTrigger(EventTriggerType.PointerClick, _ => heard++);
        outer.Get<EventTrigger>().AddEventTrigger(EventTriggerType.Scroll, _ => heard += 10);

        // The second call joins the existing entry, so one click runs both callbacks.
        Assert.Single(inner.Get<EventTrigger>()!.triggers);
        Assert.Equal(inner, UiEvents.ExecuteHierarchy(inner, new PointerEventData(events), UiEvents.PointerClick));
        // Inner has a trigger but no entry for scrolling, so the event rises to outer. Two clicks
        // and the 10 make 12.
        Assert.Equal(outer, UiEvents.ExecuteHierarchy(inner, new PointerEventData(events), UiEvents.Scroll));
        Assert.Equal(12, heard);
    }
}
