using Zelk.Rendering;
using Zelk.UI;

namespace Zelk.Scenes;

/// <summary>
/// Short words for what menus and displays are made of, in the game's look: deep panels with slanted sides and thin
/// bright edges that glow. Sizes are in units of a screen 480 high.
/// </summary>
public static partial class Compose
{
    public const float ScreenHeight = 480f;

    /// <summary>A canvas that fills the view of a camera, so that what is bright glows; without one, a flat overlay.</summary>
    public static Canvas Canvas(string name, Camera? camera = null, Transform? parent = null)
    {
        var o = new SceneObject(name, parent, typeof(Canvas), typeof(CanvasScaler));
        var scaler = o.Get<CanvasScaler>()!;
        (scaler.ReferenceResolution, scaler.MatchWidthOrHeight) = (new Vector2(ScreenHeight * 16f / 9f, ScreenHeight), 1f);
        var canvas = o.Get<Canvas>()!;
        canvas.SortingLayer = SortingLayers.UI;
        if (camera == null) return canvas;
        (canvas.Mode, canvas.WorldCamera) = (CanvasMode.Camera, camera);
        canvas.PlaneDistance = 1f;
        return canvas;
    }

    /// <summary>A rectangle by its place from the middle of its parent, or from another point of it.</summary>
    /// <param name="anchor">From (0, 0), the lower left corner, to (1, 1). The rectangle hangs on the same point of its own.</param>
    public static RectTransform Box(this Component parent, string name, float width, float height, float x = 0f, float y = 0f, Vector2? anchor = null)
    {
        var rect = new SceneObject(name, parent.Transform, typeof(RectTransform)) { Layer = parent.SceneObject.Layer }.RectTransform!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = anchor ?? At.Middle;
        (rect.SizeDelta, rect.AnchoredPosition) = (new Vector2(width, height), new Vector2(x, y));
        return rect;
    }

    /// <summary>A rectangle that keeps its distance to the edges of its parent.</summary>
    public static RectTransform Fill(this Component parent, string name, float left = 0f, float bottom = 0f, float right = 0f, float top = 0f) =>
        parent.Fill(name, Area.Inside(left, bottom, right, top));

    /// <summary>A rectangle that fills a part of its parent.</summary>
    public static RectTransform Fill(this Component parent, string name, Area area)
    {
        var rect = parent.Box(name, 0f, 0f);
        rect.Take(area);
        return rect;
    }

    /// <summary>A part of the parent's width, by shares from 0 to 1.</summary>
    public static RectTransform Part(this RectTransform parent, string name, float from, float to) => parent.Fill(name, Area.Inside().Across(from, to));

    /// <summary>Goes to that part of its parent.</summary>
    public static void Take(this RectTransform rect, Area area)
    {
        (rect.AnchorMin, rect.AnchorMax) = (area.AnchorMin, area.AnchorMax);
        (rect.OffsetMin, rect.OffsetMax) = (area.OffsetMin, area.OffsetMax);
    }

    /// <summary>Where the rectangle stands in an upright window.</summary>
    public static RectTransform Upright(this RectTransform rect, Area area, float scale = 1f)
    {
        var place = rect.SceneObject.Add<UprightPlace>();
        (place.area, place.scale) = (area, scale);
        return rect;
    }

    /// <summary>In an upright window the rectangle still fills its parent, but shows all larger.</summary>
    public static RectTransform LargerUpright(this RectTransform rect, float scale)
    {
        var half = new Vector2(0.5f / scale);
        return rect.Upright(new Area(At.Middle - half, At.Middle + half, Vector2.Zero, Vector2.Zero), scale);
    }
}
