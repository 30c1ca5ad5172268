namespace Zelk.UI;

[StoredType("TranslationSystemSettings")]
public class TranslationSystemSettings : DataAsset
{
    public LanguageSettings? languageSettings;

    /// <summary>Of two tables with the same key the first one counts. New keys go into the last one.</summary>
    public Translations[] translations = [];
}
