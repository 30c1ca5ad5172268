namespace Brenko.Engine;

/// <summary>What a text is laid out by, apart from its characters.</summary>
internal struct TextSettings
{
    public FontAsset font;

    /// <summary>The room for the text, in its own space.</summary>
    public Rect rect;
    public bool wraps;
    public TextAlignment alignment;

    /// <summary>Between characters, in hundredths of their size.</summary>
    public float characterSpacing;

    /// <summary>Between lines, in hundredths of their size.</summary>
    public float lineSpacing;
}
