namespace Zelk.UI;

/// <summary>A graphic whose place becomes too narrow for it shrinks, and is not squashed.</summary>
public sealed class AspectRatioMeshEffect : MeshEffect
{
    private const float LeastHeight = 0.001f;

    public float aspectRatio = 1f;
    public float scale = 1f;

    public override void ModifyMesh(MeshBuilder mesh)
    {
        if (Graphic is not { } graphic) return;
        var rect = graphic.GetPixelAdjustedRect();
        var current = MathF.Abs(rect.height) > LeastHeight ? rect.width / rect.height : 0f;
        var factor = aspectRatio > current ? scale * (current / aspectRatio).Clamp01() : scale;
        ScaleMeshEffect.PerformScale(rect, new Vector3(factor), mesh);
    }
}
