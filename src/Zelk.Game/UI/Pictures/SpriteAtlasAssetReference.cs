/*
 * Fixes AssetReference to sprite atlases, for the list of transient ones.
 */
namespace Zelk.UI;

public class SpriteAtlasAssetReference : AssetReference<SpriteAtlas>;
