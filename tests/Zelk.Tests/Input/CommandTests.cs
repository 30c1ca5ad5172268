/*
 * Checks what InputMapping makes of keys, buttons, sticks, the mouse and touches. The tests report
 * to the devices of an InputRig and then step the host, as the answers are those of the latest
 * frame: a press is down for one frame, while a held key stays. Other tests add presses by code,
 * block input for some frames or ask for one type of controller only.
 */
namespace Zelk.Tests.Input;

public class CommandTests
{
    /// <summary>
    /// Keys and commands may repeat, as pairs need not be unique: Return taps the wheel and
    /// submits. Each pair runs with a rig of its own and shows that the command is given, not that
    /// it is the only one.
    /// </summary>
    public static TheoryData<KeyCode, ZelkCommands> KeyboardCommands => new()
    {
        { KeyCode.J, ZelkCommands.TapWheelButton },
        { KeyCode.Space, ZelkCommands.TapWheelButton },
        { KeyCode.Return, ZelkCommands.TapWheelButton },
        { KeyCode.K, ZelkCommands.TapDrumButton },
        { KeyCode.F, ZelkCommands.TapDrumButton },
        { KeyCode.Slash, ZelkCommands.TapDrumButton },
        { KeyCode.LeftArrow, ZelkCommands.ControllerWheelDelta_Left },
        { KeyCode.D, ZelkCommands.ControllerWheelDelta_Right },
        { KeyCode.UpArrow, ZelkCommands.Up },
        { KeyCode.DownArrow, ZelkCommands.Down },
        { KeyCode.LeftArrow, ZelkCommands.Left },
        { KeyCode.RightArrow, ZelkCommands.Right },
        { KeyCode.Return, ZelkCommands.Submit },
        { KeyCode.Escape, ZelkCommands.Cancel },
        { KeyCode.F1, ZelkCommands.Context },
        { KeyCode.F10, ZelkCommands.Exit },
        { KeyCode.P, ZelkCommands.Pause },
        { KeyCode.F5, ZelkCommands.RestartSong },
        { KeyCode.Tab, ZelkCommands.MenuTabRight },
    };

    /// <summary>
    /// The names are paths for Find, with a slash for a part of a control, as in "dpad/up". Here,
    /// too, one button can serve play and menus: buttonEast cancels and taps the drum.
    /// </summary>
    public static TheoryData<string, ZelkCommands> GamepadCommands => new()
    {
        { "buttonSouth", ZelkCommands.TapWheelButton },
        { "leftTrigger", ZelkCommands.TapWheelButton },
        { "rightTrigger", ZelkCommands.TapWheelButton },
        { "buttonSouth", ZelkCommands.Submit },
        { "buttonEast", ZelkCommands.Cancel },
        { "buttonEast", ZelkCommands.TapDrumButton },
        { "leftShoulder", ZelkCommands.TapDrumButton },
        { "leftShoulder", ZelkCommands.MenuTabLeft },
        { "rightShoulder", ZelkCommands.MenuTabRight },
        { "start", ZelkCommands.Pause },
        { "buttonWest", ZelkCommands.Context },
        { "buttonNorth", ZelkCommands.RestartSong },
        { "dpad/up", ZelkCommands.Up },
        { "dpad/down", ZelkCommands.Down },
        { "dpad/left", ZelkCommands.Left },
        { "dpad/right", ZelkCommands.Right },
    };

    [Theory]
    [MemberData(nameof(KeyboardCommands))]
    public void The_keyboard_gives_every_command_of_menus_and_play(KeyCode key, ZelkCommands command)
    {
        using var rig = new InputRig();
        // Pressed and released between two frames: it counts all the same.
        rig.Host.Keyboard.Press(key);
        rig.Host.Keyboard.Release(key);
        rig.Host.Step();
        Assert.True(InputMapping.GetKeyDown(command));
        Assert.True(InputMapping.GetKeyUp(command));
        // A frame without news ends the press, but the keyboard remains the last controller used.
        rig.Host.Step();
        Assert.False(InputMapping.GetKeyDown(command));
        Assert.Equal(GameControllerType.Keyboard, InputMapping.LastControllerType);
    }

