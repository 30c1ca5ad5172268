namespace Brenko.Engine;

/// <summary>What the tags before a character have made of it.</summary>
internal struct TextStyle
{
    public float size;
    public float fixedWidth;
    public FontStyles style;
    public Color32 color;
    public int link;
}
