namespace Zelk.Input;

/// <summary>A key that can be shown as a picture.</summary>
public interface IKeyWithGlyphs
{
    bool IsShoulder { get; }

    /// <summary>The sprite is called "Glyph" and this; empty without one.</summary>
    string PathToGlyphImage { get; }
}
