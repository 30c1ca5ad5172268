namespace Zelk.Framework;

/// <summary>Where a text stands: which table, which entry.</summary>
public struct TranslationLookup(int translationIndex, int stringIndex)
{
    public static readonly TranslationLookup Invalid = new(-1, -1);

    public int translationIndex = translationIndex;
    public int stringIndex = stringIndex;

    public readonly bool IsValid => translationIndex >= 0 && stringIndex >= 0;
}
