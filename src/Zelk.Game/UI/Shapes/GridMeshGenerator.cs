namespace Zelk.UI;

/// <summary>How a grid of lines is made, and the grid.</summary>
public sealed class GridMeshGenerator : DataAsset
{
    /// <summary>The one that the grid stands across.</summary>
    public int axis = 2;
    public Vector3 scale = Vector3.One;
    public Vector3 offset;
    public int countX, countY;
    public Mesh? generatedMesh;
    public MeshWireframeMode wireframeMode;

    public enum MeshWireframeMode
    {
        None = 0,
        RemoveSharedLines = 1,
        KeepSharedLines = 2,
    }
}
