namespace Zelk.UI;

/// <summary>Knows the fonts of each language.</summary>
public sealed partial class FontAssetSystem : GameSystemSingleton<FontAssetSystem, FontAssetSystemSettings>;
