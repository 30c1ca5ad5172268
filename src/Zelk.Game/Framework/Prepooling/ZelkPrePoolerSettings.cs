/*
 * Names the templates to copy at the start and, apart from them, the number of copies by template
 * name.
 */
namespace Zelk.Framework;

[StoredType("ZelkPrePoolerSettings")]
public sealed class ZelkPrePoolerSettings : GameSettings
{
    public List<SceneObject> templatesToPool = [];

    /// <summary>How many copies, by the name of the template.</summary>
    public List<PoolSizeReferences> refPoolSizes = [];

    public int GetInstancesToPool(string assetName)
    {
        // The first entry with the name counts; later duplicates are ignored.
        foreach (var entry in refPoolSizes)
            if (entry.assetName == assetName) return entry.size;
        return 0;
    }

    public struct PoolSizeReferences
    {
        public string? assetName;
        public int size;
    }
}
