/*
 * Fixes PermanentReference to sprite atlases, for the list of permanent ones.
 */
namespace Zelk.UI;

public class SpriteAtlasPermanentReference : PermanentReference<SpriteAtlas>;
