/*
 * Checks the mouse as a controller: wheel, buttons, movement, stored mappings and what the wizard
 * offers. The tests set the fake mouse of the rig's host and step it, then ask either the
 * MouseGameController itself or InputMapping, which looks across controllers. Wheel and movement
 * are reported for one frame, while a pressed button stays down until it is released.
 */
namespace Zelk.Tests.Input;

public class MouseTests
{
    [Fact]
    public void A_notch_of_the_wheel_is_pressed_for_one_frame()
    {
        using var rig = new InputRig();
        var mouse = (MouseGameController)InputMapping.AllControllers.Single(c => c is MouseGameController);
        mouse.AddMapping(new MouseSerializableControl
        {
            command = ZelkCommands.Up, mouseKeyType = MouseKeyType.MouseWheel, mouseWheelAxis = MouseWheelAxis.Y, sensitivity = 2f,
        });
        rig.Host.Mouse.Wheel.Report(new Vector2(0f, 1f));
        rig.Host.Step();
        // One notch times the sensitivity of 2 gives the value 2. The next frame brings no notch,
        // and that counts as letting go.
        Assert.Equal((true, 2f), (mouse.GetKeyDown(ZelkCommands.Up), mouse.GetKeyValue(ZelkCommands.Up)));
        rig.Host.Step();
        Assert.Equal((false, true), (mouse.GetKeyDown(ZelkCommands.Up), mouse.GetKeyUp(ZelkCommands.Up)));
    }

    [Fact]
    public void Both_buttons_together_pause_once_they_are_meant()
    {
        using var rig = new InputRig();
        // The buttons stay down for all 90 frames. The pause must come once, around frame 30: not
        // at once, as the two might be pressed together by chance, and not again while they are
        // held.
        rig.Host.Mouse.Buttons[0].Press();
        rig.Host.Mouse.Buttons[1].Press();
        var pauses = new List<int>();
        for (var frame = 0; frame < 90; frame++)
        {
            rig.Host.Step();
            if (InputMapping.GetKeyDown(ZelkCommands.Pause)) pauses.Add(frame);
        }
        Assert.InRange(Assert.Single(pauses), 28, 32);
    }

    [Theory]
    [InlineData(0.1, true)]
    [InlineData(0.2, false)]
    public void Only_a_mouse_that_is_really_moved_becomes_the_controller_in_use(double secondsApart, bool isUsed)
    {
        using var rig = new InputRig();
        var mouse = (MouseGameController)InputMapping.AllControllers.Single(c => c is MouseGameController);
        // Without mappings only movement can make the mouse the controller in use. Both cases move
        // it twice by 30; 0.1 seconds apart that is enough, 0.2 seconds apart it is not.
        mouse.RemoveAllMappings();
        for (var i = 0; i < 2; i++)
        {
            rig.Host.Mouse.Report(Vector2.Zero, new Vector2(30f, 0f));
            rig.Host.Step(1, secondsApart);
        }
        Assert.Equal(isUsed, InputMapping.LastControllerInput == mouse);
    }

    /// <summary>
    /// The edge is not sharp: a pointer 0.1 to the left of the window still scrolls, one that is 1
    /// outside does not.
    /// </summary>
    [Theory]
    [InlineData(-0.1f, true)]
    [InlineData(-1f, false)]
    public void Scrolling_counts_over_the_window_only(float x, bool counts)
    {
        using var rig = new InputRig();
        rig.Host.Mouse.Report(new Vector2(x, 10f), Vector2.Zero);
        rig.Host.Mouse.Wheel.Report(new Vector2(0f, 1f));
        rig.Host.Step();
        Assert.Equal(counts, MouseWrapper.MouseScrollDelta.Y == 1f);
    }

    [Fact]
    public void The_wizard_never_offers_the_left_button_for_menus()
    {
        using var rig = new InputRig();
        var mouse = InputMapping.AllControllers.Single(c => c is MouseGameController);
        rig.Host.Mouse.Buttons[0].Press();
        rig.Host.Mouse.Buttons[1].Press();
        rig.Host.Step();
        var used = new List<ISerializableControl>();
        // Both buttons are down, but Submit and Pause are offered only button 1. Tapping the drum
        // is offered both, so the command makes the difference.
        foreach (var command in new[] { ZelkCommands.Submit, ZelkCommands.Pause })
        {
            mouse.GetAllInputThatWasUsed(used, command);
            Assert.Equal(["Mouse Button 1"], used.Select(c => c.Name));
            used.Clear();
        }
        mouse.GetAllInputThatWasUsed(used, ZelkCommands.TapDrumButton);
        Assert.Equal(2, used.Count);
    }

    [Fact]
    public void Whoever_has_paused_with_the_left_button_can_click_the_pause_and_pauses_as_at_first()
    {
        using var rig = new InputRig(new Dictionary<string, string?>
        {
            ["MouseUserInputMapping"] =
                $$"""{"userMappingAssetsJson":["{\"serializableControls\":[{\"command\":{{(int)ZelkCommands.Pause}},\"buttonId\":0}]}"]}""",
        });
        rig.Host.Mouse.Buttons[0].Press();
        rig.Host.Step();
        // The stored mapping puts the pause on button 0, but it is not taken over. Button 2 pauses
        // instead, though the stored text does not name it.
        Assert.False(InputMapping.GetKeyDown(ZelkCommands.Pause));
        rig.Host.Mouse.Buttons[2].Press();
        rig.Host.Step();
        Assert.True(InputMapping.GetKeyDown(ZelkCommands.Pause));
    }

    /// <summary>
    /// The name is a sprite tag for the text display, not words, so whoever prints it needs a text
    /// that can show sprites.
    /// </summary>
    [Fact]
    public void Mouse_keys_are_shown_as_pictures() => Assert.Equal(
        "<sprite=\"Glyphmouse_0\" index=0 tint=1/>", new MouseKey(0, MouseKeyType.Button, MouseWheelAxis.X, 1f).GetName());
}
