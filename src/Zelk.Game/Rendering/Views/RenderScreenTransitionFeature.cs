namespace Zelk.Rendering;

/// <summary>Draws over everything else: the cover behind which screens change, the cursor, and darkness.</summary>
public sealed class RenderScreenTransitionFeature : RenderFeature
{
    private static readonly int ColorId = ShaderIds.Of("_Color");
    private static readonly int MousePositionId = ShaderIds.Of("_MousePosition");

    private readonly QuadPass _pass = new();

    /// <summary>Covers the screen as far as its animated values say.</summary>
    public Material? Material { get; set; }

    public Material? FullColorMaterial { get; set; }

    public Material? CursorMaterial { get; set; }

    public PropertyAnimation[] PropertyAnimations { get; set; } = [];

    /// <summary>A value of the cover over its way in and its way out, each from 0 to 1.</summary>
    public sealed record PropertyAnimation(string PropertyName, Curve InCurve, Curve OutCurve)
    {
        public int PropertyId { get; } = ShaderIds.Of(PropertyName);
    }

    /// <summary>The game draws its own cursor, if it has one.</summary>
    public override void Create() => Cursor.IsVisible = !CursorMaterial.IsAlive();

    public override void Dispose() => Cursor.IsVisible = true;

    public override void AddPasses(PassQueue queue, Camera camera)
    {
        if (camera.TargetTexture != null && !camera.DrawsHeadset) return;
        _pass.Quads.Clear();
        var fade = MathF.Max(AddTransition(), ScreenDarkener.GlobalValue);
        if (XRSystem.Instance is { } headset) fade = MathF.Max(fade, headset.BlackFadeAmount);
        // In a headset the hand that points shows where.
        if (!camera.DrawsHeadset) AddCursor();
        if (fade > 0f) Add(FullColorMaterial, _pass.Fade).SetColor(ColorId, Color.Black.WithAlpha(fade));
        if (_pass.Quads.Count > 0) queue.Add(_pass);
    }

    /// <returns>How dark the screen is, where darkness is the cover.</returns>
    private float AddTransition()
    {
        if (GameStateManager.Instance?.ScreenTransitioner is not { IsTransitioning: true } cover) return 0f;
        if (!cover.ScreenInDone)
            return cover.InType switch
            {
                ScreenTransitioner.ScreenInType.BottomRight => AddCover(false, cover.ScreenInAmount),
                ScreenTransitioner.ScreenInType.FadeIn => cover.ScreenInAmount,
                _ => 1f,
            };
        return cover.OutType switch
        {
            ScreenTransitioner.ScreenOutType.TopLeft => AddCover(true, cover.ScreenOutAmount),
            ScreenTransitioner.ScreenOutType.FadeOut => 1f - cover.ScreenOutAmount,
            _ => 1f,
        };
    }

    private float AddCover(bool isAnimateOut, float curveTime)
    {
        if (XRSystem.Connected) return isAnimateOut ? 1f - curveTime : curveTime;
        var block = Add(Material, _pass.Cover);
        foreach (var animation in PropertyAnimations)
            block.SetFloat(animation.PropertyId, (isAnimateOut ? animation.OutCurve : animation.InCurve).Evaluate(curveTime));
        return 0f;
    }

    /// <summary>Only for somebody who uses the mouse.</summary>
    private void AddCursor()
    {
        // A held mouse turns the wheel and points nowhere.
        if (Cursor.IsHeld) return;
        const float widest = 16f / 9f, share = 0.025f;
        if (!ZuInputModule.TryGetInput(out var input) || !input.MousePresent ||
            ZuInputModule.Instance!.NavigationModeThisFrame != ZuInputModule.NavigationMode.Mouse) return;
        var screen = Game.ScreenDimensions;
        var aspect = screen.Y == 0f ? 0f : screen.X / screen.Y;
        var size = aspect > widest ? new Vector2(share / aspect, share) : new Vector2(share, aspect * share);
        var place = input.MousePosition / screen;
        Add(CursorMaterial, _pass.Cursor).SetVector(MousePositionId, new Vector4(place, size.X, size.Y));
    }

    private PropertyBlock Add(Material? material, PropertyBlock block)
    {
        if (material.IsAlive()) _pass.Quads.Add((material, block));
        return block;
    }

    private sealed class QuadPass : RenderPass
    {
        public readonly List<(Material Material, PropertyBlock Block)> Quads = [];
        public readonly PropertyBlock Cover = new(), Cursor = new(), Fade = new();

        public QuadPass() => Event = PassEvent.AfterRendering;

        public override void Execute(RenderContext context)
        {
            foreach (var (material, block) in Quads)
                if (block == Cursor) context.DrawMesh(MeshUtils.CornerQuad, Mat4.Identity, material, 0, block);
                else context.DrawFullScreen(material, block);
        }
    }
}
