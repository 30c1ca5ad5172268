using Zelk.Rendering;
using Zelk.UI;

namespace Zelk.Scenes;

/// <summary>Short words for what the display is made of. Its lengths are parts of a screen 480 high.</summary>
internal static class HudParts
{
    /// <summary>Of a number.</summary>
    public const string Figures = "Figures";

    /// <summary>How far everything leans to the right.</summary>
    private const float Slant = 0.35f;

    private static readonly int SlantId = ShaderIds.Of("_Slant");

    public static CustomText Words(
        this RectTransform rect, string text, float size, TextAlignment alignment = TextAlignment.CaplineLeft,
        float color = MenuColor.White, string font = "Hud")
    {
        var words = rect.SceneObject.Add<CustomText>();
        words.FontName = font;
        words.Text = text;
        words.FontSize = size;
        words.Alignment = alignment;
        words.Wraps = false;
        rect.SceneObject.Add<HdrMeshEffect>().ColorIndex = color;
        return words;
    }

    /// <summary>Lets a long word become smaller instead of leaving its place.</summary>
    public static CustomText Shrink(this CustomText words, float size)
    {
        words.AutoSize = true;
        (words.MinFontSize, words.MaxFontSize) = (size * 0.4f, size);
        return words;
    }

    public static TranslatedText Caption(
        this RectTransform rect, string key, float size, TextAlignment alignment, float color = MenuColor.Soft)
    {
        rect.Words("", size, alignment, color, "Hud_Light");
        var label = rect.SceneObject.Add<TranslatedText>();
        label.Translation = key;
        return label;
    }

    /// <summary>A number of up to eight figures, which share the rectangle's width.</summary>
    public static TextNumber Number(this RectTransform rect, bool rightAligned = false)
    {
        var o = new SceneObject(Figures, rect, typeof(RectTransform)) { Layer = rect.SceneObject.Layer };
        var number = o.Add<TextNumber>();
        number.font = "Hud";
        number.rightAligned = rightAligned;
        // It is read at a glance, between two notes: its figures must not be on their way for long.
        number.friction = 0.25f;
        return number;
    }

    /// <summary>A flat shape in one colour of the menus' palette.</summary>
    public static SpriteMesh Flat(
        this RectTransform rect, float color, float opacity = 1f, int order = 0, string material = "hud/Shape")
    {
        var o = rect.SceneObject;
        o.Add<MeshFilter>();
        var renderer = o.Add<MeshRenderer>();
        renderer.SharedMaterial = ContentStore.Load<Material>("materials", material);
        renderer.SortingOrder = order;
        var shape = o.Add<SpriteMesh>();
        shape.ColorTint = Color.White.WithAlpha(opacity);
        shape.ColorIndex = color;
        shape.xDivisions = 8;
        return shape;
    }

    public static DomeHudFilledBar Bar(this RectTransform rect, float color, float gap = 0.1f)
    {
        rect.Flat(color, material: "hud/Bar");
        var bar = rect.SceneObject.Add<DomeHudFilledBar>();
        bar.inset = gap;
        return bar;
    }
}
