namespace Brenko.Engine;

/// <summary>Draws the part of a text on a canvas that needs a material or texture of its own.</summary>
public sealed class SdfTextSubMesh : MaskableGraphic, ILayoutIgnorer
{
    private TextMesh? _part;

    public bool IgnoreLayout => true;

    public override Material? DefaultMaterial => _part?.Material;

    public override Texture? MainTexture => _part?.Texture;

    internal void Show(TextMesh? part, SdfText owner)
    {
        _part = part;
        RaycastTarget = false;
        RectTransform.Pivot = owner.RectTransform.Pivot;
        UpdateGeometry();
        UpdateMaterial();
    }

    protected override void UpdateGeometry()
    {
        if (_part is null) CanvasRenderer.Clear();
        else CanvasRenderer.SetMesh(_part.Mesh);
    }

    protected override void UpdateMaterial()
    {
        if (_part is not null) base.UpdateMaterial();
    }
}
