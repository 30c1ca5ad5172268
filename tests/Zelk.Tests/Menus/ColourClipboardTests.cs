using Zelk.Framework;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Note colours travel as text.</summary>
public sealed class ColourClipboardTests
{
    [Fact]
    public void A_set_of_colours_is_copied_and_pasted_on_its_setting()
    {
        using var game = new WholeGame();
        game.Settle();
        GameStates.FindRelativeToDeepestState("CustomiseHelp").BecomeActive();
        game.Settle();
        PlayerProfileStore.GetProfile(0)!.EnableColorOverrides!.Value = 2;
        var option = MenuPlayer.Find(ZuCustomiseMenu.Instance!, "EnableColorOverrides");
        option.Get<ZuNavigable>()!.BecomeSelected();
        game.Host.Step(3);
        ZuCustomiseMenu.Instance!.CopyPressed();
        var before = Clipboard.Text.Split(';');
        Assert.Equal(7, before.Length);
        Assert.All(before, static colour => Assert.Equal(6, colour.Length));

        Clipboard.Text = "#FF0000;0f0;not a colour;1234567890";
        ZuCustomiseMenu.Instance.PastePressed();
        ZuCustomiseMenu.Instance.CopyPressed();
        Assert.Equal(["FF0000", "00FF00", .. before[2..]], Clipboard.Text.Split(';'));

        Assert.True(ZuCustomiseMenu.SetHexForProfile(0, "FFFFFF"));
        Assert.NotEqual("FFFFFF", ZuCustomiseMenu.GetHexForProfile(0)[..6]);
    }
}
