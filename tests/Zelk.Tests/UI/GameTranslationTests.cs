using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Zelk.Framework;
using Zelk.UI;

namespace Zelk.Tests.UI;

/// <summary>The texts that are delivered with the game.</summary>
public partial class GameTranslationTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly TranslationSystem _system = new();

    public GameTranslationTests() => _system.InitSettings(GameLook.SettingsOf<TranslationSystemSettings>("TranslationSystem"));

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Every_text_is_there_in_every_language_with_its_values()
    {
        var faults = new List<string>();
        foreach (var key in Strings.ChoosableTranslationKeys[2..].Concat(AllKeys()).Distinct())
        {
            var english = _system.GetTranslationOrEmpty(key, SupportedLanguage.English);
            for (var language = SupportedLanguage.English; language < SupportedLanguage.Count; language++)
            {
                var text = _system.GetTranslationOrEmpty(key, language);
                if (text == "" || text.StartsWith("Untranslated") || !Values(text).SequenceEqual(Values(english)))
                    faults.Add($"{key} {language}: '{text}'");
            }
        }

        Assert.Empty(faults);
    }

    [Fact]
    public void A_row_names_the_language_of_each_text_and_what_it_lacks_has_its_placeholder()
    {
        foreach (var language in _system.EnabledLanguages)
        {
            var table = DataAsset.Create<Translations>();
            ObjectJson.Overwrite($$"""{ "rows": [{ "key": "Hello", "{{language.localeID}}": "Hey!" }] }""", table);
            Assert.Equal("Hey!", table.GetTranslation(0, language.supportedLanguage));
            var other = (SupportedLanguage)(((int)language.supportedLanguage + 1) % TranslationSystem.NumSupportedLanguages);
            Assert.Equal($"Untranslated {other} Hello", table.GetTranslation(0, other));
            Assert.Equal(language.supportedLanguage, TranslationSystem.GetSupportedLanguageFromSystemLanguage(new CultureInfo(language.localeID!)));
        }
    }

    [Fact]
    public void The_fonts_of_the_game_have_every_letter_of_every_text()
    {
        var font = ContentStore.Load<FontAsset>("fonts", "Main")!;
        var fonts = new[] { font }.Concat(font.FallbackFontAssets).ToArray();
        var missing = Enumerable.Range(0, TranslationSystem.NumSupportedLanguages)
            .SelectMany(l => AllKeys().Select(k => _system.GetTranslationOrEmpty(k, (SupportedLanguage)l)).Append(_system.EnabledLanguages[l].languageName!))
            .SelectMany(t => t.EnumerateRunes()).Distinct()
            // Lines end with something that is no letter.
            .Where(r => !Rune.IsControl(r) && !fonts.Any(f => f.FindCharacter(r.Value, searchFallbacks: false) != null));
        Assert.Equal("", string.Concat(missing));
    }

    [Fact]
    public void A_text_that_is_there_twice_is_told()
    {
        var told = new List<string>();
        Action<LogLevel, string> collect = (_, text) => told.Add(text);
        Log.Written += collect;
        var settings = GameLook.SettingsOf<TranslationSystemSettings>("TranslationSystem");
        new TranslationSystem().InitSettings(settings);
        Assert.Empty(told);

        settings.translations[^1].GetTranslationIndex("playsong", true);
        new TranslationSystem().InitSettings(settings);
        Log.Written -= collect;
        Assert.Contains("playsong", Assert.Single(told));
    }

    private IEnumerable<string> AllKeys() => Enumerable.Range(0, _system.NumTranslations).Select(i => _system.GetTranslationKey(i)!);

    private static IEnumerable<string> Values(string text) => Placeholder().Matches(text).Select(m => m.Value).Order();

    [GeneratedRegex(@"\{\d+[^}]*\}")]
    private static partial Regex Placeholder();
}
