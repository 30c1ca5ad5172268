/*
 * Drives the page where keys are bound, in a complete game, and checks the dialog that waits for a
 * key together with the rows and hints that name keys. The constructor opens the page and keeps
 * its binding menu; Ask opens the question for a command, Tap or a device answers it, and Row and
 * Names read back what is bound. Input and its effects need stepped frames between them, so the
 * waits are part of each scenario.
 */
using Zelk.Chart;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>The question for a key, and everything that names keys while they change.</summary>
public sealed class KeyQuestionTests : IDisposable
{
    private readonly WholeGame _game = new();
    private readonly InteractiveInputBindingMenu _bindings;

    /// <summary>
    /// The test framework creates a new instance for each test case, so bindings changed by one do
    /// not reach the next. The menu is looked up only after the page has come in completely.
    /// </summary>
    public KeyQuestionTests()
    {
        _game.Settle();
        GameStates.FindRelativeToDeepestState("CustomiseInputSettings").BecomeActive();
        _game.StepUntil(static () => ZuCustomiseMenu.Instance is { InAmount: 1f });
        _bindings = ZuCustomiseMenu.Instance!.SceneObject.FindInDescendants<InteractiveInputBindingMenu>()!;
        _game.Settle();
    }

    private static bool IsAsked => ModalMessageDialog.Instance!.CurrentMessage != null;

    [Fact]
    public void A_held_key_counts_once_it_is_pressed_again()
    {
        // L is already down when the question opens and must not answer it; it has to be released
        // and pressed anew.
        _game.Host.Keyboard.Press(KeyCode.L);
        Ask(ZelkCommands.TapDrumButton);
        Assert.True(IsAsked);
        _game.Host.Keyboard.Release(KeyCode.L);
        _game.Host.Step(2);
        // Shorter than a frame.
        _game.Host.Keyboard.Press(KeyCode.L);
        // Press and release happen without a step between them, so a check that only looks at the
        // key's state once a frame would miss the answer.
        _game.Host.Keyboard.Release(KeyCode.L);
        _game.Host.Step(2);
        Assert.False(IsAsked);
        Assert.Equal("F K L /", Names(ZelkCommands.TapDrumButton));
    }

    /// <summary>
    /// These keys also have work in the menus. Return, for example, could press the add button,
    /// which is still selected, and open the question again.
    /// </summary>
    [Theory]
    [InlineData(KeyCode.Return)]
    [InlineData(KeyCode.Tab)]
    [InlineData(KeyCode.DownArrow)]
    [InlineData(KeyCode.F5)]
    [InlineData(KeyCode.F10)]
    public void An_answer_does_nothing_else(KeyCode answer)
    {
        Tap(KeyCode.DownArrow);
        Row(ZelkCommands.TapDrumButton).addMappingButton!.SceneObject.Get<ZuNavigable>()!.BecomeSelected();
        _game.Host.Step(4);
        Tap(KeyCode.Return);
        _game.Host.Step(30);
        Assert.True(IsAsked);
        // The answer is held for 8 frames and released after the question has taken it, so neither
        // the press nor the release may reach the menu behind.
        _game.Host.Keyboard.Press(answer);
        _game.Host.Step(8);
        _game.Host.Keyboard.Release(answer);
        _game.Settle();
        Assert.False(IsAsked);
        Assert.Equal("CustomiseInputSettings", GameStates.Root!.GetDeepestActiveState()!.Name);
        // One mapping has been added, and the selection is still on the button that asked.
        Assert.Equal(4, Row(ZelkCommands.TapDrumButton).MappingList.Count);
        Assert.True(Row(ZelkCommands.TapDrumButton).addMappingButton!.SceneObject.Get<ZuNavigable>()!.IsSelected, UIUtils.SelectedObject?.Name);
    }

