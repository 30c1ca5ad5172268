/*
 * Checks which tutorial message is told at which place, and that it is told only once. The
 * constructor sets up an offline player, a small English translation table, build settings that
 * point to an initially unfilled message list, and the dialog. Tests then fill that list through
 * Add and ask through Tells, which shows the next unseen message for a place and looks at the
 * dialog. What has been seen is kept in the player's settings, so the order of calls within a test
 * matters.
 */
using Zelk.Services;
using Zelk.States;
using Zelk.UI;
using Zelk.XR;

namespace Zelk.Tests.Gameplay;

public sealed class TutorialMessagesTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly PlayerServiceManager _manager = new();
    private readonly GameState _menu = new SceneObject("Menu").Add<GameState>();
    private readonly TutorialMessages _all = DataAsset.Create<TutorialMessages>();

    public TutorialMessagesTests()
    {
        _manager.InitServices([typeof(Player_Offline)]);
        var texts = DataAsset.Create<Translations>();
        // Texts belong to keys by position, so both lists must keep the same order and length.
        // "Hello" has a second key ending in "_XRAlt"; "More" has none.
        ObjectJson.Overwrite(ObjectJson.ToJson(new Translations
        {
            translationKeys = ["Hello", "Hello_XRAlt", "More", "Done"],
            languages =
            [
                new()
                {
                    supportedLanguage = SupportedLanguage.English, strings = ["Hello", "Hello there", "More", "Done"],
                },
            ],
        }), texts);
        new TranslationSystem().InitSettings(new TranslationSystemSettings
        {
            languageSettings = new LanguageSettings
            {
                languageInfos = [new() { supportedLanguage = SupportedLanguage.English, enabledInBuild = true }],
            },
            translations = [texts],
        });

        var build = new SceneObject("build settings").Add<BuildSettingsAsset>();
        build.tutorialMessages = _all;
        BuildSettingsAsset.SetInstance(build);
        TutorialMessages.InitTutorials();
        ModalMessageDialog.AssignInstance(new SceneObject("dialog", typeof(RectTransform), typeof(ModalMessageDialog)).Get<ModalMessageDialog>()!);
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Each_is_told_once_wherever_it_could_be()
    {
        // One tutorial with two places: telling it in the side panel also uses it up for the menu,
        // because its id 1 is what gets remembered.
        Add(1, ["Hello"], "Menu", "SidePanel");
        Assert.True(Tells("SidePanel", "Hello"));
        Assert.False(Tells("SidePanel"));
        Assert.Null(TutorialMessages.GetUnseenMessageForGameState(_menu));
        Assert.Equal([1], PlayerSettingsData.Instance!.SeenTutorials!.Value!);
    }

    [Fact]
    public void One_without_a_text_in_the_players_language_is_passed_over()
    {
        // "Unknown" is not among the translation keys. One such text rules out the whole tutorial,
        // although its first message could be shown, and the next one takes its turn.
        Add(1, ["Hello", "Unknown"], "Menu");
        Add(2, ["More"], "Menu");
        Assert.True(Tells("Menu", "More"));
    }

    [Fact]
    public void Some_wait_until_the_player_has_done_enough()
    {
        Add(1, ["Hello"], "Menu").entryPoints![0].requirements =
            [new() { value = new IntValueReference("Stat.GamesStarted"), requiredNumber = 2 }];
        // Being held back does not count as seen, so the same tutorial is told once the stat
        // reaches the required 2.
        Assert.False(Tells("Menu"));
        PlayerStatsStore.Instance!.GamesStarted.SetValue(2);
        Assert.True(Tells("Menu", "Hello"));
    }

    [Fact]
    public void A_headset_may_have_a_text_of_its_own()
    {
        Wearing.Headset();
        // With a headset on, "Hello" is told by its "_XRAlt" text, while "More" falls back to its
        // usual one.
        Add(1, ["Hello"], "Menu");
        Add(2, ["More"], "Menu");
        Assert.True(Tells("Menu", "Hello there"));
        Assert.True(Tells("Menu", "More"));
    }

    [Fact]
    public void What_the_game_tells_is_translated()
    {
        // The game's own texts and tutorials replace the small set from the constructor. Each
        // tutorial is asked for at its first place, in list order, and what was told before no
        // longer stands in its way.
        new TranslationSystem().InitSettings(GameLook.SettingsOf<TranslationSystemSettings>("TranslationSystem"));
        _all.messages = ContentStore.Load<TutorialMessages>("tuning", "TutorialMessages")!.messages;
        Assert.NotEmpty(_all.messages);
        foreach (var tutorial in _all.messages.ToArray())
            Assert.True(Tells(tutorial.entryPoints![0].name!, tutorial.messages[0].message!.Translation));
    }

    private TutorialMessage Add(int id, string[] texts, params string[] places)
    {
        var tutorial = new TutorialMessage
        {
            id = id,
            messages = [.. texts.Select(static text =>
                new TutorialMessage.Message { message = new(text), confirm = new("Done") })],
            entryPoints = [.. places.Select(static place => new TutorialMessage.EntryPoint { name = place })],
        };
        _all.messages.Add(tutorial);
        _all.changeCount++;
        return tutorial;
    }

    /// <summary>
    /// True only if a message was shown and the dialog no longer takes the text for a new one,
    /// which means it already has it. When nothing is shown, the dialog is not asked.
    /// </summary>
    private static bool Tells(string place, string text = "") =>
        TutorialMessages.ShowTutorial(TutorialMessages.GetNextUnseenMessagesForConditionName(place)) &&
        !ModalMessageDialog.Instance!.IsNewValidMessage(text);
}
