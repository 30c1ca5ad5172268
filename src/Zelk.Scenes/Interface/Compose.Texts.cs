using Zelk.Rendering;
using Zelk.UI;

namespace Zelk.Scenes;

/// <summary>Words.</summary>
public static partial class Compose
{
    /// <summary>A text over the rectangle, as it stands.</summary>
    public static CustomUIText Text(
        this RectTransform rect, string text, float size, TextAlignment alignment = TextAlignment.CaplineLeft, float color = MenuColor.White, float glow = 1f)
    {
        var label = rect.SceneObject.Add<CustomUIText>();
        (label.FontName, label.FontSize) = ("Main", size);
        (label.Text, label.Alignment) = (text, alignment);
        label.RaycastTarget = false;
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
        return label;
    }

    /// <summary>Lets a long text become smaller instead of leaving its place.</summary>
    public static void Shrink(this RectTransform rect, float size)
    {
        var text = rect.SceneObject.Get<CustomUIText>()!;
        (text.AutoSize, text.Wraps) = (true, false);
        (text.MinFontSize, text.MaxFontSize) = (size * 0.36f, size);
    }

    /// <summary>Lets a long text take several lines, and smaller letters only where these are not enough.</summary>
    public static void Wrap(this RectTransform rect, float size)
    {
        var text = rect.SceneObject.Get<CustomUIText>()!;
        text.AutoSize = text.Wraps = true;
        (text.MinFontSize, text.MaxFontSize) = (size * 0.44f, size);
    }
}
