/*
 * Draws the cameras of a frame in a fixed order: first those with a target texture, then the
 * headset's eyes, then the window. DrawNext runs in the draw phase and hands over to DrawFrame,
 * which sorts the cameras, sets the values shared by the whole frame and calls DrawCamera for each
 * picture. DrawCamera refills one shared pass queue and runs it. Context, post-processing and
 * headset pictures are kept between frames, and FindContext replaces them when the window's GL
 * object changes.
 */
namespace Brenko.Engine;

/// <summary>
/// Draws the frame. The cameras of the window share one picture of light; it then passes the steps that make it glow
/// and turn it into what a screen shows. Features add passes of the game's own in between.
/// </summary>
public static class RenderPipeline
{
    private static readonly List<RenderFeature> FeatureList = [];
    /// <summary>
    /// Features whose Create was called. Only these are disposed, on removal or reset; one that was
    /// merely added is just dropped.
    /// </summary>
    private static readonly List<RenderFeature> Created = [];
    private static readonly List<Camera> Cameras = [];
    private static readonly PassQueue Queue = new();
    private static RenderContext? _context;
    private static PostProcessing? _post;
    private static HeadsetPicture? _headset;
    private static bool _passedOver;

    static RenderPipeline() => StaticState.OnReset(static () =>
    {
        foreach (var feature in Created) feature.Dispose();
        FeatureList.Clear();
        Created.Clear();
        _context = null;
        _post = null;
        _headset = null;
        BeginFrame = EndFrame = null;
        FeatureLayers = 0;
        DrawsFrames = true;
        _passedOver = false;
    });

    /// <summary>Before the first camera, with all that will draw. Cameras may be taken out of the list.</summary>
    public static event Action<List<Camera>>? BeginFrame;

    /// <summary>
    /// Raised after the last picture, but not in frames that end early because nothing can or need
    /// be drawn.
    /// </summary>
    public static event Action<List<Camera>>? EndFrame;

    /// <summary>In the order in which they add their passes.</summary>
    public static IReadOnlyList<RenderFeature> Features => FeatureList;

    /// <summary>Layers that features draw, and the ordinary steps leave out.</summary>
    public static uint FeatureLayers { get; set; }

    /// <summary>Draw calls of the last frame.</summary>
    public static int DrawCalls { get; private set; }

    /// <summary>Off, frames pass undrawn until somebody reads what the window shows.</summary>
    public static bool DrawsFrames { get; set; } = true;

    /// <summary>
    /// Create waits until a camera draws while the feature is active.
    /// </summary>
    public static void Add(RenderFeature feature) => FeatureList.Add(feature);

    public static void Remove(RenderFeature feature)
    {
        FeatureList.Remove(feature);
        if (Created.Remove(feature)) feature.Dispose();
    }

    /// <summary>Draws at the end of every frame from now on.</summary>
    internal static void Install()
    {
        // Taken out first, so that installing again doesn't draw each frame twice.
        FrameLoop.Remove(FramePhase.Draw, DrawNext);
        FrameLoop.Add(FramePhase.Draw, DrawNext);
    }

    /// <summary>Draws the last frame if it was passed over.</summary>
    internal static void CatchUp()
    {
        // The mark is cleared afterwards, so a second read in the same frame draws nothing more.
        if (_passedOver) DrawFrame();
        _passedOver = false;
    }

    /// <summary>Draws what a camera sees at once, beside the frame.</summary>
    public static void DrawNow(Camera camera, RenderTexture target)
    {
        if (!Window.CanDraw) return;
        var before = camera.TargetTexture;
        // Code that asks the camera for its target during the drawing finds this one; the former
        // target returns afterwards.
        camera.TargetTexture = target;
        DrawCamera(FindContext(), camera, target);
        camera.TargetTexture = before;
    }

    private static void DrawNext()
    {
        _passedOver = !DrawsFrames;
        if (DrawsFrames) DrawFrame();
    }

