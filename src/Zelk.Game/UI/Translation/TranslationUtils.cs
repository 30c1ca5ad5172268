namespace Zelk.UI;

public static class TranslationUtils
{
    /// <summary>The text of a key; anything that is no key stays as it is.</summary>
    public static string? TranslationOrThis(this string? key)
    {
        var lookup = TranslationSystem.Instance?.GetTranslationLookup(key, false) ?? TranslationLookup.Invalid;
        return lookup.IsValid ? TranslationSystem.Instance!.GetTranslation(lookup, SupportedLanguage.Unknown) : key;
    }

    public static string TranslationOrEmpty(this string? key) => TranslationSystem.Instance?.GetTranslationOrEmpty(key) ?? "";

    /// <summary>In English every known text is; elsewhere, one that is not simply the English one.</summary>
    public static bool IsTranslated(this TranslationReference? reference)
    {
        if (reference == null || TranslationSystem.Instance == null || !reference.TranslationLookup.IsValid)
            return false;
        return TranslationSystem.CurrentLanguage == SupportedLanguage.English
            || reference.Translation != reference.GetTranslationForLanguage(SupportedLanguage.English);
    }
}
