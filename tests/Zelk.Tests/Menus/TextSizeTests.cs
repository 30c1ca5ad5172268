/*
 * Looks for words that had to shrink too far, in a whole game started at 800 by 600. Both tests
 * bring a menu into view, go through the languages one after another, and let AddFaults measure
 * the texts under that menu. Faults are gathered in a set and judged once at the end, so that a
 * failed run names all the places and not just the first.
 */
using Zelk.Chart;
using Zelk.Framework;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Letters that shrink until their words fit, in the smallest window that people use.</summary>
public sealed class TextSizeTests
{
    /// <summary>Of the size that their neighbours have. Below that a word looks like a mistake.</summary>
    private const float Smallest = 0.6f;

    [Fact]
    public void No_word_of_the_settings_is_much_smaller_than_its_neighbours()
    {
        using var game = new WholeGame(new Int2(800, 600));
        _ = game.Host.Mouse;
        game.Settle();
        var faults = new SortedSet<string>();
        foreach (var page in GameStates.FindRelativeToDeepestState("CustomiseMenu")!.childStates)
        {
            page.BecomeActive();
            game.Settle();
            // A page with key bindings gets its toggle set to 1 before the languages are gone
            // through, so that state is the one measured in each of them.
            if (ZuCustomiseMenu.Instance!.SceneObject.FindInDescendants<InteractiveInputBindingMenu>() is { } keys)
                keys.showEditorBindingsToggle!.TargetIndex = 1;
            for (var language = SupportedLanguage.English; language < SupportedLanguage.Count; language++)
            {
                TranslationSystem.ChosenLanguageIndex = (int)language;
                // The sizes are read only after three steps with the new language; read at once,
                // they could still belong to the one before.
                game.Host.Step(3);
                // The longest ones, to be looked at.
                if (language is SupportedLanguage.French or SupportedLanguage.Italian or SupportedLanguage.Spanish)
                    Picture.Keep($"settings 800 {language} {page.StateName}");
                AddFaults(faults, ZuCustomiseMenu.Instance!, $"{page.StateName}, {language}");
            }
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    [Fact]
    public void No_word_beside_the_songs_is_much_smaller_than_its_neighbours()
    {
        using var game = new WholeGame(new Int2(800, 600));
        _ = game.Host.Mouse;
        game.Settle();
        var songs = ZuSelectionListMenu.Instance!;
        songs.ScrollToTrack(TrackListSystem.PrimaryTrackList!.Handles[2]);
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        var player = MenuPlayer.With(MenuPlayer.Device.Keyboard, game);
        player.Agree(game);
        var faults = new SortedSet<string>();
        foreach (var tab in new[] { null, "Tab TrackFilter" })
        {
            if (tab != null) player.Use(songs, tab);
            for (var language = SupportedLanguage.English; language < SupportedLanguage.Count; language++)
            {
                TranslationSystem.ChosenLanguageIndex = (int)language;
                game.Host.Step(3);
                AddFaults(faults, songs, $"{tab}, {language}");
            }
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    private static void AddFaults(SortedSet<string> faults, ZelkMenu menu, string place)
    {
        var texts = new List<SdfUiText>();
        menu.SceneObject.GetAllInDescendants(texts);
        // Hidden texts and those of a fixed size don't count. A size of 10 where 20 is the most
        // gives 0.50 and is reported; 13 of 20 passes. The ratio stands first in the line, so the
        // sorted set begins with the smallest.
        foreach (var text in texts)
            if (text is { IsActiveAndEnabled: true, AutoSize: true } && text.RenderedFontSize < text.MaxFontSize * Smallest)
                faults.Add($"{text.RenderedFontSize / text.MaxFontSize:0.00} {place}: '{text.Text}'");
    }
}
