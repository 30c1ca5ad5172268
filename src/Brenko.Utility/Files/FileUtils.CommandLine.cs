using System.Text.RegularExpressions;

namespace Brenko.Utility;

public static partial class FileUtils
{
    [GeneratedRegex("""(?<token>(?<quote>['"]).*?\k<quote>|\S+)""")]
    private static partial Regex CommandLineToken { get; }

    /// <summary>Splits at blanks, except between two quotes of one kind, which are taken off.</summary>
    public static List<string> TokenizeCommandlineString(string commandLine)
    {
        var tokens = new List<string>();
        foreach (Match match in CommandLineToken.Matches(commandLine))
        {
            var quote = match.Groups["quote"];
            tokens.Add(quote.Success ? match.Value.Trim(quote.ValueSpan[0]) : match.Value);
        }

        return tokens;
    }
}
