/*
 * Draws one queue of renderers, or fills the screen with the sky. The three shared instances
 * differ only in event, queue and sorting, and their events place them between the constants of
 * PassEvent.
 */
namespace Brenko.Engine;

/// <summary>The steps that every camera takes: what covers, the sky behind it, then what is seen through.</summary>
internal sealed class OrdinaryPass : RenderPass
{
    public static readonly OrdinaryPass Opaques = new(275, DrawQueue.Opaque, SortMode.NearFirst);
    public static readonly OrdinaryPass Skybox = new(375, DrawQueue.ByShader, SortMode.NearFirst);
    public static readonly OrdinaryPass Transparents = new(475, DrawQueue.Transparent, SortMode.FarFirst);

    private readonly DrawQueue _queue;
    private readonly SortMode _sort;

    private OrdinaryPass(int at, DrawQueue queue, SortMode sort) => (Event, _queue, _sort) = (at, queue, sort);

    public override void Execute(RenderContext context)
    {
        // The queue ByShader marks the sky pass here. The camera's own sky wins over the scene's,
        // and without either nothing is drawn.
        if (_queue != DrawQueue.ByShader)
            context.Draw(new RendererList(_queue, context.Camera!.CullingMask & ~RenderPipeline.FeatureLayers, Sort: _sort));
        else if ((context.Camera!.Skybox ?? RenderSettings.Skybox.Alive()) is { } sky) context.DrawFullScreen(sky);
    }
}
