namespace Zelk.Rendering;

/// <summary>Puts the meshes and materials of the equipped items on the parts of a wheel or track.</summary>
public class ReplaceableObjectsRoot : Component
{
    /// <summary>An asset that goes by a key, and the components that show it.</summary>
    public class ReplaceableAsset
    {
        public string key = "";
        public EngineObject? originalAsset;
        public List<Component?> componentsToDrive = [];
    }

    /// <summary>Which look of the items: 0 for their own, else the alternative of that number.</summary>
    public int activeAlt;
    public List<ReplaceableAsset> replaceableAssets = [];

    public void ApplyReplacements(IReadOnlyList<AssetReplacement> assetReplacements)
    {
        foreach (var replaceable in replaceableAssets)
            ApplyAsset(replaceable, GetAsset(replaceable, assetReplacements));
    }

    public void ApplyOriginals()
    {
        foreach (var replaceable in replaceableAssets)
            ApplyAsset(replaceable, replaceable.originalAsset);
    }

    /// <summary>One side of a pair takes what is meant for both, when there is nothing for it alone.</summary>
    public EngineObject? GetAsset(ReplaceableAsset replaceable, IReadOnlyList<AssetReplacement> assetReplacements)
    {
        if (TryGetAssetForKey(replaceable.key, assetReplacements, out var asset) ||
            TryGetAssetForKey(GetFallbackKey(replaceable.key), assetReplacements, out asset))
            return asset;
        return replaceable.originalAsset;
    }

    private static string GetFallbackKey(string key)
    {
        foreach (var side in (ReadOnlySpan<string>)["Right", "Left"])
        {
            if (key.EndsWith(side, StringComparison.Ordinal))
                return key[..^side.Length];
        }

        return "";
    }

    private static void ApplyAsset(ReplaceableAsset replaceable, EngineObject? asset)
    {
        foreach (var component in replaceable.componentsToDrive)
        {
            switch (component.Alive())
            {
                case MeshFilter filter:
                    filter.SharedMesh = asset as Mesh;
                    break;
                case MeshRenderer renderer:
                    renderer.SharedMaterial = asset as Material;
                    break;
                case IReplaceableAssetTarget target:
                    target.ReplaceAsset(replaceable.key, asset);
                    break;
            }
        }
    }

    private bool TryGetAssetForKey(string key, IReadOnlyList<AssetReplacement> replacements, out EngineObject? asset)
    {
        asset = null;
        if (key == "")
            return false;
        foreach (var replacement in replacements)
        {
            if (replacement.key != key)
                continue;
            asset = activeAlt >= 1 && activeAlt <= replacement.alts.Length
                ? replacement.alts[activeAlt - 1]
                : replacement.asset;
            return true;
        }

        return false;
    }
}
