/*
 * Checks how pressed keys become commands: which modifiers a binding needs, how layouts change
 * names and places, how a second player's part is stored and what the wizard hears. InputRig's
 * Press and Release each step one frame, so a modifier pressed first is already held when the next
 * key goes down. Changes made directly on Host.Keyboard wait for the next step, which lets several
 * of them fall into one frame.
 */
namespace Zelk.Tests.Input;

public class KeyboardTests
{
    /// <summary>
    /// C alone or with Shift changes the colour; with Control or the left Command key it copies
    /// instead. The right Command key does not count for copying. A null key means that nothing is
    /// held.
    /// </summary>
    [Theory]
    [InlineData(null, ZelkCommands.ChangeSelectedNoteColor, true)]
    [InlineData(null, ZelkCommands.EditorCopy, false)]
    [InlineData(KeyCode.LeftControl, ZelkCommands.EditorCopy, true)]
    [InlineData(KeyCode.LeftControl, ZelkCommands.ChangeSelectedNoteColor, false)]
    [InlineData(KeyCode.LeftCommand, ZelkCommands.EditorCopy, true)]
    [InlineData(KeyCode.RightCommand, ZelkCommands.EditorCopy, false)]
    [InlineData(KeyCode.LeftShift, ZelkCommands.ChangeSelectedNoteColor, true)]
    public void Modifiers_tell_bindings_of_one_key_apart(KeyCode? held, ZelkCommands command, bool acts)
    {
        using var rig = new InputRig();
        if (held is { } modifier) rig.Press(modifier);
        rig.Press(KeyCode.C);
        Assert.Equal(acts, InputMapping.GetKeyDown(command));
    }

    [Fact]
    public void Play_works_whatever_is_held_and_nothing_works_while_the_keyboard_is_taken()
    {
        using var rig = new InputRig();
        rig.Press(KeyCode.LeftControl);
        rig.Press(KeyCode.J);
        Assert.True(InputMapping.GetKey(ZelkCommands.TapWheelButton));
        // Works without another frame: J and Control are still down, but both the command and the
        // held modifiers are silent from here on.
        KeyboardInputService.SourcesPreventingKeyboardInput++;
        Assert.False(InputMapping.GetKey(ZelkCommands.TapWheelButton));
        Assert.Equal(KeyboardKey.ModifierFlags.None, KeyboardKey.GetHeldModifiers());
    }

    [Fact]
    public void A_keyboard_is_there_once_somebody_uses_it_and_its_first_key_counts()
    {
        using var rig = new InputRig();
        KeyboardKey.IsKeyboardConnected = false;
        // The frame takes the keyboard out of AllControllers. The press of Escape then has to
        // bring it back and count as Cancel within one and the same frame, or the player's first
        // key would be lost.
        rig.Host.Step();
        Assert.DoesNotContain(InputMapping.AllControllers, c => c is KeyboardGameController);
        rig.Press(KeyCode.Escape);
        Assert.True(InputMapping.GetKeyDown(ZelkCommands.Cancel));
    }

    /// <summary>
    /// Control is named before Shift, while None and DontCare put nothing in front. The blank at
    /// the end of "Left Shift " is part of the name and is compared too.
    /// </summary>
    [Theory]
    [InlineData(KeyboardKey.ModifierFlags.Control | KeyboardKey.ModifierFlags.Shift, KeyCode.LeftArrow, "CTRL + SHFT + ←")]
    [InlineData(KeyboardKey.ModifierFlags.None, KeyCode.A, "A")]
    [InlineData(KeyboardKey.ModifierFlags.DontCare, KeyCode.Less, "<")]
    [InlineData(KeyboardKey.ModifierFlags.DontCare, KeyCode.DoubleQuote, "'")]
    [InlineData(KeyboardKey.ModifierFlags.DontCare, KeyCode.LeftShift, "Left Shift ")]
    public void Keys_have_names_that_players_read(KeyboardKey.ModifierFlags flags, KeyCode code, string name) =>
        Assert.Equal(name, KeyboardKey.GetPrettyStringForKeyCode(flags, code));

