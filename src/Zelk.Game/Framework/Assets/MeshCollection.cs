/*
 * Bundles several meshes into one asset that one reference can name.
 */
namespace Zelk.Framework;

[StoredType("MeshCollection")]
public sealed class MeshCollection : DataAsset
{
    public Mesh[] meshes = [];
}
