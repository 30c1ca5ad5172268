using System.Diagnostics.CodeAnalysis;

namespace AssetBundles;

/// <summary>
/// Opens the folders of the content for all who need something in them: each once, with those that it depends on. They
/// stay open, for others may refer into them.
/// </summary>
public static class AssetBundleManager
{
    /// <summary>The name of what a pack brings begins like this.</summary>
    public const string DlcPrefix = "t_dlc";

    private const int MaxSimultaneousBundleLoadsDownloads = 5;

    private static readonly Dictionary<string, ManagedAssetBundle> ManagedAssetBundles = [];
    private static readonly List<AssetBundleDownloadOperation> InProgressBundleOperations = [];

    static AssetBundleManager() => StaticState.OnReset(static () =>
    {
        ManagedAssetBundles.Clear();
        InProgressBundleOperations.Clear();
        FindExternalAssetBundleReferenceFunction = null;
    });

    /// <summary>Knows the packs that can be fetched from the web.</summary>
    public static Func<string, ExternalAssetBundleReference?>? FindExternalAssetBundleReferenceFunction { get; set; }

    /// <summary>The folders that are on their way.</summary>
    public static IEnumerable<ManagedAssetBundle> Loading => ManagedAssetBundles.Values.Where(static bundle => bundle.IsLoading);

    public static BundleLoadType GetWantedBundleLoadType(string name) =>
        name.StartsWith("p_", StringComparison.Ordinal) ? BundleLoadType.Persistent
        : name.StartsWith("t_", StringComparison.Ordinal) ? BundleLoadType.Transient
        : BundleLoadType.Global;

    public static bool IsDlcBundle([NotNullWhen(true)] string? name) => name?.StartsWith(DlcPrefix, StringComparison.Ordinal) == true;

    /// <summary>The pack's part of a name such as "t_dlc_night_songs"; empty for what no pack brings.</summary>
    public static string NameOfDlc(string? name)
    {
        if (!IsDlcBundle(name) || name.Length <= DlcPrefix.Length) return "";
        var rest = name[(DlcPrefix.Length + 1)..];
        return rest[..Math.Max(rest.IndexOfAny(['/', '_']), 0)];
    }

    /// <summary>Begins to load an asset; null when there is none with this GUID.</summary>
    public static AssetBundleLoadAssetOperation? LoadAssetAsync(string? guid, Type type) =>
        AssetReferenceMappings.GetMappingForGUID(guid) is { } mapping
            ? new AssetBundleLoadAssetOperationFull(mapping.bundle, mapping.guid, type)
            : null;

    /// <summary>The one record of a folder. It moves on whenever it is updated.</summary>
    public static ManagedAssetBundle LoadAssetBundle(string name)
    {
        if (ManagedAssetBundles.TryGetValue(name, out var known)) return known;
        AssetBundleDownloadOperation operation =
            ContentStore.FindBundle(name) == null && FindExternalAssetBundleReferenceFunction?.Invoke(name) is { } reference
                ? new AssetBundleDownloadFromWebOperation(reference)
                : new AssetBundleLoadFromFileOperation(name);
        InProgressBundleOperations.Add(operation);
        return ManagedAssetBundles[name] = new ManagedAssetBundle(name, operation);
    }

    /// <summary>Every frame: whoever has begun to open a folder may have lost interest in it.</summary>
    public static void Update()
    {
        for (var i = Math.Min(InProgressBundleOperations.Count, MaxSimultaneousBundleLoadsDownloads) - 1; i >= 0; i--)
            if (i < InProgressBundleOperations.Count) UpdateInProgressOperation(InProgressBundleOperations[i]);
    }

    /// <summary>Only the first few are worked on at a time.</summary>
    /// <returns>Whether it is done.</returns>
    internal static bool UpdateInProgressOperation(AssetBundleDownloadOperation operation)
    {
        var place = InProgressBundleOperations.IndexOf(operation);
        if (place < 0) return true;
        if (place < MaxSimultaneousBundleLoadsDownloads) operation.Update();
        if (!operation.IsDone) return false;
        // Whoever is told of a pack that has come asks for it at once, and may have ended it here.
        InProgressBundleOperations.Remove(operation);
        return true;
    }
}
