/*
 * Copies and pastes note colours through the clipboard on the wheel skin page. What is copied
 * depends on what is selected: the setting EnableColorOverrides gives a whole set as seven hex
 * colours with semicolons between them, a single note button gives one colour. Both tests open the
 * page by its state, select a control, call the menu's copy and paste, and compare the text or the
 * colour behind it.
 */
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
        GameStates.FindRelativeToDeepestState("CustomiseWheelSkin").BecomeActive();
        game.Settle();
        PlayerProfileStore.GetProfile(0)!.EnableColorOverrides!.Value = 2;
        var option = MenuPlayer.Find(ZuCustomiseMenu.Instance!, "EnableColorOverrides");
        // Copy and paste act on the selected control, so it is selected and given some frames
        // first.
        option.Get<ZuNavigable>()!.BecomeSelected();
        game.Host.Step(3);
        ZuCustomiseMenu.Instance!.CopyPressed();
        var before = Clipboard.Text.Split(';');
        Assert.Equal(7, before.Length);
        Assert.All(before, static colour => Assert.Equal(6, colour.Length));

        // Spaces, line breaks and a leading # are dropped, and 0f0 is short for 00FF00. The third
        // and fourth are no colours, and the last three are missing.
        Clipboard.Text = " #FF0000\r\n;0f0 ;not a colour;1234567890";
        ZuCustomiseMenu.Instance.PastePressed();
        ZuCustomiseMenu.Instance.CopyPressed();
        // Whatever could not be read or was missing keeps its former colour.
        Assert.Equal(["FF0000", "00FF00", .. before[2..]], Clipboard.Text.Split(';'));

        Assert.True(ZuCustomiseMenu.SetHexForProfile(0, "FFFFFF"));
        // Pure white is accepted but not kept as it is: the first colour reads back as another.
        Assert.NotEqual("FFFFFF", ZuCustomiseMenu.GetHexForProfile(0)[..6]);
    }

    /// <summary>Changed, copied, pasted back and reset; the game's own colours never change.</summary>
    [Fact]
    public void A_colour_of_ones_own_begins_a_set()
    {
        using var game = new WholeGame();
        game.Settle();
        GameStates.FindRelativeToDeepestState("CustomiseWheelSkin").BecomeActive();
        game.Settle();
        var (menu, set) = (ZuCustomiseMenu.Instance!, PlayerProfileStore.GetProfile(0)!.EnableColorOverrides!);
        // Read before a colour is opened, to compare with after the reset.
        var usual = ZuCustomiseMenu.GetHexForProfile(0);
        var player = MenuPlayer.With(MenuPlayer.Device.Keyboard, game);
        Open("NoteB");
        // Opening a note's colour is enough to switch from the usual colours to set 1.
        Assert.Equal(1, set.Value);
        var picker = menu.SceneObject.FindInDescendants<ZuColorPickerPopout>()!;
        var color = ColorValueWrapper.GetColorValueWrapper(Zelk.Rendering.NoteColorType.NoteB, 1);
        var before = color.Hue;
        game.Press(KeyCode.RightArrow);
        // One press moves the hue by 0.1 and stops at 1.
        Assert.Equal(MathF.Min(before + 0.1f, 1f), color.Hue, 0.001f);
        player.Set(menu, "Saturation", -1);
        Assert.Equal(0.91f, color.Saturation, 0.001f);
        player.Back(menu);
        Assert.False(picker.SceneObject.ActiveInHierarchy);

        // The note button is selected again after going back, so only its colour is copied.
        menu.CopyPressed();
        var own = Clipboard.Text;
        Assert.Equal(ZuCustomiseMenu.GetHex(color), own);
        Clipboard.Text = "00FF00";
        menu.PastePressed();
        Assert.Equal("00FF00", ZuCustomiseMenu.GetHex(color));
        Clipboard.Text = own;
        menu.PastePressed();
        Assert.Equal(own, ZuCustomiseMenu.GetHex(color));
        Open("NoteB");
        player.Use(menu, "Reset");
        Assert.True(color.IsDefault(0.001f));
        // The reset brings back the colours that the profile showed at first.
        Assert.Equal(usual, ZuCustomiseMenu.GetHexForProfile(0));

        void Open(string button)
        {
            MenuPlayer.Find(menu, button).Get<ZuNavigable>()!.BecomeSelected();
            game.Host.Step(3);
            game.Press(KeyCode.Return);
        }
    }
}
