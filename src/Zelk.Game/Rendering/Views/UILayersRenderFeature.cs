namespace Zelk.Rendering;

/// <summary>Draws the interface over the world, whatever stands nearer to the camera, with the soft picture behind it at hand.</summary>
public sealed class UILayersRenderFeature : RenderFeature
{
    private static readonly int GrabTextureId = ShaderIds.Of("_GrabTexture");

    private readonly LayersPass _pass = new(PassEvent.AfterTransparents), _overlayPass = new(PassEvent.BeforePostProcessing);

    /// <summary>Over the world, and over everything else.</summary>
    public LayerToRender[] Layers { get => _pass.Layers; set => _pass.Layers = value; }

    public LayerToRender[] FinalLayers { get => _overlayPass.Layers; set => _overlayPass.Layers = value; }

    /// <param name="OverriteZTest">Nothing of the world can hide it.</param>
    public readonly record struct LayerToRender(uint LayerMask, DrawQueue QueueType = DrawQueue.Transparent, bool OverriteZTest = true);

    public override void Create()
    {
        foreach (var layer in Layers) RenderPipeline.FeatureLayers |= layer.LayerMask;
        foreach (var layer in FinalLayers) RenderPipeline.FeatureLayers |= layer.LayerMask;
    }

    public override void AddPasses(PassQueue queue, Camera camera)
    {
        queue.Add(_pass);
        queue.Add(_overlayPass);
    }

    private sealed class LayersPass : RenderPass
    {
        public LayerToRender[] Layers = [];

        public LayersPass(int passEvent) => Event = passEvent;

        public override void Execute(RenderContext context)
        {
            // The track lights up what lies close to it; the interface does not.
            if (Event == PassEvent.AfterTransparents) TrackRenderer.ClearCapsulePoints();
            if (context.Grabbed is { } grabbed) ShaderGlobals.SetTexture(GrabTextureId, grabbed);
            var seen = context.Camera!.CullingMask;
            foreach (var layer in Layers)
                context.Draw(new RendererList(
                    layer.QueueType, layer.LayerMask & seen,
                    Sort: layer.QueueType == DrawQueue.Transparent ? SortMode.CanvasOrder : SortMode.NearFirst, NoDepth: layer.OverriteZTest));
        }
    }
}