    [Theory]
    [MemberData(nameof(GamepadCommands))]
    public void A_gamepad_gives_every_command_of_menus_and_play(string control, ZelkCommands command)
    {
        using var rig = new InputRig();
        var pad = rig.PlugInGamepad();
        ((ButtonControl)pad.Find(control)!).Press();
        rig.Host.Step();
        Assert.True(InputMapping.GetKeyDown(command));
        // One call leaves gamepads out and the other asks the keyboard alone. Both must find
        // nothing, or the command would be credited to the wrong device.
        Assert.False(InputMapping.GetKeyDown(command, excludeType: GameControllerType.Controller));
        Assert.False(InputMapping.GetKeyDown(command, GameControllerType.Keyboard));
        Assert.Equal(GameControllerType.Controller, InputMapping.LastControllerType);
    }

    [Fact]
    public void Sticks_and_the_mouse_turn_the_wheel()
    {
        using var rig = new InputRig();
        var pad = rig.PlugInGamepad();
        pad.LeftStick.Report(new Vector2(-1f, 0f));
        rig.Host.Mouse.Report(new Vector2(100f, 100f), new Vector2(7f, 3f));
        rig.Host.Step();
        Assert.Equal(-1f, InputMapping.GetKeyValue(ZelkCommands.ControllerWheelDelta), 4);
        // The mouse moved by 7 to the right, and 7 * 0.05 = 0.35 arrives: its movement is scaled,
        // where the stick's -1 comes through as it is.
        Assert.Equal(0.35f, InputMapping.GetMouseDelta(ZelkCommands.CursorWheelDelta).X, 4);
        rig.Host.Mouse.Buttons[0].Press();
        rig.Host.Mouse.Buttons[1].Press();
        rig.Host.Step();
        Assert.True(InputMapping.GetKeyDown(ZelkCommands.CursorGrabWheel));
        Assert.True(InputMapping.GetKeyDown(ZelkCommands.TapDrumButton));
    }

    [Fact]
    public void The_pointer_is_held_while_a_song_is_played()
    {
        using var rig = new InputRig { IsInGame = true };
        // The pointer follows IsInGame during a step, so each change needs one before Cursor shows
        // it.
        rig.Host.Step();
        Assert.True(Cursor.IsHeld);
        rig.IsInGame = false;
        rig.Host.Step();
        Assert.False(Cursor.IsHeld);
    }

    [Fact]
    public void A_press_by_code_counts_for_the_whole_frame_in_which_it_is_first_asked_for()
    {
        using var rig = new InputRig();
        // The press counts as one of the keyboard. Asking once does not use it up, as GetKey still
        // finds it in the same frame; the next step ends it.
        InputMapping.AddVirtualPress(ZelkCommands.Submit);
        rig.Host.Step();
        Assert.True(InputMapping.GetKeyDown(ZelkCommands.Submit, GameControllerType.Keyboard));
        Assert.True(InputMapping.GetKey(ZelkCommands.Submit));
        rig.Host.Step();
        Assert.False(InputMapping.GetKeyDown(ZelkCommands.Submit));
        InputMapping.AddVirtualPress(ZelkCommands.Submit);
        // Nobody asks during these three steps, and the press lapses instead of waiting for the
        // first question.
        rig.Host.Step(3);
        Assert.False(InputMapping.GetKeyDown(ZelkCommands.Submit));
    }

    [Fact]
    public void Blocked_input_comes_back_after_the_longest_block_and_skipping_works_meanwhile()
    {
        using var rig = new InputRig();
        // Press already steps the host once. The later call with 0 must not shorten the block of
        // 2, so Submit is still missing after one more step and comes back with the next.
        InputMapping.DisableInputTemporarily(2);
        rig.Press(KeyCode.Return);
        InputMapping.DisableInputTemporarily(0);
        Assert.False(InputMapping.GetKey(ZelkCommands.Submit));
        // Skipping looks past the block, so the same press of Return counts here while Submit is
        // withheld.
        Assert.True(InputMapping.DidPressSkipInput());
        Assert.True(InputMapping.IsInputDisabled);
        rig.Host.Step();
        Assert.False(InputMapping.GetKey(ZelkCommands.Submit));
        rig.Host.Step();
        // Return has been held all along, so GetKey finds it as soon as the block ends, without a
        // new press.
        Assert.True(InputMapping.GetKey(ZelkCommands.Submit));
    }

