namespace Zelk.UI;

/// <summary>A key with its text in each language: how people write tables. The names are the IDs that the languages have in their settings.</summary>
public class TranslationRow
{
    public string key = "";
    public string? en;
    public string? fr;
    public string? it;
    public string? de;
    public string? es;
    [Stored("zh-Hans")] public string? simplifiedChinese;
    [Stored("zh-Hant")] public string? traditionalChinese;
    public string? ja;
    public string? ko;
    public string? id;
    [Stored("pt-BR")] public string? brazilianPortuguese;
    public string? tr;
    public string? ru;
    public string? pl;
    public string? nl;

    /// <returns>Null where the text is missing.</returns>
    public string? GetText(SupportedLanguage language) => language switch
    {
        SupportedLanguage.English => en,
        SupportedLanguage.French => fr,
        SupportedLanguage.Italian => it,
        SupportedLanguage.German => de,
        SupportedLanguage.Spanish => es,
        SupportedLanguage.ChineseSimplified => simplifiedChinese,
        SupportedLanguage.ChineseTraditional => traditionalChinese,
        SupportedLanguage.Japanese => ja,
        SupportedLanguage.Korean => ko,
        SupportedLanguage.Indonesian => id,
        SupportedLanguage.PortugueseBrazil => brazilianPortuguese,
        SupportedLanguage.Turkish => tr,
        SupportedLanguage.Russian => ru,
        SupportedLanguage.Polish => pl,
        SupportedLanguage.Dutch => nl,
        _ => null,
    };
}
