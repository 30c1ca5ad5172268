/*
 * Joins the elements of a list or a dictionary into one string between a starting and an ending
 * text, with the separator only between elements.
 */
using System.Text;

namespace Brenko.Utility;

public static partial class CollectionUtils
{
    public static string PrintList<T>(
        this IList<T>? listToPrint,
        Func<T, string?>? printElementFunc = null,
        string startingString = "\n",
        string endingString = "",
        string separatorString = "\n")
    {
        var text = new StringBuilder(startingString);
        // A null list counts as empty, which leaves just the starting and ending texts.
        for (var i = 0; i < (listToPrint?.Count ?? 0); i++)
        {
            var element = listToPrint![i];
            if (i > 0) text.Append(separatorString);
            // Without a print function a null element adds no text, but its separator stays: "a",
            // null, "b" joined with "," give "a,,b".
            text.Append(printElementFunc != null ? printElementFunc(element) : element?.ToString());
        }
        return text.Append(endingString).ToString();
    }

    public static string PrintDictionary<TKey, TValue>(
        this IReadOnlyDictionary<TKey, TValue> dictionaryToPrint,
        Func<TKey, TValue, string?>? printElementFunc = null,
        string startingString = "[",
        string endingString = "]",
        string separatorString = ", ")
    {
        var text = new StringBuilder(startingString);
        // Empty for the first entry, as this walk has no index to test. With the defaults, 1 to 2
        // and 3 to 4 print as [1:2, 3:4].
        var separator = "";
        foreach (var (key, value) in dictionaryToPrint)
        {
            text.Append(separator);
            text.Append(printElementFunc != null ? printElementFunc(key, value) : $"{key}:{value}");
            separator = separatorString;
        }
        return text.Append(endingString).ToString();
    }
}
