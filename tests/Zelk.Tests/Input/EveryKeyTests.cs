/*
 * Takes the inbuilt keyboard bindings and compares them with what InputMapping gives when they are
 * pressed, with the editor's legend and the page of the controls, and the command table with the
 * numbers of its commands. RowOf finds the row of a command, whose Places tell where it applies
 * and so which others it could clash with. Failures name the binding through Describe or its
 * command.
 */
using Zelk.Editor;
using Zelk.States;
using Zelk.Tests.Editor;
using Zelk.UI;
using EditorMode = Zelk.Editor.TrackEditorGUI.EditorMode;

namespace Zelk.Tests.Input;

/// <summary>Whatever the game binds to a key works with that key alone, and can be found.</summary>
public sealed class EveryKeyTests
{
    private static readonly KeyboardKey.ModifierFlags[] Modifiers =
        [KeyboardKey.ModifierFlags.Shift, KeyboardKey.ModifierFlags.Control, KeyboardKey.ModifierFlags.Alt];

    private static IEnumerable<KeyboardSerializableControl> Keys => KeyboardUserInputMapping.Instance.InbuiltMappingAssets.Single().serializableControls;

    [Fact]
    public void A_key_gives_its_command_with_its_modifiers_and_no_other_of_the_same_place()
    {
        using var rig = new InputRig();
        foreach (var key in Keys)
        {
            Assert.True(Gives(key, key.modifierFlags), Describe(key));
            // A key that needs modifiers must not give its command without them.
            if (key.modifierFlags != KeyboardKey.ModifierFlags.None) Assert.False(Gives(key, KeyboardKey.ModifierFlags.None), $"Without modifiers: {Describe(key)}");
        }

        bool Gives(KeyboardSerializableControl key, KeyboardKey.ModifierFlags held)
        {
            // Modifiers go down before the key, as they have to be held when it is pressed. Their
            // key codes come from the flag's name, Shift giving LeftShift, so a flag whose name
            // has no such key would throw.
            KeyCode[] codes = [.. Modifiers.Where(flag => (held & flag) != 0).Select(static flag => Enum.Parse<KeyCode>($"Left{flag}")), key.keyCode];
            foreach (var code in codes) rig.Press(code);
            var given = InputMapping.GetKeyDown(key.command);
            var row = RowOf(key.command);
            // Only rows that share a place count as a clash, so a key may do something else
            // elsewhere. The query is lazy and reads the input when it is walked, which has to
            // happen before the keys are released.
            var others = InputMapping.CommandTable.Rows.Where(other => other != row && (other.Places & row.Places) != 0 && InputMapping.GetKeyDown(other.Command));
            if (given) Assert.True(!others.Any(), $"{Describe(key)} gives {others.FirstOrDefault()?.Command}, too.");
            foreach (var code in codes) rig.Release(code);
            return given;
        }
    }

    [Fact]
    public void A_key_is_on_a_page_with_a_name()
    {
        using var own = new EditorGame();
        var shown = new HashSet<string>();
        // The legend is read in every mode and the names are joined in one set, so a key is found
        // if any mode lists it.
        foreach (var mode in Enum.GetValues<EditorMode>())
        {
            TrackEditorGUI.editorMode = mode;
            own.Step(2);
            var legend = new List<TrackEditorLegendPanelElement>();
            own.Editor.LegendPanel!.SceneObject.GetAllInDescendants(legend);
            shown.UnionWith(legend.Select(static row => row.headingText!.Text));
        }
        var missing = Keys.Where(key => InputMapping.IsEditorCommand(key.command) && !shown.Contains(NameOf(key.command))).Select(Describe);
        Assert.True(!missing.Any(), $"The legend lacks {string.Join(", ", missing)}.");

        GameStates.FindRelativeToDeepestState("CustomiseInputSettings").BecomeActive();
        own.Game.StepPastQuestionsUntil(static () => ZuCustomiseMenu.Instance is { InAmount: 1f });
        own.Game.Settle();
        var page = ZuCustomiseMenu.Instance!.SceneObject.FindInDescendants<InteractiveInputBindingMenu>()!;
        // Index 1 brings in the rows of the editor's commands, which would otherwise count as
        // missing; the steps after it let the page follow.
        page.showEditorBindingsToggle!.TargetIndex = 1;
        own.Game.Host.Step(2);
        var listed = page.Rows.Select(static row => row.Command).ToHashSet();
        // The arrows move through every menu; sections have keys of their own, as everything else already has one.
        missing = Keys.Where(key => !listed.Contains(key.command) && RowOf(key.command) is not { Places: CommandInfo.Place.Sections })
            .Select(static key => $"{key.command}").Except(["Up", "Down", "Left", "Right"]);
        Assert.True(!missing.Any(), $"The page of the controls lacks {string.Join(", ", missing)}.");
    }

    /// <summary>By its number the page of the controls knows what to leave out for who never edits.</summary>
    [Fact]
    public void Commands_of_the_editor_have_numbers_of_their_own()
    {
        const CommandInfo.Place ofEditor = CommandInfo.Place.AllModes | CommandInfo.Place.Debugging;
        // Rows that also belong to the menus are left out. For the others the left side reads as
        // (Places & ofEditor) != 0, and that must agree with IsEditorCommand.
        foreach (var row in InputMapping.CommandTable.Rows.Where(static row => (row.Places & CommandInfo.Place.Menus) == 0))
            Assert.True((row.Places & ofEditor) != 0 == InputMapping.IsEditorCommand(row.Command), $"The number of {row.Command} is of another range.");
        // Each command but None must have exactly one row: a missing or a doubled one makes the
        // lists differ. The rows are sorted first, so their order in the table is free.
        Assert.Equal(Enum.GetValues<ZelkCommands>().Except([ZelkCommands.None]), InputMapping.CommandTable.Rows.Select(static row => row.Command).Order());
    }

    private static CommandInfo RowOf(ZelkCommands command) => InputMapping.CommandTable.Rows.Single(row => row.Command == command);

    private static string NameOf(ZelkCommands command) => InteractiveInputBindingMenu.GetUserFriendlyStringForCommand(command);

    private static string Describe(KeyboardSerializableControl key) => $"{key.command} on {key.modifierFlags} + {key.keyCode}";
}
