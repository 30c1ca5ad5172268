namespace Zelk.Framework;

/// <summary>The first system: no other starts before the content is at hand.</summary>
public sealed class AssetBundleSystem : GameSystem<AssetBundleSystemSettings>
{
    /// <summary>Anywhere in a bundle's name: it is no part of what players get.</summary>
    public const string UnreleasablePrefix = "do_not_release_";

    private static readonly Dictionary<(string Bundle, string AssetName), string> RemappingList = [];

    static AssetBundleSystem() => StaticState.OnReset(RemappingList.Clear);

    public static bool AllowUnreleasableBundles => false;

    public override bool BlockSubsequentSystemsFromInitialising => !IsInitialized;

    public static bool IsUnreleasableBundleName(string name) =>
        name.Contains(UnreleasablePrefix, StringComparison.OrdinalIgnoreCase);

    /// <summary>The GUID that an old pair of bundle and name stands for; empty when nobody knows.</summary>
    public static string RemapBundleAndAssetNameToGuid(string bundle, string assetName) =>
        bundle == "" ? ""
        : RemappingList.TryGetValue((bundle, assetName), out var guid) ? guid
        : RemappingList.GetValueOrDefault(("", assetName), "");

    public override void InitSettings(AssetBundleSystemSettings? gameSettings)
    {
        RemappingList.Clear();
        foreach (var entry in gameSettings?.assetReferenceRemappingList ?? [])
            RemappingList[(entry.originalAssetReferenceBundle, entry.originalAssetReferenceAssetName)] =
                entry.newAssetReference?.Guid ?? "";
    }
}
