/*
 * Turns a name in a text into a sprite asset. RequestSprite listens to SpriteAssets.Requested from
 * InitSettings_Internal until shutdown, and tries glyph names, then the live-drawn objects, then
 * the list in the settings. Glyph assets are copies of one template, pointed at a single picture
 * and kept under their full name.
 */
namespace Zelk.UI;

/// <summary>Answers texts that name a sheet of pictures.</summary>
public sealed partial class FontAssetSystem
{
    private const string GlyphPrefix = "Glyph";
    private const string RenderedObjects = "Objects";

    private readonly Dictionary<string, SpriteAsset?> _spriteAssetForName = [];
    private readonly Dictionary<Texture, Material> _materialPerSpriteTexture = [];

    public SpriteAsset? RequestSprite(int hashCode, string name)
    {
        // Comes first, so a name with the prefix reaches the list below only if not even the empty
        // atlas exists.
        if (GetSpriteAssetForGlyphName(name) is { } glyph)
            return glyph;
        if (name == RenderedObjects)
            return Settings?.renderedObjectsSpriteAsset;
        foreach (var known in Settings?.spriteAssets ?? [])
        {
            if (known.name == name)
                return known.spriteAsset;
        }

        return null;
    }

    /// <summary>"Glyph" and the name of a picture give an asset with that one picture.</summary>
    public SpriteAsset? GetSpriteAssetForGlyphName(string name)
    {
        if (!name.StartsWith(GlyphPrefix, StringComparison.Ordinal))
            return null;
        if (_spriteAssetForName.TryGetValue(name, out var known))
            return known;
        var key = name[GlyphPrefix.Length..];
        var asset = NamedTexturesSystem.TryGetSprite(key, out var sprite)
            ? CreateSpriteAssetForSprite(sprite)
            : CreateSpriteAssetForTexture(GlyphTextureCache.GetTexture2DFromPath(key));
        // Failures are kept as well, as the empty atlas or null, so a name is looked up only once.
        return _spriteAssetForName[name] = asset ?? Settings?.emptySpriteAtlas;
    }

    public SpriteAsset? CreateSpriteAssetForTexture(Texture? texture)
    {
        if (!texture.IsAlive() || CopyTemplate(texture, new Rect(0f, 0f, texture.Width, texture.Height)) is not { } asset)
            return null;
        asset.Name = texture.Name;
        asset.Material = MakeMaterial(texture);
        return asset;
    }

    /// <summary>Sprites of one texture share a material.</summary>
    public SpriteAsset? CreateSpriteAssetForSprite(Sprite? sprite)
    {
        if (!sprite.IsAlive())
            return null;
        var r = sprite.Rect;
        // Each value is rounded down by itself: 10.6, 4.2, 31.9, 16 becomes 10, 4, 31, 16.
        var whole = new Rect(MathF.Floor(r.x), MathF.Floor(r.y), MathF.Floor(r.width), MathF.Floor(r.height));
        if (CopyTemplate(sprite.Texture, whole) is not { } asset)
            return null;
        asset.Name = sprite.Name;
        if (!_materialPerSpriteTexture.TryGetValue(sprite.Texture, out var material))
            _materialPerSpriteTexture[sprite.Texture] = material = MakeMaterial(sprite.Texture);
        asset.Material = material;
        return asset;
    }

    private static SpriteAsset? CopyTemplate(Texture texture, Rect glyphRect)
    {
        // The template must have at least one entry, because the first is overwritten below.
        if (Settings?.singleTextureSpriteAsset.Alive()?.Copy() is not { spriteCharacterTable.Count: > 0 } asset)
            return null;
        asset.spriteSheet = texture;
        asset.spriteCharacterTable[0].glyphRect = glyphRect;
        asset.UpdateLookupTables();
        return asset;
    }

    /// <summary>Also finds out whether the picture may take the colour of the text.</summary>
    private static Material MakeMaterial(Texture texture)
    {
        // The result is dropped; the call matters because FillSpriteVertexBuffers only looks for
        // an existing handle and uses the white palette when it finds none.
        SpriteUtils.GetTextureToSpriteHandle(texture);
        // Both callers copy the template first, which proves that the settings and the template
        // are there.
        var material = new Material(Settings!.singleTextureSpriteAsset!.Material!) { MainTexture = texture };
        // The quads carry a palette index in their colour, which the material has to read as such.
        material.EnableKeyword(GraphicsSystem.PaletteKeyword);
        return material;
    }
}
