/*
 * Builds a keyboard for text fields that are used with a headset. Register stores the template,
 * AddTo puts a HeadsetKeys on a field, and that component calls MakeFor when the field is first
 * typed into with a headset's controller. Build lays out four rows of characters and a row of
 * special keys on one grid. Showing the panel and lighting a key are both two-state animators from
 * MakeSwitch.
 */
using ZuMenuPlay.TrackMenus;

namespace Zelk.Scenes;

/// <summary>Keys below a text field, for hands that point. Where nobody has a headset there are none.</summary>
internal static class HeadsetKeyboard
{
    private const float KeySize = 30f, Gap = 4f;
    /// <summary>
    /// Each string in Rows must have at least this many characters, because Build reads them by
    /// column. Further ones would be left out.
    /// </summary>
    private const int Columns = 10;

    private static readonly string[] Rows = ["1234567890", "qwertyuiop", "asdfghjkl-", "zxcvbnm,.'"];

    private static readonly string Guid = ContentGuid.Of("Headset keyboard");

    /// <summary>
    /// Must have run before MakeFor, which takes for granted that the template is found.
    /// </summary>
    public static void Register() => ContentStore.AddTemplate("t_headset", "Keyboard", Guid, Build);

    /// <summary>They are made when they are needed: few fields of text are ever written into with a headset on.</summary>
    public static void AddTo(ZuNavigableInputField field)
    {
        if (Xr.Runtime is not null) field.SceneObject.Add<HeadsetKeys>();
    }

    /// <summary>Below the field also in the tree: who presses a key goes on editing.</summary>
    public static RectTransform MakeFor(ZuNavigableInputField field)
    {
        // As a child of the field, the keyboard moves with it and goes when it is destroyed.
        var keys = SceneObject.Instantiate(ContentStore.Load<SceneObject>(Guid)!, field.Transform);
        keys.Name = "Keys";
        keys.Get<XRKeyboard>()!.field = field;
        return keys.RectTransform!;
    }

    private static SceneObject Build()
    {
        var root = new SceneObject("Keyboard", typeof(RectTransform)) { Layer = Layers.UITop };
        var panel = root.RectTransform!;
        // One gap more than there are keys in each direction: 10 * 34 + 4 = 344 wide and 5 * 34 +
        // 4 = 174 high. The extra row holds the special keys.
        panel.SizeDelta = new Vector2(Columns * (KeySize + Gap) + Gap, (Rows.Length + 1) * (KeySize + Gap) + Gap);
        var canvas = panel.SceneObject.Add<Canvas>();
        // Sorts on its own, so the keys aren't bound to the drawing order of the menu around the
        // field.
        canvas.OverrideSorting = true;
        (canvas.SortingLayer, canvas.SortingOrder) = (SortingLayers.UITop, 10);
        panel.Panel(glow: 1.6f, radius: 8f, slant: 0f);
        panel.SceneObject.Add<CanvasGroup>();
        panel.AddAnimator(MakePanelController());
        var keyboard = panel.SceneObject.Add<XRKeyboard>();
        var keyController = MakeKeyController();
        for (var row = 0; row < Rows.Length; row++)
            for (var column = 0; column < Columns; column++)
            {
                // The character goes into the key's name while the label starts empty, so the name
                // carries meaning and isn't free to change.
                var key = AddKey(panel, keyController, $"Key ({Rows[row][column]})", "", column, 1, row);
                // Only the 26 letters are listed, not the digits and signs, which have no case.
                if (char.IsLetter(Rows[row][column])) keyboard.keys.Add(key);
            }
        // Uses AddGround, so it looks like a key but has no XRKeyboardKey and types nothing. This
        // row takes 2 + 4 + 2 + 2 = 10 columns, as wide as those above.
        AddGround(panel, keyController, "Case", "Aa", 0, 2, Rows.Length).SceneObject.Add<HeadsetCaseKey>();
        AddKey(panel, keyController, "Key (Space)", "", 2, 4, Rows.Length);
        AddKey(panel, keyController, "Key (Backspace)", "<", 6, 2, Rows.Length);
        AddKey(panel, keyController, "Key (Return)", "OK", 8, 2, Rows.Length);
        return root;
    }

    private static XRKeyboardKey AddKey(RectTransform panel, AnimatorController controller, string name, string label, int column, int columns, int row)
    {
        var ground = AddGround(panel, controller, name, label, column, columns, row);
        var key = ground.SceneObject.Add<XRKeyboardKey>();
        // The name must be the one that AddGround gives to the text.
        key.text = ground.FindChild("Text")!.Get<CustomUIText>();
        return key;
    }

    private static RectTransform AddGround(
        RectTransform panel, AnimatorController controller, string name, string label, int column, int columns, int row)
    {
        var step = KeySize + Gap;
        // A wide key also covers the gaps between its columns. Space, at column 2 with 4 columns
        // in row 4, is 4 * 34 - 4 = 132 wide and stands at x = 72, y = -140 from the top left.
        var key = panel.Box(name, columns * step - Gap, KeySize, Gap + column * step, -Gap - row * step, At.TopLeft);
        key.Shape(MenuColor.Edge, 5f, slant: 0f).Color = new Color(0.5f, 0.5f, 0.5f, 0.6f);
        var light = key.Fill("Light").Shape(MenuColor.Accent, 5f, slant: 0f);
        light.RaycastTarget = false;
        // Unseen until the key's animator raises the alpha. That clip finds this child by the name
        // "Light".
        light.Color = light.Color.WithAlpha(0f);
        key.Fill("Text").Text(label, 17f, TextAlignment.Capline);
        // All keys share one controller, but each has an animator and so a state of its own.
        key.AddAnimator(controller);
        return key;
    }

    /// <summary>The editor stops the game's time.</summary>
    private static void AddAnimator(this RectTransform part, AnimatorController controller)
    {
        var animator = part.SceneObject.Add<Animator>();
        (animator.Controller, animator.UnscaledTime) = (controller, true);
    }

    private static AnimatorController MakePanelController() => MakeSwitch("Visible", 0.12f,
        static amount => new Clip("Keys").Curve<CanvasGroup>("", static (group, x) =>
        {
            group.Alpha = x;
            // Changes halfway through the fade, so a panel that is nearly gone no longer takes
            // presses.
            group.BlocksRaycasts = x > 0.5f;
        }, Curve.Constant(amount)));

    /// <summary>
    /// Changes only the alpha, so the light keeps the colour of its shape.
    /// </summary>
    private static AnimatorController MakeKeyController() => MakeSwitch("Selected", 0.06f,
        static amount => new Clip("Key").Curve<SlantedRectangle>("Light", static (shape, x) => shape.Color = shape.Color.WithAlpha(x), Curve.Constant(amount)));

    /// <summary>
    /// Makes a controller with one switch, whose name is also the parameter that callers have to
    /// set. The look is asked for twice, with 0 for off and 1 for on, and the fade blends between
    /// them in both directions.
    /// </summary>
    private static AnimatorController MakeSwitch(string parameter, float fade, Func<float, Clip> look)
    {
        var controller = new AnimatorController(parameter).Bool(parameter);
        var layer = controller.Layer("Base");
        var off = layer.State("Off", look(0f));
        var on = layer.State("On", look(1f));
        off.To(on, fade).When(parameter);
        on.To(off, fade).WhenNot(parameter);
        return controller;
    }
}
