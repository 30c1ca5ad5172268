/*
 * Checks that a canvas drawn by a camera covers exactly the picture of that camera. The camera is
 * moved, turned and given an altered projection. Points of the canvas are then taken to pixels by
 * ScreenSpace and back again, which tests both directions against each other and against the
 * expected share of the picture.
 */
namespace Zelk.Tests.Engine.UI;

public sealed class CameraCanvasTests
{
    [Theory]
    [InlineData(1f, 0f, 0f)]
    [InlineData(0.6f, 0.1f, -0.4f)]
    public void A_canvas_fills_the_picture_whatever_the_camera_does_to_it(float scale, float x, float y)
    {
        using var host = new TestHost();
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Transform.Position = new Vector3(3f, 2f, 1f);
        camera.Transform.Rotation = Quaternion.CreateFromYawPitchRoll(0.4f, 0.2f, 0.1f);
        // The second case shrinks and shifts the projection, so that the picture is no longer
        // centred on the camera's axis. The first leaves it as it was.
        camera.Projection = Mat4.Scaling(new Vector3(scale, scale, 1f)) * Mat4.Translate(new Vector3(x, y, 0f)) * camera.Projection;
        var canvas = UiBuilder.Canvas();
        (canvas.Mode, canvas.WorldCamera, canvas.PlaneDistance) = (CanvasMode.Camera, camera, 5f);
        host.Step(2);

        var rect = (RectTransform)canvas.Transform;
        var size = new Vector2(camera.PixelSize.x, camera.PixelSize.y);
        foreach (var share in new[] { Vector2.Zero, new Vector2(0.3f, 0.8f), Vector2.One })
        {
            // The same share is taken of the canvas and of the picture: in a picture of 1000 by
            // 500 pixels, the share 0.3, 0.8 has to land on pixel 300, 400.
            var point = rect.Rect.Min + rect.Rect.Size * share;
            var pixel = ScreenSpace.FromWorld(camera, rect.PointToWorld(new Vector3(point, 0f)));
            Assert.Equal(size * share, pixel, static (a, b) => Vector2.Distance(a, b) < 0.1f);
            Assert.True(ScreenSpace.ToLocalPoint(rect, pixel, camera, out var back));
            Assert.Equal(point, back, static (a, b) => Vector2.Distance(a, b) < 0.1f);
        }
    }
}
