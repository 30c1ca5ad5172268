/*
 * Writes each vertex's place within the bounds of the mesh into its second UV set, in two passes,
 * because the bounds must be complete before any vertex can be measured against them.
 */
namespace Brenko.Utility;

/// <summary>Tells the shader where in the whole graphic each vertex lies, from 0 to 1.</summary>
public sealed class NormalizedPositionAsUV1 : MeshEffect
{
    public override void ModifyMesh(MeshBuilder mesh)
    {
        if (mesh.VertexCount == 0)
            return;

        // Starting from a real vertex keeps the origin out of the bounds.
        var min = mesh.Vertices[0].position;
        var max = min;
        foreach (ref readonly var vertex in mesh.Vertices)
        {
            min = Vector3.Min(min, vertex.position);
            max = Vector3.Max(max, vertex.position);
        }

        foreach (ref var vertex in mesh.Vertices)
        {
            // With x running from 10 to 30, a vertex at 15 gets 0.25.
            vertex.uv1 = new Vector4(
                MathUtils.UnlerpClamped(min.X, max.X, vertex.position.X), MathUtils.UnlerpClamped(min.Y, max.Y, vertex.position.Y), 0f, 0f);
        }
    }
}