    /// <summary>
    /// Both codes give the same name, and the system on which the test runs decides which: Command
    /// on macOS, Windows elsewhere.
    /// </summary>
    [Theory]
    [InlineData(KeyCode.LeftCommand)]
    [InlineData(KeyCode.LeftWindows)]
    public void The_key_beside_Alt_is_called_as_on_the_players_keyboard(KeyCode code) => Assert.Equal(
        OperatingSystem.IsMacOS() ? "Left Command " : "Left Windows ", KeyboardKey.GetPrettyStringForKeyCode(KeyboardKey.ModifierFlags.DontCare, code));

    /// <summary>The keys that turn left, undo and redo, as the player reads them; and where the hand finds "turn left".</summary>
    [Theory]
    [InlineData(nameof(Layouts.German), "A", "CTRL + Z", "CTRL + Y", "#")]
    [InlineData(nameof(Layouts.French), "Q", "CTRL + Z", "CTRL + Y", "*")]
    [InlineData(nameof(Layouts.Russian), "Ф", "CTRL + Z", "CTRL + Y", "\\")]
    public void Keys_are_called_what_is_printed_on_them_and_do_what_they_are_called(string layout, string left, string undo, string redo, string backslash)
    {
        using var rig = new InputRig();
        var keyboard = rig.Service<KeyboardInputService>().DefaultController!;
        var changes = keyboard.KeyChangeCount;
        // While the game runs.
        rig.Host.Keyboard.Layout = Layouts.Named(layout);
        // No step has run since the layout was set, so the count changes at once. Whoever shows
        // key names can compare it to learn that they are out of date.
        Assert.NotEqual(changes, keyboard.KeyChangeCount);
        Assert.Equal([left, undo, redo, backslash],
        [
            Name(ZelkCommands.ControllerWheelDelta_Left), Name(ZelkCommands.EditorUndo), Name(ZelkCommands.EditorRedo),
            KeyboardKey.GetPrettyStringForKeyCode(KeyboardKey.ModifierFlags.None, KeyCode.Backslash),
        ]);

        // PlaceOf goes from the printed letter to the physical key. With the French layout the
        // name is "Q", so the key that bears Q is pressed, and it has to turn left.
        rig.Press(rig.Host.Keyboard.PlaceOf(left[0]));
        Assert.True(InputMapping.GetKey(ZelkCommands.ControllerWheelDelta_Left));
        rig.Press(KeyCode.LeftControl);
        // Who writes with other letters finds Latin ones where most have them.
        rig.Press(layout == nameof(Layouts.Russian) ? KeyCode.Z : rig.Host.Keyboard.PlaceOf('Z'));
        Assert.True(InputMapping.GetKeyDown(ZelkCommands.EditorUndo));
        // German keyboards have Y and Z swapped. If the place counted instead of the letter,
        // pressing the printed Z would redo rather than undo.
        Assert.False(InputMapping.GetKeyDown(ZelkCommands.EditorRedo));

        // Turning left is also bound to the arrow, whose name is the same in each layout. It is
        // skipped so that the letter is compared.
        string Name(ZelkCommands command) =>
            keyboard.GetKeyHandles(ActionSets.None, command)!.Select(static key => key.GetName()).First(static name => name != "←");
    }

    [Fact]
    public void No_two_keys_of_a_layout_have_one_letter()
    {
        // Goes from place to letter and back. If two places shared a letter, FindPlace could
        // return only one of them, and the other would fail.
        foreach (var layout in new[] { KeyboardLayout.Usual, Layouts.German, Layouts.French, Layouts.Russian })
            foreach (var place in KeyboardLayout.Rows.SelectMany(static row => row)) Assert.Equal(place, layout.FindPlace(layout.FindLetter(place)));
    }

    [Fact]
    public void A_part_of_the_keyboard_that_belongs_to_another_player_can_be_taken_away()
    {
        // The quotes are escaped because the outer object keeps each player's mapping as a string
        // that holds JSON of its own.
        const string second = """{\"defaultPlayerId\":2,\"serializableControls\":[{\"command\":25,\"keyCode\":113}]}""";
        using var rig = new InputRig(new Dictionary<string, string?>
        {
            ["KeyboardUserInputMappingV2"] = $$"""{"userMappingAssetsJson":["{{second}}"]}""",
        });
        var service = rig.Service<KeyboardInputService>();
        var all = new List<IGameController>();
        service.GetAllGameControllers(all);
        // Only player 2 is in the stored text; the controller of player 0 is there without it and
        // comes first.
        Assert.Equal([0, 2], all.Select(c => c.GetPlayerId()));
        Assert.Equal(4, ((KeyboardGameController)all[1]).BindableCommands.Count);
        // The first player's keyboard cannot be taken away: the call returns false. The second one
        // goes, and the stored list is empty right after the call, without a frame in between.
        Assert.False(service.RemoveSplitController(all[0]));
        Assert.True(service.RemoveSplitController(all[1]));
        Assert.Equal("""{"userMappingAssetsJson":[]}""", rig.Stored["KeyboardUserInputMappingV2"]);
    }

