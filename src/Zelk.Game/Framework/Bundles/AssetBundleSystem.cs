namespace Zelk.Framework;

/// <summary>The first system: no other starts before it is known what the game and its packs hold.</summary>
public sealed partial class AssetBundleSystem : GameSystem<AssetBundleSystemSettings>, IDLCSystem
{
    /// <summary>Anywhere in a bundle's name: it is no part of what players get.</summary>
    public const string UnreleasablePrefix = "do_not_release_";

    private static readonly Dictionary<(string Bundle, string AssetName), string> RemappingList = [];

    static AssetBundleSystem() => StaticState.OnReset(static () =>
    {
        RemappingList.Clear();
        OnLoadedDLCChanged = null;
    });

    public AssetBundleSystem() => AssetReferenceMappings.Initialise();

    public static AssetBundleSystem? Instance => Game.Instance.Alive()?.GetSystem<AssetBundleSystem>();

    public static bool AllowUnreleasableBundles => false;

    // Who asked for something of a pack before it is known would never get it.
    public override bool IsInitialized => base.IsInitialized && _search == null;

    public override bool BlockSubsequentSystemsFromInitialising => !IsInitialized;

    public override string WaitsFor => HasAppliedSettings ? "the packs" : base.WaitsFor;

    public static bool IsUnreleasableBundleName(string name) =>
        name.Contains(UnreleasablePrefix, StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether players may get what lies in a bundle of this name.</summary>
    public static bool AllowBundleName(string name) =>
        name != "" && (AllowUnreleasableBundles || !IsUnreleasableBundleName(name));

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
        _webPacks = gameSettings?.externalAssetBundleReferences ?? [];
        AssetBundleManager.FindExternalAssetBundleReferenceFunction = FindWebPack;
        LookForPacks();
    }

    public override void UpdateInitialising()
    {
        AssetBundleManager.Update();
        UpdatePacks();
    }

    public override void UpdateInitialised()
    {
        UpdateInitialising();
        TellOfFetchedPacks();
    }
}
