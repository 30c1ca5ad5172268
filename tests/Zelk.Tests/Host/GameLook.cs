/*
 * Loads palettes, settings and fonts from ContentStore so that tests can draw without starting the
 * game. Load opens the player's stores and makes sure the content is registered before it
 * initialises the systems, since their settings come from that content.
 */
using Zelk.Rendering;
using Zelk.Scenes;
using Zelk.UI;

namespace Zelk.Tests;

/// <summary>The palettes, materials and fonts of the game, without the game.</summary>
internal static class GameLook
{
    public static ColorPalette Menu => Palette("Menu");
    public static ColorPalette White => Palette("White");
    public static ColorPalette Night => Palette("Night");

    public static void Load()
    {
        PlayerStores.Open();
        // Registers only while the "notes" bundle cannot be found, so Load can be called again.
        if (ContentStore.FindBundle("notes") == null) SceneContent.Register();
        new GraphicsSystem().InitSettings(SettingsOf<GraphicsSystemSettings>("GraphicsSystem"));
        new ColorSystem().InitSettings(SettingsOf<ColorSystemSettings>("ColorSystem"));
        new NamedTexturesSystem().InitSettings(SettingsOf<NamedTextureAssets>("NamedTexturesSystem"));
        LoadFonts();
    }

    public static FontAssetSystem LoadFonts()
    {
        var system = new FontAssetSystem();
        system.InitSettings(SettingsOf<FontAssetSystemSettings>("FontAssetSystem"));
        return system;
    }

    /// <summary>
    /// The ! checks nothing at run time: a null from the store would reach the caller.
    /// </summary>
    public static T SettingsOf<T>(string system) where T : EngineObject => ContentStore.Load<T>("settings", system)!;

    private static ColorPalette Palette(string name) => ContentStore.Load<ColorPalette>("palettes", name)!;
}
