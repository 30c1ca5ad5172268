using Zelk.UI;

namespace Zelk.Scenes;

/// <summary>Panels, edges and small signs.</summary>
public static partial class Compose
{
    private const float Slant = 12f;
    private const float EdgeWidth = 1.4f;

    /// <summary>A little transparent.</summary>
    internal static readonly Color PanelColor = Color.White.WithAlpha(0.9f);

    /// <summary>A slanted shape over the rectangle.</summary>
    /// <param name="glow">How much light it gives: above 1 it glows.</param>
    public static SlantedRectangle Shape(this RectTransform rect, float color, float radius = 5f, float slant = Slant, float glow = 1f)
    {
        var shape = rect.SceneObject.Add<SlantedRectangle>();
        shape.ColorIndex = color;
        shape.Radius = radius;
        (shape.Slant, shape.SlantFit) = (slant, SlantFitType.FitInside);
        shape.Color = new Color(glow, glow, glow);
        return shape;
    }

    /// <summary>Only the outline of such a shape, in front of what the rectangle holds already.</summary>
    public static SlantedRectangle Edge(this RectTransform rect, float color, float radius = 5f, float slant = Slant, float glow = 1f) =>
        rect.Fill("Edge").Shape(color, radius, slant, glow).Outline(EdgeWidth);

    /// <summary>Leaves only a line of the shape, such as a ring of a disc.</summary>
    public static SlantedRectangle Outline(this SlantedRectangle shape, float width)
    {
        (shape.InnerRadius, shape.InnerRadiusFillAmount) = (width, 0f);
        shape.RaycastTarget = false;
        return shape;
    }

    /// <summary>The ground that things stand on: dark, a little transparent, with a thin edge.</summary>
    /// <param name="slant">A tall panel wants less: what stands in it follows its sides.</param>
    public static RectTransform Panel(
        this RectTransform rect, float edge = MenuColor.Edge, float glow = 1.4f, float radius = 6f, float slant = Slant)
    {
        var ground = rect.Shape(MenuColor.Deep, radius, slant);
        ground.Color = PanelColor;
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

    /// <summary>A filled polygon over the rectangle, such as a dot or a diamond.</summary>
    public static RoundedPolygon Polygon(this RectTransform rect, float sides, float color, float cornerRadius = 1f)
    {
        var shape = rect.SceneObject.Add<RoundedPolygon>();
        (shape.Sides, shape.CornerRadius) = (sides, cornerRadius);
        shape.InnerRadiusFillAmount = 1f;
        shape.ColorIndex = color;
        shape.RaycastTarget = false;
        return shape;
    }

    /// <summary>A small triangle whose middle is at that place.</summary>
    /// <param name="angle">0 points up, 90 to the left.</param>
    public static RoundedPolygon Arrow(this RectTransform parent, string name, float size, float angle, float x, float y, Vector2 anchor)
    {
        var place = parent.Box(name, size, size, x, y, anchor);
        place.Pivot = At.Middle;
        place.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle * MathF.PI / 180f);
        return place.Polygon(3f, MenuColor.White);
    }
}
