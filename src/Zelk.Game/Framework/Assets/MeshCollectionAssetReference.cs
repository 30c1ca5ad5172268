/*
 * Gives AssetReference<MeshCollection> a plain class name and changes nothing else.
 */
namespace Zelk.Framework;

public class MeshCollectionAssetReference : AssetReference<MeshCollection>;
