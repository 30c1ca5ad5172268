namespace Zelk.Rendering;

/// <summary>
/// While menus are open, draws a small picture of where the player points, for the interface to light up there: the
/// mouse, fingers, or what is selected.
/// </summary>
public sealed class UIMaskTextureRenderFeature : RenderFeature
{
    private const int Reduction = 8;
    private const float FadeSpeed = 4f;

    private static TouchConfig s_touchConfig = new();
    private static State s_state;

    private readonly MaskPass _pass;

    static UIMaskTextureRenderFeature() => StaticState.OnReset(static () => (s_touchConfig, s_state) = (new TouchConfig(), default));

    public UIMaskTextureRenderFeature() => _pass = new MaskPass(this);

    /// <summary>How the light runs while nobody touches the screen, and after somebody has.</summary>
    public sealed class TouchConfig
    {
        /// <summary>In seconds since a touch: from the one speed to the other.</summary>
        public FloatRange speedChangeTimeRange;
        public float defaultPhaseSpeed, pressedPhaseSpeed;

        /// <summary>What is left of the speed after a second, between 0 and 1.</summary>
        public float friction;
        public float minTimeBetweenTouchSpeedups = 0.3f;
    }

    public struct State
    {
        /// <summary>As parts of the screen.</summary>
        public Vector2 cursorPos;
        public float cursorAlpha, touchAlpha;

        /// <summary>From 0 to 1, and round again.</summary>
        public float touchPhase;
        public float touchPhaseVelocity, timeSinceLastTouch;
    }

    public static State CurrentState => s_state;

    public uint LayerMask { get; set; }

    /// <summary>The name by which shaders find the picture.</summary>
    public string RenderTargetName { get; set; } = "_UIMaskTexture";

    public Material? ScreenPointerMaterial { get; set; }

    public Material? ScreenTouchMaterial { get; set; }

    public TouchConfig Touches { get; set; } = new();

    public override void Create()
    {
        s_touchConfig = Touches;
        RenderPipeline.FeatureLayers |= LayerMask;
    }

    public override void AddPasses(PassQueue queue, Camera camera)
    {
        if (!MainCamera.IsRenderingCamera(camera)) return;
        if (ZelkCanvas.AnyActive) queue.Add(_pass);
        // The last picture belongs to somebody else by now.
        else ShaderGlobals.SetTexture(ShaderIds.Of(RenderTargetName), Texture.Clear);
    }

    /// <summary>Once a frame.</summary>
    public static void UpdateCursorVisual()
    {
        var (touches, points) = (false, false);
        if (ZuInputModule.TryGetInput(out var input))
        {
            var isPortrait = BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive();
            points = !InputMapping.IsInputDisabled && !XRSystem.Connected && input.MousePresent &&
                InputMapping.LastControllerType == GameControllerType.Mouse;
            touches = (isPortrait && !points) ||
                (!InputMapping.IsInputDisabled && !XRSystem.Connected && input.TouchSupported && ZuInputModule.ActiveNavModeIsTouch);
            s_state.cursorPos = input.MousePosition / Vector2.Max(Game.ScreenDimensions, Vector2.One);
        }
        if (touches || s_state.touchAlpha > 0f) RunTouchLight();
        s_state.cursorAlpha = s_state.cursorAlpha.MoveUnilateralTowards(points, FadeSpeed * Clock.UnscaledDelta);
        s_state.touchAlpha = s_state.touchAlpha.MoveUnilateralTowards(touches, FadeSpeed * Clock.UnscaledDelta);
    }

    /// <summary>Exact for any length of frame: a phase whose speed is drawn toward another against friction.</summary>
    private static void RunTouchLight()
    {
        var dt = Clock.UnscaledDelta;
        if (s_state.timeSinceLastTouch > s_touchConfig.minTimeBetweenTouchSpeedups && HasNewTouch()) s_state.timeSinceLastTouch = 0f;
        s_state.timeSinceLastTouch += dt;
        var range = s_touchConfig.speedChangeTimeRange;
        var target = MathUtils.LerpClamped(
            s_touchConfig.defaultPhaseSpeed, s_touchConfig.pressedPhaseSpeed,
            MathUtils.UnlerpClamped(range.min, range.max, s_state.timeSinceLastTouch));
        if (s_touchConfig.friction is <= 0f or >= 1f) return;
        var drag = -MathF.Log(s_touchConfig.friction);
        var rest = MathF.Pow(s_touchConfig.friction, dt);
        var (speed, last) = (s_state.touchPhaseVelocity, target / drag);
        s_state.touchPhaseVelocity = speed * rest + last * (1f - rest);
        s_state.touchPhase = (s_state.touchPhase + last * dt + (speed - last) * (1f - rest) / drag).Repeat(1f).FiniteOrZero().Clamp01();
    }

    private static bool HasNewTouch()
    {
        foreach (var touch in InputMapping.GetTouches())
            if (touch.phase == TouchPhase.Began) return true;
        return false;
    }

    private sealed class MaskPass : RenderPass
    {
        private static readonly int CursorParamsId = ShaderIds.Of("_CursorParams");
        private static readonly int TouchParamsId = ShaderIds.Of("_TouchParams");

        private readonly UIMaskTextureRenderFeature _feature;
        private readonly PropertyBlock _pointer = new(), _touch = new();

        public MaskPass(UIMaskTextureRenderFeature feature) => (_feature, Event) = (feature, PassEvent.BeforeRendering);

        public override void Execute(RenderContext context)
        {
            var mask = context.Borrow(Math.Max(context.Target.Width / Reduction, 2), Math.Max(context.Target.Height / Reduction, 2), TextureFormat.Rg16F);
            context.SetTarget(mask);
            context.Clear(Color.Clear);
            // Under a pointer that is fully there nothing else can be seen.
            if (s_state is { cursorAlpha: < 1f, touchAlpha: < 1f })
                context.Draw(new RendererList(DrawQueue.Transparent, _feature.LayerMask, Sort: SortMode.CanvasOrder, NoDepth: true));
            if (_feature.ScreenPointerMaterial.IsAlive() && s_state.cursorAlpha > 0f)
            {
                _pointer.SetVector(CursorParamsId, new Vector4(s_state.cursorPos, 0f, s_state.cursorAlpha));
                context.DrawFullScreen(_feature.ScreenPointerMaterial, _pointer);
            }
            if (_feature.ScreenTouchMaterial.IsAlive() && s_state.touchAlpha > 0f)
            {
                _touch.SetVector(TouchParamsId, new Vector4(s_state.touchPhase, 0f, 0f, s_state.touchAlpha));
                context.DrawFullScreen(_feature.ScreenTouchMaterial, _touch);
            }
            ShaderGlobals.SetTexture(ShaderIds.Of(_feature.RenderTargetName), mask);
            context.SetTarget(context.Target);
        }
    }
}
