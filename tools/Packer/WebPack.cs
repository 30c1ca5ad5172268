/*
 * Turns a pack folder into one archive, copies it to a path for each platform, then registers the
 * pack in two JSON files under the content folder. Both are loaded, changed and written back
 * whole, with the pack's name as key, so a second run replaces that pack's entries and keeps those
 * of other packs.
 */
using AssetBundles;

namespace Packer;

/// <summary>
/// Makes a pack ready for the web: its file, which goes to the address as it lies in "artifacts/packs", and its entry among the
/// packs that the game fetches from there.
/// </summary>
internal static class WebPack
{
    public static void Write(string folder, string address, TextWriter says)
    {
        // Packing.Run comes here only after its checks found no faults, which is why Pack is taken
        // as present.
        var pack = PackFolders.Read(folder).Pack!;
        var repository = Path.GetDirectoryName(Paths.Content)!;
        var file = Path.GetTempFileName();
        PackArchive.Write(folder, file);
        // The hash is taken from the finished archive, so the archive must be written first; all
        // platforms get the same bytes and share this one entry.
        var entry = new ExternalAssetBundleReference { bundleName = pack.Name, hashString = PackArchive.GetHash(file), overrideURL = address };
        foreach (var platform in ExternalAssetBundleReference.PlatformNames)
        {
            var place = Path.Combine(repository, "artifacts", "packs", entry.GetPathAtURL(platform));
            Directory.CreateDirectory(Path.GetDirectoryName(place)!);
            File.Copy(file, place, overwrite: true);
        }
        File.Delete(file);
        Announce(entry);
        AddAssets(pack);
        says.WriteLine($"{pack.Name}, {pack.Items.Count} assets, hash {entry.hashString}");
    }

    private static void Announce(ExternalAssetBundleReference entry)
    {
        var settings = ContentStore.Load<AssetBundleSystemSettings>("settings", "AssetBundleSystem")!;
        // The old entry of the same name is dropped and the new one goes last, so the order can
        // change.
        settings.externalAssetBundleReferences =
            [.. settings.externalAssetBundleReferences.Where(other => other.bundleName != entry.bundleName), entry];
        ContentWriter.Write(Path.Combine(Paths.Content, "settings", "AssetBundleSystem.json"), settings.Guid, settings);
    }

    private static void AddAssets(ContentIndex pack)
    {
        var table = ContentStore.Load<AssetReferenceMappings>("resources", AssetReferenceMappings.ResourceName)!;
        // Removing all rows of the pack first also clears assets that it no longer holds.
        table.mappings.RemoveAll(other => other.bundle == pack.Name);
        // Only the file name is kept: an item at "songs/a.json" gets the assetName "a.json".
        table.mappings.AddRange(pack.Items.Select(item => new AssetReferenceMapping { guid = item.Guid, bundle = pack.Name, assetName = Path.GetFileName(item.Path) }));
        ContentWriter.Write(Path.Combine(Paths.Content, "resources", AssetReferenceMappings.ResourceName + ".json"), table.Guid, table);
    }
}
