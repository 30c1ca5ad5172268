/*
 * Checks how keyboard, mouse, touch screen and gamepad turn single reports into state that holds
 * for one frame. Tests of timing report to a device and then call Step on the TestHost, which
 * begins the frame in which the reports show. Tests that look up a key or control by code or path
 * need no frame and make the device alone.
 */
namespace Zelk.Tests.Engine;

public class InputDeviceTests
{
    [Fact]
    public void A_key_pressed_and_released_between_two_frames_shows_both_edges_for_one_frame()
    {
        using var host = new TestHost();
        var key = host.Keyboard[KeyCode.Space]!;
        host.Keyboard.Press(KeyCode.Space);
        host.Keyboard.Release(KeyCode.Space);
        // A press waits for the next frame, so nothing shows before Step.
        Assert.False(key.WentDown);
        host.Step();
        // Both edges show together although the key is already up again, so a tap shorter than a
        // frame is not lost. The next Step, with nothing new reported, clears them.
        Assert.Equal((true, true, false), (key.WentDown, key.WentUp, key.IsPressed));
        Assert.True(host.Keyboard.AnyKeyWentDown);
        host.Step();
        Assert.Equal((false, false, false), (key.WentDown, key.WentUp, key.IsPressed));
        Assert.False(host.Keyboard.AnyKeyWentDown);
    }

    [Fact]
    public void A_repeated_key_is_typed_again_but_not_pressed_again()
    {
        using var host = new TestHost();
        var typed = 0;
        host.Keyboard.KeyTyped += _ => typed++;
        host.Keyboard.Press(KeyCode.Backspace);
        host.Step();
        host.Keyboard.Repeat(KeyCode.Backspace);
        host.Step();
        // The press and the repeat each count once, 1 + 1. WentDown stays false because the key
        // has been down since the frame before.
        Assert.Equal(2, typed);
        Assert.False(host.Keyboard[KeyCode.Backspace]!.WentDown);
        Assert.True(host.Keyboard[KeyCode.Backspace]!.IsPressed);
    }

    /// <summary>
    /// Null stands for a code that must lead to no key. Codes outside the keyboard, such as a mouse
    /// button or -1, have to give null as well and not throw.
    /// </summary>
    [Theory]
    [InlineData(KeyCode.DoubleQuote, KeyCode.Quote)]
    [InlineData(KeyCode.RightWindows, KeyCode.RightCommand)]
    [InlineData(KeyCode.LeftWindows, KeyCode.LeftCommand)]
    [InlineData(KeyCode.AltGr, KeyCode.RightAlt)]
    [InlineData(KeyCode.Hash, null)]
    [InlineData(KeyCode.F13, KeyCode.F13)]
    [InlineData(KeyCode.Mouse0, null)]
    [InlineData((KeyCode)(-1), null)]
    public void Codes_name_the_keys_that_exist(KeyCode code, KeyCode? key)
    {
        var keyboard = new Keyboard();
        // Comparing by reference shows that two codes reach one and the same key object, not two
        // that look alike.
        Assert.Same(key is { } k ? keyboard[k] : null, keyboard[code]);
    }

    /// <summary>
    /// Bindings are stored as numbers, so a member inserted in the middle would make old ones mean
    /// other keys. The samples lie far apart to catch such a shift: from 350 to 509 there are 160
    /// numbers, 8 joysticks of 20 buttons.
    /// </summary>
    [Fact]
    public void Key_codes_keep_the_numbers_that_stored_bindings_hold()
    {
        (KeyCode Code, int Number)[] expected =
        [
            (KeyCode.Alpha9, 57), (KeyCode.Z, 122), (KeyCode.Keypad9, 265), (KeyCode.LeftArrow, 276), (KeyCode.F12, 293),
            (KeyCode.Menu, 319), (KeyCode.Mouse6, 329), (KeyCode.Joystick1Button0, 350), (KeyCode.Joystick8Button19, 509),
        ];
        Assert.All(expected, e => Assert.Equal(e.Number, (int)e.Code));
    }

