/*
 * Checks how canvases and elements fit themselves to the window, the safe area and a headset. Each
 * test sets up its own host, builds a canvas with the component under test, changes the window or
 * safe area and steps the host, because the layout is only updated in a step. Results are compared
 * as reference sizes, anchors or corners projected into the camera's view.
 */
using Zelk.Gameplay;
using Zelk.Rendering;
using Zelk.UI;
using Zelk.XR;

namespace Zelk.Tests.UI;

public class CanvasScalingTests
{
    [Theory]
    [InlineData(1080, 2400, 600f)]
    [InlineData(1080, 1920, 480f)]
    [InlineData(1920, 1080, 480f)]
    public void A_canvas_on_the_screen_grows_taller_on_narrow_screens(int width, int height, float expected)
    {
        using var host = new TestHost();
        Window.OpenOffscreen(new Int2(width, height));
        var canvas = UiBuilder.Canvas();
        var scaler = canvas.SceneObject.Add<CanvasScaler>();
        canvas.SceneObject.Add<SetCanvasScaling>().canvasScaler = scaler;
        host.Step();
        // The height grows only beyond 16:9: 2400 / 1080 is 1.25 times as tall as that, and 1.25
        // times 480 is 600. Wider windows stay at 480.
        Assert.Equal(new Vector2(432.22f, expected), scaler.ReferenceResolution);
    }

    [Fact]
    public void A_canvas_in_the_world_fills_the_safe_part_of_the_view()
    {
        using var host = new TestHost(graphics: true);
        GameplayVariables.SetInstance(DataAsset.Create<GameplayVariables>());
        var camera = new SceneObject("camera", typeof(Camera), typeof(MainCamera)).Get<Camera>()!;
        camera.Transform.SetPose(new Vector3(3f, 2f, 1f), Rotation.Euler(10f, 40f, 0f));
        var canvas = UiBuilder.Canvas();
        canvas.Mode = CanvasMode.World;
        var scaling = canvas.SceneObject.Add<SetCanvasScaling>();
        scaling.defaultReferenceResolution = new Vector2(270f, 480f);
        scaling.cameraOptions = new SetCanvasScaling.CameraOptions
        {
            keepInCamera = true, useAttachedCameraFovAlways = true, offsetFromCamera = new Vector3(0f, 0f, 5f),
        };
        host.Step();
        AssertCorners(new Vector2(0f, 0f), new Vector2(1f, 1f));
        // At a distance of 5, a view that opens 30 degrees to each side of its middle is 2 * 5 *
        // tan(30°) high, about 5.77; the aspect turns that into the width.
        Assert.Equal(canvas.RectTransform.SizeDelta.X * canvas.RectTransform.LocalScale.X, 2f * 5f * MathF.Tan(MathF.PI / 6f) * camera.Aspect, 0.01f);

        Window.SafeAreaOverride = new Rect(64f, 36f, 512f, 324f);
        host.Step();
        // The view is 640 by 360, so the area runs from 64 / 640 = 0.1 to 576 / 640 = 0.9 across
        // and from 36 / 360 = 0.1 to the top.
        AssertCorners(new Vector2(0.1f, 0.1f), new Vector2(0.9f, 1f));
        Assert.Same(camera, canvas.WorldCamera);

        // In a headset it hangs in the room, twice as far away as a unit of the room is long.
        Window.SafeAreaOverride = null;
        var rig = new SceneObject("rig", typeof(XRPlayerRig)).Get<XRPlayerRig>()!;
        rig.titleMenuTransform = rig.Transform;
        rig.Transform.Position = new Vector3(0f, 1f, 0f);
        Wearing.Headset(rig);
        host.Step();
        Assert.Equal(new Vector3(0f, 1f, 2f), canvas.RectTransform.Position, static (a, b) => Vector3.Distance(a, b) < 0.01f);
        Assert.Equal(16f / 9f, canvas.RectTransform.SizeDelta.X / canvas.RectTransform.SizeDelta.Y, 0.001f);

        // Corners 0 and 2 are the lower left and the upper right. Projecting them also shows that
        // the canvas follows the tilted camera, as it would miss these places otherwise.
        void AssertCorners(Vector2 low, Vector2 high)
        {
            var corners = new Vector3[4];
            canvas.RectTransform.GetWorldCorners(corners);
            Vector3 first = camera.WorldToViewport(corners[0]), opposite = camera.WorldToViewport(corners[2]);
            Assert.Equal(low.X, first.X, 0.002f);
            Assert.Equal(low.Y, first.Y, 0.002f);
            Assert.Equal(high.X, opposite.X, 0.002f);
            Assert.Equal(high.Y, opposite.Y, 0.002f);
        }
    }

    [Fact]
    public void An_element_keeps_to_the_part_of_the_screen_that_is_seen()
    {
        using var host = new TestHost(graphics: true);
        var element = UiBuilder.Canvas().Add<SetRectTransformAnchorsFromSafeArea>("safe", 0f, 0f, 0f, 0f);
        Window.SafeAreaOverride = new Rect(64f, 0f, 512f, 360f);
        host.Step();
        // The anchors start at zero and are overwritten with the safe area as shares of the 640 by
        // 360 screen.
        Assert.Equal((new Vector2(0.1f, 0f), new Vector2(0.9f, 1f)), (element.RectTransform.AnchorMin, element.RectTransform.AnchorMax));
    }
}
