/*
 * Decides which language the game shows and keeps the language settings in an order that can be
 * indexed by language number. At initialisation the infos are sorted before anything else here
 * uses them; IsEnabled relies on that, as it takes the language number for a list index. Each
 * update then asks CalculateCurrentLanguage, which puts the player's choice before the device
 * language, and refreshes the list behind EnabledLanguages.
 */
using System.Globalization;

namespace Zelk.UI;

public partial class TranslationSystem
{
    /// <summary>What the device speaks, as far as the game speaks it too; else English.</summary>
    public SupportedLanguage DetectDeviceLanguage(LanguageSettings? languageSettings)
    {
        var language = PlayerServiceManager.Instance?.CurrentLanguage ?? SupportedLanguage.Unknown;
        if (language == SupportedLanguage.Unknown)
            language = GetSupportedLanguageFromSystemLanguage(App.SystemLanguage);
        return languageSettings?.GetLanguageInfo(language) is { enabledInBuild: true } ? language : SupportedLanguage.English;
    }

    public static SupportedLanguage GetSupportedLanguageFromSystemLanguage(CultureInfo systemLanguage) =>
        systemLanguage.TwoLetterISOLanguageName switch
        {
            "zh" => IsSimplified(systemLanguage) ? SupportedLanguage.ChineseSimplified : SupportedLanguage.ChineseTraditional,
            "nl" => SupportedLanguage.Dutch,
            "fr" => SupportedLanguage.French,
            "de" => SupportedLanguage.German,
            "id" => SupportedLanguage.Indonesian,
            "it" => SupportedLanguage.Italian,
            "ja" => SupportedLanguage.Japanese,
            "ko" => SupportedLanguage.Korean,
            "pl" => SupportedLanguage.Polish,
            "pt" => SupportedLanguage.PortugueseBrazil,
            "ru" => SupportedLanguage.Russian,
            "es" => SupportedLanguage.Spanish,
            "tr" => SupportedLanguage.Turkish,
            _ => SupportedLanguage.English,
        };

    public SupportedLanguage CalculateCurrentLanguage()
    {
        // A choice outside the range, such as -1, gives way to the device language. A choice
        // inside it that is not enabled ends in English instead, which is returned without asking
        // whether it is enabled.
        var language = ChosenLanguageIndex is >= 0 and < NumSupportedLanguages ? ChosenLanguageIndex : (int)DeviceLanguage;
        return IsEnabled(language) ? (SupportedLanguage)language : SupportedLanguage.English;
    }

    // Chinese that does not say in which script is taken for the traditional one.
    private static bool IsSimplified(CultureInfo chinese) =>
        chinese.Name.Contains("Hans", StringComparison.Ordinal) || chinese.Name is "zh-CN" or "zh-SG";

    private bool IsEnabled(int language) =>
        Settings?.languageSettings?.languageInfos.GetElementOrDefault(language) is { enabledInBuild: true };

    /// <summary>Afterwards each language stands at its own number.</summary>
    private void EnsureLanguagesAreSorted()
    {
        if (Settings!.languageSettings is not { } settings)
            return;
        var infos = settings.languageInfos.ToList();
        for (var i = 0; i < NumSupportedLanguages; i++)
        {
            var language = (SupportedLanguage)i;
            // This only fills gaps; OrderBy below settles the places. A stored 2, 0 becomes 2, 1,
            // 0 and is then sorted to 0, 1, 2. It needs each language listed at most once, since a
            // second entry would push the later ones on by one.
            if (!infos.Exists(info => info.supportedLanguage == language))
                infos.Insert(Math.Min(i, infos.Count), new LanguageInfo { supportedLanguage = language });
        }

        settings.languageInfos = [.. infos.OrderBy(static info => info.supportedLanguage)];
    }

    /// <summary>Asked each frame, so what is right is left as it is.</summary>
    private void RefreshEnabledLanguages()
    {
        var count = 0;
        foreach (var info in Settings?.languageSettings?.languageInfos ?? [])
        {
            if (!info.enabledInBuild)
                continue;
            // At the first difference the rest is dropped and filled again. With A, C listed and
            // A, B, C enabled, A stays, B meets C, so C goes, and B and C are added.
            if (count < _enabledLanguages.Count && _enabledLanguages[count].supportedLanguage != info.supportedLanguage)
                _enabledLanguages.RemoveRange(count, _enabledLanguages.Count - count);
            if (count == _enabledLanguages.Count)
                _enabledLanguages.Add(info);
            count++;
        }

        // Languages switched off at the end meet no difference above, so they are cut here.
        if (count < _enabledLanguages.Count)
            _enabledLanguages.RemoveRange(count, _enabledLanguages.Count - count);
    }
}
