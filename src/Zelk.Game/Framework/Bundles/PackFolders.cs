using System.IO.Compression;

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

    /// <summary>Without what is hidden, closed, or leads elsewhere.</summary>
    private static readonly EnumerationOptions Reachable = new()
    {
        AttributesToSkip = FileAttributes.Hidden | FileAttributes.System | FileAttributes.ReparsePoint,
        MatchCasing = MatchCasing.CaseInsensitive,
    };

    public static bool Exist => Places.Any(Path.Exists);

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
    /// <param name="announced">Of several versions of a pack this one counts; where it is not there, the one that came last.</param>
    public static List<(ContentIndex? Pack, PackFault? Fault)> ReadAll(ExternalAssetBundleReference[] announced)
    {
        var (folders, faults) = (new List<string>(), new List<PackFault>());
        foreach (var place in Places.Where(Path.Exists)) LookInto(place, folders, faults);
        return
        [
            .. folders.Order(StringComparer.Ordinal).GroupBy(static folder => GetFetchedName(Path.GetFileName(folder)) ?? folder)
                .Select(versions => Read(versions.MaxBy(folder => (IsAnnounced(folder, announced), Directory.GetCreationTimeUtc(folder)))!)),
            .. faults.Select(static fault => ((ContentIndex?)null, fault)),
        ];
    }

    /// <summary>Null for a pack that the game can take.</summary>
    public static PackFault? FindFault(ContentIndex pack) => FindFaults(pack).FirstOrDefault();

    public static IEnumerable<PackFault> FindFaults(ContentIndex pack)
    {
        var name = Path.GetFileName(pack.Folder);
        if (!AssetBundleSystem.AllowBundleName(name)) yield return new PackFault(Strings.Packs_Unusable, name, "it is not for players.");
        if (ContentStore.FindBundle(pack.Name) != null) yield return new PackFault(Strings.Packs_SameName, name, "another one has its name.");
        if (!pack.Items.Any(static item => item is { Path: ConfigName, Type: nameof(DLCConfig) }))
            yield return new PackFault(Strings.Packs_NotDescribed, name, $"{FileName} does not describe it.");
        foreach (var item in pack.Items)
        {
            var place = $"{name}/{item.Path}";
            if (!AllowedTypes.Contains(item.Type))
                yield return new PackFault(Strings.Packs_Strange, place, $"it is no song, picture, sound or colour but a {item.Type}.");
            else if (!Guid.TryParseExact(item.Guid, "N", out _))
                yield return new PackFault(Strings.Packs_SameGuid, place, "it has no GUID of 32 hexadecimal digits.");
            else if (ContentStore.Find(item.Guid) is { } known) yield return new PackFault(Strings.Packs_SameGuid, place, $"it has the GUID of {known}.");
        }
    }

    /// <returns>The pack, or what is wrong with it.</returns>
    public static (ContentIndex? Pack, PackFault? Fault) Read(string folder)
    {
        var name = Path.GetFileName(folder);
        try
        {
            foreach (var file in new DirectoryInfo(folder).EnumerateFileSystemInfos("*", SearchOption.AllDirectories))
                if (file.LinkTarget != null || IsPipe(file))
                    return (null, new PackFault(Strings.Packs_Strange, $"{name}/{Path.GetRelativePath(folder, file.FullName)}", "it leads out of the pack."));
            return (new ContentIndex(folder, GetBundleName(name)), null);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return (null, new PackFault(Strings.Packs_Unusable, name, e.Message));
        }
    }

    /// <summary>Whether it came from the web, in another version than this one.</summary>
    public static bool IsOtherVersion(string folder, ExternalAssetBundleReference reference) =>
        GetFetchedName(Path.GetFileName(folder)) == reference.bundleName && !IsAnnounced(folder, [reference]);

    private static bool IsAnnounced(string folder, ExternalAssetBundleReference[] announced) =>
        GetFetchedName(Path.GetFileName(folder)) is { } name &&
        Array.Exists(announced, pack => pack.bundleName == name && folder.EndsWith(pack.hashString, StringComparison.OrdinalIgnoreCase));

    /// <summary>A place that can't be read holds back none of the packs elsewhere.</summary>
    private static void LookInto(string place, List<string> folders, List<PackFault> faults)
    {
        try
        {
            folders.AddRange(Directory.GetDirectories(place).SelectMany(FindPacks));
            faults.AddRange(Directory.GetFiles(place, "*.zip", Reachable).Where(IsStillPacked)
                .Select(static file => new PackFault(Strings.Packs_Packed, Path.GetFileName(file), "it has to be unpacked.")));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            faults.Add(new PackFault(Strings.Packs_Unusable, place, e.Message));
        }
    }

    /// <summary>Unpacking often puts another folder around a pack. What may not be read could be one, and the player hears of it.</summary>
    private static IEnumerable<string> FindPacks(string folder) =>
        IsPack(folder) || IsClosed(folder) ? [folder] : Directory.GetDirectories(folder, "*", Reachable).Where(IsPack);

    private static bool IsClosed(string folder)
    {
        try
        {
            Directory.GetDirectories(folder);
            return false;
        }
        catch (UnauthorizedAccessException)
        {
            return true;
        }
    }

    private static bool IsPack(string folder) => File.Exists(Path.Combine(folder, FileName));

    /// <summary>Who reads from a pipe waits for somebody to write. Who opens it for both does not, and can tell it from an empty file.</summary>
    private static bool IsPipe(FileSystemInfo file)
    {
        if (OperatingSystem.IsWindows() || file is not FileInfo { Length: 0 }) return false;
        using var stream = new FileStream(file.FullName, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite);
        return !stream.CanSeek;
    }

    /// <summary>An archive with a pack that does not lie beside it as a folder, too.</summary>
    private static bool IsStillPacked(string file)
    {
        try
        {
            if (new FileInfo(file).Length == 0) return false;
            using var archive = ZipFile.OpenRead(file);
            if (archive.Entries.FirstOrDefault(static entry => entry.Name == FileName) is not { } config) return false;
            var place = Path.GetDirectoryName(file)!;
            return !Directory.Exists(Path.ChangeExtension(file, null)) &&
                (config.FullName == FileName || !Directory.Exists(Path.Combine(place, config.FullName.Split('/')[0])));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return false;
        }
    }

    /// <summary>Without the hash behind it; null for what players have put there.</summary>
    private static string? GetFetchedName(string folderName) =>
        AssetBundleManager.NameOfDlc(folderName) != "" && folderName.Length > HashLength && folderName[^HashLength] == '_'
            ? folderName[..^HashLength]
            : null;

    /// <summary>The pack's own part must not hold what ends that part.</summary>
    private static string GetBundleName(string folderName) =>
        GetFetchedName(folderName) ?? $"{AssetBundleManager.DlcPrefix}_{folderName.Replace('_', '-')}_pack";
}
