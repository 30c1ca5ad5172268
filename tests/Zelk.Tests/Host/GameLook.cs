using Zelk.Rendering;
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
        SdfText.DefaultFont = UiBuilder.Font();
        new GraphicsSystem().InitSettings(new GraphicsSystemSettings
        {
            slantedRectangleMaterial = MaterialOf("ui/slanted-rectangle"),
            roundedPolygonMaterial = MaterialOf("ui/rounded-polygon"),
            roundedMaskMaterial = MaterialOf("ui/rounded-mask"),
        });
        new ColorSystem().InitSettings(new ColorSystemSettings { ColorPalettes = [Menu, White, Night, Palette("Accuracy")], whitePalette = White });
    }

    /// <summary>The font system with one font under the names that the game uses.</summary>
    public static FontAssetSystem LoadFonts()
    {
        var outline = MaterialOf("ui/text");
        outline.EnableKeyword("OUTLINE");
        outline.EnableKeyword(GraphicsSystem.PaletteKeyword);
        var system = new FontAssetSystem();
        system.InitSettings(new FontAssetSystemSettings
        {
            fonts =
            [
                new() { name = "Main", font = SdfText.DefaultFont },
                new() { name = "Number", font = SdfText.DefaultFont },
                new() { name = "Number_Outline", font = SdfText.DefaultFont, material = outline },
            ],
            singleTextureSpriteAsset = new SpriteAsset { spriteCharacterTable = [new SpriteCharacter()] },
            emptySpriteAtlas = new SpriteAsset(),
            textNumberShader = ContentStore.Load<Shader>("shaders", "ui/number"),
        });
        return system;
    }

    public static Material MaterialOf(string shader) => new(ContentStore.Load<Shader>("shaders", shader));

    private static ColorPalette Palette(string name) => ContentStore.Load<ColorPalette>("palettes", name)!;
}
