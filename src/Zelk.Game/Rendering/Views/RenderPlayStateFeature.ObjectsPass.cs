namespace Zelk.Rendering;

public sealed partial class RenderPlayStateFeature
{
    /// <summary>Draws the notes and objects of the plays of one group, and over them what belongs to the display.</summary>
    private sealed class ObjectsPass(PlayStatePasses group, RenderPlayStateFeature feature, DrawQueue queue) : RenderPass
    {
        /// <summary>Each container has one of these bits.</summary>
        private const uint ContainerBits = 0x1fc00;

        private static readonly int Hud3DAlphaId = ShaderIds.Of("_Hud3DAlpha");
        private static readonly int CameraPositionId = ShaderIds.Of("_CameraPosition");

        /// <summary>The track covers the world, however near that comes.</summary>
        public bool ClearsDepth { get; set; }

        public void Enqueue(PassQueue passes)
        {
            // Over the whole world, whose sky and haze are not to cover the track.
            Event = PassEvent.AfterTransparents;
            if (group.Setups[0].PlayState.PreviewState == PreviewState.Preview) Event = PassEvent.BeforePostProcessing;
            passes.Add(this);
        }

        public override void Execute(RenderContext context)
        {
            var first = group.Setups[0].PlayState;
            var hudAlpha = GetHudAlpha();
            ShaderGlobals.SetFloat(Hud3DAlphaId, hudAlpha);
            TrackRenderer.AssignGlobalsForPlayStateRender(first);
            foreach (var (slot, view, projection) in group.Slots) context.SetProjectionSlot(slot, view, projection);

            // Through a camera of its own, a play is also lit and sorted from there.
            var own = group.OwnCamera;
            if (own is not null) SetEye(own);
            if (queue == DrawQueue.Opaque) DrawNotes(context);
            if (own is not null) context.SetMatrices(group.Slots[0].View, group.Slots[0].Projection);
            DrawObjects(context, hudAlpha);
            if (own is null) return;
            context.ResetViewAndProjection();
            SetEye(context.Camera!);
        }

        private static void SetEye(Camera camera) =>
            ShaderGlobals.SetVector(CameraPositionId, new Vector4(camera.Transform.Position, 1f));

        private void DrawObjects(RenderContext context, float hudAlpha)
        {
            var sort = queue == DrawQueue.Opaque ? SortMode.NearFirst : SortMode.FarFirst;
            context.Draw(new RendererList(queue, feature.LayerMask, GetContainers(), sort));
            if (queue == DrawQueue.Opaque) return;
            if (hudAlpha > 0f) DrawHuds(context);
            DrawTutorialPrompts(context);
        }

        private float GetHudAlpha()
        {
            var alpha = 1f;
            foreach (var setup in group.Setups) alpha = MathF.Min(alpha, setup.PlayState.GetHudAlpha());
            return alpha * (1f - group.Layout.hideHudAmount);
        }

        private uint GetContainers()
        {
            var containers = 0u;
            foreach (var setup in group.Setups)
                containers |= (setup.PlayState.Container.Alive()?.RenderingLayerMask ?? 0u) & ContainerBits;
            return containers;
        }

        private void DrawNotes(RenderContext context)
        {
            if (ClearsDepth) context.Clear(null, depth: true);
            for (var i = 0; i < group.Setups.Count; i++)
            {
                var playState = group.Setups[i].PlayState;
                if (playState.ShouldRenderWheelOnly()) continue;
                context.SetMatrices(group.Slots[i].View, group.Slots[i].Projection);
                TrackRenderer.DrawNoteMeshes(playState, context, isFirst: i == 0, isLast: i == group.Setups.Count - 1);
            }
            context.ResetViewAndProjection();
        }

        /// <summary>Twice: what lies behind the letters first, so that they stay readable before everything.</summary>
        private void DrawHuds(RenderContext context)
        {
            var huds = new RendererList(queue, Layers.Hud.Mask, GetContainers(), SortMode.FarFirst, NoDepth: true);
            ShaderGlobals.SetKeyword(HudBackingKeyword, true);
            context.Draw(huds);
            ShaderGlobals.SetKeyword(HudBackingKeyword, false);
            context.Draw(huds);
        }

        /// <summary>Their lines lead to notes on the far side of the track.</summary>
        private void DrawTutorialPrompts(RenderContext context)
        {
            if (!Track.IsPlaying) return;
            for (var i = 0; i < group.Setups.Count; i++)
            {
                var playState = group.Setups[i].PlayState;
                if (playState.Container.Alive() is not { HasTutorialPrompts: true }) continue;
                context.SetMatrices(group.Slots[i].View, group.Slots[i].Projection);
                context.Draw(new RendererList(
                    queue, 1u << (Layers.UI_Player0 + playState.playerIndex), 1, SortMode.FarFirst, NoDepth: true));
            }
            context.ResetViewAndProjection();
        }
    }
}
