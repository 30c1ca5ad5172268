namespace AssetBundles;

/// <summary>In which folder an asset lies, and under which name.</summary>
public sealed class AssetReferenceMapping
{
    public string guid = "";
    public string bundle = "";
    public string assetName = "";
}
