namespace Brenko.Engine;

/// <summary>
/// A glyph as distances from its outline, so that it can be drawn sharply at any size, with an outline or a glow. Place
/// and size are in pixels, from the pen's place on the baseline to the lower left corner.
/// </summary>
internal sealed record GlyphBitmap(int Width, int Height, int Left, int Bottom, byte[] Pixels)
{
    public const int PixelsPerEm = 48;

    /// <summary>How far beyond the outline distances are known, in pixels.</summary>
    public const int Spread = 8;

    /// <summary>The value on the outline; larger ones lie inside.</summary>
    public const byte Edge = 128;

    public static readonly GlyphBitmap Empty = new(0, 0, 0, 0, []);
}
