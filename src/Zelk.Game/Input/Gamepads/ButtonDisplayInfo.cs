namespace Zelk.Input;

/// <summary>How a button is shown.</summary>
public struct ButtonDisplayInfo
{
    /// <summary>The control, such as "/buttonSouth".</summary>
    public string? path;

    /// <summary>The sprite is called "Glyph" and this.</summary>
    public string? glyphName;

    /// <summary>Of the text around it; 0 for the text's own size.</summary>
    public float scale;
    public int displayPriority;
}
