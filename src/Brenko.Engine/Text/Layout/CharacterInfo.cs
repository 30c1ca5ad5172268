namespace Brenko.Engine;

/// <summary>One character of a text that was laid out: a letter, a blank or an inline sprite. Tags leave none behind.</summary>
public struct CharacterInfo
{
    /// <summary>Where it stands in the string.</summary>
    public int index;

    /// <summary>Its code point; 0 for a sprite.</summary>
    public int character;

    /// <summary>It has a picture. Blanks do not.</summary>
    public bool isVisible;

    public int lineNumber;

    /// <summary>Which of the text's meshes holds it, and its first of four vertices there: lower left, upper left, upper
    /// right, lower right.</summary>
    public int materialIndex, vertexIndex;

    /// <summary>The pen before and after it, and the line it stands on, in the text's own space.</summary>
    public float origin, xAdvance, baseline;

    public float ascender, descender, pointSize;

    public Color32 color;

    public FontStyles style;

    /// <summary>The letter in its font; null for a sprite.</summary>
    public FontCharacter? fontCharacter;

    public SpriteAsset? spriteAsset;

    /// <summary>Which of the sprite asset's pictures.</summary>
    public int spriteIndex;

    /// <summary>The sprite takes the colour of the text.</summary>
    public bool spriteTint;

    /// <summary>Every character gets this much room, in shares of its size; 0 leaves each its own.</summary>
    internal float fixedWidth;
}
