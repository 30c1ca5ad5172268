/*
 * Passes each layout of a text to a TextRenderer on the same scene object, found or added on first
 * use; a change of tint alone spares the mesh.
 */
namespace Brenko.Engine;

/// <summary>A text in the world, drawn by the renderer beside it.</summary>
public class SdfWorldText : SdfText
{
    private TextRenderer? _textRenderer;

    public TextRenderer TextRenderer => _textRenderer = _textRenderer.Alive() ?? SceneObject.GetOrAdd<TextRenderer>();

    /// <summary>Masks belong to canvases.</summary>
    public override void RecalculateClipping() { }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        _textRenderer.Alive()?.Clear();
    }

    protected override void Upload(TextInfo info) => TextRenderer.Show(info, RendererTint);

    protected override void UpdateMaterial() => TextRenderer.Show(TextInfo, RendererTint);

    private protected override void PrepareRenderer() => _ = TextRenderer;

    private protected override void ShowTint()
    {
        // Reads the field, because the property would add a renderer just to tint it.
        if (_textRenderer.IsAlive()) _textRenderer.Tint = RendererTint;
    }
}
