namespace Zelk.UI;

/// <summary>
/// Chinese, Japanese and Korean share characters, but do not write them alike: the fallback with the shapes of the player's
/// language comes before the one for all.
/// </summary>
public sealed partial class FontAssetSystem
{
    private SupportedLanguage _language = SupportedLanguage.Unknown;
    private FontAsset? _languageFont;

    private void UpdateLanguageFont()
    {
        if (!Utils.UpdateStruct(ref _language, TranslationSystem.CurrentLanguage))
            return;
        FontAsset? wanted = null;
        foreach (var known in Settings?.languageFonts ?? [])
        {
            if (known.language == _language)
                wanted = known.font.Alive();
        }

        PreferFallback(wanted);
    }

    private void PreferFallback(FontAsset? wanted)
    {
        if (wanted == _languageFont)
            return;
        foreach (var font in Fonts.Values)
        {
            if (font.font.Alive()?.FallbackFontAssets is not { } fallbacks)
                continue;
            // Several names may stand for one font.
            fallbacks.RemoveAll(f => f == _languageFont || f == wanted);
            if (wanted != null)
                fallbacks.Insert(0, wanted);
        }

        _languageFont = wanted;
        AddTextFont(wanted);
        // All texts are laid out again, whichever font tells them.
        _defaultFont?.font.Alive()?.TellChanged();
    }
}
