/*
 * Fits a canvas in the world to what the camera sees. FillCameraView picks the anchor and the
 * plane before it, GetView gives the directions to the view's corners, GetVisibleRect cuts them
 * with the plane to get a free rectangle, and Place sizes, scales and moves the canvas to it.
 * OnUpdate runs this while keepInCamera is set, so a moving camera, a zoom or a new safe area is
 * followed.
 */
namespace Zelk.UI;

public partial class SetCanvasScaling
{
    private const float SafeAreaTolerance = 0.001f;
    private const float SizeTolerance = 0.005f;
    private const float ScaleTolerance = 1e-7f;
    private const float RotationTolerance = 1e-5f;
    private const float TallestScaledAspect = 0.5625f;
    private const float HeadsetAspect = 16f / 9f;

    /// <summary>Where the line of sight through a place in the view meets the canvas, in the plane's own space.</summary>
    public static Vector3 GetCornerPositionOnPlane(CameraUtils.CornerVectors corners, in Mat4 planeMatrix, float x, float y)
    {
        // The distance along the ray is the gap to the plane, measured along its normal, divided
        // by the slope of the ray against that normal. A sight nearly parallel to the plane gets
        // distance 0, which yields the ray's own origin instead of a point at infinity.
        var sight = corners.GetRay(new Vector2(x, y));
        var normal = Rotation.Normalize(planeMatrix.MultiplyVector(Vector3.UnitZ));
        var slope = Vector3.Dot(sight.direction, normal);
        var distance = MathF.Abs(slope) < 1e-6f ? 0f : Vector3.Dot(planeMatrix.Position - sight.origin, normal) / slope;
        return planeMatrix.Inverse.MultiplyPoint(sight.origin + sight.direction * distance);
    }

    private void FillCameraView()
    {
        if (MainCamera.Instance?.CurrentCamera.Alive() is not { } camera || GameplayVariables.Instance.Alive() is not { } tuning)
            return;
        var isPlaying = GameStates.PlayingGameRoot.IsActive();
        // The camera stands in for a missing anchor, and during play also for a given one if the
        // options ask for it.
        var anchor = cameraOptions.keepInCameraView.Alive();
        if (anchor == null || (cameraOptions.useMainCameraDuringPlay && isPlaying))
            anchor = camera.Transform;
        var (offset, rotation) = (cameraOptions.offsetFromCamera, cameraOptions.rotationOffset);
        if (ZelkGame.ScaleUI)
            (offset.Z, rotation) = (offset.Z * 0.75f, Vector3.Zero);
        var (corners, aspect) = (GetView(camera, tuning, isPlaying), camera.Aspect);
        if (XRSystem.ActiveXRPlayerRig?.titleMenuTransform.Alive() is { } place)
        {
            // In a headset it hangs in the room, as a wide screen would.
            (anchor, aspect) = (place, HeadsetAspect);
            (offset, rotation) = (new Vector3(0f, 0f, 2f * (XRSystem.ActiveXROrigin?.Transform.LocalScale.X ?? 1f)), Vector3.Zero);
            // Just the corner directions are exchanged; scale and offset from GetView stay.
            var wide = CameraUtils.GetFrustumCorners(tuning.menuFieldOfView, aspect);
            (corners.toRight, corners.toTop) = (wide.toRight, wide.toTop);
        }

        var plane = Mat4.TRS(offset, Rotation.Euler(rotation), Vector3.One);
        Place(GetVisibleRect(corners, plane, aspect), anchor.LocalToWorld * plane);
        if (UIUtils.GetRootCanvas(this) is { } canvas && canvas.WorldCamera != MainCamera.MainCameraObject)
            canvas.WorldCamera = MainCamera.MainCameraObject;
    }

    private CameraUtils.CornerVectors GetView(Camera camera, GameplayVariables tuning, bool isPlaying)
    {
        var (fov, scale, shift) = (MainCamera.CalculateFieldOfViewForAspect(tuning.menuFieldOfView, camera.Aspect, defaultAspect), 1f, Vector2.Zero);
        if (cameraOptions.useMainCameraFovDuringPlay && isPlaying)
        {
            var zoom = PlayState.Active.GetZoomAmount();
            fov = MainCamera.CalculateFieldOfViewForAspect(tuning.camFieldOfView, camera.Aspect, null);
            scale = tuning.GetZoomScale(zoom);
            shift = new Vector2(tuning.camProjectionOffset.X, tuning.camProjectionOffset.Y) * zoom;
        }

        // This replaces the angle alone, so zoom and shift from the play's view above stay in
        // force.
        if (cameraOptions.useAttachedCameraFovAlways && !XRSystem.Connected)
            fov = camera.FieldOfView;
        return CameraUtils.GetFrustumCorners(fov, camera.Aspect) with { scale = scale, offset = shift };
    }

