namespace Zelk.Rendering;

/// <summary>
/// Draws every player's track, notes, wheel and display into the picture of the game's camera. Players share the screen:
/// the objects of each are seen through a projection of their own, which their rendering layer mask names.
/// </summary>
public sealed partial class RenderPlayStateFeature : RenderFeature
{
    /// <summary>On while the display is drawn for what lies behind its letters.</summary>
    public const string HudBackingKeyword = "_IS_HUD_BACKING";

    private readonly List<PlayStatePasses> _groups = [];
    private readonly CapsulePass _capsulePass = new();

    public LayoutsForCount[] LayoutsForPlayerCounts { get; set; } = [];

    /// <summary>What of a play is drawn, apart from its display.</summary>
    public uint LayerMask { get; set; } = Layers.Track.Mask | Layers.Wheel.Mask;

    /// <summary>Where one player's view lies on the screen.</summary>
    public struct Layout
    {
        /// <summary>From -1 to 1 across the screen.</summary>
        public Vector3 offset;
        public float fovScale;
        public float hideHudAmount;

        /// <summary>0 for the whole layout, 1 for none of it.</summary>
        public float disableAmount;
    }

    public struct LayoutsForCount
    {
        /// <summary>By player.</summary>
        public Layout[] layouts;
        public Layout[]? verticalLayouts;

        public readonly Layout[] GetArray(bool isPortrait) =>
            isPortrait && verticalLayouts is { Length: > 0 } vertical ? vertical : layouts ?? [];
    }

    public override void Create() =>
        RenderPipeline.FeatureLayers |= LayerMask | Layers.Hud.Mask | Layers.UI_Player0.Mask | Layers.UI_Player1.Mask |
            Layers.UI_Player2.Mask | Layers.UI_Player3.Mask;

    public override void AddPasses(PassQueue queue, Camera camera)
    {
        queue.Add(_capsulePass);
        var isMain = MainCamera.IsRenderingCamera(camera);
        var players = Track.IsPlaying ? Track.PlayStates.Length : 1;
        var layouts = LayoutsForPlayerCounts.GetClampedElementOrDefault(players - 1).GetArray(camera.Aspect < 1f);
        var used = 0;
        foreach (var group in _groups) group.Clear();
        foreach (var setup in TrackRenderer.Renders)
        {
            if (!isMain && (setup.CameraOverride.IsAlive() || setup.LayoutOverride != null)) continue;
            if (!setup.PlayState.Container.IsAlive()) continue;
            if (_groups.Count <= used) _groups.Add(new PlayStatePasses(this));
            var layout = setup.LayoutOverride ?? layouts.GetElementOrDefault(setup.PlayState.playerIndex);
            var group = _groups[used];
            group.Add(queue, setup, layout, GetSlot(setup, layout, camera));
            // What is seen through a camera of its own is drawn by itself.
            if (setup.LayoutOverride != null && setup.CameraOverride.IsAlive()) used++;
        }
    }

    private static (int Slot, Mat4 View, Mat4 Projection) GetSlot(
        in TrackRenderer.RenderSetup setup, in Layout layout, Camera camera)
    {
        var slot = (int)(setup.PlayState.Container!.RenderingLayerMask >> 17 & 7);
        var (view, projection, width) = (camera.View, camera.Projection, 1f);
        if (setup.LayoutOverride != null && setup.CameraOverride.Alive() is { } own)
            (view, projection, width) = (own.View, own.Projection, 1f / camera.Aspect);
        var amount = 1f - layout.disableAmount.Clamp01();
        if (amount <= 0f) return (slot, view, projection);
        var place = Mat4.Translate(layout.offset) * Mat4.Scaling(new Vector3(layout.fovScale * width, layout.fovScale, 1f));
        return (slot, view, Blend(Mat4.Identity, place, amount) * projection);
    }

    private static Mat4 Blend(in Mat4 from, in Mat4 to, float t)
    {
        var result = from;
        for (var column = 0; column < 4; column++)
            result.SetColumn(column, Vector4.Lerp(from.GetColumn(column), to.GetColumn(column), t));
        return result;
    }

    /// <summary>Before anything is drawn, shaders learn where the track lies.</summary>
    private sealed class CapsulePass : RenderPass
    {
        public CapsulePass() => Event = PassEvent.BeforePrePasses;

        public override void Execute(RenderContext context) => TrackRenderer.SetCapsulePoints(PlayState.Active);
    }
}
