namespace Zelk.UI;

/// <summary>The place in a menu where the preview is seen. The track is drawn there itself, not a picture of it.</summary>
public sealed class TrackPreviewRawImage : Behaviour
{
    private const float SizeOfView = 18f;
    private const float Friction = 0.8f;
    private const float Invisible = 0.01f;

    /// <summary>How much nearer than the rest it is drawn.</summary>
    public float zOffset;

    /// <summary>0 for the view of the menu, 1 for that of a play.</summary>
    public float blendToNormalCameraAmount;

    /// <summary>It is seen from where the open panel wants it.</summary>
    public bool overrideCameraWithPopout;

    /// <summary>Shown while the player can play the preview, or looks at it from elsewhere.</summary>
    public RoundedMaskGraphic? enableIfCameraOverrideOrPlayable;

    /// <summary>Where the menu wants it seen from.</summary>
    [NotStored] public CameraOverrideState? overrideState;
    [NotStored] private CameraOverrideState? _currentOverrideState;
    [NotStored] private Graphic? _graphic;

    protected override void OnEnable() => _currentOverrideState = null;

    protected override void OnStart()
    {
        if (SceneObject.Get<RawImage>() is { } standIn) Destroy(standIn);
        _graphic = SceneObject.Get<Graphic>();
    }

    protected override void OnLateUpdate()
    {
        if (TrackPreviewHelper.CurrentPreviewPlayState is not { Container: { } container } preview || container.PlayerCamera is not { } camera ||
            MainCamera.MainCameraObject is not { } seenThrough || Transform is not RectTransform rect) return;
        var alpha = GetInheritedAlpha();
        if (alpha >= Invisible && !TrackPreviewHelper.HasOnlyBegun) Place(preview, camera, GetLayout(rect, seenThrough, alpha));
        enableIfCameraOverrideOrPlayable.Alive()?.SceneObject.SetActiveIfNeeded(
            blendToNormalCameraAmount == 0f && (overrideState != null || preview.AllowUserControl));
    }

    private static RenderPlayStateFeature.Layout GetLayout(RectTransform rect, Camera seenThrough, float alpha)
    {
        var middle = rect.Rect.Center;
        var above = middle + new Vector2(0f, 0.1f * MathF.Min(rect.Rect.width, rect.Rect.height));
        var center = seenThrough.WorldToViewport(rect.PointToWorld(new Vector3(middle, 0f)));
        var size = Vector2.Distance(AsPoint(center), AsPoint(seenThrough.WorldToViewport(rect.PointToWorld(new Vector3(above, 0f)))));
        return new RenderPlayStateFeature.Layout { offset = new Vector3(2f * center.X - 1f, 2f * center.Y - 1f, 0f), fovScale = SizeOfView * size * alpha };

        static Vector2 AsPoint(Vector3 place) => new(place.X, place.Y);
    }

    private void Place(PlayState preview, Camera camera, RenderPlayStateFeature.Layout layout)
    {
        camera.Aspect = 1f;
        if (blendToNormalCameraAmount > 0f) overrideState = null;
        else if (overrideCameraWithPopout) overrideState = ZuPopoutControlHandler.ActivePopoutInstance?.cameraOverrideState;
        if (overrideState != null) _currentOverrideState ??= CameraOverrideState.DefaultGameCamera;
        if (_currentOverrideState is { } current)
        {
            var pose = CameraOverrideState.Lerp(
                overrideState ?? CameraOverrideState.DefaultGameCamera, current, MathUtils.GetChangeAmountFromFriction(Friction, Clock.UnscaledDelta));
            _currentOverrideState = pose;
            camera.Transform.SetLocalPose(pose.pos, pose.rot);
            camera.FieldOfView = pose.fov;
            layout.hideHudAmount = pose.hideHudAmount;
        }
        camera.ResetProjection();
        if (blendToNormalCameraAmount > 0f) camera.Projection = Blend(camera.Projection, MainCamera.CurrentGameplayProjectionMatrix, blendToNormalCameraAmount);
        layout.offset.Z = zOffset;
        layout.disableAmount = blendToNormalCameraAmount;
        TrackRenderer.AddCameraRender(new TrackRenderer.RenderSetup(camera, preview, layout));
    }

    private static Mat4 Blend(Mat4 from, in Mat4 to, float amount)
    {
        for (var row = 0; row < 4; row++)
            for (var column = 0; column < 4; column++)
                from[row, column] = MathUtils.LerpClamped(from[row, column], to[row, column], amount);
        return from;
    }

    /// <summary>The track is no part of the canvas, but comes and goes with what it stands in.</summary>
    private float GetInheritedAlpha() =>
        _graphic.Alive()?.CanvasRenderer.Cull == true ? 0f : CanvasGroup.FindAbove(Transform)?.GetInheritedAlpha() ?? 1f;
}
