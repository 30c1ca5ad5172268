/*
 * Settings type for SpriteAtlasLoadingSystem, with no values of its own.
 */
namespace Zelk.UI;

[StoredType("SpriteAtlasLoadingSettings")]
public sealed class SpriteAtlasLoadingSettings : GameSettings;
