/*
 * Drives the message dialog on a small menu stage, without a whole game. Most tests queue messages
 * through Add, let the stage settle, answer with keys, and then read the dialog or the list of
 * what was heard. Each message made by Add writes down when it is shown, answered and closed, so a
 * single comparison proves both the order and that nothing happened twice. The later tests measure
 * where the dialog puts its box and its window.
 */
using Zelk.Scenes;
using Zelk.States;
using Zelk.UI;
using Zelk.XR;

namespace Zelk.Tests.Menus;

public sealed class DialogTests : IDisposable
{
    private readonly MenuStage _stage = new();
    /// <summary>
    /// Filled by the callbacks of the messages, in the order in which they are called.
    /// </summary>
    private readonly List<string> _heard = [];

    public void Dispose() => _stage.Dispose();

    private static ModalMessageDialog Dialog => ModalMessageDialog.Instance!;

    [Fact]
    public void Messages_come_one_after_the_other_and_the_dark_stays_between_them()
    {
        // Both are added before the first frame, so the second has to wait its turn.
        Add("first", yes: true);
        Add("second", yes: true);
        _stage.Settle();
        Assert.Equal("first", Dialog.CurrentMessage!.message);
        Press(KeyCode.Return);
        var darkest = 1f;
        // Watches each frame between the two messages and keeps the lowest alpha. If the dark
        // faded even for one frame, the value would fall below 1.
        while (Dialog.CurrentMessage?.message != "second")
        {
            _stage.Host.Step();
            darkest = MathF.Min(darkest, Dialog.characterAndBackingCanvas!.Alpha);
        }
        Assert.Equal(1f, darkest);
        _stage.Settle();
        Press(KeyCode.Return);
        _stage.Host.StepUntil(static () => !Dialog.SceneObject.ActiveSelf);
        // The answer comes before the closing, and the first message is closed before the second
        // is shown.
        Assert.Equal(["first shown", "first yes", "first closed", "second shown", "second yes", "second closed"], _heard);
        _stage.Settle();
        Assert.Same(_stage.Main, GameStateManager.Instance!.CurrentMenu);
    }

    [Theory]
    [InlineData(ModalMessageDialog.ModalMessage.ButtonTypes.Alternative, true, "Alternative")]
    [InlineData(ModalMessageDialog.ModalMessage.ButtonTypes.Alternative, false, "Affirmative")]
    [InlineData(ModalMessageDialog.ModalMessage.ButtonTypes.Cancel, false, "Cancel")]
    public void The_first_button_is_the_one_named_if_it_is_there(
        ModalMessageDialog.ModalMessage.ButtonTypes first, bool hasAlternative, string expected)
    {
        var message = Add("question", yes: true, no: true);
        message.defaultButton = first;
        // The callback decides whether the button exists, since the text is set in both cases.
        // Without it the named button is missing and the choice falls back to Affirmative.
        message.altCallback = hasAlternative ? ModalMessageDialog.EmptyCallback : null;
        message.altText = Strings.Help;
        // What was asked before the dialog opened is asked now.
        Dialog.CloseMenu(true);
        Dialog.AddMessage(message);
        _stage.Settle();
        _stage.Host.Step(2);
        Assert.Equal(expected, MenuStage.Selected!.Name);
    }

    [Fact]
    public void Cancel_answers_no_and_closes_what_has_no_such_button()
    {
        Add("question", yes: true, no: true);
        _stage.Settle();
        Press(KeyCode.Escape);
        // This one has no cancel callback, so Escape only closes it: neither "told yes" nor "told
        // no" is heard.
        Add("told", yes: true);
        _stage.Settle();
        Press(KeyCode.Escape);
        _stage.Host.StepUntil(static () => !Dialog.IsActive);
        Assert.Equal(["question shown", "question no", "question closed", "told shown", "told closed"], _heard);
    }

    [Fact]
    public void A_message_without_buttons_goes_by_itself_and_the_same_text_is_asked_once()
    {
        Add("news");
        // The same text is still waiting or shown, so it is refused and false comes back.
        Assert.False(Dialog.AddMessage("news", null, null, null));
        // After 180 frames it still stands and after 270 it is gone, so it stays somewhere between
        // three and four and a half seconds at 60 frames a second.
        _stage.Host.Step(180);
        Assert.True(Dialog.IsActive);
        _stage.Host.Step(90);
        Assert.False(Dialog.IsActive);
    }

