/*
 * Builds one menu of a button, a slider, a text field and a list with a scrollbar, and works it
 * with keyboard, gamepad, mouse and finger in turn. The helpers at the end report input to a
 * device of the host and step it, since the event system acts on input during a step. The tests
 * rely on the places and links set in the constructor: pointers aim at its coordinates, which
 * count from the lower left corner, and keys follow its SelectOn links. Further tests cover full
 * text fields, dropdowns and things that cover each other.
 */
namespace Zelk.Tests.Engine.UI;

/// <summary>One small menu, used with each kind of device alone.</summary>
public class SmallMenuTests : IDisposable
{
    /// <summary>
    /// Fields are set in the order they are written, so the host exists before the event system is
    /// built.
    /// </summary>
    private readonly TestHost _host = new();
    private readonly EventSystem _events = UiBuilder.EventSystem();
    private readonly Button _button;
    private readonly Slider _slider;
    private readonly InputField _field;
    private readonly ScrollRect _list;
    private readonly Scrollbar _bar;
    private int _presses;

    public SmallMenuTests()
    {
        var canvas = UiBuilder.Canvas();
        _button = canvas.Add<Image>("button", 100f, 600f, 200f, 50f).SceneObject.Add<Button>();
        _button.Clicked.Add(() => _presses++);

        _slider = canvas.Add<Image>("slider", 100f, 500f, 200f, 50f).SceneObject.Add<Slider>();
        // The handle moves in a track as wide as the slider, so the value is the share of 200 that
        // lies to its left.
        _slider.Handle = _slider.Add<RectTransform>("track", 0f, 0f, 200f, 50f).Add<RectTransform>("handle", 0f, 0f, 10f, 50f);

        _field = canvas.Add<Image>("field", 100f, 400f, 200f, 50f).SceneObject.Add<InputField>();
        _field.textComponent = _field.Add<SdfUiText>("text", 0f, 0f, 200f, 50f);
        _field.textComponent.Font = UiBuilder.Font();

        _list = canvas.Add<Image>("list", 600f, 100f, 200f, 200f).SceneObject.Add<ScrollRect>();
        // The content is 1000 high in a view of 200, so 800 can be scrolled. Placed at -800, its
        // upper edge meets that of the list, which is the normalized position 1.
        _list.content = _list.Add<RectTransform>("content", 0f, -800f, 200f, 1000f);
        _list.horizontal = false;
        _list.scrollSensitivity = 40f;

        _bar = canvas.Add<Image>("bar", 800f, 100f, 10f, 200f).SceneObject.Add<Scrollbar>();
        _bar.Direction = SlideDirection.BottomToTop;
        _list.VerticalScrollbar = _bar;

        (_button.SelectOnDown, _slider.SelectOnDown, _bar.SelectOnRight) = (_slider, _bar, _field);
        // Selection starts at the button. From there down leads to the slider, down again to the
        // scrollbar, and right from there to the field.
        _events.FirstSelectedObject = _button.SceneObject;
        _host.Step(2);
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void With_the_keyboard()
    {
        Tap(KeyCode.Return);
        Assert.Equal(1, _presses);

        Tap(KeyCode.DownArrow);
        // Right is the slider's own direction, so it changes the value by a tenth instead of
        // moving the selection.
        Tap(KeyCode.RightArrow);
        Assert.Equal(0.1f, _slider.Value, 0.001f);

        // The first press moves from the slider to the scrollbar. The second runs along the bar,
        // so it scrolls by a tenth, from 1 to 0.9.
        Tap(KeyCode.DownArrow);
        Tap(KeyCode.DownArrow);
        Assert.Equal(0.9f, _list.VerticalNormalizedPosition, 0.001f);

        // Right is across the bar, so the selection moves on to the field, which takes the typing
        // at once.
        Tap(KeyCode.RightArrow);
        Assert.True(_field.IsFocused);
        _host.Keyboard.Type("Zu");
        // The cursor goes back between the two letters, which is where the next one must be put
        // in.
        Tap(KeyCode.LeftArrow);
        _host.Keyboard.Type("!");
        _host.Step();
        Assert.Equal("Z!u", _field.Text);
        Tap(KeyCode.Return);
        Assert.False(_field.IsFocused);
        // The Return that ended the typing must not press the button as well.
        Assert.Equal(1, _presses);
    }

    [Fact]
    public void With_a_gamepad()
    {
        var pad = new Gamepad();
        InputDevices.Add(pad);
        Tap(pad.South);
        Assert.Equal(1, _presses);

        Push(pad.Dpad, new Vector2(0f, -1f));
        // The stick is let go between the two pushes, so each counts as a move of its own, and two
        // steps of a tenth make 0.2.
        Push(pad.LeftStick, new Vector2(1f, 0f));
        Push(pad.LeftStick, new Vector2(1f, 0f));
        Assert.Equal(0.2f, _slider.Value, 0.001f);

        Push(pad.Dpad, new Vector2(0f, -1f));
        Push(pad.LeftStick, new Vector2(0f, -1f));
        Assert.Equal(0.9f, _list.VerticalNormalizedPosition, 0.001f);

        // The letters come from the system's own keyboard on the screen.
        var keyboard = _host.Keyboard;
        Push(pad.Dpad, new Vector2(1f, 0f));
        keyboard.Type("Zu");
        _host.Step();
        Assert.Equal("Zu", _field.Text);
    }

    [Fact]
    public void With_the_mouse()
    {
        MoveMouse(200f, 620f);
        // The button is selected from the start, and that state would hide the highlight, so the
        // selection is taken away first.
        Assert.Equal(SelectionState.Highlighted, StateWithoutSelection(_button));
        Tap(_host.Mouse.Buttons[0]);
        Assert.Equal(1, _presses);

        MoveMouse(105f, 520f);
        _host.Mouse.Buttons[0].Press();
        _host.Step();
        // The pointer leaves the slider far below while the button is held, and the slider must
        // still follow it. At x 250 it is 150 of 200 along the track, hence 0.75.
        MoveMouse(250f, 300f);
        Assert.Equal(0.75f, _slider.Value, 0.01f);
        _host.Mouse.Buttons[0].Release();
        _host.Step();

        MoveMouse(700f, 200f);
        Assert.Equal(1f, _list.VerticalNormalizedPosition);
        _host.Mouse.Wheel.Report(new Vector2(0f, -5f));
        _host.Step();
        // Five notches at a sensitivity of 40 make 200 of the 800 that can be scrolled, so 1 falls
        // to 0.75.
        Assert.Equal(0.75f, _list.VerticalNormalizedPosition, 0.001f);

        var keyboard = _host.Keyboard;
        MoveMouse(110f, 420f);
        Tap(_host.Mouse.Buttons[0]);
        keyboard.Type("Hi");
        _host.Step();
        Assert.Equal("Hi", _field.Text);
    }

    [Fact]
    public void With_a_finger()
    {
        _host.TouchScreen.Begin(1, new Vector2(200f, 620f));
        // Touching and lifting are each given a step of their own, so that both are seen.
        _host.Step();
        _host.TouchScreen.End(1, new Vector2(200f, 620f));
        _host.Step();
        Assert.Equal(1, _presses);

        _host.TouchScreen.Begin(2, new Vector2(700f, 150f));
        _host.Step();
        _host.TouchScreen.Move(2, new Vector2(700f, 250f));
        _host.Step();
        _host.TouchScreen.Move(2, new Vector2(700f, 350f));
        _host.Step();
        _host.TouchScreen.End(2, new Vector2(700f, 350f));
        _host.Step();
        // The finger drags the content up by 200 of 800, which would give 0.75. If the first 100
        // merely began the drag it would be 0.875, so a range is checked and not one value.
        Assert.InRange(_list.VerticalNormalizedPosition, 0.7f, 0.9f);

        var keyboard = _host.Keyboard;
        _host.TouchScreen.Begin(3, new Vector2(110f, 420f));
        _host.Step();
        _host.TouchScreen.End(3, new Vector2(110f, 420f));
        _host.Step();
        keyboard.Type("Zu");
        _host.Step();
        Assert.Equal("Zu", _field.Text);
    }

    [Fact]
    public void A_text_that_is_full_takes_no_half_characters()
    {
        _field.characterLimit = 4;
        _field.ActivateForTyping();
        // The loop runs over UTF-16 units, so the emoji arrives as two halves. After "abc" one
        // place is left, which is too little for both, so neither half is taken, and the d still
        // fits.
        foreach (var half in "abc😀d") _field.ProcessKeyEvent(new TextKeyEvent(KeyCode.None, half));
        Assert.Equal("abcd", _field.Text);
        _field.Text = "abc😀d";
        // Set as a whole, the text is cut at the limit. Four units would end in the middle of the
        // emoji, so it goes entirely, and the d behind it does not move up.
        Assert.Equal("abc", _field.Text);
    }

    [Fact]
    public void A_list_that_opens_lies_before_the_menu_that_it_belongs_to()
    {
        var canvas = _button.Transform.Parent!.SceneObject.Get<Canvas>()!;
        // The canvas is raised above the default layer, so an opened list that stayed on a fixed
        // low layer would lie behind the menu.
        canvas.SortingLayer = 2;
        var dropdown = canvas.Add<Image>("dropdown", 400f, 600f, 100f, 50f).SceneObject.Add<Dropdown>();
        dropdown.AddOptions(["one", "two"]);
        // The list lies from y 500 to 600, directly below the dropdown. Two items of 50 fill it,
        // so the click at 520 meets the second one, which has the value 1.
        dropdown.template = dropdown.Add<RectTransform>("list", 0f, -100f, 100f, 100f);
        var column = dropdown.template.SceneObject.Add<VerticalLayoutGroup>();
        // The items keep their own size of 100 by 50, on which the click positions rest.
        column.ControlWidth = column.ControlHeight = false;
        var item = dropdown.template.Add<Image>("item", 0f, 0f, 100f, 50f).SceneObject.Add<DropdownItem>();
        item.toggle = item.SceneObject.Add<Toggle>();
        dropdown.template.SceneObject.SetActive(false);

        MoveMouse(450f, 620f);
        Tap(_host.Mouse.Buttons[0]);
        MoveMouse(450f, 520f);
        Tap(_host.Mouse.Buttons[0]);
        Assert.Equal((1, false), (dropdown.Value, dropdown.IsExpanded));
    }

    [Fact]
    public void A_pointer_meets_the_foremost_thing_that_is_not_masked_or_let_through()
    {
        // Added last, the cover lies in front of the button and takes the click in its place.
        var cover = _button.Transform.Parent!.SceneObject.Get<Canvas>()!.Add<Image>("cover", 0f, 550f, 500f, 200f);
        var group = cover.SceneObject.Add<CanvasGroup>();
        MoveMouse(200f, 620f);
        Tap(_host.Mouse.Buttons[0]);
        Assert.Equal(0, _presses);

        group.BlocksRaycasts = false;
        _host.Step();
        Tap(_host.Mouse.Buttons[0]);
        Assert.Equal(1, _presses);

        // A control that is switched off by its group gets the click but does not act on it, so
        // the count stays.
        _button.SceneObject.Add<CanvasGroup>().Interactable = false;
        Tap(_host.Mouse.Buttons[0]);
        Assert.Equal(1, _presses);
        Assert.Equal(SelectionState.Disabled, _button.CurrentSelectionState);
    }

    private SelectionState StateWithoutSelection(Selectable control)
    {
        _events.SetSelectedObject(null);
        return control.CurrentSelectionState;
    }

    private void MoveMouse(float x, float y)
    {
        var to = new Vector2(x, y);
        // The device is told the new place and the way from the old one, so the way has to be
        // worked out before the position is reported.
        _host.Mouse.Report(to, to - _host.Mouse.Position);
        _host.Step();
    }

    /// <summary>
    /// Pressing and releasing get a step each. Within one step the key would be up again before
    /// anyone had looked.
    /// </summary>
    private void Tap(KeyCode key)
    {
        _host.Keyboard.Press(key);
        _host.Step();
        _host.Keyboard.Release(key);
        _host.Step();
    }

    private void Tap(ButtonControl button)
    {
        button.Press();
        _host.Step();
        button.Release();
        _host.Step();
    }

    /// <summary>
    /// Going back to the middle makes the next push a new one, even in the same direction.
    /// </summary>
    private void Push(StickControl stick, Vector2 to)
    {
        stick.Report(to);
        _host.Step();
        stick.Report(Vector2.Zero);
        _host.Step();
    }
}
