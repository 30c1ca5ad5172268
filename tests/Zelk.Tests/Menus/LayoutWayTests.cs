/*
 * Checks settings pages under different keyboard layouts and languages: the names shown for bound
 * keys, numbers typed into a delay, and a language list that is left without a choice. Each test
 * opens its page with Open, changes the layout or strikes keys on the simulated keyboard, steps
 * the game and reads the controls again. A binding belongs to a place on the keyboard, and only
 * its name follows the layout.
 */
using Zelk.Framework;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Settings, and the keys that are named in them, for somebody whose keyboard is no American one.</summary>
public sealed class LayoutWayTests : IDisposable
{
    private readonly WholeGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_page_of_the_controls_names_the_keys_of_the_layout_and_follows_it()
    {
        Open("CustomiseInputSettings");
        var bindings = ZuCustomiseMenu.Instance!.SceneObject.FindInDescendants<InteractiveInputBindingMenu>()!;
        Assert.Equal("A ←", Names(ZelkCommands.ControllerWheelDelta_Left));
        _game.Host.Keyboard.Layout = Layouts.French;
        _game.Host.Step();
        // The binding is untouched: the key named A before is Q on the French layout and Ф on the
        // Russian one.
        Assert.Equal("Q ←", Names(ZelkCommands.ControllerWheelDelta_Left));
        _game.Host.Keyboard.Layout = Layouts.Russian;
        _game.Host.Step();
        Assert.Equal("Ф ←", Names(ZelkCommands.ControllerWheelDelta_Left));

        // What is pressed is what is shown then.
        _game.Host.Keyboard.Layout = Layouts.German;
        // The question needs its 30 frames before the stroke can answer it.
        bindings.Rows.Single(static row => row.Command == ZelkCommands.TapDrumButton).StartAddInputWizard();
        _game.Host.Step(30);
        _game.Host.Keyboard.Strike('<');
        _game.Host.Step(2);
        Assert.Contains("<", Names(ZelkCommands.TapDrumButton));

        // The keys of the editor are there for who wants them.
        Assert.DoesNotContain(bindings.Rows, static row => row.Command == ZelkCommands.EditorUndo);
        // Index 1 adds the rows of the editor. Names searches the rows at each call and therefore
        // finds them.
        bindings.showEditorBindingsToggle!.TargetIndex = 1;
        _game.Host.Step(2);
        Assert.Equal("CTRL + Z", Names(ZelkCommands.EditorUndo));

        // Keys that write nothing go by the language.
        TranslationSystem.ChosenLanguageIndex = (int)SupportedLanguage.German;
        _game.Host.Step(2);
        // Only names such as CTRL and Space are translated; the letters Z and J stay, since they
        // come from the layout.
        Assert.Equal(("STRG + Z", "Leertaste J Eingabe", "Num -"),
            (Names(ZelkCommands.EditorUndo), Names(ZelkCommands.TapWheelButton),
                KeyboardKey.GetPrettyStringForKeyCode(KeyboardKey.ModifierFlags.DontCare, KeyCode.KeypadMinus)));

        // Joins the names in the order of the row, so the expected strings check that order as
        // well.
        string Names(ZelkCommands command) =>
            string.Join(" ", bindings.Rows.Single(row => row.Command == command).MappingList.Select(static key => key.inputText!.Text));
    }

    /// <summary>In France the keys for 2 and 0 write letters, and that for 6 the minus sign.</summary>
    [Theory]
    [InlineData(nameof(Layouts.German), "-20", "-20")]
    [InlineData(nameof(Layouts.French), "620", "-éà")]
    [InlineData("", "-20", "-20")]
    public void A_delay_can_be_typed_and_reset(string layout, string keys, string written)
    {
        Open("CustomiseCalibration");
        _game.Host.Keyboard.Layout = Layouts.Named(layout);
        var delay = CalibrationMenu.Instance!.audioLatencyPicker!;
        // Kept before anything is typed, to compare with after the reset.
        var usual = delay.Value!.Value;
        delay.SceneObject.Get<ZuNavigable>()!.BecomeSelected();
        _game.Host.Step(8);
        // Pairs each key with the character it writes. In the French case 6 writes the minus sign,
        // 2 writes é and 0 writes à, and the delay must still become -20.
        foreach (var (key, character) in keys.Zip(written))
        {
            _game.Host.Keyboard.Strike(key, character);
            _game.Host.Step(8);
        }
        // The typed value is confirmed before it is compared.
        _game.Press(KeyCode.Return);
        Assert.Equal(-20, delay.Value!.Value);
        CalibrationMenu.Instance.SceneObject.Get<ZuOptionValueResetGroup>()!.SetToDefaults();
        Assert.Equal(usual, delay.Value!.Value);
    }

    [Fact]
    public void Who_leaves_the_list_of_languages_has_only_looked()
    {
        Open("CustomiseSettings");
        var language = ZuCustomiseMenu.Instance!.SceneObject.FindInDescendants<LanguageMultiChoiceHandler>()!.SceneObject.Get<ZuNavigable>()!;
        language.BecomeSelected();
        _game.Host.Step(8);
        // Return opens the list, two arrows move within it and Tab leaves the page without
        // confirming a language.
        foreach (var key in new[] { KeyCode.Return, KeyCode.DownArrow, KeyCode.DownArrow, KeyCode.Tab }) _game.Press(key);
        _game.Settle();
        Assert.False(GameStates.FindRelativeToDeepestState("CustomiseSettings").IsActive());
        Assert.Equal(SupportedLanguage.English, TranslationSystem.CurrentLanguage);
        // Also once the page is there again.
        Open("CustomiseSettings");
        Assert.Equal(SupportedLanguage.English, TranslationSystem.CurrentLanguage);
    }

    /// <summary>
    /// Returns once the page has come in completely and the game is calm, so controls can be looked
    /// up right after it.
    /// </summary>
    private void Open(string page)
    {
        GameStates.FindRelativeToDeepestState(page).BecomeActive();
        _game.StepUntil(static () => ZuCustomiseMenu.Instance is { InAmount: 1f });
        _game.Settle();
    }
}