    private static void DrawFrame()
    {
        if (!Window.CanDraw || (Window.IsMinimised && !Xr.IsRunning)) return;
        Clock.RenderedFrame++;
        Cameras.Clear();
        Cameras.AddRange(Camera.All);
        // Lower depths come first, so higher ones land on top in the shared picture. The sort
        // isn't stable: cameras of equal depth have no guaranteed order.
        Cameras.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
        if (Cameras.Count == 0 && !Canvas.HasOverlays)
        {
            IdlePicture.Draw();
            return;
        }
        var context = FindContext();
        context.DrawCalls = 0;
        // Handlers run before the frame's values are read, so changes they make to RenderSettings
        // or the main light count in this frame.
        BeginFrame?.Invoke(Cameras);
        SetFrameValues();
        // Textures are filled before the headset and the window, whose cameras can then show this
        // frame's content.
        foreach (var camera in Cameras)
            if (camera.TargetTexture is { } texture) DrawCamera(context, camera, texture);
        if (Xr.IsRunning) DrawHeadset(context, Xr.Runtime!);
        if (!Window.IsMinimised)
        {
            // With no camera of its own, the window shows the headset's picture, once one exists.
            if (Xr.IsRunning && _headset is not null && !HasWindowCamera()) _headset.ShowInWindow();
            else DrawWindow(context);
        }
        EndFrame?.Invoke(Cameras);
        RenderTexturePool.EndFrame();
        DrawCalls = context.DrawCalls;
    }

    private static void DrawHeadset(RenderContext context, IXrRuntime runtime)
    {
        var camera = Cameras.Find(static c => c.DrawsHeadset);
        if (camera is null || !runtime.TryGetEyes(out var left, out var right)) return;
        _headset ??= new HeadsetPicture();
        _headset.Prepare(left.PictureSize);
        DrawEye(context, camera, left, _headset.LeftEye);
        DrawEye(context, camera, right, _headset.RightEye);
        runtime.Show(_headset.LeftEye, _headset.RightEye);
    }

    private static void DrawEye(RenderContext context, Camera camera, in XrEye eye, RenderTexture target)
    {
        var (position, rotation) = (camera.Transform.LocalPosition, camera.Transform.LocalRotation);
        // The eye's pose replaces the camera's local pose, so it is taken relative to the camera's
        // parent. Pose and projection are put back below, before the next eye is drawn.
        camera.Transform.SetLocalPose(eye.Pose.position, eye.Pose.rotation);
        camera.Projection = Mat4.Perspective(eye.View, camera.NearClipPlane, camera.FarClipPlane);
        var picture = RenderTexturePool.Borrow(
            target.Width, target.Height, TextureFormat.Rgba16F, hasDepth: true, RenderSettings.SampleCount);
        camera.TargetTexture = picture;
        DrawCamera(context, camera, picture);
        (_post ??= new PostProcessing()).Finish(context, picture, target);
        RenderTexturePool.Return(picture);
        camera.TargetTexture = null;
        camera.ResetProjection();
        camera.Transform.SetLocalPose(position, rotation);
    }

    private static bool HasWindowCamera()
    {
        foreach (var camera in Cameras)
            if (camera.TargetTexture is null && !camera.DrawsHeadset) return true;
        return false;
    }

    private static void DrawWindow(RenderContext context)
    {
        var size = Window.Size;
        var scale = Numbers.Clamp(RenderSettings.RenderScale, 0.25f, 2f);
        // The scale is limited first: a RenderScale of 3 counts as 2, so a window of 1920 by 1080
        // gets a picture of 3840 by 2160.
        var picture = RenderTexturePool.Borrow(Numbers.RoundToInt(size.x * scale), Numbers.RoundToInt(size.y * scale),
            TextureFormat.Rgba16F, hasDepth: true, RenderSettings.SampleCount);
        var isFirst = true;
        foreach (var camera in Cameras)
        {
            // A headset camera draws into the window as long as no headset runs.
            if (camera.TargetTexture is not null || (camera.DrawsHeadset && Xr.IsRunning)) continue;
            // The first camera must clear the colour, as the borrowed picture may hold old
            // content. Later ones keep what is there unless they clear it themselves; depth is
            // cleared for each.
            DrawCamera(context, camera, picture, mustClear: isFirst);
            isFirst = false;
        }
        context.Begin(null, picture);
        // Still true here means that no camera drew, so the overlays get a black ground.
        if (isFirst) context.Clear(Color.Black, depth: true);
        Canvas.DrawOverlays(context);
        _post ??= new PostProcessing();
        _post.Finish(context, picture);
    }

