/*
 * Checks the helpers that move, blend, fit and walk transforms, and the rays of a camera view.
 * Axis flags decide which coordinates a helper may write, and the tests check both what changes
 * and what must stay. Tests that need scene objects open a host first and build their objects
 * under it.
 */
namespace Zelk.Tests.Utility;

public class TransformUtilsTests
{
    /// <summary>
    /// The move goes from (1, 1) to (1.0005, 5). A change of 0.0005 on x is written to the result
    /// but is too small to count as movement, while the change on y counts once that axis is named.
    /// </summary>
    [Theory]
    [InlineData(AxisFlag.X, 1.0005f, 1f, false)]
    [InlineData(AxisFlag.XY, 1.0005f, 5f, true)]
    [InlineData(AxisFlag.None, 1f, 1f, false)]
    public void A_vector_changes_on_its_axes_when_it_really_moves(AxisFlag axes, float x, float y, bool moved)
    {
        Assert.Equal(moved, TransformUtils.UpdateVector(Vector2.One, new Vector2(1.0005f, 5f), axes, out var value));
        Assert.Equal(new Vector2(x, y), value);
    }

    /// <summary>
    /// Rotation, the 16, is included whatever the axes, and each axis adds its own bits: 21810 +
    /// 43604 - 16 = 65398 for X and Y together.
    /// </summary>
    [Theory]
    [InlineData(AxisFlag.None, 16)]
    [InlineData(AxisFlag.X, 21810)]
    [InlineData(AxisFlag.Y, 43604)]
    [InlineData(AxisFlag.XY, 65398)]
    [InlineData(AxisFlag.All, 65534)]
    public void Axes_name_the_properties_that_lie_on_them(AxisFlag axes, int expected)
    {
        var driven = TransformUtils.GetDrivenTransformPropertiesForAxisFlags(axes);
        Assert.Equal(expected, (int)driven);
        // While rotation is included, reading the flags back gives All. The axes asked for only
        // return once rotation is masked out.
        Assert.Equal(AxisFlag.All, TransformUtils.GetAxisFlagsForDrivenProperties(driven));
        if (axes != AxisFlag.None)
            Assert.Equal(axes, TransformUtils.GetAxisFlagsForDrivenProperties(driven & ~DrivenTransformProperties.Rotation));
    }

    [Fact]
    public void A_rectangle_goes_between_two_others_and_past_them()
    {
        using var host = new TestHost();
        var parent = new SceneObject("parent", typeof(RectTransform)).RectTransform!;
        var (a, b, own) = (Add(0f), Add(100f), Add(-5f));
        (a.Pivot, b.Pivot) = (Vector2.Zero, Vector2.One);
        b.LocalEuler = new Vector3(0f, 0f, 90f);

        // An amount of 1.5 goes past b: x becomes 0 + 1.5 × 100 = 150 and the angle 1.5 × 90 =
        // 135, although only X is named. The y position and y pivot keep their own values, and the
        // x pivot stops at 1.
        TransformUtils.LerpRectTransform(own, a, b, 1.5f, AxisFlag.X);
        Assert.Equal(new Vector2(150f, -5f), own.AnchoredPosition);
        Assert.Equal(new Vector2(1f, 0.5f), own.Pivot);
        Assert.Equal(135f, own.LocalEuler.Z, 0.01f);

        RectTransform Add(float at)
        {
            var rect = new SceneObject("child", parent, typeof(RectTransform)).RectTransform!;
            rect.AnchoredPosition = new Vector2(at);
            return rect;
        }
    }

    [Fact]
    public void A_rectangle_covers_another_one_anywhere_in_the_world()
    {
        using var host = new TestHost();
        var canvas = UiBuilder.Canvas();
        var target = canvas.Add<RectTransform>("target", 50f, 70f, 200f, 100f);
        // Turn and scale make the target differ from its local numbers, and cover has another
        // parent with a centred pivot. Copying local values would therefore not make the corners
        // meet.
        target.LocalEuler = new Vector3(0f, 0f, 30f);
        target.LocalScale = new Vector3(2f);
        var own = canvas.Add<RectTransform>("frame", 0f, 0f, 500f, 500f);
        own.Pivot = new Vector2(0.5f);
        var cover = own.Add<RectTransform>("cover", 0f, 0f, 1f, 1f);

        // With no driven properties nothing may be written, so the width is still 1.
        cover.SetWorldRect(target.GetWorldRect(), DrivenTransformProperties.None, Vector2.Zero);
        Assert.Equal(1f, cover.Rect.width);
        cover.SetWorldRect(target.GetWorldRect(), TransformUtils.GetDrivenTransformPropertiesForAxisFlags(AxisFlag.All), Vector2.Zero);

        Span<Vector3> wanted = stackalloc Vector3[4], found = stackalloc Vector3[4];
        target.GetWorldCorners(wanted);
        cover.GetWorldCorners(found);
        for (var i = 0; i < 4; i++) Assert.True(Vector3.Distance(wanted[i], found[i]) < 0.01f);
        Assert.Equal(new Rect(50f, 70f, 200f, 100f), canvas.Add<RectTransform>("plain", 50f, 70f, 200f, 100f).RectTransformToScreenSpace());
    }

    [Fact]
    public void Trees_are_walked_depth_first_and_survive_changes_on_the_way()
    {
        using var host = new TestHost();
        var root = new SceneObject("R").Transform;
        var a = new SceneObject("A", root).Transform;
        _ = new SceneObject("A1", a);
        _ = new SceneObject("B", root);
        // Has no parent, so it must not turn up in the walk from R.
        _ = new SceneObject("not below R");

        Assert.Equal("R A A1 B", Walk(skipBelow: null));
        Assert.Equal("R A B", Walk(skipBelow: "A"));
        // Going backward keeps the indices of the children still to come valid while the later
        // ones are destroyed. A1 goes together with A.
        foreach (var child in root.EachChildTransform().Reversed) EngineObject.DestroyNow(child!.SceneObject);
        Assert.Equal("R", Walk(skipBelow: null));

        string Walk(string? skipBelow)
        {
            var names = new List<string>();
            // The loop is written out because SkipChildren must act on the very walk that is
            // advancing.
            var walk = root.AllChildrenTransformsRecursive();
            while (walk.MoveNext())
            {
                names.Add(walk.Current!.Name);
                if (walk.Current.Name == skipBelow) walk.SkipChildren();
            }
            return string.Join(" ", names);
        }
    }

    [Fact]
    public void Rays_leave_through_the_corners_of_the_view()
    {
        // At 90 degrees the view reaches tan 45° = 1 up at depth 1, and twice that sideways for an
        // aspect of 2. Dividing by Z removes the length of the ray before the comparison.
        var corners = CameraUtils.GetFrustumCorners(90f, 2f);
        Assert.Equal(Vector3.UnitZ, corners.GetRay(Vector2.Zero).direction);
        var corner = corners.GetRay(Vector2.One).direction;
        Assert.Equal(new Vector3(2f, 1f, 1f), corner / corner.Z);
    }
}
