namespace Brenko.Engine;

/// <summary>How a page of glyphs reaches the graphics card: one byte a pixel.</summary>
internal static class GlyphTexture
{
    public static Texture Make(string name, int size) => new(size, size) { Name = name };

    public static void Upload(Texture texture, int firstRow, int rows, ReadOnlySpan<byte> pixels) { }
}
