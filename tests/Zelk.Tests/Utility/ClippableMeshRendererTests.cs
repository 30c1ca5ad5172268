/*
 * Checks how a mesh renderer outside the canvas is clipped by the mask above its
 * ClippableMeshRenderer. The test builds the scene, steps the host, then reads the alpha and two
 * planes back from the model's property block.
 */
namespace Zelk.Tests.Utility;

public class ClippableMeshRendererTests
{
    private static readonly int Alpha = ShaderIds.Of("_Alpha"), Left = ShaderIds.Of("_ClipPlaneMin"), Right = ShaderIds.Of("_ClipPlaneMax");

    [Fact]
    public void Objects_end_at_the_mask_above_them()
    {
        using var host = new TestHost(graphics: true);
        var canvas = UiBuilder.Canvas();
        var camera = new SceneObject("camera").Add<Camera>();
        (canvas.Mode, canvas.WorldCamera, canvas.PlaneDistance) = (CanvasMode.Camera, camera, 10f);
        var mask = canvas.Add<RectMask>("mask", 100f, 100f, 200f, 100f);
        var model = new SceneObject("model").Add<MeshRenderer>();
        var clipped = mask.Add<ClippableMeshRenderer>("clipped", 0f, 0f, 10f, 10f);
        (clipped.alpha, clipped.alphaMultipler) = (2f, 0.5f);
        clipped.meshRenderers.Add(model);
        host.Step(2);

        var values = new PropertyBlock();
        model.GetBlock(values);
        // Alpha 2 is limited to 1 before the multiplier applies, giving 0.5; the bare product
        // would be 1.
        Assert.Equal(0.5f, values.GetFloat(Alpha));
        Assert.Equal(new Vector2(100f - 320f, 100f - 180f), clipped.RootCanvasRect.Min, static (a, b) => Vector2.Distance(a, b) < 0.01f);
        // A point of the mask lies between both planes, one beside it does not.
        Assert.True(IsBetween(canvas.Transform.PointToWorld(new Vector3(200f - 320f, 150f - 180f, 0f))));
        Assert.False(IsBetween(canvas.Transform.PointToWorld(new Vector3(50f - 320f, 150f - 180f, 0f))));

        // A mask this thin switches the whole model off, and disabling the mask brings it back.
        mask.RectTransform.SizeDelta = new Vector2(0.005f, 100f);
        host.Step(2);
        Assert.False(model.Enabled);
        mask.Enabled = false;
        host.Step(2);
        Assert.True(model.Enabled);

        // Between the planes the two signed distances differ in sign, so their product is
        // negative; on either outer side the signs match.
        bool IsBetween(Vector3 point) => Distance(Left, point) * Distance(Right, point) < 0f;

        float Distance(int plane, Vector3 point) => Vector4.Dot(values.GetVector(plane), new Vector4(point, 1f));
    }
}
