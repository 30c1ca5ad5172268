/*
 * Walks the text once and carries three things along: the depth, whether the place is inside a
 * string, and how many backslashes stand directly before it. Only brackets, commas and colons
 * outside strings change the layout. Nothing is validated, so broken JSON is laid out as well.
 */
using System.Text;

namespace Brenko.Utility;

/// <summary>Sets compact JSON for people to read.</summary>
public static class JsonHelper
{
    public const string INDENT_STRING = "    ";

    /// <summary>
    /// Breaks the text into indented lines. Texts inside it and blanks that it already has stay as they are.
    /// </summary>
    public static string FormatJson(string json)
    {
        var builder = new StringBuilder(json.Length * 2);
        var indent = 0;
        var backslashes = 0;
        var inString = false;
        foreach (char c in json)
        {
            // An even run of backslashes escapes only itself, so the quote counts: after \" the
            // string goes on, after \\" it has ended. A closing quote clears the flag first and is
            // then appended by the default case.
            if (c == '"' && backslashes % 2 == 0)
                inString = !inString;
            backslashes = c == '\\' ? backslashes + 1 : 0;

            if (inString)
            {
                builder.Append(c);
                continue;
            }

            switch (c)
            {
                case '{' or '[':
                    builder.Append(c).AppendLine().Indent(++indent);
                    break;
                case '}' or ']':
                    builder.AppendLine().Indent(--indent).Append(c);
                    break;
                case ',':
                    builder.Append(c).AppendLine().Indent(indent);
                    break;
                case ':':
                    builder.Append(": ");
                    break;
                default:
                    builder.Append(c);
                    break;
            }
        }

        return builder.ToString();
    }

    /// <summary>
    /// A count below zero, which surplus closing brackets lead to, adds nothing.
    /// </summary>
    public static StringBuilder Indent(this StringBuilder builder, int count)
    {
        for (var i = 0; i < count; i++)
            builder.Append(INDENT_STRING);
        return builder;
    }
}
