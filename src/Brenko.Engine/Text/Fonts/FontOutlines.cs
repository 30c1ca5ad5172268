using static StbTrueTypeSharp.StbTrueType;

namespace Brenko.Engine;

/// <summary>The outlines and measures of a font. Reading them is safe on any thread.</summary>
public sealed unsafe class FontOutlines
{
    private readonly stbtt_fontinfo _info;
    private readonly float _unitsToEm;

    /// <param name="index">Which one of a collection.</param>
    /// <exception cref="InvalidDataException">These bytes are no font.</exception>
    public FontOutlines(byte[] data, int index = 0)
    {
        fixed (byte* start = data)
        {
            var offset = data.Length < 16 ? -1 : stbtt_GetFontOffsetForIndex(start, index);
            _info = (FontTables.AreWithin(data, offset) ? CreateFont(data, offset) : null) ?? throw new InvalidDataException("This is no font.");
        }
        _unitsToEm = stbtt_ScaleForMappingEmToPixels(_info, 1f);
        int ascent, descent, gap;
        stbtt_GetFontVMetrics(_info, &ascent, &descent, &gap);
        (Ascent, Descent, LineHeight) = (ascent * _unitsToEm, descent * _unitsToEm, (ascent - descent + gap) * _unitsToEm);
        CapHeight = MeasureTop('H', 0.7f);
        XHeight = MeasureTop('x', 0.5f);
        Key = Convert.ToHexStringLower(System.Security.Cryptography.MD5.HashData(data)) + (index == 0 ? "" : $"-{index}");
    }

    ~FontOutlines() => _info?.Dispose();

    /// <summary>All measures are in shares of the font's size, y up from the baseline.</summary>
    public float Ascent { get; }
    public float Descent { get; }
    public float LineHeight { get; }
    public float CapHeight { get; }
    public float XHeight { get; }

    /// <summary>Names these very outlines, on every machine.</summary>
    internal string Key { get; }

    /// <returns>0 when the font does not have the character.</returns>
    public int FindGlyph(int character) => stbtt_FindGlyphIndex(_info, character);

    public float GetAdvance(int glyph)
    {
        int advance, bearing;
        stbtt_GetGlyphHMetrics(_info, glyph, &advance, &bearing);
        return advance * _unitsToEm;
    }

    /// <summary>The same for a letter, which is never drawn over the next one: our font gives the Cyrillic ъ too little room.</summary>
    public float GetAdvanceOfLetter(int glyph)
    {
        const float mostOverhang = 0.12f;
        int x0, y0, x1, y1;
        var advance = GetAdvance(glyph);
        var end = stbtt_GetGlyphBox(_info, glyph, &x0, &y0, &x1, &y1) != 0 ? x1 * _unitsToEm : 0f;
        return end > advance + mostOverhang ? end + x0 * _unitsToEm : advance;
    }

    /// <summary>How much closer the second glyph stands to the first one than their widths say. Mostly 0 or less.</summary>
    public float GetKerning(int first, int second) => stbtt_GetGlyphKernAdvance(_info, first, second) * _unitsToEm;

    /// <summary>The glyph as distances from its outline. On a job: it takes a moment.</summary>
    internal GlyphBitmap MakeBitmap(int glyph)
    {
        stbtt_vertex* vertices;
        var count = stbtt_GetGlyphShape(_info, glyph, &vertices);
        if (count == 0) return GlyphBitmap.Empty;
        var shape = new GlyphShape(vertices, count, _unitsToEm * GlyphBitmap.PixelsPerEm);
        stbtt_FreeShape(_info, vertices);
        return DistanceField.Draw(shape);
    }

    private float MeasureTop(char character, float otherwise)
    {
        int x0, y0, x1, y1;
        var glyph = FindGlyph(character);
        return glyph != 0 && stbtt_GetGlyphBox(_info, glyph, &x0, &y0, &x1, &y1) != 0 ? y1 * _unitsToEm : otherwise;
    }
}
