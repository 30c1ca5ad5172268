namespace Zelk.Rendering;

/// <summary>Meshes that belong together, by their place in the list.</summary>
[StoredType("MeshCollection")]
public class MeshCollection : DataAsset
{
    public Mesh?[] meshes = [];
}
