/*
 * Groups the plays of a frame by the picture they share and queues one pass for each picture.
 * AddPasses does its work for the first camera of a frame, taking passes from a pool and giving
 * each its state and plays. Execute then clears the picture, has TrackRenderer paint the plays
 * into it, makes the blurred copy and sets the target and matrices back.
 */
namespace Zelk.Rendering;

/// <summary>Paints the pictures that lie on the tracks, once a frame, before the first camera draws.</summary>
public sealed class TrackTextureRenderFeature : RenderFeature
{
    private static readonly int DirectionId = ShaderIds.Of("_Direction");

    /// <summary>
    /// The first entries, as many as used counts, belong to the current frame; those behind them
    /// wait with the RenderingState of an earlier one.
    /// </summary>
    private readonly List<TrackTextureRenderPass> _passesPool = [];
    private int _lastRenderedOnFrame;

    public Material? BlurThresholdMaterial { get; set; }

    public Material? BlurMaterial { get; set; }

    public override void AddPasses(PassQueue queue, Camera camera)
    {
        if (_lastRenderedOnFrame == Clock.RenderedFrame) return;
        _lastRenderedOnFrame = Clock.RenderedFrame;
        // Passes that this frame does not need are emptied too, so they hold on to no play.
        foreach (var pass in _passesPool) pass.PlayStates.Clear();
        var used = 0;
        foreach (var playState in TrackRenderer.PlayStatesRendered)
        {
            if (playState.ShouldRenderWheelOnly()) continue;
            if (playState.Container.Alive()?.TrackRenderingState is not { TrackTexture: not null } state) continue;
            // Two plays with one state must share a pass, since each pass clears the texture and a
            // second one would wipe the first play's column.
            var pass = FindPass(state, used);
            if (pass == null)
            {
                if (_passesPool.Count <= used) _passesPool.Add(new TrackTextureRenderPass(this));
                pass = _passesPool[used++];
                pass.RenderingState = state;
                queue.Add(pass);
            }
            pass.PlayStates.Add(playState);
        }
    }

    private TrackTextureRenderPass? FindPass(TrackRenderingState state, int used)
    {
        // Stops at used, since a match behind it would be a pass that is not queued in this frame.
        for (var i = 0; i < used; i++)
            if (_passesPool[i].RenderingState == state) return _passesPool[i];
        return null;
    }

    private sealed class TrackTextureRenderPass : RenderPass
    {
        public readonly List<PlayState> PlayStates = [];
        private readonly TrackTextureRenderFeature _feature;
        private readonly PropertyBlock _across = new(), _up = new();

        public TrackTextureRenderPass(TrackTextureRenderFeature feature)
        {
            _feature = feature;
            Event = PassEvent.BeforeRendering;
            _across.SetVector(DirectionId, new Vector4(1f, 0f, 0f, 0f));
            _up.SetVector(DirectionId, new Vector4(0f, 1f, 0f, 0f));
        }

        public TrackRenderingState RenderingState { get; set; } = null!;

        public override void Execute(RenderContext context)
        {
            var state = RenderingState;
            context.SetTarget(state.TrackTexture!);
            context.Clear(Color.Black);
            context.SetMatrices(state.View, state.Projection);
            TrackRenderer.BeginTrackTexture(state);
            foreach (var playState in PlayStates) TrackRenderer.PrepareTrackTextureForRendering(context, playState, state);
            TrackRenderer.FinaliseTrackTexture(context, PlayStates, state);
            if (_feature is { BlurThresholdMaterial: { } threshold, BlurMaterial: { } blur })
            {
                context.Blit(state.TrackTexture!, state.TrackTextureBlur!, threshold);
                // Blurs one direction at a time by way of the second texture, so that no blit
                // reads the texture it writes.
                context.Blit(state.TrackTextureBlur!, state.TrackTextureBlurDoubleBuffer!, blur, _across);
                context.Blit(state.TrackTextureBlurDoubleBuffer!, state.TrackTextureBlur!, blur, _up);
            }
            context.SetTarget(context.Target);
            context.ResetViewAndProjection();
        }
    }
}
