namespace Zelk.Tests;

/// <summary>Put last on a graphic's object, it keeps the mesh that the graphic was built with.</summary>
internal sealed class MeshProbe : MeshEffect
{
    public UiVertex[] Last { get; private set; } = [];
    public int[] Triangles { get; private set; } = [];

    public override void ModifyMesh(MeshBuilder mesh) => (Last, Triangles) = (mesh.Vertices.ToArray(), mesh.Indices.ToArray());
}
