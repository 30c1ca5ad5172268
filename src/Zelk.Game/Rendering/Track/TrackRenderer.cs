/*
 * Keeps the plays to show in the current frame and readies them for drawing. AddCameraRender fills
 * RenderList and PlayStateList, which UpdateFrameIfNeeded empties at its first call in a new
 * frame. PrepareRenders runs on late update and again when the pipeline begins a frame, and
 * BeginRendering decides for each play whether there is work to do. Setup hooks these steps in.
 * The methods for play globals and capsule points write shader globals, which hold until the next
 * write.
 */
using System.Runtime.InteropServices;

namespace Zelk.Rendering;

/// <summary>
/// Draws tracks and notes. Whoever shows a play asks for it every frame; before the cameras draw, each play that was
/// asked for is made ready once.
/// </summary>
public static partial class TrackRenderer
{
    private static readonly int TrackTimeId = ShaderIds.Of("_TrackTime");
    private static readonly int BackgroundTimeId = ShaderIds.Of("_BackgroundTime");
    private static readonly int WarpSpaceTransformId = ShaderIds.Of("_WarpSpaceTransform");
    private static readonly int WarpSpaceTransformInverseId = ShaderIds.Of("_WarpSpaceTransformInverse");
    private static readonly int WheelTransformId = ShaderIds.Of("_WheelTransform");
    private static readonly int WheelTransformInverseId = ShaderIds.Of("_WheelTransformInverse");
    private static readonly int SplinePointsBufferId = ShaderIds.Of("_SplinePointsBuffer");
    private static readonly int NoteColorsBufferId = ShaderIds.Of("_NoteColorsBuffer");
    private static readonly int CapsulePointAId = ShaderIds.Of("_TrackCapsulePointA");
    private static readonly int CapsulePointBId = ShaderIds.Of("_TrackCapsulePointB");
    private static readonly Vector4 FarAway = new(10000f, 10000f, 10000f, 0f);

    private static readonly List<RenderSetup> RenderList = [];
    private static readonly List<PlayState> PlayStateList = [];
    private static int _rendersMadeForFrame;
    /// <summary>
    /// Two flags, because Cleanup removes the pipeline hook but leaves the two update hooks in
    /// place. Setup after Cleanup therefore adds back just the pipeline hook, and the update
    /// handlers do not run twice.
    /// </summary>
    private static bool _isActive, _hasFrameHooks;

    static TrackRenderer() => StaticState.OnReset(static () =>
    {
        RenderList.Clear();
        PlayStateList.Clear();
        _rendersMadeForFrame = 0;
        _isActive = _hasFrameHooks = false;
        ResetScratch();
    });

    /// <summary>A play that one camera shows in this frame.</summary>
    /// <param name="CameraOverride">Null for the main camera.</param>
    /// <param name="LayoutOverride">Where on the screen; null for the place that its player has.</param>
    public readonly record struct RenderSetup(
        Camera? CameraOverride, PlayState PlayState, RenderPlayStateFeature.Layout? LayoutOverride = null);

    /// <summary>In the order in which they were asked for.</summary>
    public static ReadOnlySpan<RenderSetup> Renders => CollectionsMarshal.AsSpan(RenderList);

    /// <summary>
    /// Holds a play once, even when several cameras show it. The span looks straight into the list,
    /// so it must not be kept across calls that add or remove plays.
    /// </summary>
    public static ReadOnlySpan<PlayState> PlayStatesRendered => CollectionsMarshal.AsSpan(PlayStateList);

    /// <summary>Hooks drawing into the frame.</summary>
    public static void Setup()
    {
        if (_isActive) return;
        _isActive = true;
        RenderPipeline.BeginFrame += OnWillRenderContext;
        if (_hasFrameHooks) return;
        _hasFrameHooks = true;
        EarliestExecutionOrder.OnUpdate += UpdateFrameIfNeeded;
        LatestExecutionOrder.OnLateUpdate += PrepareRenders;
    }

    public static void Cleanup()
    {
        _isActive = false;
        PlayStateList.Clear();
        RenderList.Clear();
        RenderPipeline.BeginFrame -= OnWillRenderContext;
    }

    public static void AddCameraRender(RenderSetup setup)
    {
        // Comes first, so that the frame's first request clears out the plays of the last frame
        // before its own is added.
        UpdateFrameIfNeeded();
        if (!DebugOptions.EnableTrackCamera) return;
        if (setup.PlayState.SetupParameters.isXR)
        {
            // It stands in the room, but a menu may still want it without its display.
            var hidden = setup.LayoutOverride?.hideHudAmount ?? 0f;
            // Camera and layout are dropped, apart from the HUD amount: 0.4 becomes a layout with
            // disableAmount 1 and hideHudAmount 0.4, while 0 leaves no layout.
            setup = new RenderSetup(null, setup.PlayState, hidden > 0f
                ? new RenderPlayStateFeature.Layout { disableAmount = 1f, hideHudAmount = hidden } : null);
        }
        if (!PlayStateList.Contains(setup.PlayState)) PlayStateList.Add(setup.PlayState);
        RenderList.Add(setup);
    }

