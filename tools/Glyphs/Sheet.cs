using StbTrueTypeSharp;
using static StbTrueTypeSharp.StbTrueType;

namespace Glyphs;

/// <summary>White pictures in equal cells; their alpha is how much of a pixel they cover.</summary>
internal sealed class Sheet(int columns, int rows, int cell, byte[] font)
{
    /// <summary>Room round each picture, so that its neighbours do not shine in when it is shown small.</summary>
    private const int Margin = 4;

    private readonly stbtt_fontinfo _font = CreateFont(font, 0);

    public int Width => columns * cell;

    public int Height => rows * cell;

    /// <summary>Row by row from the top.</summary>
    public byte[] Alpha { get; } = new byte[columns * cell * rows * cell];

    /// <summary>Its place from the lower left corner of the sheet.</summary>
    public (int X, int Y) Draw(int index, Glyph glyph)
    {
        var (left, top) = (index % columns * cell, index / columns * cell);
        var scale = 2f / (cell - 2 * Margin);
        for (var y = 0; y < cell; y++)
            for (var x = 0; x < cell; x++)
            {
                var p = new Vector2(x + 0.5f - cell / 2f, cell / 2f - y - 0.5f) * scale;
                Cover(left + x, top + y, 0.5f - glyph.Shape(p) / scale);
            }
        if (glyph.Caption is { } caption) Write(caption, left + cell / 2f + caption.X / scale, top + cell / 2f - caption.Y / scale, scale);
        return (left, Height - top - cell);
    }

    private unsafe void Write(Caption caption, float x, float y, float pixel)
    {
        int left, top, right, bottom;
        stbtt_GetCodepointBox(_font, 'H', &left, &top, &right, &bottom);
        // "top" is the lower edge here: fonts count upwards.
        var size = caption.Height / pixel / bottom;
        var width = 0f;
        foreach (var letter in caption.Text) width += Advance(letter) * size;
        x -= width / 2f;
        y += caption.Height / pixel / 2f;
        foreach (var letter in caption.Text)
        {
            int w, h, dx, dy;
            var bitmap = stbtt_GetCodepointBitmapSubpixel(_font, size, size, x - Floor(x), y - Floor(y), letter, &w, &h, &dx, &dy);
            for (var i = 0; i < w * h; i++)
                Cover((int)Floor(x) + dx + i % w, (int)Floor(y) + dy + i / w, bitmap[i] / 255f, caption.IsCut);
            stbtt_FreeBitmap(bitmap, null);
            x += Advance(letter) * size;
        }
    }

    private unsafe int Advance(char letter)
    {
        int advance, bearing;
        stbtt_GetCodepointHMetrics(_font, letter, &advance, &bearing);
        return advance;
    }

    private void Cover(int x, int y, float part, bool isCut = false)
    {
        ref var alpha = ref Alpha[y * Width + x];
        var covered = (byte)Round(Math.Clamp(part, 0f, 1f) * 255f);
        alpha = isCut ? Math.Min(alpha, (byte)(255 - covered)) : Math.Max(alpha, covered);
    }
}