    private static void DrawCamera(RenderContext context, Camera camera, RenderTexture target, bool mustClear = true)
    {
        context.Begin(camera, target);
        context.Clear(camera.ClearsColor || mustClear ? camera.Background : null, depth: true);
        ShaderGlobals.SetVector(CameraPositionId, new Vector4(camera.Transform.Position, 1f));
        ShaderGlobals.SetVector(ScreenSizeId, new Vector4(target.Width, target.Height, 1f / target.Width, 1f / target.Height));

        // The queue is shared by all cameras; without this, passes of the previous one would run
        // again.
        Queue.Passes.Clear();
        foreach (var feature in FeatureList)
        {
            if (!feature.IsActive) continue;
            if (!Created.Contains(feature))
            {
                // Listed before Create runs, so Create isn't called again even if it throws.
                Created.Add(feature);
                feature.Create();
            }
            feature.AddPasses(Queue, camera);
        }
        Queue.Add(OrdinaryPass.Opaques);
        Queue.Add(OrdinaryPass.Skybox);
        Queue.Add(OrdinaryPass.Transparents);
        foreach (var pass in Queue.Passes)
        {
            // A pass that throws is logged, and the passes after it still run.
            try
            {
                pass.Execute(context);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"pass {pass.GetType().Name}");
            }
        }
    }

    private static RenderContext FindContext()
    {
        // A context belongs to one GL object. When the window has another, the post-processing and
        // headset pictures go with the old context and are made again on demand.
        if (_context is { } known && known.Gl == Window.Gl) return known;
        (_post, _headset) = (null, null);
        return _context = new RenderContext(GpuDevice.Current);
    }

    private static readonly int CameraPositionId = ShaderIds.Of("_CameraPosition");
    private static readonly int ScreenSizeId = ShaderIds.Of("_ScreenSize");
    private static readonly int TimeId = ShaderIds.Of("_Time");
    private static readonly int AmbientId = ShaderIds.Of("_AmbientColor");
    private static readonly int LightColorId = ShaderIds.Of("_LightColor");
    private static readonly int LightDirectionId = ShaderIds.Of("_LightDirection");
    private static readonly int FogColorId = ShaderIds.Of("_SceneFogColor");
    private static readonly int FogDensityId = ShaderIds.Of("_SceneFogDensity");

    private static void SetFrameValues()
    {
        ShaderGlobals.SetVector(TimeId, new Vector4(Clock.UnscaledTime, Clock.UnscaledDelta, Clock.Frame, 0f));
        // Converted to light before the intensity is applied, and therefore sent as a plain vector
        // rather than as a colour.
        var ambient = RenderSettings.AmbientColor.ToLinear() * RenderSettings.AmbientIntensity;
        ShaderGlobals.SetVector(AmbientId, ambient);
        ShaderGlobals.SetColor(FogColorId, RenderSettings.FogColor);
        ShaderGlobals.SetFloat(FogDensityId, RenderSettings.FogDensity);
        var light = Light.Main;
        ShaderGlobals.SetVector(LightColorId, light is null ? Vector4.Zero : light.Color.ToLinear() * light.Intensity);
        // Without a main light the direction is straight down and the colour zero. The last number
        // is 0 for a direction, where the camera's position has 1.
        ShaderGlobals.SetVector(LightDirectionId, new Vector4(light?.Transform.Forward ?? -Vector3.UnitY, 0f));
    }
}
