/*
 * Checks texts from the choice of a font down to the vertices that are drawn: palette colours,
 * fallback fonts, brighter materials, pictures between letters and the flashing characters of the
 * display. The constructor loads the look of the game and takes the font system that this sets up.
 * Tests that need finished meshes add a text with Add and then call Draw, while others ask the
 * font system directly.
 */
using Zelk.Framework;
using Zelk.UI;

namespace Zelk.Tests.UI;

/// <summary>Texts with fonts by name, colours of palettes and pictures between their letters.</summary>
public class GameTextTests : IDisposable
{
    private readonly TestHost _host = new(graphics: true);
    private readonly Canvas _canvas;
    /// <summary>
    /// Not readonly, because one test shuts the system down and puts a new one in its place.
    /// </summary>
    private FontAssetSystem _fonts;

    public GameTextTests()
    {
        // Has to come before the font system is read, since loading is what creates the instance.
        GameLook.Load();
        _canvas = UiBuilder.Canvas();
        _fonts = FontAssetSystem.Instance!;
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Letters_carry_their_place_in_a_palette()
    {
        // The underline adds its own vertices behind those of the letters, which is why the last
        // vertex is looked at below.
        var text = Add("Zu <u>x</u>");
        var effect = text.SceneObject.Add<HdrMeshEffect>();
        (effect.Palette, effect.ColorIndex) = (GameLook.White, 0f);
        var coordinate = effect.GetGlobalPalettePixelPos();
        Draw();

        var mesh = text.TextInfo.Meshes[0].Mesh;
        // A place in the palettes is split over two colour bytes: place 300 would give red 300 %
        // 256 = 44 and green 300 / 256 = 1.
        Assert.Equal((coordinate % 256, coordinate / 256), (mesh.GetVertex(0).color.r, mesh.GetVertex(0).color.g));
        // The line below the last letter keeps the second white.
        Assert.Equal((9, 0), (mesh.GetVertex(mesh.VertexCount - 1).color.r, mesh.GetVertex(mesh.VertexCount - 1).color.g));
    }

    [Fact]
    public void A_font_is_found_by_name_and_texts_that_were_there_before_get_theirs()
    {
        // Without a font system the text can do no more than remember the name; LoadFonts must
        // then reach texts that exist already.
        _fonts.Shutdown();
        var early = Add("early");
        early.FontName = "Number_Outline";
        _fonts = GameLook.LoadFonts();
        Assert.Same(_fonts.Fonts["Number_Outline"].FontMaterial, early.FontSharedMaterial);
        // "Number_2x" leads to the same font as "Number", and a name nobody knows ends at "Main".
        Assert.Same(_fonts.Fonts["Number"], _fonts.GetFontForName("Number_2x", false));
        Assert.Equal("Main", _fonts.GetFontForName("nobody", false)!.name);
        // The fallback for other scripts is one of them.
        Assert.Equal(["Main", "Ideographs", "Light"], _fonts.FontAssets.Select(f => f.Name));
    }

    [Fact]
    public void Shared_characters_have_the_shapes_of_the_players_language()
    {
        var main = _fonts.Fonts["Main"].font!;
        (SupportedLanguage, string)[] cases =
            [(SupportedLanguage.Japanese, "Japanese"), (SupportedLanguage.ChineseTraditional, "Traditional"), (SupportedLanguage.English, "Ideographs")];
        // English comes last, so the test also sees the special font given up again and not just
        // set.
        foreach (var (language, expected) in cases)
        {
            TranslationSystem.CurrentLanguage = language;
            // The change of language takes effect on the fonts in this update, not when it is
            // assigned.
            _fonts.UpdateInitialised();
            Assert.Equal(expected, main.FindCharacter('亮')!.Font.Name);
            // A character that the language fonts don't take over stays with the common fallback
            // in each of the cases.
            Assert.Equal("Ideographs", main.FindCharacter('一')!.Font.Name);
        }
    }

    [Fact]
    public void A_brighter_variant_of_a_font_is_made_once()
    {
        var font = _fonts.Fonts["Main"];
        var face = ShaderIds.Of("_FaceColor");
        // Brightness 1 changes nothing, so the font's own material comes back instead of a copy.
        Assert.Same(font.FontMaterial, font.GetMaterial(new Zelk.Rendering.ShaderModValues(1, "")));
        var bright = font.GetMaterial(new Zelk.Rendering.ShaderModValues(2, ""))!;
        Assert.Equal(new Color(2f, 2f, 2f), bright.GetColor(face));
        // The second request must return the same object; a new material for each text would keep
        // them from sharing one.
        Assert.Same(bright, font.GetMaterial(new Zelk.Rendering.ShaderModValues(2, "")));
    }

    [Fact]
    public void Pictures_are_shown_by_name_and_files_only_when_the_game_named_them()
    {
        var picture = Path.Combine(_host.DataFolder, "a picture of a button.png");
        File.WriteAllBytes(picture, PictureFile());
        var named = new Texture(8, 8) { Name = "star" };
        // One colour for each of the 8 * 8 = 64 pixels.
        named.SetPixels<Color32>(Enumerable.Repeat(Color32.White, 64).ToArray());
        new NamedTexturesSystem().InitSettings(new NamedTextureAssets { textures = [new() { name = "star", texture = named }] });

        // What follows "Glyph" is the name that is looked up, here "star".
        Assert.Same(named, _fonts.GetSpriteAssetForGlyphName("Glyphstar")!.spriteSheet);
        // The file exists, yet its path in a tag gets the empty picture: a text can't open files
        // by itself.
        Assert.Same(FontAssetSystem.Settings!.emptySpriteAtlas, _fonts.GetSpriteAssetForGlyphName("Glyph" + picture));
        Assert.Null(_fonts.GetSpriteAssetForGlyphName("Sprite"));
        Assert.Equal(96f, _fonts.GetSpriteAssetForGlyphName("Glyphlstick")!.spriteCharacterTable[0].glyphRect.width);

        // Asking for the tag is what makes the path known. The text then carries a number in place
        // of the path.
        var tag = GlyphTextureCache.GetRichTextStrForPath(picture);
        Assert.Equal("<sprite=\"GlyphTexRef_2\" index=0 tint=1/>", tag);
        var text = Add($"Press {tag}");
        Draw();
        // The letters are one material and the picture is the second, so its texture is found in
        // mesh 1.
        Assert.Equal(2, text.TextInfo.MaterialCount);
        Assert.Equal("a picture of a button.png", text.TextInfo.Meshes[1].Texture!.Name);
    }

    [Fact]
    public void A_picture_alone_is_still_a_picture_when_it_comes_back()
    {
        var text = Add("<sprite=\"Glyphlstick\" index=0 tint=1/>");
        Draw();
        text.SceneObject.SetActive(false);
        // A frame passes while the text is off, so that switching it on again is a real return and
        // not undone within the same frame.
        _host.Step();
        text.SceneObject.SetActive(true);
        Draw();
        Assert.Same(text.TextInfo.Meshes[0].Material, text.SceneObject.Get<CanvasRenderer>()!.Material);
    }

    [Fact]
    public void A_live_object_between_letters_is_drawn_as_large_as_its_largest_picture()
    {
        // The sprite belongs to no atlas page, hence the index -1; its glyph index 3 is the number
        // by which its use is asked for below.
        var objects = new SpriteAsset { spriteCharacterTable = [new SpriteCharacter { name = "wheel", glyphIndex = 3, atlasIndex = -1 }] };
        FontAssetSystem.Settings!.spriteAssets.Add(new() { name = "Live", spriteAsset = objects });
        var text = new SceneObject("text", typeof(RectTransform)).Add<CustomText>();
        (text.Text, text.FontSize) = ("<sprite=\"Live\" index=0/><size=200%><sprite=\"Live\" index=0/></size>", 20f);
        _host.Step();
        var quad = text.TextInfo.Meshes[0].Mesh;
        // Each picture is a quad of four vertices, so 4 to 7 belong to the second one, at 200%.
        // Vertices 0 and 3 of a quad lie on opposite sides.
        var width = quad.GetVertex(7).position.X - quad.GetVertex(4).position.X;
        Assert.True(width > quad.GetVertex(3).position.X - quad.GetVertex(0).position.X);
        // The larger quad decides. A width of 40 would ask for 40 * 2 * 1.25 = 100 pixels.
        Assert.Equal((width * 2f * 1.25f).RoundToInt(), text.Helper.PreferredSizeForSprite(3));
        // The resolution over all texts doesn't fall below 24, even if the text asks for less.
        Assert.Equal(Math.Max(24, text.Helper.PreferredSizeForSprite(3)), CustomTextHelper.GetSpriteUsage(3).PreferredResolution);

        // Once nobody shows it, it need not be drawn any larger than the smallest.
        text.SceneObject.SetActive(false);
        Assert.Equal(24, CustomTextHelper.GetSpriteUsage(3).PreferredResolution);
    }

    [Theory]
    [InlineData(TextAlignment.TopLeft, 0f, 0f)]
    [InlineData(TextAlignment.BottomRight, 1f, 1f)]
    [InlineData(TextAlignment.Baseline, 0.5f, 0.5f)]
    [InlineData(TextAlignment.MidlineJustified, 0f, 0.5f)]
    public void A_character_of_the_display_stands_on_its_pivot(TextAlignment alignment, float x, float y) =>
        Assert.Equal(new Vector2(x, y), TextCharacter.CalculatePivot(alignment));

    [Fact]
    public void A_character_of_the_display_flashes_when_it_changes()
    {
        var character = _canvas.Add<TextCharacter>("character", 0f, 0f, 50f, 50f);
        (character.color, character.Text) = (Color.Black, "1");
        // Thirty frames let the flash of the first text fade, so that the lowest layer is back at
        // its own black.
        _host.Step(30);
        var layers = new List<CustomText>();
        character.SceneObject.GetAllInDescendants(layers, inactiveToo: true);
        Assert.Equal(["Number_Outline", "Number", "Number"], layers.Select(l => l.FontName));
        Assert.Equal(Color.Black, layers[0].Color);

        character.Text = "2";
        _host.Step(1, 0.1);
        Assert.Equal("2", layers[2].Text);
        // After 0.1 seconds a third of the brightness is left on the black layer. The tolerance
        // allows for rounding of the time.
        Assert.Equal(0.333f, layers[0].Color.r, 0.002f);
        character.BaseLayerOnly = true;
        Assert.False(layers[1].SceneObject.ActiveSelf);
    }

    private static byte[] PictureFile() => Convert.FromBase64String(
        "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg==");

    private CustomUIText Add(string content)
    {
        var text = _canvas.Add<CustomUIText>("text", 0f, 0f, 400f, 50f);
        text.Text = content;
        return text;
    }

    /// <summary>
    /// The first frame lays out the text and asks for its glyphs, FinishNow completes them, and the
    /// second frame builds the meshes with them.
    /// </summary>
    private void Draw()
    {
        _host.Step();
        GlyphAtlas.FinishNow();
        _host.Step();
    }
}
