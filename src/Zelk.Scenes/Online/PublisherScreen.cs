using MarluneKit;
using Zelk.Services;

namespace Zelk.Scenes;

/// <summary>
/// A screen over everything: the wheel, a sentence, and buttons below each other. It stands in a wide layout and in an upright
/// one, of which the window chooses.
/// </summary>
internal static class PublisherScreen
{
    private const float ButtonHeight = 42f, Gap = 10f, WheelSize = 64f, Margin = 28f;

    /// <param name="darkness">How much it hides what lies behind it.</param>
    /// <param name="fill">Adds the buttons to each of both layouts.</param>
    public static SceneObject Build(string name, string sentence, int buttons, float darkness, Func<RectTransform, Action<RectTransform>> fill)
    {
        var canvas = Compose.Canvas(name);
        canvas.SceneObject.Layer = Layers.UITop;
        // The game's own questions come first, and lie over it.
        (canvas.Mode, canvas.SortingOrder) = (CanvasMode.Camera, -1);
        canvas.SceneObject.Add<OverlayCanvasUsingCurrentCamera>().sortingLayer = SortingLayers.SortingLayerType.UITop;
        var menu = canvas.Fill("Menu");
        menu.SceneObject.Add<StandaloneMenu>();
        var fader = menu.SceneObject.Add<UIFader>();
        (fader._canvasGroup, fader._fadeInDuration) = (menu.SceneObject.Add<CanvasGroup>(), 0.35f);
        var dark = menu.Fill("Dark").Shape(MenuColor.Deep, 0f, 0f);
        dark.Color = dark.Color.WithAlpha(darkness);

        var switcher = canvas.SceneObject.Add<OrientationSwitcher>();
        (switcher.landscapeRR, switcher.portraitRR) = (new Vector2(Compose.ScreenHeight * 16f / 9f, Compose.ScreenHeight), new Vector2(440f, 782f));
        var addButtons = fill(menu);
        switcher.landscape = AddView(menu, "Landscape", new Vector2(430f, 70f), sentence, buttons, addButtons);
        switcher.portrait = AddView(menu, "Portrait", new Vector2(370f, 126f), sentence, buttons, addButtons);
        return canvas.SceneObject;
    }

    /// <summary>A button by its place; 0 is the lowest.</summary>
    public static RectTransform Way(this RectTransform box, string name, int fromBelow, string text, Action action)
    {
        var way = box.Box(name, box.SizeDelta.X - Margin * 2f, ButtonHeight, 0f, Margin + fromBelow * (ButtonHeight + Gap), At.Bottom);
        way.Button(text, 19f, TextAlignment.Capline).Does(action);
        ((RectTransform)way.FindChild("Text")!).Shrink(19f);
        return way;
    }

    /// <param name="size">How wide it is, and how high its sentence may become.</param>
    private static SceneObject AddView(RectTransform menu, string name, Vector2 size, string sentence, int buttons, Action<RectTransform> addButtons)
    {
        var view = menu.Fill(name);
        var box = view.Box("Box", size.X, Margin * 2f + WheelSize + size.Y + Gap + buttons * (ButtonHeight + Gap));
        var ground = box.Panel(MenuColor.Accent, 1.9f, slant: 3f).SceneObject.Get<SlantedRectangle>()!;
        ground.Color = ground.Color.WithAlpha(1f);
        box.Navigation();
        var mover = box.SceneObject.Add<UIObjectMover>();
        (mover._startPoint, mover._movementDuration) = (new Vector3(0f, -36f, 0f), 0.45f);
        AddWheel(box.Box("Wheel", WheelSize, WheelSize, 0f, -Margin, At.Top));
        var words = box.Box("Sentence", size.X - Margin * 2f, size.Y, 0f, -(Margin + WheelSize + Gap), At.Top);
        words.Label(sentence, 19f, TextAlignment.Center).SceneObject.Get<CustomUIText>()!.Wraps = true;
        addButtons(box);
        return view.SceneObject;
    }

    /// <summary>Its two colours, turning slowly.</summary>
    private static void AddWheel(RectTransform place)
    {
        var wheel = place.Fill("Colours");
        wheel.SceneObject.Add<Spinner>().anglePerSecond = -40f;
        AddHalf("Blue", MenuColor.Accent, 0f);
        AddHalf("Red", MenuColor.Alarm, 180f);

        void AddHalf(string name, float color, float turn)
        {
            var half = wheel.Fill(name);
            half.LocalEuler = new Vector3(0f, 0f, turn);
            half.Shape(color, WheelSize / 2f, 0f, 1.3f).Outline(8f).RadialFillAmount = 0.48f;
        }
    }
}