    public static void PlayStateReleased(PlayState playState)
    {
        PlayStateList.Remove(playState);
        // Runs backwards, so that removing an entry does not make the loop skip the one that moves
        // into its place.
        for (var i = RenderList.Count - 1; i >= 0; i--)
            if (RenderList[i].PlayState == playState) RenderList.RemoveAt(i);
    }

    /// <summary>For the passes that draw one play's objects.</summary>
    public static void AssignGlobalsForPlayStateRender(PlayState playState)
    {
        // A play without a HUD gets identity matrices, so those of the play drawn before it do not
        // linger.
        var warp = playState.Hud?.WarpTransform.Alive()?.LocalToWorld ?? Mat4.Identity;
        var wheel = playState.Hud?.WheelWarpTransform.Alive()?.LocalToWorld ?? Mat4.Identity;
        ShaderGlobals.SetMatrix(WarpSpaceTransformId, warp);
        ShaderGlobals.SetMatrix(WarpSpaceTransformInverseId, warp.Inverse);
        ShaderGlobals.SetMatrix(WheelTransformId, wheel);
        ShaderGlobals.SetMatrix(WheelTransformInverseId, wheel.Inverse);
        ShaderGlobals.SetBuffer(NoteColorsBufferId, GetNoteColors(playState));
        if (playState.Container.Alive()?.SplineRenderer.Alive() is { } spline)
            ShaderGlobals.SetBuffer(SplinePointsBufferId, spline.SplinePointsBuffer);
        ShaderGlobals.SetFloat(TrackTimeId, playState.currentTrackTime);
    }

    /// <summary>Tells shaders where the track lies that is seen, so that nothing stands in its way.</summary>
    public static void SetCapsulePoints(PlayState? playState)
    {
        var (a, b) = (FarAway, FarAway);
        if (playState?.TrackData?.Spline is { } spline)
        {
            var time = (double)playState.currentTrackTime;
            // The capsule runs from the spline's point at the current time to the point one
            // lead-in later. Without a play or a spline both ends stay far away.
            a = new Vector4(spline.GetPoint(time, playState).position, 0f);
            b = new Vector4(spline.GetPoint(time + playState.LeadInTicks.ToSeconds(), playState).position, 0f);
        }
        ShaderGlobals.SetVector(CapsulePointAId, a);
        ShaderGlobals.SetVector(CapsulePointBId, b);
    }

    public static void ClearCapsulePoints() => SetCapsulePoints(null);

    private static void UpdateFrameIfNeeded()
    {
        // Several steps of a frame call this; the first call clears the lists, and later ones
        // return here and keep the requests made since.
        if (_rendersMadeForFrame == Clock.Frame) return;
        _rendersMadeForFrame = Clock.Frame;
        PlayStateList.Clear();
        RenderList.Clear();
    }

    private static void PrepareRenders()
    {
        // Nothing called from here may add or release a play, since changing a List while foreach
        // walks it throws.
        foreach (var playState in PlayStateList) PrepareForRendering(playState);
    }

    private static void PrepareForRendering(PlayState playState)
    {
        if (!playState.BeginRendering() || !playState.Container.IsAlive()) return;
        // Must happen before passes are queued, as TrackTextureRenderFeature passes over a state
        // that has no texture.
        playState.Container.TrackRenderingState.EnsureTrackTexture(playState);
        playState.WheelVisuals?.PrepareForRender(playState);
        playState.Container.SplineRenderer.Alive()?.UpdateSpline(playState);
    }

    private static void OnWillRenderContext(List<Camera> cameras)
    {
        UpdateFrameIfNeeded();
        // Also reaches plays that were asked for after the late update.
        PrepareRenders();
        var time = PlayState.Active is { } active ? active.currentTrackTime : TimeReactiveObjectSystem.Payload.Time;
        ShaderGlobals.SetFloat(TrackTimeId, (float)time);
        // Runs at a quarter of the speed: 8 seconds of track time give 2.
        ShaderGlobals.SetFloat(BackgroundTimeId, (float)(time * 0.25));
    }

    private static GpuBuffer? GetNoteColors(PlayState playState) =>
        ColorSystem.Instance?.GetNoteColorProfile(playState.Settings.ColorProfile).NoteColorsBuffer;
}
