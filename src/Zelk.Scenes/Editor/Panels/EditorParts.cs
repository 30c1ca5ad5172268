namespace Zelk.Scenes;

/// <summary>What the panels beside the track are made of: small things, for there is much to say.</summary>
internal static class EditorParts
{
    public const float TextSize = 12f, RowHeight = 16f, ButtonHeight = 21f;

    /// <summary>Where the panels begin, below the timelines.</summary>
    public const float Top = EditorScene.TimelinesHeight + 5f;
    public const float UprightTop = EditorScene.TimelinesHeight * EditorScene.UprightTimelinesScale + 5f;

    /// <summary>Of the edge of a field in use.</summary>
    public const float FieldGlow = 3.2f;

    private const float Slant = 5f, ArrowWidth = 16f;

    /// <summary>Ground for a panel, and all that is hidden with it.</summary>
    /// <param name="side">0 for the left edge of the window, 1 for the right one.</param>
    public static RectTransform Controls(this RectTransform place, EditorSidePanel panel, float side)
    {
        // It shrinks toward the edge of the window.
        var area = Area.Of(place);
        place.Pivot = new Vector2(side, 0.5f);
        place.Take(area);
        var controls = place.Fill("Controls");
        controls.Panel(slant: 0f);
        panel.controls = controls.SceneObject;
        // It stands beside the panel, where it stays when that has no width any more.
        var arrow = place.Box("Hide", ArrowWidth, 44f, 0f, 0f, new Vector2(1f - side, 1f));
        arrow.Pivot = new Vector2(side, 1f);
        arrow.SmallGround(0f);
        arrow.Box("Arrow", ArrowWidth, 20f).Text("›", 17f, TextAlignment.Center, MenuColor.White);
        var sign = arrow.FindChild("Arrow")!;
        sign.SiblingIndex = 0;
        sign.LocalScale = new Vector3(side * 2f - 1f, 1f, 1f);
        panel.hideButton = arrow.SceneObject.Get<Button>();
        return controls;
    }

    /// <summary>A column that scrolls, fading only where there is more. Its things have heights of their own.</summary>
    public static RectTransform SmallColumn(this RectTransform rect, float gap)
    {
        const int fade = 5;
        var content = rect.ScrollingColumn(gap).content!;
        rect.SceneObject.Get<RectMask>()!.Softness = new Vector2(0f, fade);
        var column = content.SceneObject.Get<VerticalLayoutGroup>()!;
        column.ControlHeight = true;
        column.Padding = new Margins(0, 0, fade, fade);
        return content;
    }

    /// <summary>A button that lights up below the pointer.</summary>
    public static ZuNavigableButton SmallGround(this RectTransform rect, float slant = Slant)
    {
        rect.Shape(MenuColor.Deep, 3f, slant);
        var light = rect.Fill("Light").Shape(MenuColor.Accent, 3f, slant);
        light.RaycastTarget = false;
        rect.Edge(MenuColor.Edge, 3f, slant, 1.3f);
        var button = rect.SceneObject.Add<ZuNavigableButton>();
        button.TargetGraphic = light;
        button.SelectsOnPress = false;
        button.Colors = button.Colors with
        {
            normalColor = Color.White.WithAlpha(0.12f),
            selectedColor = Color.White.WithAlpha(0.12f),
            highlightedColor = Color.White.WithAlpha(0.75f),
            pressedColor = Color.White,
            fadeDuration = 0.08f,
        };
        return button;
    }

    /// <summary>A text that gets smaller where it has no room.</summary>
    public static CustomUIText SmallText(this RectTransform rect, TextAlignment alignment = TextAlignment.CaplineLeft, float color = MenuColor.White)
    {
        var text = rect.Text("", TextSize, alignment, color);
        rect.Shrink(TextSize);
        return text;
    }

    /// <summary>Lets the edge round a field shine while the player writes in it.</summary>
    public static void ShineWith(this ZuNavigableInputField field, Graphic edge)
    {
        var resting = new Color(0.4f, 0.4f, 0.4f);
        field.TargetGraphic = edge;
        field.caretColorIndex = (int)MenuColor.White;
        field.Colors = field.Colors with
        {
            normalColor = resting,
            highlightedColor = new Color(0.7f, 0.7f, 0.7f),
            selectedColor = Color.White,
            pressedColor = Color.White,
            fadeDuration = 0.08f,
        };
    }

    /// <summary>A field to type into.</summary>
    public static ZuNavigableInputField SmallField(this RectTransform rect)
    {
        var ground = rect.Shape(MenuColor.Deep, 3f, 0f);
        ground.Color = Color.White.WithAlpha(0.8f);
        var field = rect.SceneObject.Add<ZuNavigableInputField>();
        field.selectsOnClick = true;
        field.ShineWith(rect.Edge(MenuColor.Edge, 3f, 0f, FieldGlow));
        field.textViewport = rect.Fill("Window", 6f, 0f, 6f);
        field.textViewport.SceneObject.Add<RectMask>();
        var text = field.textViewport.Fill("Typed").Text("", TextSize);
        text.RichText = text.Wraps = false;
        field.textComponent = text;
        HeadsetKeyboard.AddTo(field);
        return field;
    }
}
