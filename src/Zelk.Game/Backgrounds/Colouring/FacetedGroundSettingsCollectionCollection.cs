/*
 * Stores references to several colouring collections together in one asset.
 */
namespace Zelk.Backgrounds;

[StoredType("FacetedGroundSettingsCollectionCollection")]
public class FacetedGroundSettingsCollectionCollection : DataAsset
{
    public List<FacetedGroundSettingsCollectionAssetReference> groundSettingsCollections = [];
}
