using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>The pages of the settings, to be looked at.</summary>
public sealed class SettingsPictureTests
{
    [Fact]
    public void Every_page_fills_the_screen()
    {
        using var game = new WholeGame(new Int2(1280, 720));
        game.Settle();
        GameStates.FindRelativeToDeepestState("CustomiseMenu").BecomeActive();
        game.StepUntil(static () => ZuCustomiseMenu.Instance is { InAmount: 1f });
        game.Host.Step(100);
        new Picture().Save("settings");
    }
}
