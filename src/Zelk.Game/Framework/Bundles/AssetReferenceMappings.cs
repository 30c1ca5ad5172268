namespace AssetBundles;

/// <summary>
/// Says where the asset of a GUID lies. What is on this computer is known from its folders; the stored table tells what
/// packs hold that are still to be fetched.
/// </summary>
[StoredType("AssetReferenceMappings")]
public sealed class AssetReferenceMappings : DataAsset
{
    public const string ResourceName = "Asset Reference Mappings";

    private static readonly Dictionary<string, AssetReferenceMapping>
        GuidToMapping = new(StringComparer.OrdinalIgnoreCase), ToBeFetched = new(StringComparer.OrdinalIgnoreCase);

    public List<AssetReferenceMapping> mappings = [];

    static AssetReferenceMappings() => StaticState.OnReset(Clear);

    public static void Initialise()
    {
        Clear();
        foreach (var mapping in Resources.Load<AssetReferenceMappings>(ResourceName)?.mappings ?? [])
            if (AssetBundleSystem.AllowBundleName(mapping.bundle)) ToBeFetched.TryAdd(mapping.guid, mapping);
    }

    /// <summary>Null for an asset that nobody knows, and for one that players must not get.</summary>
    public static AssetReferenceMapping? GetMappingForGUID(string? guid)
    {
        if (guid.IsNullOrEmpty()) return null;
        if (GuidToMapping.TryGetValue(guid, out var known)) return known;
        if (ContentStore.Find(guid) is not { } entry) return ToBeFetched.GetValueOrDefault(guid);
        if (!AssetBundleSystem.AllowBundleName(entry.Bundle.Name)) return null;
        return GuidToMapping[guid] = new AssetReferenceMapping { guid = entry.Guid, bundle = entry.Bundle.Name, assetName = entry.Name };
    }

    private static void Clear()
    {
        GuidToMapping.Clear();
        ToBeFetched.Clear();
    }
}
