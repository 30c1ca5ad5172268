using System.Diagnostics.CodeAnalysis;

namespace Brenko.Utility;

/// <summary>
/// Tests, forms and cuts of texts. A missing text counts as empty, and a text that needs no change comes back as the
/// same object.
/// </summary>
public static partial class StringUtils
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this string? val) => string.IsNullOrEmpty(val);

    public static bool IsNotNullOrEmpty([NotNullWhen(true)] this string? val) => !string.IsNullOrEmpty(val);

    public static string ThisOrEmpty(this string? val) => val ?? "";

    public static int GetLengthOrZero(this string? val) => val?.Length ?? 0;

    /// <summary>The separator stands only between two texts that both say something.</summary>
    [return: NotNullIfNotNull(nameof(append))]
    public static string? JoinWithSeparator(this string? val, string? separator, string? append)
    {
        if (val.IsNullOrEmpty())
            return append;
        return append.IsNullOrEmpty() ? val : val + separator + append;
    }

    public static bool IsAlphaNumeric(this char c) => char.IsAsciiLetterOrDigit(c);

    public static bool IsAlphaNumeric([NotNullWhen(true)] this string? val)
    {
        if (val.IsNullOrEmpty())
            return false;
        foreach (char c in val)
        {
            if (!c.IsAlphaNumeric())
                return false;
        }

        return true;
    }

    public static bool IsNumeric(this char c) => char.IsAsciiDigit(c);

    public static bool IsNumeric([NotNullWhen(true)] this string? val) => val.AsSpan().IsNumeric();

    /// <summary>Only spaces count as blank; tabs and line breaks are content.</summary>
    public static bool IsEmptyOrWhitespace([NotNullWhen(false)] this string? val) =>
        val == null || !val.AsSpan().ContainsAnyExcept(' ');

    public static bool ContainsIgnoreCase(this string? val, string? part) =>
        part.IsNullOrEmpty() || (val.IsNotNullOrEmpty() && val.Contains(part, StringComparison.OrdinalIgnoreCase));

    public static bool StartsWithFast(this string val, string prefix) =>
        val.StartsWith(prefix, StringComparison.Ordinal);

    public static bool TryGetIndexOf(this string? val, char c, out int index)
    {
        index = val?.IndexOf(c) ?? -1;
        return index >= 0;
    }

    public static bool TryGetElement(this string? val, int index, out char element)
    {
        var exists = val != null && (uint)index < (uint)val.Length;
        element = exists ? val![index] : '\0';
        return exists;
    }

    public static char GetElementOrDefault(this string? val, int index) =>
        val.TryGetElement(index, out char element) ? element : '\0';

    /// <summary>How many characters must be put in, taken out or replaced to make one text the other.</summary>
    public static int LevenshteinDistance(string? a, string? b)
    {
        a = a.ThisOrEmpty();
        b = b.ThisOrEmpty();
        var previous = new int[b.Length + 1];
        var current = new int[b.Length + 1];
        for (var j = 0; j <= b.Length; j++)
            previous[j] = j;

        for (var i = 1; i <= a.Length; i++)
        {
            current[0] = i;
            for (var j = 1; j <= b.Length; j++)
            {
                var replaced = previous[j - 1] + (a[i - 1] == b[j - 1] ? 0 : 1);
                current[j] = Math.Min(Math.Min(previous[j], current[j - 1]) + 1, replaced);
            }

            (previous, current) = (current, previous);
        }

        return previous[b.Length];
    }
}
