namespace Brenko.Engine;

/// <summary>Draws the mesh of the filter beside it, each part with its own material.</summary>
public sealed class MeshRenderer : Renderer
{
    private MeshFilter? _filter;

    private Mesh? Mesh => (_filter.Alive() ?? (_filter = SceneObject.Get<MeshFilter>()))?.SharedMesh.Alive();

    public override Vector3 Center => Mesh is { } mesh ? Transform.PointToWorld(mesh.Bounds.center) : Transform.Position;

    public override void Draw(RenderContext context, int materialIndex)
    {
        if (Mesh is not { } mesh || GetMaterial(materialIndex) is not { } material) return;
        context.DrawMesh(mesh, Transform.LocalToWorld, material, Math.Min(materialIndex, mesh.PartCount - 1), BlockOf(materialIndex));
    }
}
