namespace Brenko.Engine;

public struct LineInfo
{
    /// <summary>First and last character; the last is before the first on an empty line.</summary>
    public int firstCharacterIndex, lastCharacterIndex;

    /// <summary>In the text's own space.</summary>
    public float baseline, ascender, descender, width;

    public readonly float Height => ascender - descender;
}
