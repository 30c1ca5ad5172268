/*
 * Halves and blurs the camera's picture before post-processing and hands the result on as the
 * context's Grabbed. The feature queues its pass only for a rendering main camera while IsAnySeen
 * holds. The pass reads BlurMaterial from the feature on each run, so the material may come later
 * or change; while none is alive, Grabbed is left as it was.
 */
namespace Zelk.Rendering;

/// <summary>Leaves a small soft copy of the picture for what glass-like menus show behind them.</summary>
public sealed class GrabFrameFeature : RenderFeature
{
    private const int Halvings = 3;

    private readonly GrabFramePass _pass;

    public GrabFrameFeature() => _pass = new GrabFramePass(this);

    public Material? BlurMaterial { get; set; }

    public override void AddPasses(PassQueue queue, Camera camera)
    {
        if (MainCamera.IsRenderingCamera(camera) && GrabFrameConstantly.IsAnySeen) queue.Add(_pass);
    }

    private sealed class GrabFramePass : RenderPass
    {
        private static readonly int DirectionId = ShaderIds.Of("_Direction");
        private readonly GrabFrameFeature _feature;
        private readonly PropertyBlock _across = new(), _up = new();

        public GrabFramePass(GrabFrameFeature feature)
        {
            _feature = feature;
            Event = PassEvent.BeforePostProcessing;
            _across.SetVector(DirectionId, Vector4.UnitX);
            _up.SetVector(DirectionId, Vector4.UnitY);
        }

        public override void Execute(RenderContext context)
        {
            if (!_feature.BlurMaterial.IsAlive()) return;
            var source = context.Target;
            for (var i = 0; i < Halvings; i++)
            {
                // A picture of 1920 by 1080 becomes 960 by 540, 480 by 270, then 240 by 135. No
                // side falls below one pixel.
                var (width, height) = (Math.Max(source.Width / 2, 1), Math.Max(source.Height / 2, 1));
                var halved = context.Borrow(width, height);
                var soft = context.Borrow(width, height);
                context.Blit(source, halved, _feature.BlurMaterial, _up);
                context.Blit(halved, soft, _feature.BlurMaterial, _across);
                // The next round blurs what is already soft, so softness adds up.
                source = soft;
            }
            context.Grabbed = source;
            context.SetTarget(context.Target);
        }
    }
}
