/*
 * Checks how bindings are changed, stored and read back, with an InputRig for each start of the
 * game. Changes go through the keyboard's controller, between BeginModifyingMapping and
 * EndModifyingMapping, and show in the user's mapping asset, while the inbuilt assets hold the
 * defaults. What is kept passes through a dictionary: handing the Stored of one rig to the next
 * plays a restart, and handing over broken text plays a damaged store.
 */
namespace Zelk.Tests.Input;

public class BindingTests
{
    /// <summary>
    /// Under this key lies a JSON object whose list holds each asset as a string of JSON, which is
    /// why the stored texts below have quotes escaped within quotes.
    /// </summary>
    private const string KeyboardValue = "KeyboardUserInputMappingV2";

    private static KeyboardGameController Keyboard(InputRig rig) => rig.Service<KeyboardInputService>().DefaultController!;

    /// <summary>
    /// Opens and closes a change around one binding, so that what it pushes out is settled on
    /// return.
    /// </summary>
    private static void Bind(InputRig rig, KeyCode key, ZelkCommands command)
    {
        var keyboard = Keyboard(rig);
        keyboard.BeginModifyingMapping();
        keyboard.AddMapping(new KeyboardSerializableControl { command = command, keyCode = key });
        keyboard.EndModifyingMapping();
    }

    /// <summary>
    /// Asks for the key with modifierFlags at their default, just as Bind adds it.
    /// </summary>
    private static bool IsBound(InputRig rig, KeyCode key, ZelkCommands command) =>
        Keyboard(rig).MappingExists(new KeyboardSerializableControl { command = command, keyCode = key });

    [Fact]
    public void Changed_bindings_are_the_same_after_a_restart()
    {
        Dictionary<string, string?> stored;
        List<string> before;
        // All reads the static mapping instance, so the list has to be taken before the second rig
        // starts and reads the stored bindings.
        using (var rig = new InputRig())
        {
            Bind(rig, KeyCode.Z, ZelkCommands.TapWheelButton);
            (stored, before) = (rig.Stored, All());
        }
        using (var rig = new InputRig(stored))
        {
            rig.Press(KeyCode.Z);
            Assert.True(InputMapping.GetKeyDown(ZelkCommands.TapWheelButton));
            Assert.Equal(before, All());
        }

        // As JSON text the controls compare by content and not by reference, and sorting keeps
        // their order out of it.
        static List<string> All() =>
            [.. KeyboardUserInputMapping.Instance.UserMappingAssets.Single().serializableControls.Select(c => ObjectJson.ToJson(c)).Order()];
    }

    [Fact]
    public void An_input_leaves_the_commands_that_exclude_the_new_one_and_keeps_the_others()
    {
        using var rig = new InputRig();
        // Return submits by default. The drum can join it there, but Context excludes Submit and
        // pushes it out, while the drum stays.
        Bind(rig, KeyCode.Return, ZelkCommands.TapDrumButton);
        Assert.True(IsBound(rig, KeyCode.Return, ZelkCommands.Submit));
        Bind(rig, KeyCode.Return, ZelkCommands.Context);
        Assert.False(IsBound(rig, KeyCode.Return, ZelkCommands.Submit));
        Assert.True(IsBound(rig, KeyCode.Return, ZelkCommands.TapDrumButton));
    }

