namespace Zelk.UI;

/// <summary>Loads the pictures that menus share.</summary>
public sealed class SpriteAtlasLoadingSystem : GameSystem<SpriteAtlasLoadingSettings>
{
    public override void InitSettings(SpriteAtlasLoadingSettings? gameSettings)
    {
    }
}
