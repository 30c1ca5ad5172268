namespace Zelk.Rendering;

/// <summary>Draws what a list asks for into the camera's picture.</summary>
public class RendererListPass(RendererList list) : RenderPass
{
    /// <summary>May change from picture to picture.</summary>
    public RendererList List { get; set; } = list;

    public override void Execute(RenderContext context) => context.Draw(List);
}
