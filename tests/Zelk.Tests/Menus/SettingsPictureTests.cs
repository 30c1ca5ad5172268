using Zelk.Framework;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>The pages of the settings, to be looked at.</summary>
public sealed class SettingsPictureTests
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void Every_page_can_be_read(int width, int height)
    {
        using var game = new WholeGame(new Int2(width, height));
        game.Settle();
        GameStates.FindRelativeToDeepestState("CustomiseMenu").BecomeActive();
        game.StepUntil(static () => ZuCustomiseMenu.Instance is { InAmount: 1f });
        game.Host.Step(30);
        foreach (var language in new[] { SupportedLanguage.English, SupportedLanguage.German, SupportedLanguage.Russian, SupportedLanguage.Japanese })
        {
            PlayerSettingsData.Instance!.CurrentLanguageIndex.SetValue((int)language);
            foreach (var page in GameStates.FindRelativeToDeepestState("CustomiseMenu")!.childStates)
            {
                page.BecomeActive();
                game.Host.Step(8);
                new Picture().Save($"settings {width} {language} {page.StateName}");
            }
        }
    }
}
