namespace Brenko.Engine;

/// <summary>The mesh that the renderer beside it draws.</summary>
public sealed class MeshFilter : Component
{
    [Stored] private Mesh? _sharedMesh;

    public Mesh? SharedMesh { get => _sharedMesh; set => _sharedMesh = value; }
}
