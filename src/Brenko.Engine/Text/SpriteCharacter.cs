namespace Brenko.Engine;

/// <summary>One picture of a sprite asset.</summary>
public class SpriteCharacter
{
    public string name = "";

    /// <summary>In pixels of the sheet, from its lower left corner.</summary>
    public Rect glyphRect;

    public int glyphIndex;

    /// <summary>-1 when no sheet holds the picture and somebody else draws it.</summary>
    public int atlasIndex;

    /// <summary>How tall it stands, in shares of the text's size.</summary>
    public float scale = 1f;
}
