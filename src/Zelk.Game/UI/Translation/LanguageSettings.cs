/*
 * Finds the entry of a language by a walk through the array: the first match wins, and null means
 * there is none.
 */
namespace Zelk.UI;

/// <summary>What is known of each language.</summary>
[StoredType("LanguageSettings")]
public class LanguageSettings : DataAsset
{
    public LanguageInfo[] languageInfos = [];

    public LanguageInfo? GetLanguageInfo(SupportedLanguage language)
    {
        foreach (var info in languageInfos)
        {
            if (info.supportedLanguage == language)
                return info;
        }

        return null;
    }
}
