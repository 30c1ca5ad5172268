/*
 * Packs glyph bitmaps from left to right into rows of a byte array that is kept beside the
 * texture. TryAdd copies the pixels and widens the range of changed rows; Upload hands that range
 * to GlyphTexture and empties it. Added glyphs are therefore not passed on until the next Upload.
 */
namespace Brenko.Engine;

/// <summary>One texture of the glyph atlas, filled row by row.</summary>
internal sealed class GlyphPage(int number)
{
    public const int Size = 2048;

    private const int Gap = 1;

    private readonly byte[] _pixels = new byte[Size * Size];
    private int _x = Gap, _y = Gap, _rowHeight;
    /// <summary>
    /// The range is empty while from is not below to; starting at Size and 0 lets Min and Max take
    /// over the first glyph's rows.
    /// </summary>
    private int _changedFrom = Size, _changedTo;

    public Texture Texture { get; } = GlyphTexture.Make($"Glyphs {number}", Size);

    public bool TryAdd(GlyphBitmap bitmap, out Int2 place)
    {
        if (_x + bitmap.Width + Gap > Size)
        {
            _x = Gap;
            _y += _rowHeight + Gap;
            _rowHeight = 0;
        }
        place = new Int2(_x, _y);
        // The second test refuses what is too wide even for a fresh row: 2046 pixels is the limit.
        if (_y + bitmap.Height + Gap > Size || bitmap.Width + 2 * Gap > Size) return false;
        for (var row = 0; row < bitmap.Height; row++)
            bitmap.Pixels.AsSpan(row * bitmap.Width, bitmap.Width).CopyTo(_pixels.AsSpan((_y + row) * Size + _x));
        _x += bitmap.Width + Gap;
        _rowHeight = Math.Max(_rowHeight, bitmap.Height);
        _changedFrom = Math.Min(_changedFrom, place.y);
        _changedTo = Math.Max(_changedTo, place.y + bitmap.Height);
        return true;
    }

    /// <summary>Sends the rows that have changed to the graphics card.</summary>
    public void Upload()
    {
        if (_changedFrom >= _changedTo) return;
        GlyphTexture.Upload(Texture, _changedFrom, _changedTo - _changedFrom, _pixels.AsSpan(_changedFrom * Size, (_changedTo - _changedFrom) * Size));
        (_changedFrom, _changedTo) = (Size, 0);
    }
}
