namespace Brenko.Utility;

/// <summary>Numbers and single characters that change every frame are shown without making new texts.</summary>
public static partial class StringUtils
{
    private static readonly string?[] _charToStringCache = new string?[256];
    private static readonly string?[] _numberToStringCache = new string?[1000];

    public static string GetStringForCharacter(char c) =>
        c < _charToStringCache.Length ? _charToStringCache[c] ??= c.ToString() : c.ToString();

    /// <summary>The last decimal digit; negative numbers count on downward, so -3 shows 7.</summary>
    public static string GetTextForDigit(int digit) => GetStringForCharacter((char)('0' + digit.Repeat(10)));

    public static string GetTextForNumberBelow1000(int number) =>
        (uint)number < (uint)_numberToStringCache.Length
            ? _numberToStringCache[number] ??= number.ToString()
            : number.ToString();
}
