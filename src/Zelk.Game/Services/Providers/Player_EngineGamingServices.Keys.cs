using System.Security.Cryptography;
using System.Text;

namespace Zelk.Services;

public sealed partial class Player_EngineGamingServices
{
    private const string Prefix = "di3_", PlayersSong = Prefix + "cstm_";
    private const int LongestTitle = 35, MarkLength = 12;

    /// <summary>
    /// The name of a table as the service takes it: small letters, digits and underscores, and a title that is not too long. What
    /// stands behind the title stays whole.
    /// </summary>
    public static string GetSafeLeaderboardKey(string key)
    {
        var name = Normalize(key);
        var start = name.StartsWith(Prefix, StringComparison.Ordinal) ? Prefix.Length : 0;
        var title = FindTitle(name, start);
        if (IsTitleLost(key, name, title))
        {
            name = name.Insert(start, GetMark(key));
            title = new IntRange(start, title.max + MarkLength);
        }
        var behind = name[title.max..];
        if (title.max - title.min <= LongestTitle) return name;
        while (title.max - title.min > LongestTitle && CutLastUnderscore(name, ref title))
        {
        }
        var length = Math.Min(title.max - title.min, LongestTitle);
        return name[..(start + length)] + behind;
    }

    public static void CutUnderscoreAndNumberFromEnd(string text, ref IntRange range)
    {
        var cut = range;
        if (!CutLastUnderscore(text, ref cut) || cut.max + 1 == range.max) return;
        for (var i = cut.max + 1; i < range.max; i++)
            if (!char.IsAsciiDigit(text[i])) return;
        range = cut;
    }

    /// <returns>Whether there was one.</returns>
    public static bool CutLastUnderscore(string text, ref IntRange range)
    {
        var at = text.AsSpan(range.min, range.max - range.min).LastIndexOf('_');
        if (at < 0) return false;
        range = new IntRange(range.min, range.min + at);
        return true;
    }

    private static IntRange FindTitle(string name, int start)
    {
        var title = new IntRange(start, name.Length);
        CutUnderscoreAndNumberFromEnd(name, ref title);
        CutUnderscoreAndNumberFromEnd(name, ref title);
        CutLastUnderscore(name, ref title);
        return title;
    }

    /// <summary>
    /// Titles in other scripts lose their letters, and such songs would share a table. Players' songs never do: their notes stand
    /// in the name.
    /// </summary>
    private static bool IsTitleLost(string key, string name, IntRange title)
    {
        if (name.Length == key.Length || name.StartsWith(PlayersSong, StringComparison.Ordinal)) return false;
        return key.Any(IsOfOtherScript) || !name[title.min..title.max].Any(char.IsAsciiLetterOrDigit);
    }

    /// <summary>Latin letters with accents are left out like signs: what stays still tells the song.</summary>
    private static bool IsOfOtherScript(char c) => char.IsLetter(c) && c is > '\u024F' and not (>= '\u1E00' and <= '\u1EFF');

    private static string GetMark(string key) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(key)))[..MarkLength];

    private static string Normalize(string key) =>
        string.Concat(key.Select(static c => c == ' ' ? '_' : char.IsAsciiLetterUpper(c) ? char.ToLowerInvariant(c) : c)
            .Where(static c => char.IsAsciiLetterLower(c) || char.IsAsciiDigit(c) || c == '_'));
}
