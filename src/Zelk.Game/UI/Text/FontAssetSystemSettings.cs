namespace Zelk.UI;

[StoredType("FontAssetSystemSettings")]
public sealed partial class FontAssetSystemSettings : GameSettings;