    [Fact]
    public void A_modifier_counts_that_was_let_go_after_its_key_and_before_the_next_frame()
    {
        using var rig = new InputRig();
        // In both runs S goes down and up between two frames, so the state at the frame says
        // nothing; the reported times decide. In the first, Control is let go at -0.01, after S,
        // and saving counts. In the second it is let go at -0.04, before S goes down at -0.03, and
        // S is a plain key.
        Assert.Equal((true, false), (Tap(KeyCode.S, isHeld: true), Tap(KeyCode.S, isHeld: false)));

        bool Tap(KeyCode key, bool isHeld)
        {
            rig.Press(KeyCode.LeftControl);
            if (!isHeld) Report(-0.04, () => rig.Host.Keyboard.Release(KeyCode.LeftControl));
            Report(-0.03, () => rig.Host.Keyboard.Press(key));
            Report(-0.02, () => rig.Host.Keyboard.Release(key));
            if (isHeld) Report(-0.01, () => rig.Host.Keyboard.Release(KeyCode.LeftControl));
            rig.Host.Step();
            return rig.Service<KeyboardInputService>().DefaultController!.GetKeyDown(ZelkCommands.EditorSave);
        }

        static void Report(double offset, Action change)
        {
            // The time applies to this one change. It is set back to null afterwards, so that
            // later presses are not dated to the past.
            InputDevices.ReportedAt = Clock.UnscaledNow + offset;
            change();
            InputDevices.ReportedAt = null;
        }
    }

    [Fact]
    public void The_wizard_hears_keys_with_modifiers_only_for_commands_that_understand_them()
    {
        using var rig = new InputRig();
        var keyboard = rig.Service<KeyboardInputService>().DefaultController!;
        rig.Press(KeyCode.LeftShift);
        rig.Press(KeyCode.G);
        // The same two held keys give two answers: tapping knows no modifiers and hears nothing,
        // while copying hears G with Shift.
        Assert.Empty(Heard(ZelkCommands.TapWheelButton));
        Assert.Equal([(KeyCode.G, KeyboardKey.ModifierFlags.Shift)], Heard(ZelkCommands.EditorCopy));
        rig.Release(KeyCode.G);
        rig.Release(KeyCode.LeftShift);
        // A modifier can be a key of its own, but it is heard only when it is let go, since until
        // then it may still begin a shortcut.
        Assert.Equal([(KeyCode.LeftShift, KeyboardKey.ModifierFlags.DontCare)], Heard(ZelkCommands.TapWheelButton));

        // One key is one answer, and what begins a shortcut is none.
        rig.Press(KeyCode.Quote);
        Assert.Equal([(KeyCode.Quote, KeyboardKey.ModifierFlags.DontCare)], Heard(ZelkCommands.TapWheelButton));
        rig.Release(KeyCode.Quote);
        rig.Press(KeyCode.RightAlt);
        Assert.Empty(Heard(ZelkCommands.EditorCopy));
        rig.Release(KeyCode.RightAlt);

        // The letter counts: it stays when the player changes the layout.
        rig.Host.Keyboard.Layout = Layouts.German;
        rig.Press(KeyCode.LeftControl);
        rig.Press(rig.Host.Keyboard.PlaceOf('Z'));
        Assert.Equal([(KeyCode.Z, KeyboardKey.ModifierFlags.Control)], Heard(ZelkCommands.EditorCopy));

        List<(KeyCode, KeyboardKey.ModifierFlags)> Heard(ZelkCommands command)
        {
            var used = new List<ISerializableControl>();
            keyboard.GetAllInputThatWasUsed(used, command);
            // The cast throws if the keyboard reports any other kind of control, so the kind is
            // checked along with the values.
            return [.. used.Cast<KeyboardSerializableControl>().Select(c => (c.keyCode, c.modifierFlags))];
        }
    }
}
