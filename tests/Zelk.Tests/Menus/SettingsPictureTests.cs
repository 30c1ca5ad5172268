/*
 * Draws the pages of the settings menu in a wide window in German and in a tall one in Japanese,
 * saves the pictures and counts bright pixels to see that text is there without flooding the page.
 * The language is set before the menu opens, and the pages are visited once the menu is fully in
 * and the preview has a play.
 */
using Zelk.Framework;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>The pages of the settings, kept to be looked at.</summary>
public sealed class SettingsPictureTests
{
    [Theory]
    [InlineData(1280, 720, SupportedLanguage.German)]
    [InlineData(720, 1280, SupportedLanguage.Japanese)]
    public void Every_page_stands_beside_the_track(int width, int height, SupportedLanguage language)
    {
        using var game = new WholeGame(new Int2(width, height));
        PlayerSettingsData.Instance!.CurrentLanguageIndex.SetValue((int)language);
        GameStates.FindRelativeToDeepestState("CustomiseMenu").BecomeActive();
        game.StepUntil(static () => ZuCustomiseMenu.Instance is { InAmount: 1f, ActivePlayState: not null });
        foreach (var page in GameStates.FindRelativeToDeepestState("CustomiseMenu")!.childStates)
        {
            page.BecomeActive();
            game.Host.Step(4);
            var picture = new Picture().Save($"settings {width} {language} {page.StateName}");
            // Both sizes have 921600 pixels, so the count has to lie between 921 and 92160.
            Assert.InRange(CountLetters(picture), width * height / 1000, width * height / 10);
        }
    }

    /// <summary>Pixels of the upper left part that are as bright as text.</summary>
    private static int CountLetters(Picture picture)
    {
        var count = 0;
        // At a height of 720 these are the rows 360 to 647: the topmost tenth is left out.
        for (var y = picture.Height / 2; y < picture.Height * 9 / 10; y++)
            for (var x = 0; x < picture.Width / 2; x++)
                if (picture[x, y] is { r: > 150, g: > 150, b: > 150 }) count++;
        return count;
    }
}
