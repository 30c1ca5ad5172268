/*
 * Drives single controls of a menu with simulated keys, sticks and events, and checks focus,
 * values and selection. Each test gets its own MenuStage, because xUnit makes a new instance of
 * the class for each test and disposes of it afterwards. Field and Dropdown build controls in
 * code, the former among the buttons of the main menu, whose Exit and Options serve as neighbours.
 * Type and Press bring in the keys and step the host, so that a test can check the outcome right
 * after the call.
 */
using Zelk.Scenes;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Text fields, lists of options, panels beside controls and shortcuts, in a menu that is open.</summary>
public sealed class ControlTests : IDisposable
{
    private readonly MenuStage _stage = new();
    private readonly RectTransform _buttons;

    public ControlTests() => _buttons = (RectTransform)_stage.Main.SceneObject.FindInDescendants<ZuNavigableGroup>()!.Transform;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Typing_anywhere_goes_to_the_search_and_gives_no_commands()
    {
        var field = Field();
        // Lets a letter typed elsewhere in the menu focus the field.
        field.stealFocusOnAnyAlphaNumericKey = true;
        var hidden = field.SceneObject.Add<CanvasGroup>();
        hidden.Interactable = false;
        // While its group is not interactable the field must not take the letter; an h kept here
        // would show up in the text below.
        Type(KeyCode.H, "h");
        hidden.Interactable = true;
        var heard = new List<string>();
        field.OnStartedEditing += () => heard.Add("started");
        field.OnValueChanged += (before, after) => heard.Add($"{before}>{after}");
        field.OnStoppedEditing += () => heard.Add("stopped");
        // An arrow is no letter or digit, so it must not open the field.
        Press(KeyCode.DownArrow);
        Assert.False(field.IsFocused);

        // Two letters in one frame are two letters.
        _stage.Host.Keyboard.Type("j");
        // The j above is still waiting, so both letters arrive in the step that this call makes.
        // The key is only one, but the text counts.
        Type(KeyCode.J, "p");
        Assert.Equal("jp", field.Text);
        Assert.True(ZuNavigableInputField.IsAnInputFieldActive);
        // Without force, a text set from code must not overwrite what the player is typing.
        field.SetText("other", force: false);
        Assert.Equal("jp", field.Text);
        Assert.False(InputMapping.GetKey(ZelkCommands.TapWheelButton));

        // The left arrow moves inside of the text, and out of it from its beginning.
        Press(KeyCode.LeftArrow);
        // After jp the caret stands at 2. Two presses bring it to 0, and only the third leaves the
        // field.
        Press(KeyCode.LeftArrow);
        Assert.True(field.IsFocused);
        Press(KeyCode.LeftArrow);
        Assert.False(field.IsFocused);
        // Both letters came in one change, from empty to jp, and the refused SetText raised none.
        Assert.Equal(["started", ">jp", "stopped"], heard);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Stick_and_cross_leave_a_field_once_they_are_pushed(bool isStick)
    {
        var pad = new Gamepad();
        InputDevices.Add(pad);
        var field = Field();
        _stage.Host.Step(2);
        var control = isStick ? pad.LeftStick : pad.Dpad;
        // Pushed down before the field has the focus, and still held when it gets it.
        control.Report(-Vector2.UnitY);
        _stage.Host.Step(4);
        field.ReactivateAndSelectAll();
        _stage.Host.Step(4);
        Assert.True(field.IsFocused, "A direction that was held before belongs to the menu.");
        // Only a return to the middle makes the next push count for the field.
        control.Report(Vector2.Zero);
        _stage.Host.Step(4);
        control.Report(Vector2.UnitY);
        _stage.Host.Step(4);
        Assert.Equal((false, "Exit"), (field.IsFocused, MenuStage.Selected?.Name));
    }

    [Fact]
    public void A_number_counts_however_fast_it_is_typed()
    {
        var rect = _buttons.Box("Number", 230f, 40f);
        // Switched off while the components are added, so that they become active together.
        rect.SceneObject.SetActive(false);
        var option = rect.SceneObject.Add<ZuNavigableOptionMultiChoice>();
        rect.SceneObject.Add<ZuNavigable>();
        rect.SceneObject.SetActive(true);
        option.SetCallbacksAndValue(1, new(static () => new IntRange(-500, 501), ZuNavigableOptionMultiChoice.DefaultNumberValueTextRequest,
            ZuNavigableOptionMultiChoice.DefaultNumberValueForString, null));
        EventSystem.Current!.SetSelectedObject(rect.SceneObject);
        _stage.Host.Step(5);

        // Some come in one frame, others in the next, and the right digit soon after a wrong one.
        foreach (var text in new[] { "12", "5" })
        {
            _stage.Host.Keyboard.Type(text);
            // One step for each text: 1 and 2 share a frame, and 5 follows in the next.
            _stage.Host.Step();
        }
        Assert.Equal(125, option.TargetIndex);
        _stage.Host.Keyboard.Type("7");
        // The 7 and the Backspace come in the same frame. The wrong 5 goes first and the 7 is
        // added after it: 125, 12, 127. The other order would take away the 7 and leave 125.
        Press(KeyCode.Backspace);
        Assert.Equal(127, option.TargetIndex);
        // Return ends the number, so that the next digits begin a new one instead of being added
        // to 127.
        Press(KeyCode.Return);
        _stage.Host.Keyboard.Type("-31");
        _stage.Host.Step();
        Assert.Equal(-31, option.TargetIndex);

        // French keys write their digits with Shift only.
        _stage.Host.Keyboard.Layout = new KeyboardLayout("²&É\"'(-È_ÇÀ)=");
        Press(KeyCode.Return);
        // In this layout & has the place of the 1 and É that of the 2, so the keys count as 21
        // though no digit is typed.
        _stage.Host.Keyboard.Type("é&");
        _stage.Host.Step();
        Assert.Equal(21, option.TargetIndex);
    }

    [Fact]
    public void Letters_typed_at_a_question_go_nowhere()
    {
        var field = Field();
        field.stealFocusOnAnyAlphaNumericKey = true;
        MenuStage.Ask(static () => { });
        // Gives the question time to open before the letter comes.
        _stage.Host.Step(30);
        Type(KeyCode.J, "j");
        Assert.Equal(("", false), (field.Text, field.IsFocused));
        // The letter must not have answered the question either.
        Assert.NotNull(ModalMessageDialog.Instance!.CurrentMessage);
    }

    [Fact]
    public void What_cannot_be_used_is_dim_with_or_without_a_palette()
    {
        var button = _buttons.FindChild("Exit")!.SceneObject;
        // A light of the button's own, which has to follow the button's state though it is not its
        // target graphic.
        var effect = new SceneObject("Light", button.Transform, typeof(SlantedRectangle)).Add<HdrMeshEffect>();
        var ground = button.Get<Button>()!;
        ground.TransitionType = Selectable.Transition.ColorTint;
        ground.TargetGraphic!.SceneObject.GetOrAdd<HdrMeshEffect>();
        var selectable = button.Add<ZuSelectable>();
        ground.Interactable = false;
        _stage.Host.Step(2);
        // There is no palette yet, so the dimming must not depend on one.
        Assert.Equal(0.1f, effect.Alpha);
        selectable.palette = GameLook.Menu;
        _stage.Host.Step(2);
        // The tint is multiplied with the colour of the graphic, so only the product tells how dim
        // the button looks.
        Assert.Equal(0.1f, ground.Colors.disabledColor.a * ground.TargetGraphic!.Color.a);
        ground.Interactable = true;
        _stage.Host.Step(2);
        Assert.Equal(1f, effect.Alpha);
    }

    [Theory]
    [InlineData("")]
    [InlineData(nameof(Layouts.French))]
    public void Return_ends_typing_and_goes_on(string layout)
    {
        _stage.Host.Keyboard.Layout = Layouts.Named(layout);
        var field = Field();
        field.selectOnSubmit = _buttons.FindChild("Exit")!.SceneObject.Get<ZuNavigable>();
        field.Navigable!.triggerWithInput = ZelkCommands.SearchShortcut;
        // Control is held around the whole of Press, so that F counts as a shortcut and not as a
        // letter.
        _stage.Input.Press(KeyCode.LeftControl);
        Press(KeyCode.F);
        _stage.Input.Release(KeyCode.LeftControl);
        Assert.True(field.IsFocused);
        Type(KeyCode.A, "a");
        // On a slow machine both keys come in one frame.
        _stage.Input.Press(KeyCode.LeftControl);
        // The shortcut goes by the letter and not by the place of the key: with French keys A lies
        // where others have Q.
        Press(_stage.Host.Keyboard.PlaceOf('A'));
        _stage.Input.Release(KeyCode.LeftControl);
        Type(KeyCode.B, "b");
        // Control and A selected the text, so b replaced a. Otherwise it would be ab.
        Assert.Equal("b", field.Text);
        Press(KeyCode.Return);
        Assert.Equal("Exit", MenuStage.Selected!.Name);
        // The Return that ended the typing must not press Exit as well, which would ask whether to
        // leave.
        Assert.Null(ModalMessageDialog.Instance!.CurrentMessage);
    }

    [Fact]
    public void Cancel_closes_an_open_list_and_leaves_the_menu_where_it_is()
    {
        GameStates.Options.BecomeActive();
        _stage.Settle();
        var dropdown = Dropdown(_stage.Options);
        dropdown.Show();
        _stage.Host.Step(5);
        Press(KeyCode.Escape);
        Assert.False(dropdown.IsExpanded);
        _stage.Host.Step(5);
        // The first Escape was used up by the list. Only the second, with the list closed, goes
        // back to the main menu.
        Assert.Same(_stage.Options, GameStateManager.Instance!.CurrentMenu);
        Press(KeyCode.Escape);
        _stage.Settle();
        Assert.Same(_stage.Main, GameStateManager.Instance.CurrentMenu);
    }

    [Theory]
    [InlineData("one two three", 1, 2f / 3f)]
    [InlineData("one two", 1, 0.5f)]
    [InlineData("one", 0, 1f)]
    [InlineData("", 0, 1f)]
    public void An_open_list_shows_its_value_however_short_it_is(string options, int value, float expected)
    {
        var dropdown = Dropdown(_stage.Main);
        dropdown.ClearOptions();
        dropdown.AddOptions(options.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        dropdown.SetValueWithoutNotify(value);
        dropdown.template!.SceneObject.Add<ScrollRect>().content = dropdown.template.Box("Content", 200f, 500f);
        dropdown.template.FindChild("Item")!.SceneObject.Add<ZuSelectable>();
        // Opened by the event that a press of the submit button sends, not by calling Show.
        UiEvents.Execute(dropdown.SceneObject, new BaseEventData(EventSystem.Current!), UiEvents.Submit);
        var view = dropdown.SceneObject.FindInDescendants<ScrollRect>()!;
        // 1 is the top of the list and 0 its end. The expected place is 1 - value / count, so the
        // second of three gives 2/3, and a list without options stays at the top.
        Assert.Equal(expected, view.VerticalNormalizedPosition, 0.001f);

        // Whoever steps through it takes it along.
        _stage.Host.Step(2);
        var rows = new List<Toggle>();
        view.SceneObject.GetAllInDescendants(rows);
        foreach (var row in rows)
        {
            // Selecting a row scrolls to it, which must not go past either end.
            row.Select();
            Assert.InRange(view.VerticalNormalizedPosition, -0.001f, 1.001f);
        }
    }

    [Fact]
    public void The_menu_never_covers_the_values_of_an_option()
    {
        var option = _buttons.Box("Option", 230f, 42f).Option("Help");
        // Off until the translations and the name of the value are set, so that the option is
        // complete when it becomes active.
        option.SceneObject.SetActive(false);
        var stored = option.SceneObject.Add<ZuNavigableOptionMultiChoice_IntValue>();
        (stored.translations, stored.ValueName) = (["PlaySong", "Help", "Cancel"], "Choice");
        option.SceneObject.SetActive(true);
        _stage.Host.Step(2);
        option.SceneObject.Get<ZuNavigable>()!.BecomeSelectedImmediate();
        UiEvents.Execute(option.SceneObject, new BaseEventData(EventSystem.Current!), UiEvents.Submit);
        var values = option.ActivePopout!;
        var (hits, pointer) = (new List<RaycastHit>(), new PointerEventData(EventSystem.Current!));
        var eye = UIUtils.GetRootCanvas(option.Transform)!.EventCamera!;
        for (var i = 0; i < 40; i++)
        {
            // Turns the camera as a head would, up to 3.9, 1.17 and 0.78 radians in the last
            // round.
            eye.Transform.Rotation = Quaternion.CreateFromYawPitchRoll(i * 0.1f, i * 0.03f, i * 0.02f);
            _stage.Host.Step();
            // Worked out again after each step, because the place on the screen depends on the
            // camera.
            pointer.Position = MenuPlayer.PlaceOf(values.SceneObject);
            EventSystem.Current!.RaycastAll(pointer, hits);
            // The first hit is the topmost, so it has to belong to the values and not to the menu
            // behind them.
            Assert.True(hits[0].SceneObject.Transform.IsChildOf(values.Transform), $"{hits[0].SceneObject} lies over the values.");
        }
    }

    [Fact]
    public void A_panel_is_closed_with_its_menu()
    {
        var handler = _stage.Main.SceneObject.Add<ZuPopoutControlHandler>();
        handler.container = _stage.Main.Fill("Panels");
        var template = handler.container.Box("Panel", 120f, 100f).SceneObject;
        template.SetActive(false);
        // The panel has nothing in it to select, which has to be allowed expressly.
        handler.SetupPopout(template, _buttons.FindChild("Options"), allowNoSelection: true);
        Assert.NotNull(ZuPopoutControlHandler.ActivePopoutInstance);
        _stage.Main.CloseMenu(immediate: true);
        // Checked without a step in between: an immediate close takes the panel along at once.
        Assert.Null(ZuPopoutControlHandler.ActivePopoutInstance);
    }

    [Fact]
    public void A_panel_stands_beside_its_control_until_the_player_goes_elsewhere()
    {
        var handler = _stage.Main.SceneObject.Add<ZuPopoutControlHandler>();
        handler.container = _stage.Main.Fill("Panels");
        handler.container.Navigation(3);
        var template = handler.container.Box("Panel", 120f, 100f, 500f, anchor: Vector2.Zero);
        // Gives the panel something to select, so that the selection can move into it and back.
        template.Box("Value", 100f, 40f).Button("Help");
        template.SceneObject.SetActive(false);
        var (control, closed) = (_buttons.FindChild("Options")!, 0);
        control.SceneObject.Get<ZuNavigable>()!.BecomeSelectedImmediate();

        var panel = handler.SetupPopout(template.SceneObject, control, onClose: () => closed++)!;
        _stage.Host.Step(3);
        Assert.Equal("Value", MenuStage.Selected!.Name);
        Assert.Same(panel, ZuPopoutControlHandler.ActivePopoutInstance);
        // Closed from code, the panel gives the selection back to the control it stood beside.
        handler.DisableActivePopout();
        _stage.Host.Step(3);
        Assert.Equal("Options", MenuStage.Selected!.Name);

        // The same template gives the same panel again, so it is reused and not built a second
        // time.
        Assert.Same(panel, handler.SetupPopout(template.SceneObject, control, onClose: () => closed++));
        _stage.Host.Step(3);
        // Going to another control closes the panel, too, this time without a call to the handler.
        _buttons.FindChild("Exit")!.SceneObject.Get<ZuNavigable>()!.BecomeSelectedImmediate();
        _stage.Host.Step(2);
        Assert.Null(ZuPopoutControlHandler.ActivePopoutHandler);
        // Once for each way of closing, never twice for the same.
        Assert.Equal(2, closed);
    }

    [Fact]
    public void A_shortcut_presses_its_button_unless_something_covers_it()
    {
        var exit = _buttons.FindChild("Exit")!.SceneObject.Get<ZuNavigable>()!;
        exit.triggerWithInput = ZelkCommands.RestartSong;
        var cover = _stage.Main.Fill("Cover");
        // Nothing is drawn, yet it lies over the buttons and catches the pointer, which is what
        // counts as covered.
        cover.SceneObject.Add<NonDrawingGraphic>();
        Press(KeyCode.F5);
        Assert.Null(ModalMessageDialog.Instance!.CurrentMessage);
        // Removed at once; the frames after it let the menu notice that the button is free.
        EngineObject.DestroyNow(cover.SceneObject);
        _stage.Host.Step(5);
        Press(KeyCode.F5);
        Assert.Equal("Leave?", ModalMessageDialog.Instance.CurrentMessage?.message);
    }

    private ZuNavigableInputField Field()
    {
        var rect = _buttons.Box("Search", 230f, 40f).Panel();
        var text = rect.Fill("Typed").Text("", 16f);
        // The object stays off until the field has its text component and its ZuNavigable, so that
        // it never becomes active half built.
        rect.SceneObject.SetActive(false);
        var field = rect.SceneObject.Add<ZuNavigableInputField>();
        field.textComponent = text;
        rect.SceneObject.Add<ZuNavigable>();
        rect.SceneObject.SetActive(true);
        return field;
    }

    /// <summary>
    /// Builds a list with two options. The template keeps itself switched off and is only the
    /// pattern for the list that opens; tests that need more in it add it before they open the
    /// list.
    /// </summary>
    private static Dropdown Dropdown(ZelkMenu menu)
    {
        var rect = menu.Box("Choice", 200f, 40f, 0f, -100f).Panel();
        rect.SceneObject.SetActive(false);
        var dropdown = rect.SceneObject.Add<Dropdown>();
        var list = rect.Box("List", 200f, 120f);
        var item = list.Box("Item", 200f, 30f).SceneObject.Add<DropdownItem>();
        item.toggle = item.SceneObject.Add<Toggle>();
        list.SceneObject.SetActive(false);
        dropdown.template = list;
        dropdown.AddOptions(["one", "two"]);
        rect.SceneObject.Add<ZuDropdown>();
        rect.SceneObject.SetActive(true);
        return dropdown;
    }

    private void Type(KeyCode key, string text)
    {
        // Text and keys reach the game separately, as with a real keyboard. The text waits for the
        // step in Press, so both arrive in one frame.
        _stage.Host.Keyboard.Type(text);
        Press(key);
    }

    /// <summary>
    /// Holds the key for exactly one frame, then lets four more pass so that focus and selection
    /// have settled when the caller looks. Keys that are held together with this one have to be
    /// pressed before and released after the call.
    /// </summary>
    private void Press(KeyCode key)
    {
        _stage.Input.Press(key);
        _stage.Host.Step();
        _stage.Input.Release(key);
        _stage.Host.Step(4);
    }
}
