/*
 * Checks the delivered translations as data: that no language lacks a text, that values and tags
 * agree with the English ones, that texts name buttons as the buttons are labelled, and that the
 * fonts can show it all. The constructor sets up one translation system from the game's settings,
 * and most checks ask it for a key and a language. AllKeys and Values supply the keys and the
 * parts of a text to compare. Two tests build tables or systems of their own to look at
 * placeholders and double keys.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Zelk.Framework;
using Zelk.Scenes;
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
    public void Every_text_is_there_in_every_language_with_its_values_and_signs()
    {
        // Faults are gathered instead of asserted one by one, so that a single run names each text
        // that needs work.
        var faults = new List<string>();
        // The first two choosable keys are left out. The rest may also be in the tables, and
        // Distinct keeps a fault from being listed twice.
        foreach (var key in Strings.ChoosableTranslationKeys[2..].Concat(AllKeys()).Distinct())
        {
            var english = _system.GetTranslationOrEmpty(key, SupportedLanguage.English);
            for (var language = SupportedLanguage.English; language < SupportedLanguage.Count; language++)
            {
                var text = _system.GetTranslationOrEmpty(key, language);
                // A text in another language may put its values in another order, so the sorted
                // lists are compared: "{0} of {1}" agrees with "{1}: {0}".
                if (text == "" || text.StartsWith("Untranslated") || !Values(text).SequenceEqual(Values(english)))
                    faults.Add($"{key} {language}: '{text}'");
            }
        }

        Assert.Empty(faults);
    }

    [Theory]
    [InlineData("en-GB", SupportedLanguage.English, ">11.04</mspace></size>%")]
    [InlineData("de-DE", SupportedLanguage.German, ">11,04</mspace></size> %")]
    [InlineData("tr-TR", SupportedLanguage.Turkish, "%<size=180%><mspace=0.7em>11,04<")]
    public void The_share_of_points_is_written_as_the_players_country_does(string country, SupportedLanguage language, string expected)
    {
        App.PlayerCulture = new CultureInfo(country);
        var numbers = new SceneObject("Numbers").Add<TrackResultNumbers>();
        numbers.percentageText = UiBuilder.Canvas().Box("Share", 100f, 20f).Label("Results_Accuracy", 12f);
        // French is shown first with the same values. The text must be written anew when the
        // language changes, even though the numbers stay as they were.
        foreach (var shown in new[] { SupportedLanguage.French, language })
        {
            TranslationSystem.ChosenLanguageIndex = (int)shown;
            // Makes the chosen language the current one before the values are written.
            _system.UpdateInitialised();
            numbers.SetValues(new TrackResultNumbers.Values(1, 1, 11.04m, Alive: true));
        }
        // The sign's place comes from the language and the decimal mark from the culture: Turkish
        // has the percent sign in front, German has it behind a space.
        Assert.Contains(expected, numbers.percentageText.TextToAppend);
    }

    [Theory]
    [InlineData("Timing_StepFolder", "Timing_Audio", "Own_MusicFolder")]
    [InlineData("Timing_StepMusic", "Timing_Audio")]
    [InlineData("Timing_StepTempo", "Timing_Tap", "Timing_UseTap")]
    [InlineData("Timing_StepFirstBeat", "EditorMode_NoteEditor")]
    [InlineData("Settings_PerfectPlus_Tip", "AccuracyPerfectPlus", "AccuracyPerfect")]
    [InlineData("Results_AfterFailure", "TabTitle_TrackListTab_BestPlays")]
    [InlineData("Results_FarOffLate", "Settings_Delays")]
    [InlineData("Results_FarOffEarly", "Settings_Delays")]
    [InlineData("Tutor_Failed", "Settings_NoFail")]
    [InlineData("Tut_Tutorial_Normal", "DifficultyNormal")]
    [InlineData("Tut_Tutorial_Hard", "DifficultyHard")]
    public void What_a_text_calls_a_button_is_written_on_it(string key, params string[] buttons)
    {
        // The test runs through the languages because a label can be changed in one of them alone.
        // The match is exact in upper and lower case.
        for (var language = SupportedLanguage.English; language < SupportedLanguage.Count; language++)
            foreach (var button in buttons)
                Assert.Contains(_system.GetTranslationOrEmpty(button, language), _system.GetTranslationOrEmpty(key, language));
    }

    [Fact]
    public void A_row_names_the_language_of_each_text_and_what_it_lacks_has_its_placeholder()
    {
        foreach (var language in _system.EnabledLanguages)
        {
            var table = DataAsset.Create<Translations>();
            // The row has a text for a single language, under its locale, so that each other
            // language is a gap.
            ObjectJson.Overwrite($$"""{ "rows": [{ "key": "Hello", "{{language.localeID}}": "Hey!" }] }""", table);
            Assert.Equal("Hey!", table.GetTranslation(0, language.supportedLanguage));
            // The next language, with the last one going round to the first, so the number stays
            // in range.
            var other = (SupportedLanguage)(((int)language.supportedLanguage + 1) % TranslationSystem.NumSupportedLanguages);
            Assert.Equal($"Untranslated {other} Hello", table.GetTranslation(0, other));
            // The locale of a language has to lead back to that same language when the system
            // reports it.
            Assert.Equal(language.supportedLanguage, TranslationSystem.GetSupportedLanguageFromSystemLanguage(new CultureInfo(language.localeID!)));
        }
    }

    [Fact]
    public void The_fonts_of_the_game_have_every_letter_of_every_text()
    {
        var font = ContentStore.Load<FontAsset>("fonts", "Main")!;
        // The fallbacks are laid beside the main font in one list; each is then asked for its own
        // characters.
        var fonts = new[] { font }.Concat(font.FallbackFontAssets).ToArray();
        var missing = Enumerable.Range(0, TranslationSystem.NumSupportedLanguages)
            .SelectMany(l => AllKeys().Select(k => _system.GetTranslationOrEmpty(k, (SupportedLanguage)l)).Append(_system.EnabledLanguages[l].languageName!))
            .SelectMany(t => t.EnumerateRunes()).Distinct()
            // Lines end with something that is no letter.
            .Where(r => !Rune.IsControl(r) && !fonts.Any(f => f.FindCharacter(r.Value, searchFallbacks: false) != null));
        // Comparing with an empty text makes the failure message show the missing letters
        // themselves.
        Assert.Equal("", string.Concat(missing));
    }

    [Fact]
    public void A_text_that_is_there_twice_is_told()
    {
        var told = new List<string>();
        // Kept in a variable so that the same delegate can be taken off again; the event is static
        // and outlives the test.
        Action<LogLevel, string> collect = (_, text) => told.Add(text);
        Log.Written += collect;
        var settings = GameLook.SettingsOf<TranslationSystemSettings>("TranslationSystem");
        new TranslationSystem().InitSettings(settings);
        // The delivered tables must load without a word, otherwise the single message below would
        // prove nothing.
        Assert.Empty(told);

        // Adds the key to the last table in small letters. It still counts as the "PlaySong" that
        // is there already, so upper and lower case make no second key.
        settings.translations[^1].GetTranslationIndex("playsong", true);
        new TranslationSystem().InitSettings(settings);
        Log.Written -= collect;
        Assert.Contains("playsong", Assert.Single(told));
    }

    /// <summary>
    /// Walks the system's keys by index, anew each time it is enumerated.
    /// </summary>
    private IEnumerable<string> AllKeys() => Enumerable.Range(0, _system.NumTranslations).Select(i => _system.GetTranslationKey(i)!);

    private static IEnumerable<string> Values(string text) => ValueOrSign().Matches(text).Select(m => m.Value).Order();

    /// <summary>
    /// Matches numbered values with their format and whole tags: "{0:N1} &lt;b&gt;x&lt;/b&gt;"
    /// gives {0:N1}, &lt;b&gt; and &lt;/b&gt;. Braces that don't start with a digit are passed
    /// over.
    /// </summary>
    [GeneratedRegex(@"\{\d+[^}]*\}|<[^>]+>")]
    private static partial Regex ValueOrSign();
}
