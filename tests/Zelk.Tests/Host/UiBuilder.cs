/*
 * Makes the scene objects that interface tests start from, each call a new one, and returns the
 * component asked for. The font falls back on a second one.
 */
namespace Zelk.Tests;

/// <summary>Shortcuts for small interfaces.</summary>
internal static class UiBuilder
{
    public static Canvas Canvas()
    {
        var o = new SceneObject("Canvas", typeof(Canvas));
        return o.Get<Canvas>()!;
    }

    public static EventSystem EventSystem()
    {
        var o = new SceneObject("EventSystem", typeof(EventSystem), typeof(StandardInputModule));
        return o.Get<EventSystem>()!;
    }

    /// <summary>A child by the place of its lower left corner in the parent and its size.</summary>
    public static T Add<T>(this Component parent, string name, float x, float y, float width, float height) where T : Component
    {
        var rect = new SceneObject(name, parent.Transform, typeof(RectTransform)).RectTransform!;
        // With both anchors on one point SizeDelta is the size itself, and with the pivot at zero,
        // too, the position is that of the lower left corner.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = Vector2.Zero;
        rect.AnchoredPosition = new Vector2(x, y);
        rect.SizeDelta = new Vector2(width, height);
        // For T = RectTransform the one just made is returned.
        return rect as T ?? rect.SceneObject.Add<T>();
    }

    public static FontAsset Font() =>
        new(new FontOutlines(File.ReadAllBytes(Path.Combine(Paths.Content, "fonts", "Play-Bold.ttf"))),
            new FontAsset(new FontOutlines(File.ReadAllBytes(Path.Combine(Paths.Content, "fonts", "NotoSansCJK-Bold.otf")))));
}
