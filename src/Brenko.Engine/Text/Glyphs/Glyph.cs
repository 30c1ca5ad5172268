namespace Brenko.Engine;

/// <summary>A picture of a glyph on a page of the atlas, or on its way there.</summary>
public sealed class Glyph
{
    internal Glyph(FontOutlines outlines, int index) => (Outlines, Index) = (outlines, index);

    /// <summary>Which page holds it; -1 until it is drawn, and for glyphs without a picture.</summary>
    public int AtlasIndex { get; internal set; } = -1;

    /// <summary>Its outline's box on the page, in pixels, without the margin around it.</summary>
    public RectInt Rect { get; internal set; }

    public bool IsReady { get; internal set; }

    internal FontOutlines Outlines { get; }

    internal int Index { get; }

    internal bool IsRequested { get; set; }

    /// <summary>From the pen's place to the lower left corner of the picture, margin included, in shares of the font's size.</summary>
    internal Vector2 Offset { get; set; }

    internal Vector2 Size { get; set; }

    /// <summary>The picture's part of the page, margin included, from 0 to 1.</summary>
    internal Rect Uv { get; set; }

    internal void Request()
    {
        if (!IsRequested) GlyphAtlas.Request(this);
    }
}
