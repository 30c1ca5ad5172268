/*
 * Holds one pass per height map camera, keyed by the camera's instance id, and decides frame by
 * frame which of them run. OnBeginFrame drops passes whose camera is gone, then finds or makes a
 * pass for each active ground and marks it. AddPasses queues the marked ones and takes the mark
 * away. Create and Dispose belong together, since they hook and unhook the frame event that sets
 * the marks.
 */
namespace Zelk.Backgrounds;

/// <summary>
/// Paints what moves above the grounds into their height maps, once a frame, before the first camera draws.
/// </summary>
public sealed class HeightmapRenderFeature : RenderFeature
{
    private readonly Dictionary<int, HeightmapRenderPass> _passes = [];
    private readonly List<int> _gone = [];
    private readonly List<FacetedGroundMesh> _grounds = [];

    public Material? BlurMaterial { get; set; }

    public override void Create()
    {
        RenderPipeline.FeatureLayers |= Layers.HeightMap.Mask | Layers.HeightMap2.Mask;
        RenderPipeline.BeginFrame += OnBeginFrame;
    }

    public override void AddPasses(PassQueue queue, Camera camera)
    {
        if (!DebugOptions.EnableBackgroundCameras) return;
        foreach (var pass in _passes.Values)
        {
            if (!pass.ShouldRenderThisFrame) continue;
            // A later call in the same frame finds no mark and doesn't queue the pass a second
            // time.
            pass.ShouldRenderThisFrame = false;
            queue.Add(pass);
        }
    }

    public override void Dispose() => RenderPipeline.BeginFrame -= OnBeginFrame;

    private void OnBeginFrame(List<Camera> cameras)
    {
        _gone.Clear();
        foreach (var (id, pass) in _passes)
        {
            pass.ShouldRenderThisFrame = false;
            if (!pass.HeightMapCamera.IsAlive()) _gone.Add(id);
        }
        // Removed only after the loop, so the dictionary doesn't change while it is walked.
        foreach (var id in _gone) _passes.Remove(id);

        _grounds.Clear();
        FacetedGroundMesh.GetActiveHeightMaps(_grounds);
        foreach (var ground in _grounds)
        {
            if (ground.HeightmapCamera.Alive() is not { TargetTexture: { } heightMap } camera) continue;
            // Grounds that share a camera share its pass too.
            if (!_passes.TryGetValue(camera.InstanceId, out var pass))
                _passes.Add(camera.InstanceId, pass = new HeightmapRenderPass(this, camera, heightMap));
            pass.ShouldRenderThisFrame = true;
        }
    }

    private sealed class HeightmapRenderPass : RenderPass
    {
        private static readonly int DirectionId = ShaderIds.Of("_Direction");
        private readonly HeightmapRenderFeature _feature;
        private readonly RenderTexture _heightMap;
        /// <summary>
        /// Filled once with (1, 0) and (0, 1), so that one blur material serves both directions.
        /// </summary>
        private readonly PropertyBlock _across = new(), _up = new();

        public HeightmapRenderPass(HeightmapRenderFeature feature, Camera camera, RenderTexture heightMap)
        {
            (_feature, HeightMapCamera, _heightMap) = (feature, camera, heightMap);
            Event = PassEvent.BeforeRendering;
            _across.SetVector(DirectionId, Vector4.UnitX);
            _up.SetVector(DirectionId, Vector4.UnitY);
        }

        public Camera HeightMapCamera { get; }

        public bool ShouldRenderThisFrame { get; set; }

        public override void Execute(RenderContext context)
        {
            // The camera may have been destroyed since the frame began.
            if (!HeightMapCamera.IsAlive()) return;
            context.SetTarget(_heightMap);
            context.SetMatrices(HeightMapCamera.View, HeightMapCamera.Projection);
            context.Clear(Color.Black);
            // From far to near, so that nearer things are blended over those behind them.
            context.Draw(new RendererList(DrawQueue.Transparent, HeightMapCamera.CullingMask, Sort: SortMode.FarFirst));
            if (_feature.BlurMaterial.Alive() is { } blur)
            {
                // A texture can't be read and written in one blit: the blur across goes into this
                // one, the blur up comes back, and the result ends in the height map.
                var half = context.Borrow(_heightMap.Width, _heightMap.Height, _heightMap.Format);
                context.Blit(_heightMap, half, blur, _across);
                context.Blit(half, _heightMap, blur, _up);
                context.Return(half);
            }
            // Whatever draws next in this context must find its own target and matrices again.
            context.SetTarget(context.Target);
            context.ResetViewAndProjection();
        }
    }
}