    [Fact]
    public void Nobody_plays_with_a_key_that_pauses()
    {
        using var rig = new InputRig();
        // Escape cancels, so the drum is refused. Once Backspace cancels as well, the same request
        // goes through and Escape gives Cancel up.
        Bind(rig, KeyCode.Escape, ZelkCommands.TapDrumButton);
        Assert.True(IsBound(rig, KeyCode.Escape, ZelkCommands.Cancel) && !IsBound(rig, KeyCode.Escape, ZelkCommands.TapDrumButton));
        Bind(rig, KeyCode.Backspace, ZelkCommands.Cancel);
        Bind(rig, KeyCode.Escape, ZelkCommands.TapDrumButton);
        Assert.True(!IsBound(rig, KeyCode.Escape, ZelkCommands.Cancel) && IsBound(rig, KeyCode.Escape, ZelkCommands.TapDrumButton));

        var pad = rig.PlugInGamepad();
        var controller = rig.Service<EngineInputSystemService>().Controllers.Single(c => c.Device == pad);
        var offered = new List<ISerializableControl>();
        // Both buttons go down in the same frame, yet only the north one may be offered for the
        // drum; Assert.Single fails if Start is offered, too.
        pad.Start.Press();
        pad.North.Press();
        rig.Host.Step();
        controller.GetAllInputThatWasUsed(offered, ZelkCommands.TapDrumButton);
        Assert.Equal("/buttonnorth", ((SerializedControl)Assert.Single(offered)).path, ignoreCase: true);
    }

    [Fact]
    public void A_key_listens_to_the_modifiers_that_others_get_after_it()
    {
        using var rig = new InputRig();
        var keyboard = Keyboard(rig);
        keyboard.BeginModifyingMapping();
        // The plain binding comes first, when no other has N with Alt yet. It still has to give
        // way later: Alt + N may give LikeShortcut alone.
        keyboard.AddMapping(new KeyboardSerializableControl { command = ZelkCommands.SearchShortcut, keyCode = KeyCode.N });
        keyboard.AddMapping(
            new KeyboardSerializableControl { command = ZelkCommands.LikeShortcut, keyCode = KeyCode.N, modifierFlags = KeyboardKey.ModifierFlags.Alt });
        keyboard.EndModifyingMapping();
        rig.Press(KeyCode.N);
        Assert.Equal((true, false), (keyboard.GetKeyDown(ZelkCommands.SearchShortcut), keyboard.GetKeyDown(ZelkCommands.LikeShortcut)));
        // N has to come up first, or the second press would not be a new one with Alt already
        // held.
        rig.Release(KeyCode.N);
        rig.Press(KeyCode.LeftAlt);
        rig.Press(KeyCode.N);
        Assert.Equal((false, true), (keyboard.GetKeyDown(ZelkCommands.SearchShortcut), keyboard.GetKeyDown(ZelkCommands.LikeShortcut)));
    }

    [Fact]
    public void A_binding_that_exists_changes_nothing()
    {
        using var rig = new InputRig();
        Bind(rig, KeyCode.Z, ZelkCommands.Submit);
        // The first Bind makes the change, so the count is read after it; the second must leave it
        // as it is.
        var asset = KeyboardUserInputMapping.Instance.UserMappingAssets.Single();
        var changes = asset.MappingChangeCount;
        Bind(rig, KeyCode.Z, ZelkCommands.Submit);
        Assert.Equal(changes, asset.MappingChangeCount);
        // OrderBy is stable, so this fails only if the commands are out of order, not because of
        // several keys for one command.
        Assert.Equal(asset.serializableControls.OrderBy(c => c.command), asset.serializableControls);
    }

    [Fact]
    public void A_removed_binding_stays_away_until_the_defaults_come_back()
    {
        using var rig = new InputRig();
        var keyboard = Keyboard(rig);
        var key = keyboard.GetKeyHandles(ActionSets.Menu, ZelkCommands.RestartSong)!.Single();
        // Outside of an open change nothing is removed and the answer is false; the same call
        // succeeds after BeginModifyingMapping.
        Assert.False(keyboard.RemoveMapping(ZelkCommands.RestartSong, key));
        keyboard.BeginModifyingMapping();
        Assert.True(keyboard.RemoveMapping(ZelkCommands.RestartSong, key));
        keyboard.EndModifyingMapping();
        rig.Press(KeyCode.F5);
        Assert.False(InputMapping.GetKeyDown(ZelkCommands.RestartSong));
        rig.Release(KeyCode.F5);
        keyboard.ResetMappingsToDefaults();
        rig.Press(KeyCode.F5);
        Assert.True(InputMapping.GetKeyDown(ZelkCommands.RestartSong));
        // A reset stores an empty list and no copy of the defaults, which come from the inbuilt
        // assets.
        Assert.Equal("""{"userMappingAssetsJson":[]}""", rig.Stored[KeyboardValue]);
    }

