using System.Text;

namespace Brenko.Engine;

/// <summary>A character of a font: its measures are known at once, its picture follows when it is first asked for.</summary>
public sealed class FontCharacter
{
    private readonly Dictionary<int, float> _kerning = [];

    internal FontCharacter(FontAsset font, FontOutlines outlines, int character, int glyphIndex)
    {
        Font = font;
        Outlines = outlines;
        Character = character;
        GlyphIndex = glyphIndex;
        Advance = Rune.IsValid(character) && Rune.IsLetter(new Rune(character)) ? outlines.GetAdvanceOfLetter(glyphIndex) : outlines.GetAdvance(glyphIndex);
        Glyph = GlyphAtlas.Get(outlines, glyphIndex);
    }

    /// <summary>The font that has it, which may be a fallback of the one asked.</summary>
    public FontAsset Font { get; }

    public int Character { get; }

    public int GlyphIndex { get; }

    /// <summary>In shares of the font's size.</summary>
    public float Advance { get; }

    public Glyph Glyph { get; }

    internal FontOutlines Outlines { get; }

    internal float KerningBefore(FontCharacter next)
    {
        if (next.Outlines != Outlines) return 0f;
        if (!_kerning.TryGetValue(next.GlyphIndex, out var kerning))
            _kerning[next.GlyphIndex] = kerning = Outlines.GetKerning(GlyphIndex, next.GlyphIndex);
        return kerning;
    }
}
