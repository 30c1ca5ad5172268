namespace Zelk.Framework;

/// <summary>Brings a pack from the web into the folder of packs. All of it happens on a job.</summary>
internal static class PackFetching
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    /// <summary>An older version goes when the new one is there, and serves on when that does not come.</summary>
    /// <exception cref="Exception">It did not come, or it is not what was announced. Nothing of it is kept.</exception>
    public static async Task<ContentIndex> Fetch(ExternalAssetBundleReference reference, Action<float> report)
    {
        var folder = PackFolders.GetFolder(reference);
        var older = PackFolders.FindFetched(reference.bundleName);
        if (!older.Remove(folder))
            try
            {
                await Fetch(reference, folder, report).ConfigureAwait(false);
                older.ForEach(Forget);
            }
            catch (Exception e) when (older.Count > 0)
            {
                Log.Warning($"{reference.bundleName} stays as it was: {e.Message}");
                folder = older[0];
            }
        return new ContentIndex(folder, reference.bundleName);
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
