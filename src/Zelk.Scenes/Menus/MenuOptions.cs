namespace Zelk.Scenes;

/// <summary>More controls for menus: buttons that tell which key uses them, and settings.</summary>
public static class MenuOptions
{
    /// <summary>Nearly as high as a row: lines are measured with the room above and below their letters.</summary>
    private const float RoomForTwoLines = 34f;

    /// <summary>A button that a command presses from anywhere in its menu.</summary>
    public static ZuNavigableButton Button(this RectTransform rect, string key, ZelkCommands shortcut, float size = 15f)
    {
        var text = rect.ButtonGround().Fill("Text", 18f);
        text.Label(key, size, color: MenuColor.Soft);
        text.Shrink(size);
        var navigable = rect.SceneObject.Get<ZuNavigable>()!;
        (navigable.triggerWithInput, navigable.glyph) = (shortcut, rect.Hint(shortcut));
        navigable.glyph.beside = text;
        return rect.SceneObject.Get<ZuNavigableButton>()!;
    }

    /// <summary>The key or button that gives a command, on the player's own device.</summary>
    public static CommandHint Hint(this RectTransform rect, ZelkCommands command)
    {
        var cap = rect.Box("Key", 0f, 18f, -13f, 0f, At.Right);
        var ground = cap.Shape(MenuColor.White, 3f, 0f);
        (ground.Color, ground.RaycastTarget) = (Color.White.WithAlpha(0.2f), false);
        var hint = cap.SceneObject.Add<CommandHint>();
        (hint.command, hint.text) = (command, cap.Fill("Name", bottom: 1f).Text("", 11f, TextAlignment.Center));
        return hint;
    }

    /// <summary>A setting: its name on the left, its value with a dot for each choice on the right.</summary>
    /// <param name="nameWidth">Less than the value leaves free, where something else stands between them.</param>
    public static ZuNavigableOptionMultiChoice Option(this RectTransform rect, string key, float labelWidth = 150f, float nameWidth = 130f)
    {
        const float margin = 16f, arrow = 9f;
        // Before what leads steps on: it may take them for itself.
        var option = rect.SceneObject.Add<ZuNavigableOptionMultiChoice>();
        option.TransitionType = Selectable.Transition.None;
        rect.LitGround();
        var name = rect.Box("Text", nameWidth, RoomForTwoLines, margin, 0f, At.Left);
        name.Label(key, 14f, color: MenuColor.Soft);
        name.Wrap(14f);

        var value = rect.Fill("Value", labelWidth, 0f, margin);
        option.valueContainer = value.SceneObject;
        var label = value.Fill("Label", arrow * 2f, 8f, arrow * 2f);
        label.Label("", 16f, TextAlignment.Center);
        label.Shrink(16f);
        option.optionItem = label.SceneObject;
        option.LeftArrowGraphic = AddArrow(value, 0f, 90f, arrow);
        option.RightArrowGraphic = AddArrow(value, 1f, -90f, arrow);
        var dots = value.Box("Dots", 0f, 0f, anchor: At.Bottom);
        dots.Take(Area.Bottom(5f, 5f, arrow * 2f, arrow * 2f));
        option.dotGraphic = dots.SceneObject.Add<DotCollectionGraphic>();
        option.dotGraphic.Separation = 0.6f;
        option.dotGraphic.ColorIndex = MenuColor.White;
        option.dotGraphic.RaycastTarget = false;
        return option;
    }

    /// <summary>Clicks on it count within the value.</summary>
    private static RoundedPolygon AddArrow(RectTransform value, float side, float angle, float size) =>
        value.Arrow("Arrow", size, angle, (0.5f - side) * size, 4f, new Vector2(side, 0.5f));
}
