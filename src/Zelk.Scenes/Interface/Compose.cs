using Zelk.Rendering;
using Zelk.UI;

namespace Zelk.Scenes;

/// <summary>
/// Short words for what menus and displays are made of, in the game's look: deep panels with slanted sides and thin
/// bright edges that glow. Sizes are in units of a screen 480 high.
/// </summary>
public static class Compose
{
    public const float ScreenHeight = 480f;

    private const float Slant = 12f;
    private const float EdgeWidth = 1.4f;

    /// <summary>A canvas that fills the view of a camera, so that what is bright glows; without one, a flat overlay.</summary>
    public static Canvas Canvas(string name, Camera? camera = null, Transform? parent = null)
    {
        var o = new SceneObject(name, parent, typeof(Canvas), typeof(CanvasScaler));
        var scaler = o.Get<CanvasScaler>()!;
        (scaler.ReferenceResolution, scaler.MatchWidthOrHeight) = (new Vector2(ScreenHeight * 16f / 9f, ScreenHeight), 1f);
        var canvas = o.Get<Canvas>()!;
        canvas.SortingLayer = SortingLayers.UI;
        if (camera != null)
            (canvas.WorldCamera, canvas.Mode, canvas.PlaneDistance) = (camera, CanvasMode.Camera, 1f);
        return canvas;
    }

    /// <summary>A rectangle by its place from the middle of its parent, or from another point of it.</summary>
    /// <param name="anchor">From (0, 0), the lower left corner, to (1, 1). The rectangle hangs on the same point of its own.</param>
    public static RectTransform Box(this Component parent, string name, float width, float height, float x = 0f, float y = 0f, Vector2? anchor = null)
    {
        var rect = new SceneObject(name, parent.Transform, typeof(RectTransform)) { Layer = parent.SceneObject.Layer }.RectTransform!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = anchor ?? new Vector2(0.5f);
        (rect.SizeDelta, rect.AnchoredPosition) = (new Vector2(width, height), new Vector2(x, y));
        return rect;
    }

    /// <summary>A rectangle that keeps its distance to the edges of its parent.</summary>
    public static RectTransform Fill(this Component parent, string name, float left = 0f, float bottom = 0f, float right = 0f, float top = 0f)
    {
        var rect = parent.Box(name, 0f, 0f).Stretch();
        (rect.OffsetMin, rect.OffsetMax) = (new Vector2(left, bottom), new Vector2(-right, -top));
        return rect;
    }

    /// <summary>Where the rectangle stands in an upright window: as wide as its parent, by distances from the edges and the top.</summary>
    public static RectTransform Upright(this RectTransform rect, float left, float top, float right, float height)
    {
        rect.Upright(new Vector2(0f, 1f), Vector2.One, new Vector2(left, -top - height), new Vector2(-right, -top));
        return rect;
    }

    /// <summary>Where the rectangle stands in an upright window.</summary>
    public static void Upright(this RectTransform rect, Vector2 anchorMin, Vector2 anchorMax, Vector2 offsetMin, Vector2 offsetMax, float scale = 1f) =>
        rect.SceneObject.Add<UprightPlace>().place = new UprightPlace.Place(anchorMin, anchorMax, offsetMin, offsetMax, scale);

    /// <summary>In an upright window the rectangle still fills its parent, but shows all larger.</summary>
    public static RectTransform LargerUpright(this RectTransform rect, float scale)
    {
        var (middle, half) = (new Vector2(0.5f), new Vector2(0.5f / scale));
        rect.Upright(middle - half, middle + half, Vector2.Zero, Vector2.Zero, scale);
        return rect;
    }

    /// <summary>A slanted shape over the rectangle.</summary>
    /// <param name="glow">How much light it gives: above 1 it glows.</param>
    public static SlantedRectangle Shape(this RectTransform rect, float color, float radius = 5f, float slant = Slant, float glow = 1f)
    {
        var shape = rect.SceneObject.Add<SlantedRectangle>();
        (shape.ColorIndex, shape.Radius, shape.Slant, shape.SlantFit) = (color, radius, slant, SlantFitType.FitInside);
        shape.Color = new Color(glow, glow, glow);
        return shape;
    }

    /// <summary>Only the outline of such a shape, in front of what the rectangle holds already.</summary>
    public static SlantedRectangle Edge(this RectTransform rect, float color, float radius = 5f, float slant = Slant, float glow = 1f)
    {
        var edge = rect.Fill("Edge").Shape(color, radius, slant, glow);
        (edge.InnerRadius, edge.InnerRadiusFillAmount, edge.RaycastTarget) = (EdgeWidth, 0f, false);
        return edge;
    }

