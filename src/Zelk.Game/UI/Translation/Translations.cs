namespace Zelk.UI;

/// <summary>A table of texts: keys, and for each language the texts in the order of the keys.</summary>
[StoredType("Translations")]
public partial class Translations : DataAsset
{
    private const string Untranslated = "Untranslated ";

    public class Language
    {
        public SupportedLanguage supportedLanguage;
        public List<string> strings = [];

        public string GetString(int stringIndex) => strings.GetElementOrDefault(stringIndex) ?? "";
    }

    /// <summary>Sorted into the lists below when the table has been read.</summary>
    public List<TranslationRow> rows = [];
    public List<string> translationKeys = [];

    /// <summary>One for each language, in the order of the languages.</summary>
    public List<Language> languages = [];
    public EditorSpreadsheetEntry editorSpreadsheetEntry = new();

    [NotStored] public bool hasBeenEnabled;
    [NotStored] public bool callOnAfterDeserializeWhenEnabled;

    public int NumTranslations => translationKeys.Count;

    public string? GetTranslationKey(int stringIndex) => translationKeys.GetElementOrDefault(stringIndex);

    public Language? GetLanguage(SupportedLanguage language) => languages.GetElementOrDefault((int)language);

    /// <param name="language">Unknown stands for the language in use.</param>
    /// <returns>Empty when there is no such text.</returns>
    public string GetTranslation(int stringIndex, SupportedLanguage language)
    {
        if (language == SupportedLanguage.Unknown)
            language = TranslationSystem.CurrentLanguage;
        return GetLanguage(language)?.GetString(stringIndex) ?? "";
    }

    /// <summary>False for a text that only holds the place of one.</summary>
    public bool IsTranslated(int stringIndex, SupportedLanguage language)
    {
        var text = GetTranslation(stringIndex, language);
        return text != "" && !text.StartsWith("Untranslated", StringComparison.Ordinal);
    }
}