    [Theory]
    [InlineData("buttonNorth")]
    [InlineData("buttonEast")]
    [InlineData("rightShoulder")]
    [InlineData("dpad/down")]
    public void An_answer_on_a_gamepad_does_nothing_else(string answer)
    {
        var pad = new Gamepad();
        InputDevices.Add(pad);
        _game.Host.Step(2);
        // Index 1 makes the rows show the controls of the gamepad instead of those of the
        // keyboard.
        _bindings.ActiveControllerMappingPicker!.TargetIndex = 1;
        _game.Host.Step(2);
        Row(ZelkCommands.TapWheelButton).addMappingButton!.SceneObject.Get<ZuNavigable>()!.BecomeSelected();
        _game.Host.Step(4);
        Press(pad.South);
        _game.Host.Step(30);
        Assert.True(IsAsked);
        Press((ButtonControl)pad.Find(answer)!);
        _game.Settle();
        Assert.False(IsAsked);
        Assert.Equal("CustomiseInputSettings", GameStates.Root!.GetDeepestActiveState()!.Name);
        Assert.Equal(5, Row(ZelkCommands.TapWheelButton).MappingList.Count);

        void Press(ButtonControl button)
        {
            button.Press();
            _game.Host.Step(8);
            button.Release();
            _game.Host.Step(2);
        }
    }

    [Fact]
    public void The_way_to_the_button_that_cancels_turns_no_wheel()
    {
        _ = _game.Host.Mouse;
        _game.Host.Step(2);
        Ask(ZelkCommands.CursorWheelDelta);
        var button = ((RectTransform)ModalMessageDialog.Instance!.cancelButton!.Transform).RectTransformToScreenSpace();
        var cancel = button.Center;
        // The way leads from 300 pixels off down to the button, almost only along Y. Such movement
        // must not be taken for the wheel while somebody wants to cancel.
        Move(cancel + new Vector2(20f, 300f));
        Move(cancel);
        // Resting on the button for 60 frames neither cancels nor answers.
        _game.Host.Step(60);
        Assert.True(IsAsked);
        // A sideways move by one button width leaves the button. The question is still there right
        // after it and has ended 60 frames later.
        Move(cancel - new Vector2(button.Size.X, 0f));
        Assert.True(IsAsked);
        _game.Host.Step(60);
        Assert.False(IsAsked);
        var keys = Row(ZelkCommands.CursorWheelDelta).MappingList.SelectMany(static shown => shown.Keys).Select(static bound => (MouseKey)bound.Key);
        Assert.DoesNotContain(keys, static key => key.mouseWheelAxis == MouseWheelAxis.Y);

        void Move(Vector2 place)
        {
            var from = _game.Host.Mouse.Position;
            for (var i = 1; i <= 10; i++)
            {
                var next = Vector2.Lerp(from, place, i / 10f);
                // The old position is read before Report replaces it, so position and movement
                // agree in each of the ten frames.
                _game.Host.Mouse.Report(next, next - _game.Host.Mouse.Position);
                _game.Host.Step();
            }
        }
    }

    [Fact]
    public void The_last_key_that_goes_back_stays_and_says_why()
    {
        // With a single key left for Cancel, its row offers no way to remove it.
        Assert.False(Row(ZelkCommands.Cancel).MappingList[0].removeButton!.ActiveSelf);
        // Giving Escape to Submit would take from Cancel the only key it has. The change is
        // refused, and the dialog shows a message naming the key.
        Ask(ZelkCommands.Submit);
        Tap(KeyCode.Escape);
        _game.Settle();
        Assert.Contains("Escape", ModalMessageDialog.Instance!.CurrentMessage!.message);
        Assert.Equal("Escape", Names(ZelkCommands.Cancel));
    }

    [Fact]
    public void Whoever_takes_keys_away_one_by_one_stays_in_their_row()
    {
        Tap(KeyCode.DownArrow);
        var row = Row(ZelkCommands.ControllerWheelDelta_Left);
        row.MappingList[1].removeButton!.Get<ZuNavigable>()!.BecomeSelected();
        // The array is built before anything is removed, so both expected objects are those of the
        // first state. Removing the arrow leaves "A" and selects its remove button; removing that
        // one leaves no name and selects the add button.
        foreach (var (names, selected) in new[] { ("A", row.MappingList[0].removeButton), ("", row.addMappingButton!.SceneObject) })
        {
            _game.Host.Step(8);
            Tap(KeyCode.Return);
            _game.Host.Step(8);
            Assert.Equal((names, selected), (Names(ZelkCommands.ControllerWheelDelta_Left), UIUtils.SelectedObject));
        }
    }

