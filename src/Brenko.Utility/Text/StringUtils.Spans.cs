/*
 * Finds digits, runs of digits and words in a span and hands them back as slices or index ranges
 * over the same characters. Only 0 to 9 count as digits; those of other scripts do not.
 */
namespace Brenko.Utility;

/// <summary>Parts of texts, without making new ones.</summary>
public static partial class StringUtils
{
    /// <summary>
    /// Signs and separators make it false, as in "-5" or "1.5", and so does an empty span.
    /// </summary>
    public static bool IsNumeric(this ReadOnlySpan<char> chars) =>
        !chars.IsEmpty && !chars.ContainsAnyExceptInRange('0', '9');

    public static int GetFirstNumericCharIndex(this ReadOnlySpan<char> chars) => chars.IndexOfAnyInRange('0', '9');

    public static ReadOnlySpan<char> GetFirstNumericSequence(this ReadOnlySpan<char> chars) =>
        chars.GetFirstNumericSequence(out _);

    /// <summary>The first run of digits and what follows it; both empty when there is no digit.</summary>
    public static ReadOnlySpan<char> GetFirstNumericSequence(
        this ReadOnlySpan<char> chars, out ReadOnlySpan<char> remainder)
    {
        // In "ab12cd" the start is 2, the run "12" and the remainder "cd"; the text before the run
        // is not reported.
        var start = chars.GetFirstNumericCharIndex();
        if (start < 0)
        {
            remainder = default;
            return default;
        }

        var fromDigit = chars[start..];
        var length = fromDigit.IndexOfAnyExceptInRange('0', '9');
        // No other character follows, so the digits reach to the end and the remainder is empty.
        if (length < 0)
            length = fromDigit.Length;
        remainder = fromDigit[length..];
        return fromDigit[..length];
    }

    public static ReadOnlySpan<char> Slice(this ReadOnlySpan<char> chars, IntRange range) =>
        chars.Slice(range.min, range.Length);

    /// <summary>Adds the place of every word, in order.</summary>
    public static void SplitByWhitespace(this ReadOnlySpan<char> chars, List<IntRange> ranges)
    {
        for (var i = 0; i < chars.Length; i++)
        {
            if (char.IsWhiteSpace(chars[i]))
                continue;
            var start = i;
            // This stops on the whitespace behind the word or at the end, so the step of the outer
            // loop skips nothing but that whitespace. " ab  cd" gives 1 to 3 and 5 to 7, each end
            // being one past the last character.
            while (i < chars.Length && !char.IsWhiteSpace(chars[i]))
                i++;
            ranges.Add(new IntRange(start, i));
        }
    }
}
