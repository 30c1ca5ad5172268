using AssetBundles;
using Brenko.Engine;
using Composer.Charting;
using Zelk.Framework;

// Makes a pack ready for the web: its file, which goes to the address as it lies in "artifacts/packs", and its entry among the
// packs that the game fetches from there. Run it in the folder of the repository.
//
// A pack is a folder of assets like those in "content": songs as in "t_songs", each sound beside them as GUID.ogg or GUID.mp3, pictures,
// and a "Pack.json" of type DLCConfig, which names the list of its songs, its colours and its finish for wheels.
if (args is not [var folder, var address] || !File.Exists(Path.Combine(folder, "Pack.json")) || !address.StartsWith("https://"))
{
    Console.Error.WriteLine("dotnet run --project tools/Packer -- FOLDER-WITH-PACK.JSON https://address/");
    return 1;
}
Paths.Content = Path.GetFullPath("content");
var (pack, unreadable) = PackFolders.Read(Path.GetFullPath(folder));
if ((pack == null ? unreadable : PackFolders.FindFault(pack)) is { } fault)
{
    Console.Error.WriteLine($"No game would take this pack: {fault}");
    return 1;
}

var file = Path.GetTempFileName();
PackArchive.Write(folder, file);
var entry = new ExternalAssetBundleReference { bundleName = pack!.Name, hashString = PackArchive.GetHash(file), overrideURL = address };
foreach (var platform in ExternalAssetBundleReference.PlatformNames)
{
    var place = Path.Combine("artifacts", "packs", entry.GetPathAtURL(platform));
    Directory.CreateDirectory(Path.GetDirectoryName(place)!);
    File.Copy(file, place, overwrite: true);
}
File.Delete(file);

var settings = ContentStore.Load<AssetBundleSystemSettings>("settings", "AssetBundleSystem")!;
settings.externalAssetBundleReferences = [.. settings.externalAssetBundleReferences.Where(other => other.bundleName != pack.Name), entry];
ContentWriter.Write("content/settings/AssetBundleSystem.json", settings.Guid, settings);

var table = ContentStore.Load<AssetReferenceMappings>("resources", AssetReferenceMappings.ResourceName)!;
table.mappings.RemoveAll(other => other.bundle == pack.Name);
table.mappings.AddRange(pack.Items.Select(item => new AssetReferenceMapping { guid = item.Guid, bundle = pack.Name, assetName = Path.GetFileName(item.Path) }));
ContentWriter.Write($"content/resources/{AssetReferenceMappings.ResourceName}.json", table.Guid, table);
Console.WriteLine($"{pack.Name}, {pack.Items.Count} assets, hash {entry.hashString}");
return 0;
