/*
 * Checks how a RectTransform derives its rectangle and position from anchors, offsets, pivot and
 * parent. Each test builds a parent and a child, changes one of them and reads the child at once,
 * without a step of the host, so the values have to be right as soon as they are asked for.
 */
namespace Zelk.Tests.Engine;

public class RectTransformTests
{
    [Fact]
    public void A_stretched_child_follows_its_parent_and_keeps_its_margins()
    {
        using var host = new TestHost();
        var parent = new SceneObject("parent", typeof(RectTransform)).RectTransform!;
        parent.SizeDelta = new Vector2(200f, 100f);
        var child = new SceneObject("child", parent, typeof(RectTransform)).RectTransform!;
        child.Stretch(10f);
        // Margins of 10 on each side leave 180 by 80 of the 200 by 100, and the pivot in the
        // middle puts the lower left corner at -90, -40.
        Assert.Equal(new Rect(-90f, -40f, 180f, 80f), child.Rect);

        parent.Pivot = Vector2.Zero;
        parent.SizeDelta = new Vector2(400f, 100f);

        Assert.Equal(new Vector2(380f, 80f), child.Rect.Size);
        // The parent now measures from its lower left corner, so the middle of the child lies at
        // 400 / 2 and 100 / 2.
        Assert.Equal(new Vector3(200f, 50f, 0f), child.LocalPosition);

        child.OffsetMin = new Vector2(50f, 0f);
        // The left margin is now 50 and the lower one 0, while right and top stay at 10: 400 - 50
        // - 10 and 100 - 0 - 10.
        Assert.Equal(new Vector2(340f, 90f), child.Rect.Size);
        Assert.Equal(new Vector2(-10f), child.OffsetMax);
    }

    [Theory]
    [InlineData(0f, 0f, 0.25f, 1f)]
    [InlineData(0.5f, 0.5f, 0f, 0f)]
    public void The_local_position_can_be_written_and_read_back(float anchorMin, float anchorMax, float pivotX, float pivotY)
    {
        using var host = new TestHost();
        var parent = new SceneObject("parent", typeof(RectTransform)).RectTransform!;
        var child = new SceneObject("child", parent, typeof(RectTransform)).RectTransform!;
        child.AnchorMin = new Vector2(anchorMin);
        child.AnchorMax = new Vector2(anchorMax);
        child.Pivot = new Vector2(pivotX, pivotY);

        child.LocalPosition = new Vector3(3f, -4f, 5f);

        Assert.Equal(new Vector3(3f, -4f, 5f), child.LocalPosition);
        // The parent was not moved, so the position in the world has to be the same as the local
        // one.
        Assert.Equal(new Vector3(3f, -4f, 5f), child.Position);
    }
}
