/*
 * Checks the translation system from key lookup to the text on screen. The constructor loads two
 * small tables and puts the system's update in the earliest frame phase, so a language chosen in a
 * test takes effect in the next Step, before the texts of that frame are written. MakeTable and
 * AddText supply the tables and the translated texts; lookups and references can also be tested
 * without a canvas.
 */
using Zelk.Framework;
using Zelk.UI;
using static Zelk.Framework.SupportedLanguage;

namespace Zelk.Tests.UI;

public class TranslationTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly TranslationSystem _system = new();
    private readonly Translations _texts = MakeTable(
        ("PlaySong", "Play", "Jouer"), ("LevelUp", "Level {0}", "Niveau {0}"), ("UI_Yes", "Yes", "Yes"),
        ("TimeFormat_Days", "{0}d {1}h", ""), ("TimeFormat_Hours", "{0}h {1}m", ""), ("TimeFormat_Minutes", "{0}m {1}s", ""),
        ("Wait", "Wait {0}", "Attends {0}"));
    /// <summary>
    /// Repeats a key of the first table in other letters; its "Never" must not be found, because
    /// the first table wins.
    /// </summary>
    private readonly Translations _more = MakeTable(("playsong", "Never", "Jamais"), ("Extra", "More", "Plus"));

    public TranslationTests()
    {
        FrameLoop.Add(FramePhase.Earliest, _system.UpdateInitialised);
        TranslationSystem.ChosenLanguageIndex = (int)English;
        _system.InitSettings(new TranslationSystemSettings
        {
            languageSettings = new LanguageSettings { languageInfos = [Info(French), Info(English)] },
            translations = [_texts, _more],
        });
    }

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData("PlaySong", "Play")]
    [InlineData("playsong", "Play")]
    [InlineData("PLAYSONG", "Play")]
    [InlineData("Extra", "More")]
    [InlineData("nothing", "")]
    [InlineData(null, "")]
    public void A_key_is_found_in_any_spelling_and_in_the_first_table_that_has_it(string? key, string expected)
    {
        Assert.Equal(expected, _system.GetTranslationOrEmpty(key));
        // The second call must give what the first gave, also for a key that was not found.
        Assert.Equal(expected, _system.GetTranslationOrEmpty(key));
    }

    [Fact]
    public void Keys_are_found_whatever_country_the_player_lives_in()
    {
        using var culture = new CultureScope("tr-TR");
        Assert.Equal("Yes", _system.GetTranslationOrEmpty("UI_YES"));
    }

    [Fact]
    public void Another_language_changes_every_text_in_the_next_frame()
    {
        var canvas = UiBuilder.Canvas();
        var texts = Enumerable.Range(0, 5).Select(i => AddText(canvas, i % 2 == 0 ? "PlaySong" : "LevelUp")).ToList();
        foreach (var text in texts) text.SetIntParam(7);
        _host.Step();
        Assert.Equal("Play Level 7 Play Level 7 Play", Shown(texts));

        // Only English and French are enabled, so one step on from English is French.
        _system.CycleLanguage();
        _host.Step();
        Assert.Equal("Jouer Niveau 7 Jouer Niveau 7 Jouer", Shown(texts));
    }

    [Fact]
    public void A_missing_text_shows_its_placeholder_at_once()
    {
        var text = AddText(UiBuilder.Canvas(), "");
        text.SceneObject.SetActive(false);
        var reference = new TranslationReference("Brand_New", allowCreation: true);
        // The reference is empty until a frame has passed; the placeholder, built from the current
        // language and the key, is there after the Step.
        Assert.Equal("", reference.Translation);
        _host.Step();
        Assert.Equal("Untranslated English Brand_New", reference.Translation);
        text.SceneObject.SetActive(true);
        text.SetTranslation(reference);
        _host.Step();
        Assert.Equal("Untranslated English Brand_New", text.TextComponent!.Text);
        // The created key does not count as translated in French.
        Assert.False(_more.IsTranslated(_more.GetTranslationIndex("Brand_New", false), French));
    }

    [Fact]
    public void A_text_is_written_once_a_frame_and_only_when_it_is_another_one()
    {
        var text = AddText(UiBuilder.Canvas(), "LevelUp");
        text.SetIntParam(1);
        // The texts have to settle first, so that the count taken next holds no leftover work.
        _host.Step(2);
        var built = CanvasUpdates.MeshesBuilt;
        text.IntParam1 = 2;
        // The parameter is back at 1 before the frame is drawn, so the text is unchanged and no
        // mesh may be built.
        text.IntParam1 = 1;
        _host.Step();
        Assert.Equal(built, CanvasUpdates.MeshesBuilt);

        // No table has this key, so the string itself is shown; PlaySong below is a key and is
        // translated.
        text.SetTranslationKeyOrString("Help!");
        _host.Step();
        Assert.Equal("Help!", text.TextComponent!.Text);
        text.SetTranslationKeyOrString("PlaySong");
        _host.Step();
        Assert.Equal("Play", text.TextComponent.Text);
    }

    [Fact]
    public void A_text_that_no_table_has_is_told_whenever_it_is_set()
    {
        var text = AddText(UiBuilder.Canvas(), "LevelUp");
        Assert.Empty(_host.Errors);
        text.SetTranslationKey("Nowhere");
        // The error arrives inside the setter, without a Step.
        Assert.Contains("Nowhere", Assert.Single(_host.Errors));
        _host.ExpectErrors();
    }

    [Theory]
    [InlineData(90_061, "1d 1h")]
    [InlineData(3_725, "1h 2m")]
    [InlineData(-125, "-2m 5s")]
    public void Lengths_of_time_show_their_two_largest_units(int seconds, string expected)
    {
        // 90061 seconds are 1d 1h 1m 1s, and what follows the second unit is dropped. A negative
        // span carries its sign once, in front: -125 becomes -2m 5s.
        Assert.Equal(expected, Strings.GetFormattedTimeSpan(TimeSpan.FromSeconds(seconds)));
        var text = AddText(UiBuilder.Canvas(), "Wait");
        (text.ParameterType, text.IntParam1) = (TranslatedText.ParamType.TimeSpanSeconds, seconds);
        _host.Step();
        Assert.Equal($"Wait {expected}", text.TextComponent!.Text);
    }

    [Fact]
    public void Few_texts_with_numbers_are_kept_the_last_used_longest()
    {
        var reference = new TranslationReference("LevelUp") { FormattedCacheCount = 2 };
        var (one, two) = (reference.FormattedWithInt(1), reference.FormattedWithInt(2));
        // Same compares identity, since equal text would not show whether the string was cached.
        // This call also makes 1 the latest used, so 3 pushes out 2 from a cache of two.
        Assert.Same(one, reference.FormattedWithInt(1));
        _ = reference.FormattedWithInt(3);
        Assert.Same(one, reference.FormattedWithInt(1));
        Assert.NotSame(two, reference.FormattedWithInt(2));

        TranslationSystem.ChosenLanguageIndex = (int)French;
        _host.Step();
        // A change of language must drop the cached strings, or this would still be "Level 1".
        Assert.Equal("Niveau 1", reference.FormattedWithInt(1));
    }

    [Fact]
    public void The_shared_empty_reference_never_gets_a_key()
    {
        TranslationReference? reference = TranslationReference.Empty;
        // The result tells whether the reference changed, not whether the key was found: an
        // unknown key gives false on the empty reference but true once UI_Yes has been set.
        Assert.False(TranslationReference.SetTranslationOrEmpty(ref reference, "unknown"));
        Assert.True(TranslationReference.SetTranslationOrEmpty(ref reference, "UI_Yes"));
        Assert.NotSame(TranslationReference.Empty, reference);
        Assert.True(TranslationReference.SetTranslationOrEmpty(ref reference, "unknown"));
        Assert.Equal("", reference!.Key);
    }

    /// <summary>
    /// Chinese without a region falls to Traditional, Portuguese of any listed region to the
    /// Brazilian one, and a language the game lacks to English.
    /// </summary>
    [Theory]
    [InlineData("zh", ChineseTraditional)]
    [InlineData("zh-CN", ChineseSimplified)]
    [InlineData("zh-Hans-SG", ChineseSimplified)]
    [InlineData("pt-PT", PortugueseBrazil)]
    [InlineData("sv-SE", English)]
    public void The_system_speaks_one_of_the_games_languages(string culture, SupportedLanguage expected) =>
        Assert.Equal(expected, TranslationSystem.GetSupportedLanguageFromSystemLanguage(new System.Globalization.CultureInfo(culture)));

    [Fact]
    public void A_language_that_is_not_ready_is_never_used()
    {
        // Two entries were passed in, so the system itself must have filled the list up to one per
        // supported language. The added ones are not enabled, which is why choosing Polish leaves
        // English in use.
        Assert.Equal(TranslationSystem.NumSupportedLanguages, _system.GetLanguageSettings()!.languageInfos.Length);
        Assert.Equal([English, French], _system.EnabledLanguages.Select(static l => l.supportedLanguage));
        TranslationSystem.ChosenLanguageIndex = (int)Polish;
        _host.Step();
        Assert.Equal(English, TranslationSystem.CurrentLanguage);
    }

    private static string Shown(List<TranslatedText> texts) => string.Join(" ", texts.Select(static t => t.TextComponent!.Text));

    private static TranslatedText AddText(Canvas canvas, string key)
    {
        var text = canvas.Add<SdfUiText>("text", 0f, 0f, 100f, 30f).SceneObject.Add<TranslatedText>();
        text.Translation = key;
        return text;
    }

    private static LanguageInfo Info(SupportedLanguage language) => new() { supportedLanguage = language, enabledInBuild = true };

    /// <summary>
    /// Fills the asset through JSON, as a round trip of the serialised fields. French comes first
    /// in each table, so strings must be matched by supportedLanguage and not by position.
    /// </summary>
    private static Translations MakeTable(params (string Key, string English, string French)[] rows)
    {
        var table = DataAsset.Create<Translations>();
        ObjectJson.Overwrite(ObjectJson.ToJson(new Translations
        {
            translationKeys = [.. rows.Select(static r => r.Key)],
            languages =
            [
                new() { supportedLanguage = French, strings = [.. rows.Select(static r => r.French)] },
                new() { supportedLanguage = English, strings = [.. rows.Select(static r => r.English)] },
            ],
        }), table);
        return table;
    }
}
