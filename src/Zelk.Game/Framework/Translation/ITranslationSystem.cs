namespace Zelk.Framework;

public interface ITranslationSystem
{
    /// <summary>Those that the player can choose.</summary>
    List<LanguageInfo> EnabledLanguages { get; }

    /// <param name="allowCreation">Notes an unknown key for its author instead of remembering it as unknown.</param>
    TranslationLookup GetTranslationLookup(string? key, bool allowCreation);

    /// <param name="supportedLanguage">Unknown stands for the language in use.</param>
    string? GetTranslation(TranslationLookup translationLookup, SupportedLanguage supportedLanguage);
}