    /// <summary>
    /// The cases break at different depths: the whole text, the entries of its list, and the JSON
    /// within an entry, which is cut off or has a number in place of the controls. In each of them
    /// the rig has to start and Return has to submit.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("nonsense")]
    [InlineData("5")]
    [InlineData("""{"userMappingAssetsJson":["",null]}""")]
    [InlineData("""{"userMappingAssetsJson":["{\"defaultPlayerId\":"]}""")]
    [InlineData("""{"userMappingAssetsJson":["{\"defaultPlayerId\":0,\"serializableControls\":7}"]}""")]
    public void Damaged_bindings_leave_those_of_the_game(string stored)
    {
        using var rig = new InputRig(new Dictionary<string, string?> { [KeyboardValue] = stored });
        rig.Press(KeyCode.Return);
        Assert.True(InputMapping.GetKeyDown(ZelkCommands.Submit));
    }

    [Fact]
    public void A_damaged_binding_costs_only_itself_and_an_old_name_is_understood()
    {
        // Three entries: one whose keyCode is no number, one null, and one that is whole. Only the
        // last can give the binding of Z that is looked for below.
        const string controls = """
            [{\"command\":33,\"keyCode\":\"broken\"},null,{\"command\":38,\"keyCode\":122,\"negateValue\":false,\"modifierFlags\":0}]
            """;
        using var rig = new InputRig(new Dictionary<string, string?>
        {
            [KeyboardValue] = $$"""{"userMappingAssetsJson":["{\"defaultPlayerId\":0,\"serializableControls\":{{controls.Trim()}}}"]}""",
        });
        Assert.True(IsBound(rig, KeyCode.Z, ZelkCommands.TapWheelButton));
        // J taps the wheel by default, but the stored binding of that command takes the place of
        // its default keys. Up is not among the stored ones and keeps its arrow.
        Assert.False(IsBound(rig, KeyCode.J, ZelkCommands.TapWheelButton));
        Assert.True(IsBound(rig, KeyCode.UpArrow, ZelkCommands.Up));
    }

    [Fact]
    public void The_bindings_of_the_game_can_all_be_read_and_leave_no_key_unknown()
    {
        using var rig = new InputRig();
        foreach (var control in KeyboardUserInputMapping.Instance.InbuiltMappingAssets.Single().serializableControls)
            Assert.NotNull(rig.Host.Keyboard[control.keyCode]);
        foreach (var mapping in EngineInputSystem.UserInputMapping.Instance.InbuiltMappingAssets)
        {
            InputDevice device = mapping.deviceType.IsXRHand() ? new HandController(HandSide.Left) : new Gamepad();
            // "/Submit" and "/Cancel" pass without being looked up. Any other path must lead to a
            // control of the device, either as written or with "button" or "ed" added to its end.
            foreach (var control in mapping.serializableControls)
                Assert.True(control.path is "/Submit" or "/Cancel" ||
                    new[] { "", "button", "ed" }.Any(ending => device.Find(control.path + ending) is not null), control.path);
        }
        // Except leaves the bindable commands that have no default key, so a new bindable command
        // without one fails here.
        var bound = KeyboardUserInputMapping.Instance.InbuiltMappingAssets.Single().serializableControls.Select(c => c.command);
        // The mouse grabs the wheel.
        Assert.Equal([ZelkCommands.CursorGrabWheel], Keyboard(rig).BindableCommands.Except(bound));
    }
}
