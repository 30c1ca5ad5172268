/*
 * Opens the settings page in a whole game, changes one option without the instant flag and reads
 * the fade twice: 25 steps later, while it holds, and another 40 steps later, when it has gone
 * back.
 */
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>While a setting changes, the track shows what it does.</summary>
public sealed class SettingFadeTests
{
    [Fact]
    public void All_but_the_setting_fades_while_it_changes()
    {
        using var game = new WholeGame();
        game.Settle();
        GameStates.FindRelativeToDeepestState("CustomiseSettings").BecomeActive();
        game.Settle();
        game.Host.Step(30);
        var menu = ZuCustomiseMenu.Instance!;
        var screen = menu.SceneObject.Get<FadeGroupHandler>()!.mainCanvasGroup!;
        var setting = MenuPlayer.Find(menu, "HudDistance").Get<ZuNavigableOptionMultiChoice>()!;
        Assert.Equal((1f, 0f), (screen.Alpha, menu.previewRenderer!.blendToNormalCameraAmount));
        Assert.False(menu.ActivePlayState!.Container!.countdownAnimation!.SceneObject.ActiveInHierarchy);

        setting.ChangeOption(1, instant: false);
        game.Host.Step(25);
        // The group of the whole screen is down to 0.1 while the option's own group still reads 1,
        // and the preview has gone over to the normal camera.
        Assert.Equal((0.1f, 1f, 1f), (screen.Alpha, setting.SceneObject.Get<CanvasGroup>()!.Alpha, menu.previewRenderer.blendToNormalCameraAmount));
        Assert.False(screen.BlocksRaycasts);

        game.Host.Step(40);
        Assert.Equal((1f, 0f), (screen.Alpha, menu.previewRenderer.blendToNormalCameraAmount));
    }
}