    [Fact]
    public void A_gamepad_that_is_pulled_out_ends_the_question_and_changes_nothing()
    {
        var pad = new Gamepad();
        InputDevices.Add(pad);
        _game.Host.Step(2);
        _bindings.ActiveControllerMappingPicker!.TargetIndex = 1;
        _game.Host.Step(2);
        Assert.Equal(3, Row(ZelkCommands.TapDrumButton).MappingList.Count);
        Ask(ZelkCommands.TapDrumButton);
        Assert.True(IsAsked);
        InputDevices.Remove(pad);
        _game.Host.Step(3);
        Assert.False(IsAsked);
        // An abandoned question must not even leave a mapping of the user's own behind.
        Assert.Empty(EngineInputSystem.UserInputMapping.Instance.UserMappingAssets);
    }

    [Fact]
    public void Hints_name_the_new_key_in_the_frame_of_the_change()
    {
        var hints = new List<CommandHint>();
        ZuCustomiseMenu.Instance!.SceneObject.GetAllInDescendants(hints);
        var back = hints.Single(static hint => hint.command == ZelkCommands.Cancel);
        Tap(KeyCode.DownArrow);
        Assert.Equal("Escape", back.text!.Text);
        Ask(ZelkCommands.Cancel);
        Tap(KeyCode.B);
        _game.Settle();
        // Escape may go now because B is bound as well. A single step later the hint has to read
        // B.
        Row(ZelkCommands.Cancel).MappingList.Single(static key => key.inputText!.Text == "Escape").Remove();
        _game.Host.Step();
        Assert.Equal("B", back.text.Text);
        Tap(KeyCode.B);
        _game.StepUntil(static () => GameStates.MainMenu.IsActive());
    }

    [Fact]
    public void The_pause_hint_of_a_play_follows_too()
    {
        LoadIntoPlayingGameState.LoadTrack(
            TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        _game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        Tap(KeyCode.LeftArrow);
        // The hint is searched for under the roots of the whole scene, and Single fails unless
        // exactly one names Pause.
        var pause = Scene.Roots.SelectMany(static root =>
        {
            var hints = new List<CommandHint>();
            root.SceneObject.GetAllInDescendants(hints);
            return hints;
        }).Single(static hint => hint.command == ZelkCommands.Pause);
        Assert.Equal("Escape", pause.text!.Text);
        var keyboard = KeyboardInputService.Instance!.DefaultController!;
        keyboard.BeginModifyingMapping();
        // Tab is bound to Cancel, not to Pause, and yet the pause hint has to show it.
        keyboard.AddMapping(new KeyboardSerializableControl { command = ZelkCommands.Cancel, keyCode = KeyCode.Tab });
        keyboard.EndModifyingMapping();
        _game.Host.Step();
        Assert.Equal("Tab", pause.text.Text);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Starts the wizard directly, without the button, and gives the question 30 frames before a
    /// test answers.
    /// </summary>
    private void Ask(ZelkCommands command)
    {
        Row(command).StartAddInputWizard();
        _game.Host.Step(30);
    }

    /// <summary>
    /// Two frames down and two up let the game see the press and the release separately.
    /// </summary>
    private void Tap(KeyCode key)
    {
        _game.Host.Keyboard.Press(key);
        _game.Host.Step(2);
        _game.Host.Keyboard.Release(key);
        _game.Host.Step(2);
    }

    /// <summary>
    /// The row is looked up at each call, and Single throws if a command has no row or more than
    /// one.
    /// </summary>
    private ControlMappingGroup Row(ZelkCommands command) => _bindings.Rows.Single(row => row.Command == command);

    private string Names(ZelkCommands command) => string.Join(" ", Row(command).MappingList.Select(static key => key.inputText!.Text));
}
