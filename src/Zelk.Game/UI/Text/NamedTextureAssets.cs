namespace Zelk.UI;

[StoredType("NamedTextureAssets")]
public sealed partial class NamedTextureAssets : GameSettings;
