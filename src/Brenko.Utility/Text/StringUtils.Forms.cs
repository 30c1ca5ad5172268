using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Brenko.Utility;

public static partial class StringUtils
{
    /// <summary>Without these some scripts and many pictures fall apart.</summary>
    private const char Joiner = '\u200D', NonJoiner = '\u200C';

    [GeneratedRegex("[^a-zA-Z0-9 -]")]
    private static partial Regex NotAlphaNumeric { get; }

    [GeneratedRegex(@"(?<word>(([A-Z]([a-z])+)|\d+))")]
    private static partial Regex CamelCaseWord { get; }

    /// <summary>Keeps letters, digits, spaces and hyphens.</summary>
    public static string GetAlphaNumericOnlyString(this string val) => NotAlphaNumeric.Replace(val, "");

    /// <summary>Puts a space behind every capitalised word and every number, the last one too.</summary>
    public static string GetSpacedStringFromCamelcaseString(this string val) => CamelCaseWord.Replace(val, "${word} ");

    /// <summary>An identifier: spaces become underscores, capitals small, and everything else is dropped.</summary>
    [return: NotNullIfNotNull(nameof(val))]
    public static string? GetLowercaseWithUnderscores(this string? val)
    {
        if (val.IsNullOrEmpty() || IsIdentifier(val))
            return val;

        var buffer = val.Length <= 256 ? stackalloc char[256] : new char[val.Length];
        var length = 0;
        foreach (char c in val)
        {
            if (c is ' ' or '_')
                buffer[length++] = '_';
            else if (c.IsAlphaNumeric())
                buffer[length++] = char.ToLowerInvariant(c);
        }

        return new string(buffer[..length]);
    }

    private static bool IsIdentifier(string val)
    {
        foreach (char c in val)
        {
            if (!char.IsAsciiLetterLower(c) && !char.IsAsciiDigit(c) && c != '_')
                return false;
        }

        return true;
    }

    [return: NotNullIfNotNull(nameof(val))]
    public static string? ReplaceNonAlphaNumericWithUnderscores(this string? val)
    {
        if (val.IsNullOrEmpty() || val.IsAlphaNumeric())
            return val;
        return string.Create(val.Length, val, static (chars, source) =>
        {
            for (var i = 0; i < chars.Length; i++)
                chars[i] = source[i].IsAlphaNumeric() ? source[i] : '_';
        });
    }

    /// <summary>1st, 2nd, 3rd, 11th: English only. Numbers below 1 have no ordinal and stay bare.</summary>
    public static string ToOrdinalString(this int number)
    {
        if (number < 1)
            return number.ToString();
        var suffix = (number % 100, number % 10) switch
        {
            (11 or 12 or 13, _) => "th",
            (_, 1) => "st",
            (_, 2) => "nd",
            (_, 3) => "rd",
            _ => "th",
        };
        return number + suffix;
    }

    /// <summary>Cuts to a number of UTF-8 bytes without cutting a character in two.</summary>
    public static string CutToUTF8Length(this string str, int byteLength)
    {
        var bytes = Encoding.UTF8.GetBytes(str);
        if (bytes.Length <= Math.Max(byteLength, 0))
            return str;

        ArgumentOutOfRangeException.ThrowIfNegative(byteLength);
        var cut = byteLength;
        while (cut > 0 && (bytes[cut] & 0b1100_0000) == 0b1000_0000)
            cut--;
        return Encoding.UTF8.GetString(bytes, 0, cut);
    }

    /// <summary>
    /// One line of a foreign text, at most so long and with no character cut in two. Empty where there is nothing to be seen.
    /// </summary>
    public static string ToShortLine(this string? text, int length)
    {
        var seen = string.Concat(text.ThisOrEmpty().Where(static c => c is Joiner or NonJoiner || char.GetUnicodeCategory(c) != UnicodeCategory.Format)
            .Select(static c => char.IsControl(c) ? ' ' : c));
        var line = string.Join(' ', seen.Split(default(char[]), StringSplitOptions.RemoveEmptyEntries)).Trim(' ', Joiner, NonJoiner);
        var end = 0;
        while (end < line.Length && StringInfo.GetNextTextElementLength(line, end) is var next && end + next <= length) end += next;
        return line[..end].TrimEnd();
    }

    public static string ByteArrayToHexString(this byte[] bytes) => Convert.ToHexStringLower(bytes);

    /// <summary>Longer texts are cut to the length; all others are filled up with zeros to 32 characters.</summary>
    public static string TrimOrPadToLength(this string? val, int length)
    {
        length = Math.Max(length, 0);
        var text = val.ThisOrEmpty();
        return text.Length > length ? text[..length] : text.PadRight(32, '0');
    }

    public static byte[] ToAsciBytesSlow(this string val) => Encoding.ASCII.GetBytes(val);
}
