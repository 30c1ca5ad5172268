namespace Brenko.Engine;

/// <summary>
/// A typeface as texts use it: a font file, further ones for characters that it lacks, and the material it is drawn
/// with.
/// </summary>
[StoredType("FontAsset")]
public sealed class FontAsset : DataAsset
{
    [Stored] private FontFile? _file;
    [Stored] private List<FontAsset> _fallbackFontAssets = [];
    [Stored] private Material? _material;

    private readonly Dictionary<int, FontCharacter?> _characters = [];
    private readonly FontOutlines? _outlines;
    private float _faceScale = 1f;

    static FontAsset() => StaticState.OnReset(static () => Changed = null);

    public FontAsset() { }

    public FontAsset(FontOutlines outlines, params ReadOnlySpan<FontAsset> fallbacks)
    {
        _outlines = outlines;
        _fallbackFontAssets = [.. fallbacks];
    }

    /// <summary>Texts that use the font have to be laid out again.</summary>
    public static event Action<FontAsset>? Changed;

    public FontOutlines? Outlines => _outlines ?? _file.Alive()?.Outlines;

    /// <summary>Asked in order for what this font lacks, each with its own fallbacks.</summary>
    public List<FontAsset> FallbackFontAssets => _fallbackFontAssets;

    public Material? Material { get => _material.Alive() ?? UiMaterials.Text; set => _material = value; }

    /// <summary>Makes all its characters larger or smaller than their size says.</summary>
    public float FaceScale
    {
        get => _faceScale;
        set
        {
            if (_faceScale == value) return;
            _faceScale = value;
            TellChanged();
        }
    }

    /// <summary>The character from this font or, when asked to search on, from the first one that has it.</summary>
    public FontCharacter? FindCharacter(int character, bool searchFallbacks = true)
    {
        var own = FindOwn(character);
        if (own is not null || !searchFallbacks) return own;
        using var visited = new FontWalk();
        return visited.Find(this, character) ?? SystemFonts.Find(character);
    }

    /// <summary>Has the glyphs drawn now, which takes about two milliseconds for each that is new.</summary>
    public void EnsureGlyphs(string characters)
    {
        RequestGlyphs(characters);
        GlyphAtlas.FinishNow();
    }

    /// <summary>Has the glyphs drawn by jobs, so that a text that needs them later does not show gaps at first.</summary>
    public void RequestGlyphs(string characters)
    {
        foreach (var rune in characters.EnumerateRunes()) FindCharacter(rune.Value)?.Glyph.Request();
    }

    /// <summary>Lets all texts be laid out again.</summary>
    public void TellChanged() => Changed?.Invoke(this);

    internal FontCharacter? FindOwn(int character)
    {
        if (_characters.TryGetValue(character, out var known)) return known;
        var glyph = Outlines?.FindGlyph(character) ?? 0;
        return _characters[character] = glyph == 0 ? null : new FontCharacter(this, Outlines!, character, glyph);
    }
}
