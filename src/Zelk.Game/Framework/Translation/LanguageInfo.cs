/*
 * Describes one language and how languages are ordered.
 */
namespace Zelk.Framework;

public class LanguageInfo
{
    public string? languageName;
    public string? localeID;
    public SupportedLanguage supportedLanguage;
    public string? appStoreLocaleID;
    public bool showInEditor;

    /// <summary>The player can choose it.</summary>
    public bool enabledInBuild;

    /// <summary>
    /// English (0) minus French (1) gives -1, so English comes first.
    /// </summary>
    public static int Sort(LanguageInfo a, LanguageInfo b) => a.supportedLanguage - b.supportedLanguage;
}
