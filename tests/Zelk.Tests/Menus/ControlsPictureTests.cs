/*
 * Opens the controls page in a window of the given size and saves pictures of it for a person to
 * judge; nothing is asserted. For each language and each device index it takes the page, then the
 * question asked when an input is added to the fourth row, and closes that question before going
 * on. A touch and a scroll lead to one last picture.
 */
using Zelk.Framework;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>The page of the controls with each kind of device, and its question, to be looked at.</summary>
public sealed class ControlsPictureTests
{
    /// <summary>
    /// Explicit tests run only when asked for by hand.
    /// </summary>
    [Theory(Explicit = true)]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    [InlineData(800, 600)]
    public void It_is_plain_what_the_next_press_does(int width, int height)
    {
        using var game = new WholeGame(new Int2(width, height));
        _ = game.Host.Mouse;
        InputDevices.Add(new Gamepad { LayoutName = "XboxGamepad" });
        game.Settle();
        GameStates.FindRelativeToDeepestState("CustomiseInputSettings").BecomeActive();
        game.StepUntil(static () => ZuCustomiseMenu.Instance is { InAmount: 1f });
        game.Host.Step(30);
        var menu = ZuCustomiseMenu.Instance!.SceneObject.FindInDescendants<InteractiveInputBindingMenu>()!;
        // German names are the longer ones.
        SupportedLanguage[] languages = width == 1280 ? [SupportedLanguage.English, SupportedLanguage.German] : [SupportedLanguage.German];
        foreach (var language in languages)
        {
            PlayerSettingsData.Instance!.CurrentLanguageIndex.SetValue((int)language);
            for (var device = 0; device < 2; device++)
            {
                menu.ActiveControllerMappingPicker!.TargetIndex = device;
                game.Host.Step(8);
                new Picture().Save($"controls {width} {language} {device}");
                menu.Rows[3].StartAddInputWizard();
                game.Host.Step(20);
                new Picture().Save($"controls {width} {language} {device} question");
                ModalMessageDialog.Instance!.CloseMessage();
                game.Host.Step(20);
            }
        }
        // A finger brings settings of its own.
        game.Host.TouchScreen.Begin(1, Vector2.One);
        game.Host.Step(2);
        game.Host.TouchScreen.End(1, Vector2.One);
        game.Host.Step(2);
        var view = menu.SceneObject.FindInAncestors<CustomScrollRect>()!;
        // Zero is the bottom end of the scroll range.
        view.VerticalNormalizedPosition = 0f;
        game.Host.Step(30);
        new Picture().Save($"controls {width} below");
    }
}
