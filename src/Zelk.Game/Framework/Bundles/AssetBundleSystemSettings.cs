namespace Zelk.Framework;

[StoredType("AssetBundleSystemSettings")]
public sealed class AssetBundleSystemSettings : GameSettings
{
    /// <summary>Where assets have gone that old references name by bundle and name.</summary>
    public AssetReferenceRemapping[] assetReferenceRemappingList = [];

    /// <summary>The packs that the game fetches from the web.</summary>
    public ExternalAssetBundleReference[] externalAssetBundleReferences = [];

    public sealed class AssetReferenceRemapping
    {
        public string originalAssetReferenceAssetName = "";

        /// <summary>Empty for any bundle.</summary>
        public string originalAssetReferenceBundle = "";
        public AssetReference? newAssetReference;
    }
}