    [Fact]
    public void What_a_message_speaks_of_shows_in_a_window()
    {
        var exit = _stage.Main.SceneObject.FindInDescendants<ZuNavigableGroup>()!.Transform.FindChild("Exit")!;
        exit.SceneObject.Add<NamedTransformLookup>().lookupName = "exit";
        // The name was set after the component had been added, so the object is switched off and
        // on again before anything looks it up by that name.
        exit.SceneObject.SetActive(false);
        exit.SceneObject.SetActive(true);
        Dialog.AddMessage(new ModalMessageDialog.ModalMessage
        {
            message = "Here", highlightTransform = "exit", affirmativeCallback = ModalMessageDialog.EmptyCallback, affirmativeText = Strings.Help,
        });
        _stage.Settle();
        _stage.Host.Step(60);
        var window = Dialog.tutorialMask!;
        Assert.Equal(0f, window.SceneObject.Get<RoundedMaskGraphic>()!.CuttoutAlpha);
        // Compares the middle of the window with the middle of the button as seen by the camera
        // and allows two units of difference.
        Assert.InRange(Vector3.Distance(PlaceOnScreen(window), PlaceOnScreen((RectTransform)exit)), 0f, 2f);
        Assert.InRange(window.Rect.width, 200f, 260f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_box_stands_where_the_message_says(bool isInHeadset)
    {
        if (isInHeadset) Wearing.Headset();
        var place = Dialog.RectT.Box("Somewhere", 100f, 60f).Box("Place", 300f, 50f, 120f, 40f);
        // Turned by 30 degrees in the headset, so a box that ignored the rotation would be
        // noticed.
        place.LocalEuler = new Vector3(0f, isInHeadset ? 30f : 0f, 0f);
        place.SceneObject.Add<NamedTransformLookup>().lookupName = "place";
        place.SceneObject.SetActive(false);
        place.SceneObject.SetActive(true);
        // Set after the message was added but before the next frame, which is early enough for the
        // dialog to use it.
        Add("Here", yes: true).dialogTransform = "place";
        _stage.Settle();
        _stage.Host.Step(2);
        var box = (RectTransform)Dialog.container!.Transform.Parent!;
        // In the headset the box stands 0.1 in front of the place, against its forward direction,
        // so that distance is added back before comparing.
        Assert.InRange(Vector3.Distance(box.Position + (isInHeadset ? place.Forward * 0.1f : Vector3.Zero), place.Position), 0f, 0.005f);
        // A quaternion and its negative are the same rotation, so only the size of the dot product
        // counts; 1 means equal.
        Assert.InRange(MathF.Abs(Quaternion.Dot(box.Rotation, place.Rotation)), 0.9999f, 1.0001f);
        Assert.InRange(box.Rect.width, 299f, 301f);
    }

    private static Vector3 PlaceOnScreen(RectTransform rect) =>
        new(ScreenSpace.FromWorld(MainCamera.MainCameraObject, rect.GetWorldRect().position), 0f);

    /// <summary>
    /// Leaving yes or no false leaves that callback null, and so the message has no such button,
    /// although its text is set. The message is returned so that a test can still change it before
    /// the next frame.
    /// </summary>
    private ModalMessageDialog.ModalMessage Add(string text, bool yes = false, bool no = false)
    {
        var message = new ModalMessageDialog.ModalMessage
        {
            message = text,
            affirmativeText = Strings.UI_Yes, affirmativeCallback = yes ? () => _heard.Add($"{text} yes") : null,
            cancelText = Strings.UI_No, cancelCallback = no ? () => _heard.Add($"{text} no") : null,
            onEnabled = () => _heard.Add($"{text} shown"), onDisabled = () => _heard.Add($"{text} closed"),
        };
        Dialog.AddMessage(message);
        return message;
    }

    /// <summary>
    /// A frame passes with the key down and another with it up, so that both the press and the
    /// release are seen.
    /// </summary>
    private void Press(KeyCode key)
    {
        _stage.Input.Press(key);
        _stage.Host.Step();
        _stage.Input.Release(key);
        _stage.Host.Step();
    }
}
