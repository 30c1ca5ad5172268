namespace Brenko.Engine;

/// <summary>
/// A component that edits the mesh of the graphic on its object after the graphic has built it. Several work in the
/// order of the components.
/// </summary>
public interface IMeshEffect
{
    void ModifyMesh(MeshBuilder mesh);
}
