/*
 * Lists the atlases that SpriteAtlasLoadingSystem begins to load when it receives its settings.
 */
namespace Zelk.UI;

[StoredType("SpriteAtlasLoadingSettings")]
public sealed class SpriteAtlasLoadingSettings : GameSettings
{
    public SpriteAtlasPermanentReference[] permanentAtlasReferences = [];
    public SpriteAtlasAssetReference[] transientAtlasReferences = [];
}