    /// <summary>The largest rectangle on the plane that lies wholly in the view.</summary>
    private Rect GetVisibleRect(CameraUtils.CornerVectors corners, in Mat4 plane, float aspect)
    {
        // On a wide screen the inset shrinks: with a default aspect of 0.5625 and an aspect of
        // 1.125 the fix is 2, so an inset of 0.1 leaves 0.95 on both axes.
        var half = 1f - cameraOptions.inset / GetAspectFix(aspect).X;
        var view = GetSafeView().Intersect(Rect.MinMax(-half, -half, half, half));
        var lowerLeft = GetCornerPositionOnPlane(corners, plane, view.xMin, view.yMin);
        var lowerRight = GetCornerPositionOnPlane(corners, plane, view.xMax, view.yMin);
        var upperLeft = GetCornerPositionOnPlane(corners, plane, view.xMin, view.yMax);
        var upperRight = GetCornerPositionOnPlane(corners, plane, view.xMax, view.yMax);
        // A tilted plane turns the view into a trapezoid, so the inner one of two corners bounds
        // each side. Left corners at -1 and -0.8 give -0.8.
        return Rect.MinMax(
            MathF.Max(lowerLeft.X, upperLeft.X), MathF.Max(lowerLeft.Y, lowerRight.Y),
            MathF.Min(lowerRight.X, upperRight.X), MathF.Min(upperLeft.Y, upperRight.Y));
    }

    /// <summary>The part of the screen that nothing covers, from -1 to 1. An empty one means that nothing is known.</summary>
    private static Rect GetSafeView()
    {
        var (screen, safe) = (Game.ScreenDimensions, Game.ScreenSafeArea);
        // A safe area with both corners at zero counts as unknown and is treated like the whole
        // screen.
        var isWhole = IsClose(safe.Min, Vector2.Zero) && (IsClose(safe.Max, screen) || IsClose(safe.Max, Vector2.Zero));
        return isWhole
            ? Rect.MinMax(-1f, -1f, 1f, 1f)
            : Rect.MinMax(ToView(safe.xMin, screen.X), ToView(safe.yMin, screen.Y), ToView(safe.xMax, screen.X), ToView(safe.yMax, screen.Y));

        static bool IsClose(Vector2 a, Vector2 b) => MathF.Abs(a.X - b.X) <= SafeAreaTolerance && MathF.Abs(a.Y - b.Y) <= SafeAreaTolerance;

        // An edge at 60 of 2400 is a share of 0.025 and becomes -0.95.
        static float ToView(float edge, float length) => length == 0f ? -1f : (edge / length).Clamp01() * 2f - 1f;
    }

    private void Place(Rect visible, in Mat4 plane)
    {
        // A visible aspect of 0.45 against a default of 0.5625 needs 1.25 times the height, so
        // 432.22 by 480 becomes 432.22 by 600.
        var size = ReferenceResolution * GetAspectFix(visible.width / visible.height);
        const BuildCondition.BuildFlags scaledPortrait = BuildCondition.BuildFlags.IsUIScaled | BuildCondition.BuildFlags.IsPortraitAspect;
        // Both axes grow by the same factor, so the shape stays while the content gets smaller: an
        // aspect of 0.675 gives 1.2.
        if (scaledPortrait.AllFlagsActive() && size.X / size.Y > TallestScaledAspect)
            size *= size.X / size.Y / TallestScaledAspect;
        // Taken before the limits below, so a limit makes the canvas smaller but leaves the size
        // of its content alone.
        var scale = new Vector3(visible.width / size.X);
        if (maxCanvasSize.X > 0f)
            size.X = MathF.Min(size.X, maxCanvasSize.X);
        if (maxCanvasSize.Y > 0f)
            size.Y = MathF.Min(size.Y, maxCanvasSize.Y);

        var rect = RectTransform;
        var (position, rotation) = (plane.MultiplyPoint(new Vector3(visible.Center, 0f)), plane.Rotation);
        // Differences within the tolerance are not written, so a canvas at rest is left untouched
        // from frame to frame.
        if (Differs(new Vector3(rect.SizeDelta, 0f), new Vector3(size, 0f), SizeTolerance))
            rect.SizeDelta = size;
        if (Differs(rect.LocalPosition, position, SizeTolerance))
            rect.LocalPosition = position;
        if (Differs(rect.LocalScale, scale, ScaleTolerance))
            rect.LocalScale = scale;
        if ((rect.LocalRotation - rotation).Length() > RotationTolerance)
            rect.LocalRotation = rotation;

        static bool Differs(Vector3 a, Vector3 b, float tolerance)
        {
            var difference = Vector3.Abs(a - b);
            return difference.X > tolerance || difference.Y > tolerance || difference.Z > tolerance;
        }
    }
}
