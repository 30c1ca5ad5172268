/*
 * Keeps formatted strings for one or two whole numbers, so that a number seen before needs no new
 * formatting. Both FormattedWithInt overloads read the text, search the list, and on a miss format
 * and hand the result to Keep, which appends it and trims from the front. The list is made on
 * first use and emptied when the language or the generation has moved.
 */
namespace Zelk.UI;

/// <summary>Texts with whole numbers in them, kept for those few numbers that a screen shows again and again.</summary>
public partial class TranslationReference
{
    [Stored] private int formattedCacheCount;

    private List<FormattedIntString>? _formattedCache;
    private SupportedLanguage _formattedCacheLanguage = SupportedLanguage.Unknown;

    public sealed class FormattedIntString(int[] paramList, string formattedString)
    {
        public readonly int[] paramList = paramList;
        public readonly string formattedString = formattedString;

        public bool MatchesParamList(int value) => paramList.Length == 1 && paramList[0] == value;

        public bool MatchesParamList(int value1, int value2) =>
            paramList.Length == 2 && paramList[0] == value1 && paramList[1] == value2;
    }

    /// <summary>How many texts are kept. Below 1, none.</summary>
    public int FormattedCacheCount
    {
        get => formattedCacheCount;
        set
        {
            // Set before trimming, because TrimFormattedCache reads the field.
            formattedCacheCount = value;
            if (value < 1)
                _formattedCache = null;
            else
                TrimFormattedCache();
        }
    }

    public string FormattedWithInt(int value)
    {
        // Must come before the search: reading Translation refreshes the lookup, and that clears
        // the cache when the generation has moved.
        var text = Translation;
        if (formattedCacheCount < 1)
            return Format(text, [value]);

        EnsureFormatCacheIsCreatedAndCorrectLanguage();
        for (var i = 0; i < _formattedCache!.Count; i++)
        {
            var entry = _formattedCache[i];
            if (!entry.MatchesParamList(value))
                continue;
            if (formattedCacheCount == 1)
                return entry.formattedString;
            // A hit moves to the end, away from the front where entries are dropped. With room for
            // 2 and 5, 7 kept, asking for 5 gives 7, 5; asking for 9 then drops 7.
            _formattedCache.RemoveAt(i);
            _formattedCache.Add(entry);
            return entry.formattedString;
        }

        return Keep([value], Format(text, [value]));
    }

    public string FormattedWithInt(int value1, int value2)
    {
        var text = Translation;
        if (formattedCacheCount < 1)
            return Format(text, [value1, value2]);

        EnsureFormatCacheIsCreatedAndCorrectLanguage();
        foreach (var entry in _formattedCache!)
        {
            if (entry.MatchesParamList(value1, value2))
                return entry.formattedString;
        }

        return Keep([value1, value2], Format(text, [value1, value2]));
    }

    public void EnsureFormatCacheIsCreatedAndCorrectLanguage()
    {
        _formattedCache ??= [];
        if (Utils.UpdateStruct(ref _formattedCacheLanguage, TranslationSystem.CurrentLanguage))
            _formattedCache.Clear();
    }

    /// <summary>
    /// Needs the list to exist and a count of at least 1; trimming from the front then spares the
    /// entry just added.
    /// </summary>
    private string Keep(int[] paramList, string formatted)
    {
        _formattedCache!.Add(new FormattedIntString(paramList, formatted));
        TrimFormattedCache();
        return formatted;
    }

    private void TrimFormattedCache()
    {
        while (_formattedCache.GetLengthOrZero() > formattedCacheCount)
            _formattedCache!.RemoveAt(0);
    }
}
