namespace Zelk.Framework;

/// <summary>Brings a pack from the web into the folder of packs. All of it happens on a job.</summary>
internal static class PackFetching
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    /// <exception cref="Exception">It did not come, or it is not what was announced. Nothing of it is kept.</exception>
    public static async Task<ContentIndex> Fetch(ExternalAssetBundleReference reference, Action<float> report)
    {
        var folder = PackFolders.GetFolder(reference);
        if (!Directory.Exists(folder)) await Fetch(reference, folder, report).ConfigureAwait(false);
        return new ContentIndex(folder, reference.bundleName);
    }

    /// <summary>For a pack that is in use: the next start takes the newer version, if that has come.</summary>
    public static async Task Renew(ExternalAssetBundleReference reference)
    {
        try
        {
            await Fetch(reference, static _ => { }).ConfigureAwait(false);
        }
        catch (Exception e)
        {
            Log.Warning($"{reference.bundleName} stays as it was: {e.Message}");
        }
    }

    /// <summary>Versions of a pack go when the announced one is there, before anybody uses them.</summary>
    public static void ForgetOlder(ExternalAssetBundleReference[] announced)
    {
        foreach (var reference in announced)
            try
            {
                var folder = PackFolders.GetFolder(reference);
                if (!Directory.Exists(folder)) continue;
                foreach (var version in PackFolders.FindFetched(reference.bundleName))
                    if (version != folder) Forget(version);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                Log.Warning($"An older version of {reference.bundleName} can't be deleted: {e.Message}");
            }
    }

    private static async Task Fetch(ExternalAssetBundleReference reference, string folder, Action<float> report)
    {
        var work = Path.Combine(PackFolders.Own, ".fetched", Path.GetFileName(folder));
        Forget(work);
        Directory.CreateDirectory(work);
        try
        {
            var (file, unpacked) = (Path.Combine(work, "file"), Path.Combine(work, "pack"));
            await Web.Download(reference.overrideURL + reference.PathAtURL, file, PackArchive.MostBytes, Patience, report).ConfigureAwait(false);
            if (!PackArchive.GetHash(file).Equals(reference.hashString, StringComparison.OrdinalIgnoreCase))
                throw new InvalidDataException("It is not the file that was announced.");
            PackArchive.Unpack(file, unpacked);
            Directory.Move(unpacked, folder);
        }
        finally
        {
            Forget(work);
        }
    }

    private static void Forget(string folder)
    {
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
    }
}
