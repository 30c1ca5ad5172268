namespace Zelk.Framework;

[StoredType("AssetBundleSystemSettings")]
public sealed class AssetBundleSystemSettings : GameSettings
{
    /// <summary>Where assets have gone that old references name by bundle and name.</summary>
    public AssetReferenceRemapping[] assetReferenceRemappingList = [];

    public sealed class AssetReferenceRemapping
    {
        public string originalAssetReferenceAssetName = "";

        /// <summary>Empty for any bundle.</summary>
        public string originalAssetReferenceBundle = "";
        public AssetReference? newAssetReference;
    }
}
