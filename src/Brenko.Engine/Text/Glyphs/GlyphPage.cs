/*
 * Packs bitmaps from left to right into rows as tall as their tallest picture, with a gap of one
 * pixel between neighbours; nothing is taken out again.
 */
namespace Brenko.Engine;

/// <summary>One texture of the glyph atlas, filled row by row.</summary>
internal sealed class GlyphPage(int number)
{
    public const int Size = 2048;

    private const int Gap = 1;

    private int _x = Gap, _y = Gap, _rowHeight;

    public Texture Texture { get; } = new(Size, Size, TextureFormat.Single) { Name = $"Glyphs {number}" };

    public bool TryAdd(GlyphBitmap bitmap, out Int2 place)
    {
        // At _x = 2000 a width of 60 needs 2061 pixels, so a new row begins.
        if (_x + bitmap.Width + Gap > Size)
        {
            _x = Gap;
            _y += _rowHeight + Gap;
            _rowHeight = 0;
        }
        place = new Int2(_x, _y);
        if (_y + bitmap.Height + Gap > Size || bitmap.Width + 2 * Gap > Size) return false;
        Texture.SetPixels(_x, _y, bitmap.Width, bitmap.Height, bitmap.Pixels);
        _x += bitmap.Width + Gap;
        _rowHeight = Math.Max(_rowHeight, bitmap.Height);
        return true;
    }
}
