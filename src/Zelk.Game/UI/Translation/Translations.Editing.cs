/*
 * Edits the keys of a table and brings it into order after loading. Position i in translationKeys
 * belongs to position i in the strings of each language, so adding, removing and filling work on
 * all these lists together. Loading ends in PutInOrder, at once if the table has been enabled
 * before and otherwise from OnEnable. Adding or removing a key moves the generation, so that
 * lookups holding old positions are made anew.
 */
namespace Zelk.UI;

/// <summary>Keys that come and go. Every change moves the generation, so that nobody keeps an old text.</summary>
public partial class Translations : IStoredCallbacks
{
    /// <returns>The place of the key, letter by letter the same; -1 when it is missing and stays so.</returns>
    public int GetTranslationIndex(string? key, bool createIfNotThere)
    {
        if (key.IsNullOrEmpty())
            return -1;
        var index = translationKeys.IndexOf(key);
        if (index >= 0 || !createIfNotThere)
            return index;

        TranslationSystem.IncreaseGenerationId();
        translationKeys.Add(key);
        foreach (var language in languages)
            language.strings.Add(PlaceholderFor(language.supportedLanguage, key));
        SetDirtyEditor();
        return translationKeys.Count - 1;
    }

    public void RemoveTranslationKey(int index)
    {
        // As uint, -1 becomes 4294967295, so one comparison refuses negative indexes as well.
        if ((uint)index >= (uint)translationKeys.Count)
            return;
        TranslationSystem.IncreaseGenerationId();
        translationKeys.RemoveAt(index);
        foreach (var language in languages)
        {
            if (index < language.strings.Count)
                language.strings.RemoveAt(index);
        }

        SetDirtyEditor();
    }

    /// <summary>Removes it as often as it is there.</summary>
    public void RemoveTranslationKey(string key)
    {
        for (var index = translationKeys.IndexOf(key); index >= 0; index = translationKeys.IndexOf(key))
            RemoveTranslationKey(index);
    }

    public void SetDirtyEditor() => TranslationSystem.IncreaseGenerationId();

    void IStoredCallbacks.OnBeforeSerialize()
    {
    }

    void IStoredCallbacks.OnAfterDeserialize()
    {
        if (hasBeenEnabled)
            PutInOrder();
        else
            callOnAfterDeserializeWhenEnabled = true;
    }

    protected override void OnEnable()
    {
        hasBeenEnabled = true;
        if (!callOnAfterDeserializeWhenEnabled)
            return;
        callOnAfterDeserializeWhenEnabled = false;
        PutInOrder();
    }

    private static string PlaceholderFor(SupportedLanguage language, string key) => $"{Untranslated}{language} {key}";

    private void PutInOrder()
    {
        // Has to come first: TakeRows fills only languages that exist. The other way round, a
        // missing language would be made with placeholders for the new keys, and its texts in the
        // rows would be lost.
        SortLanguages();
        TakeRows();
    }

    private void TakeRows()
    {
        translationKeys.AddRange(rows.ConvertAll(static row => row.key));
        // Only a null text gets a placeholder; an empty one is kept.
        foreach (var language in languages)
            language.strings.AddRange(rows.ConvertAll(row => row.GetText(language.supportedLanguage) ?? PlaceholderFor(language.supportedLanguage, row.key)));
        // Emptied so that another pass does not add the same keys again.
        rows = [];
    }

    /// <summary>Puts the languages in their order and fills those that are missing with placeholders.</summary>
    private void SortLanguages()
    {
        var sorted = new List<Language>();
        var changed = false;
        for (var i = 0; i < TranslationSystem.NumSupportedLanguages; i++)
        {
            var language = (SupportedLanguage)i;
            var found = languages.FindLastIndex(l => l.supportedLanguage == language);
            // A missing language gives -1 and a displaced or doubled one another index, so each
            // counts as a change. With 0, 2, 1 stored, language 1 is found at 2, and the list is
            // rebuilt as 0, 1, 2.
            changed |= found != i;
            sorted.Add(found >= 0 ? languages[found] : MakePlaceholders(language));
        }

        if (!changed)
            return;
        languages = sorted;
        TranslationSystem.IncreaseGenerationId();
    }

    private Language MakePlaceholders(SupportedLanguage language)
    {
        var made = new Language { supportedLanguage = language };
        foreach (var key in translationKeys)
            made.strings.Add(PlaceholderFor(language, key));
        return made;
    }
}
