namespace Zelk.Framework;

/// <summary>
/// Where packs lie, and what may be in them. They come from strangers: songs, pictures, sounds and colours are taken,
/// anything else costs the pack, and so does whatever would stand in for something that is there.
/// </summary>
public static class PackFolders
{
    /// <summary>Every pack has a file of this name, which says what it brings.</summary>
    public const string ConfigName = "Pack";

    private const string FileName = ConfigName + ".json";

    /// <summary>With the line before it.</summary>
    private const int HashLength = 65;

    private static readonly HashSet<string> AllowedTypes =
    [
        nameof(DLCConfig), nameof(TrackList), nameof(TrackInfo), nameof(TrackData), nameof(ClipInfo), nameof(Texture),
        nameof(AudioClip), nameof(Material), nameof(BackgroundList), nameof(FacetedGroundSettings),
        nameof(FacetedGroundSettingsAlternatesMap), nameof(FacetedGroundSettingsCollection), nameof(FacetedGroundSettingsOverTime),
    ];

    public static bool Exist => Places.Any(Directory.Exists);

    /// <summary>Those that players have put there, and those that were fetched.</summary>
    public static string Own => Path.Combine(Paths.Data, "Packs");

    private static string[] Places => [Path.Combine(Path.GetDirectoryName(Paths.Content)!, "packs"), Own];

    /// <summary>Where a pack from the web is kept. Another version of it has another folder.</summary>
    public static string GetFolder(ExternalAssetBundleReference reference) =>
        AssetBundleManager.NameOfDlc(reference.bundleName) != "" && FileUtils.IsFileName(reference.bundleName) && FileUtils.IsFileName(reference.hashString)
            ? Path.Combine(Own, $"{reference.bundleName}_{reference.hashString}")
            : throw new InvalidDataException($"'{reference.bundleName}' is no name of a pack.");

    /// <summary>The versions of a pack from the web that are here.</summary>
    public static List<string> FindFetched(string bundleName) => Directory.Exists(Own)
        ? [.. Directory.GetDirectories(Own).Where(folder => GetFetchedName(Path.GetFileName(folder)) == bundleName)]
        : [];

    /// <summary>For a job.</summary>
    /// <param name="announced">Other versions of these packs are left out.</param>
    /// <returns>No pack for a folder that can't be read.</returns>
    public static List<(string Folder, ContentIndex? Pack)> ReadAll(ExternalAssetBundleReference[] announced) =>
    [
        .. Places.Where(Directory.Exists).SelectMany(Directory.GetDirectories).Order(StringComparer.Ordinal)
            .Where(folder => File.Exists(Path.Combine(folder, FileName)) && !IsOutdated(folder, announced))
            .Select(static folder => (folder, Read(folder))),
    ];

    /// <summary>Null for a pack that the game can take.</summary>
    public static string? FindFault(ContentIndex pack)
    {
        if (!AssetBundleSystem.AllowBundleName(Path.GetFileName(pack.Folder))) return "it is not for players.";
        if (ContentStore.FindBundle(pack.Name) != null) return "another one has its name.";
        if (!pack.Items.Any(static item => item is { Path: ConfigName, Type: nameof(DLCConfig) })) return $"{FileName} does not describe it.";
        foreach (var item in pack.Items)
        {
            if (!AllowedTypes.Contains(item.Type)) return $"{item.Path} is no song, picture, sound or colour but a {item.Type}.";
            if (!Guid.TryParseExact(item.Guid, "N", out _)) return $"{item.Path} has no GUID of 32 hexadecimal digits.";
            if (ContentStore.Find(item.Guid) is { } known) return $"{item.Path} has the GUID of {known}.";
        }
        return null;
    }

    public static ContentIndex? Read(string folder)
    {
        try
        {
            // What they lead to is no part of the pack, and may have no end.
            if (new DirectoryInfo(folder).EnumerateFileSystemInfos("*", SearchOption.AllDirectories)
                .FirstOrDefault(static file => file.LinkTarget != null) is { } link)
                throw new InvalidDataException($"{link.Name} leads out of it.");
            return new ContentIndex(folder, GetBundleName(Path.GetFileName(folder)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"The pack {folder} can't be read: {e.Message}");
            return null;
        }
    }

    private static bool IsOutdated(string folder, ExternalAssetBundleReference[] announced) =>
        GetFetchedName(Path.GetFileName(folder)) is { } name &&
        Array.Exists(announced, pack => pack.bundleName == name && !folder.EndsWith(pack.hashString, StringComparison.OrdinalIgnoreCase));

    /// <summary>Without the hash behind it; null for what players have put there.</summary>
    private static string? GetFetchedName(string folderName) =>
        AssetBundleManager.NameOfDlc(folderName) != "" && folderName.Length > HashLength && folderName[^HashLength] == '_'
            ? folderName[..^HashLength]
            : null;

    /// <summary>The pack's own part must not hold what ends that part.</summary>
    private static string GetBundleName(string folderName) =>
        GetFetchedName(folderName) ?? $"{AssetBundleManager.DlcPrefix}_{folderName.Replace('_', '-')}_pack";
}
