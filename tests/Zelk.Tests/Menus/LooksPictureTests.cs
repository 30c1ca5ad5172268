using Unlocks;
using Zelk.Framework;
using Zelk.Progression;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Everything that can be worn, in its list, to be looked at.</summary>
public sealed class LooksPictureTests
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void Every_list_of_looks(int width, int height)
    {
        using var game = new WholeGame(new Int2(width, height));
        game.Settle();
        PlayerSettingsData.Instance!.Exp.Value = ItemSystem.Settings!.unlockProgressionConfig!.GetLevel(8).Required;
        GameStates.FindRelativeToDeepestState("CustomiseMenu").BecomeActive();
        GameStates.FindRelativeToDeepestState("CustomiseWheelSkin").BecomeActive();
        game.StepUntil(static () => ZuCustomiseMenu.Instance is { InAmount: 1f, ActivePlayState.Container.WheelVisuals: not null });
        game.Host.Step(60);
        new Picture().Save($"looks {width}");
        var content = ZuCustomiseMenu.Instance!.SceneObject.FindInDescendants<NoteSkinChangeHandler>()!;
        content.ToggleSeperateNoteSkins();
        game.Host.Step(30);
        new Picture().Save($"looks {width} apart");
        content.ToggleSeperateNoteSkins();
        var color = ZuCustomiseMenu.Instance.SceneObject.FindInDescendants<ZuColorPopoutButtonHandler>()!;
        color.SceneObject.Get<ZuNavigable>()!.BecomeSelected();
        game.Host.Step(20);
        color.OpenPicker();
        game.Host.Step(30);
        new Picture().Save($"looks {width} colour");
        color.SceneObject.FindInAncestors<ZuPopoutControlHandler>()!.DisableActivePopout();
        var openers = new List<ZuDropdownPopoutOpener>();
        ZuCustomiseMenu.Instance!.SceneObject.GetAllInDescendants(openers);
        foreach (var opener in openers)
        {
            opener.OpenPopout();
            game.Host.Step(20);
            Assert.NotEmpty(opener.listOverride!.ActiveList.items);
            new Picture().Save($"looks {width} {opener.Name}");
        }
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void The_companion_stands_in_the_menus(int width, int height)
    {
        using var game = new WholeGame(new Int2(width, height));
        game.Settle();
        PlayerSettingsData.Instance!.Exp.Value = ItemSystem.Settings!.unlockProgressionConfig!.GetLevel(40).Required;
        game.Host.Step(60);
        var items = ItemSystem.Instance!;
        foreach (var (body, worn) in new[] { ("assistant.pip", "attachment.none"), ("assistant.volt", "attachment.antenna"), ("assistant.pip", "attachment.halo") })
        {
            items.MenuAssistants.Equip(0, body, null);
            items.MenuAssistantAttachments.Equip(0, worn, null);
            game.Host.Step(40);
            new Picture().Save($"companion {width} {body} {worn}");
        }
        GameStates.LevelSelect.BecomeActive();
        game.StepUntil(static () => ModalMessageDialog.Instance!.IsActive);
        game.Host.Step(60);
        new Picture().Save($"companion {width} explains");
    }
}