    /// <summary>
    /// A tap that moves by 24 skips and one that moves by 25 does not, both with 0.4 seconds; with
    /// 0.6 seconds even a finger that stays in place is too slow.
    /// </summary>
    [Theory]
    [InlineData(0.4, 24f, true)]
    [InlineData(0.4, 25f, false)]
    [InlineData(0.6, 0f, false)]
    public void Only_a_short_tap_skips(double seconds, float distance, bool skips)
    {
        using var rig = new InputRig();
        rig.Host.TouchScreen.Begin(1, Vector2.Zero);
        rig.Host.Step();
        rig.Host.TouchScreen.End(1, new Vector2(distance, 0f));
        // The finger has left by now, but its touch still counts in the frame in which it ends,
        // and the time of that frame counts as part of the tap.
        rig.Host.Step(1, seconds);
        Assert.Equal(skips, InputMapping.DidPressSkipInput());
        Assert.Equal((true, true), InputMapping.HasTouches());
    }

    [Fact]
    public void The_mouse_can_stand_in_for_a_finger()
    {
        using var rig = new InputRig();
        DebugOptions.SimulateTouchesWithMouse = true;
        rig.Host.Mouse.Report(new Vector2(50f, 60f), Vector2.Zero);
        rig.Host.Mouse.Buttons[0].Press();
        rig.Host.Step();
        Assert.Equal(TouchPhase.Began, InputMapping.GetTouchByID(InputMapping.MouseTouch)!.Value.phase);
        rig.Host.Mouse.Report(new Vector2(80f, 60f), new Vector2(30f, 0f));
        rig.Host.Step();
        var touch = InputMapping.GetTouchByID(InputMapping.MouseTouch)!.Value;
        // The phase is Stationary although the mouse moved from 50 to 80, and startPosition stays
        // where the button went down.
        Assert.Equal((TouchPhase.Stationary, new Vector2(50f, 60f)), (touch.phase, touch.startPosition));
        // While it plays the finger, the mouse is not listed as a controller.
        Assert.DoesNotContain(InputMapping.AllControllers, c => c.GetControllerType() == GameControllerType.Mouse);
    }

    /// <summary>
    /// One notch of the wheel gives 1 with a stored 2, so the number is a switch and no factor; 0
    /// turns scrolling off.
    /// </summary>
    [Theory]
    [InlineData("2", 1f)]
    [InlineData("0", 0f)]
    public void Whoever_does_not_want_the_wheel_to_scroll_is_heard(string stored, float expected)
    {
        using var rig = new InputRig(new Dictionary<string, string?> { ["EnableMouseScrollWheel"] = stored });
        rig.Host.Mouse.Wheel.Report(new Vector2(0f, 1f));
        rig.Host.Step();
        Assert.Equal(expected, InputMapping.GetScrollDelta().Y);
    }

    [Fact]
    public void A_held_stick_of_another_player_steps_once()
    {
        using var rig = new InputRig();
        rig.PlugInGamepad();
        var second = rig.PlugInGamepad();
        var others = rig.Service<EngineInputSystemService>().Controllers;
        // The caller keeps the last direction between calls, with null for none yet. At rest the
        // answer is 0, with the stick at 0.95 it is 1, and asking again finds the direction
        // unchanged and gives 0.
        int? last = null;
        Assert.Equal(0, InputMapping.HandleHorizontalMovementFromControllers(others, ref last));
        // The second pad is moved, so looking at the first controller alone would not do.
        second.LeftStick.Report(new Vector2(0.95f, 0f));
        rig.Host.Step();
        Assert.Equal(1, InputMapping.HandleHorizontalMovementFromControllers(others, ref last));
        Assert.Equal(0, InputMapping.HandleHorizontalMovementFromControllers(others, ref last));
    }

    /// <summary>
    /// The two answers do not exclude each other: TakeScreenshot belongs to the editor and to
    /// debugging.
    /// </summary>
    [Theory]
    [InlineData(ZelkCommands.Submit, false, false)]
    [InlineData(ZelkCommands.ToggleEditor, true, false)]
    [InlineData(ZelkCommands.TakeScreenshot, true, true)]
    public void Commands_know_where_they_belong(ZelkCommands command, bool isEditor, bool isDebug) =>
        Assert.Equal((isEditor, isDebug), (InputMapping.IsEditorCommand(command), InputMapping.IsDebugCommand(command)));
}