    [Fact]
    public void Mouse_movement_adds_up_within_a_frame_and_a_moved_cursor_reads_back_at_once()
    {
        using var host = new TestHost();
        var mouse = host.Mouse;
        // Report takes the position and then the movement. Positions replace each other, so (12,
        // 9) remains, while movements add up: (3, 0) + (2, -1) = (5, -1).
        mouse.Report(new Vector2(10, 10), new Vector2(3, 0));
        mouse.Report(new Vector2(12, 9), new Vector2(2, -1));
        mouse.Wheel.Report(new Vector2(0, 1));
        host.Step();
        Assert.Equal(new Vector2(5, -1), mouse.Motion.Value);
        Assert.Equal(new Vector2(12, 9), mouse.Position);
        Assert.Equal(1f, mouse.Wheel.Value.Y);
        // MoveTo shows in Position without waiting for a frame, and the jump must not count as
        // motion in the next one.
        mouse.MoveTo(new Vector2(100, 50));
        Assert.Equal(new Vector2(100, 50), mouse.Position);
        host.Step();
        Assert.Equal(new Vector2(100, 50), mouse.Position);
        Assert.Equal(Vector2.Zero, mouse.Motion.Value);
    }

    [Fact]
    public void A_tap_shorter_than_a_frame_begins_in_one_and_ends_in_the_next()
    {
        using var host = new TestHost();
        var screen = host.TouchScreen;
        // All four reports for finger 7 arrive before one frame. They are played back one phase
        // change at a time: Began, Ended, then Began again. The second touch starts one unit from
        // where the first ended and counts as tap 2.
        screen.Begin(7, new Vector2(10, 10));
        screen.Move(7, new Vector2(12, 10));
        screen.End(7, new Vector2(12, 10));
        screen.Begin(7, new Vector2(11, 10));
        host.Step();
        Assert.Equal((TouchPhase.Began, 1), (screen.Touches.Single().phase, screen.Touches.Single().tapCount));
        host.Step();
        Assert.Equal(TouchPhase.Ended, screen.Touches.Single().phase);
        host.Step();
        Assert.Equal((TouchPhase.Began, 2), (screen.Touches.Single().phase, screen.Touches.Single().tapCount));
        host.Step();
        Assert.Equal(TouchPhase.Stationary, screen.Touches.Single().phase);
    }

    [Fact]
    public void Controls_are_found_by_path_without_regard_to_case()
    {
        var pad = new Gamepad();
        // A leading slash and other letter case are accepted. A path that leads nowhere, the empty
        // one included, gives null.
        Assert.Same(pad.LeftStick.Left, pad.Find("/LEFTstick/left"));
        Assert.Same(pad.South, pad.Find("buttonSouth"));
        Assert.Null(pad.Find("leftStick/nowhere"));
        Assert.Null(pad.Find(""));
        Assert.Equal("/Gamepad/leftStick/left", pad.LeftStick.Left.Path);
    }

    [Fact]
    public void A_stick_ignores_what_worn_ones_report_at_rest_and_presses_its_sides()
    {
        using var host = new TestHost();
        var pad = new Gamepad();
        InputDevices.Add(pad);
        // The length of this vector is about 0.094, which must read as exactly zero. A full push
        // must still reach -1 in spite of that dead zone.
        pad.LeftStick.Report(new Vector2(0.08f, -0.05f));
        host.Step();
        Assert.Equal(Vector2.Zero, pad.LeftStick.Value);
        pad.LeftStick.Report(new Vector2(-1f, 0f));
        host.Step();
        Assert.Equal(-1f, pad.LeftStick.Value.X, 5);
        Assert.True(pad.LeftStick.Left.WentDown);
        Assert.False(pad.LeftStick.Right.IsPressed);
    }

    [Fact]
    public void Devices_come_and_go_with_one_notice_each()
    {
        using var host = new TestHost();
        var told = new List<string>();
        InputDevices.Changed += (device, change) => told.Add($"{device.Name} {change}");
        var pad = new Gamepad();
        InputDevices.Add(pad);
        // Adding or removing a device a second time does nothing, so only two notices come.
        InputDevices.Add(pad);
        InputDevices.Remove(pad);
        InputDevices.Remove(pad);
        Assert.Equal(["Gamepad Added", "Gamepad Removed"], told);
        Assert.Null(InputDevices.Mouse);
        // The arguments are evaluated from left to right: reading host.Mouse brings the mouse into
        // InputDevices, where there was none one line earlier. Swapped, the first argument would
        // still be null.
        Assert.Same(host.Mouse, InputDevices.Mouse);
    }
}
