using Zelk.Framework;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>The page of the controls and its question, to be looked at.</summary>
public sealed class ControlsPictureTests
{
    [Theory]
    [InlineData(1280, 720)]
    public void It_is_plain_what_the_next_press_does(int width, int height)
    {
        using var game = new WholeGame(new Int2(width, height));
        game.Settle();
        GameStates.FindRelativeToDeepestState("CustomiseInputSettings").BecomeActive();
        game.StepUntil(static () => ZuCustomiseMenu.Instance is { InAmount: 1f });
        game.Host.Step(30);
        foreach (var language in new[] { SupportedLanguage.English, SupportedLanguage.German })
        {
            PlayerSettingsData.Instance!.CurrentLanguageIndex.SetValue((int)language);
            game.Host.Step(8);
            new Picture().Save($"controls {width} {language}");
            var menu = ZuCustomiseMenu.Instance!.SceneObject.FindInDescendants<InteractiveInputBindingMenu>()!;
            menu.Rows[3].StartAddInputWizard();
            game.Host.Step(40);
            new Picture().Save($"controls {width} {language} question");
            ModalMessageDialog.Instance!.CloseMessage();
            game.Host.Step(40);
        }
    }
}
