namespace ZelkUtility;

/// <summary>Finds words that nobody shall read in what players type for others.</summary>
public static class BadWords
{
    private const string WordList = "banned-google-english";

    private static string[]? _badWords;

    static BadWords() => StaticState.OnReset(static () => _badWords = null);

    /// <summary>Exact letters, anywhere in the text. An empty entry in the list would match every text.</summary>
    public static bool ContainsBadWord(string s)
    {
        _badWords ??= Load();
        if (_badWords == null)
            return false;

        foreach (var word in _badWords)
        {
            if (s.Contains(word, StringComparison.Ordinal))
                return true;
        }

        return false;
    }

    private static string[]? Load() => Resources.LoadText(WordList)?.TrimEnd().Replace(", ", ",").Split(',');
}
