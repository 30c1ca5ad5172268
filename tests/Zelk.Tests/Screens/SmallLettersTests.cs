/*
 * Brings up menus, songs, results and notices in three window sizes and lets ReadText measure
 * their texts in each language, with usual and with larger letters. Check holds the rules: no text
 * too small, none outside the window, none that shrinks when larger letters are asked for. Notices
 * are given to it as an action, because they have to be written anew for each language.
 */
using Zelk.Chart;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;
using DifficultyType = Zelk.Chart.TrackData.DifficultyType;

namespace Zelk.Tests.Screens;

/// <summary>Where words have the least room, a player can read them in every language.</summary>
public sealed class SmallLettersTests
{
    private static readonly TranslationReference[] Notices =
    [
        Strings.FileUpToDate, Strings.FileCorrupted, Strings.TrackEditor_NotPlayable, Strings.TrackEditor_NotSaved, Strings.Packs_NotFetched,
    ];

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(800, 600)]
    [InlineData(720, 1280)]
    public void No_letters_are_too_small_in_the_first_menu_notices_own_songs_and_kinds_of_notes(int width, int height)
    {
        using var game = new WholeGame(new Int2(width, height));
        game.Settle();
        // Buttons are looked at once, in the language the game starts with; the texts are checked
        // in all of them.
        var buttons = new List<ZuNavigableButton>();
        GameStateManager.Instance!.CurrentMenu!.SceneObject.GetAllInDescendants(buttons);
        Assert.DoesNotContain(buttons, static button => ReadText.IsCutOff(button.SceneObject.RectTransform!));
        Check(game, () => AddNotices(game, Notices));

        CustomSongs.Create();
        // Waits for the new song to be listed, as Handles[0] is used below.
        game.StepUntil(static () => TrackListSystem.Instance!.CustomTrackList!.Handles.Count == 1);
        GameStates.LevelSelect.BecomeActive();
        game.StepPastQuestionsUntil(static () => ZuSelectionListMenu.Instance is { InAmount: 1f });
        ZuSelectionListMenu.Instance!.ScrollToTrack(TrackListSystem.Instance!.CustomTrackList!.Handles[0]);
        // The last notices of the check before would otherwise still be there and be measured
        // again.
        LetNoticesGo(game);
        game.Host.Step(60);
        Check(game);

        ZuSelectionListMenu.Instance!.tabGroup!.ChangeSelectedTab(ZuTabPanelGroup.TabNames.TrackInfo);
        game.Host.Step(60);
        Check(game);
    }

    /// <summary>They stand among the numbers there, where little room is left.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(800, 600)]
    [InlineData(720, 1280)]
    public void No_letters_are_too_small_in_results_and_notices_that_come_meanwhile(int width, int height)
    {
        using var game = new WholeGame(new Int2(width, height));
        LoadIntoPlayingGameState.LoadTrack(TrackListSystem.PrimaryTrackList!.Handles[1].GetSetupForDifficulty(DifficultyType.Easy), fromUserRequest: false);
        // The song can be completed only once it really plays.
        game.StepPastQuestionsUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        game.StepUnseen(300);
        Track.CompleteSong();
        game.StepToResults();
        game.StepPastQuestionsUntil(static () => ZuSelectionListMenu.Instance is { InAmount: 1f });
        game.Host.Step(120);
        Check(game, () => AddNotices(game, Strings.Packs_NotFetched));
    }

    private static void AddNotices(WholeGame game, params TranslationReference[] notices)
    {
        // Old notices go first, or those in the former language would be measured with the new
        // ones. The translation is read as each notice is added, after the language has changed.
        LetNoticesGo(game);
        foreach (var notice in notices) NotificationSystemGUI.AddMessage(notice.Translation, 1f, forceExtraMessageIfDuplicate: false);
        game.Host.Step(12);
    }

    private static void LetNoticesGo(WholeGame game) =>
        game.Host.StepUntil(static () => NotificationSystemGUI.Instance!.ActiveMessages.Count == 0, seconds: 0.1);

    private static void Check(WholeGame game, Action? renew = null)
    {
        var texts = ReadText.FindInAllLanguages(game.Host, renew);
        // Guards the checks below, which would pass on an empty list: texts must have been found,
        // and with larger letters too.
        Assert.Contains(texts, static text => text.Look == $"{SupportedLanguage.Dutch}, larger");
        Assert.Empty(texts.Where(static text => text.IsTooSmall || text.LeavesWindow).Select(static text => $"{text}").Distinct());
        Assert.Empty(ReadText.FindThoseThatShrink(texts));
    }
}
