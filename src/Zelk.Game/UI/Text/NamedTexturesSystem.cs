namespace Zelk.UI;

/// <summary>Finds textures that texts speak of by name.</summary>
public sealed partial class NamedTexturesSystem : GameSystemSingleton<NamedTexturesSystem, NamedTextureAssets>;