    /// <summary>The ground that things stand on: dark, a little transparent, with a thin edge.</summary>
    /// <param name="slant">A tall panel wants less: what stands in it follows its sides.</param>
    public static RectTransform Panel(
        this RectTransform rect, float edge = MenuColor.Edge, float glow = 1.4f, float radius = 6f, float slant = Slant)
    {
        var ground = rect.Shape(MenuColor.Deep, radius, slant);
        ground.Color = ground.Color.WithAlpha(0.9f);
        rect.Edge(edge, radius, slant, glow);
        return rect;
    }

    /// <summary>What a bar fills: dark, so that an empty one looks empty.</summary>
    public static RectTransform Trough(this RectTransform rect, float slant = 5f)
    {
        rect.Shape(MenuColor.Deep, 5f, slant).RaycastTarget = false;
        rect.Edge(MenuColor.Edge, 5f, slant);
        return rect;
    }

    /// <summary>A text over the rectangle, as it stands.</summary>
    public static CustomUIText Text(
        this RectTransform rect, string text, float size, TextAlignment alignment = TextAlignment.CaplineLeft, float color = MenuColor.White, float glow = 1f)
    {
        var label = rect.SceneObject.Add<CustomUIText>();
        (label.FontName, label.Text, label.FontSize, label.Alignment, label.RaycastTarget) = ("Main", text, size, alignment, false);
        label.Color = new Color(glow, glow, glow);
        rect.SceneObject.Add<HdrMeshEffect>().ColorIndex = color;
        return label;
    }

    /// <summary>A text in the player's language, by its key.</summary>
    public static TranslatedText Label(
        this RectTransform rect, string key, float size, TextAlignment alignment = TextAlignment.CaplineLeft, float color = MenuColor.White)
    {
        rect.Text("", size, alignment, color);
        var label = rect.SceneObject.Add<TranslatedText>();
        label.Translation = key;
        if (label.Translation.ThisOrEmpty() != key) Log.Error($"No table has the text {key}.");
        return label;
    }

    /// <summary>Lets a long text become smaller instead of leaving its place.</summary>
    public static void Shrink(this RectTransform rect, float size)
    {
        var text = rect.SceneObject.Get<CustomUIText>()!;
        (text.AutoSize, text.MinFontSize, text.MaxFontSize, text.Wraps) = (true, size * 0.36f, size, false);
    }

    /// <summary>Lays out what is put into the rectangle from top to bottom. The things keep their own heights.</summary>
    public static VerticalLayoutGroup Column(this RectTransform rect, float spacing)
    {
        var column = rect.SceneObject.Add<VerticalLayoutGroup>();
        (column.Spacing, column.ControlHeight, column.ExpandWidth) = (spacing, false, true);
        return column;
    }

    /// <summary>Lets a column of any length scroll in the rectangle, fading at both ends. Put things into its content.</summary>
    public static CustomScrollRect ScrollingColumn(this RectTransform rect, float spacing)
    {
        const float fade = 14f;
        rect.SceneObject.Add<NonDrawingGraphic>();
        rect.SceneObject.Add<RectMask>().Softness = new Vector2(0f, fade);
        var content = rect.Box("Content", 0f, 0f, anchor: new Vector2(0.5f, 1f));
        (content.AnchorMin, content.AnchorMax) = (new Vector2(0f, 1f), Vector2.One);
        content.Column(spacing).Padding = new Margins(0, 0, (int)fade, (int)fade);
        content.SceneObject.Add<ContentSizeFitter>().FitHeight = true;
        var view = rect.SceneObject.Add<CustomScrollRect>();
        (view.content, view.horizontal, view.scrollSensitivity) = (content, false, 30f);
        return view;
    }

    /// <summary>Lets a long list scroll in the rectangle. It builds only the rows that are seen.</summary>
    public static (CustomScrollRect Scroll, ZuSelectionListDisplay Rows) ScrollingList(this RectTransform rect, float rowHeight)
    {
        rect.SceneObject.Add<NonDrawingGraphic>();
        rect.SceneObject.Add<RectMask>().Softness = new Vector2(0f, 8f);
        var items = rect.Box("Items", 0f, 0f, anchor: new Vector2(0f, 1f));
        (items.AnchorMin, items.AnchorMax, items.SizeDelta) = (new Vector2(0f, 1f), Vector2.One, Vector2.Zero);
        var scroll = rect.SceneObject.Add<CustomScrollRect>();
        (scroll.content, scroll.horizontal, scroll.scrollSensitivity) = (items, false, 30f);
        var rows = items.SceneObject.Add<ZuSelectionListDisplay>();
        (rows.displayType, rows.defaultHeight) = (ZuSelectionListDisplay.DisplayType.FillVisibleDown, rowHeight);
        // Steps lead only to what is there.
        (rows.container, rows.ViewportTransform, rows.extendRange) = (items, rect, new IntRange(-1, 1));
        return (scroll, rows);
    }
}
