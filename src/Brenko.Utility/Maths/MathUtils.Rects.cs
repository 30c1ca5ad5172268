namespace Brenko.Utility;

public static partial class MathUtils
{
    /// <summary>The form in which shaders take the part of a texture.</summary>
    public static Vector4 ToTexture_ST(this Rect rect) => new(rect.x, rect.y, rect.width, rect.height);

    public static float Area(this Rect rect) => rect.width * rect.height;

    public static int Area(this RectInt rect) => rect.width * rect.height;

    /// <summary>The place of a point in a rectangle, each axis clamped to [0, 1].</summary>
    public static Vector2 RelativePosition(this Rect rect, Vector2 screenPosition)
    {
        var place = rect.RelativePositionUnclamped(screenPosition);
        return new(place.X.Clamp01(), place.Y.Clamp01());
    }

    public static Vector2 RelativePositionUnclamped(this Rect rect, Vector2 screenPosition) =>
        (screenPosition - rect.Min) / rect.Size;

    public static Vector2 NormalizeUnclamped(this Rect rect, Vector2 p) => (p - rect.Min) / (rect.Max - rect.Min);

    /// <summary>As <see cref="RelativePosition"/>, but 0 on an axis along which the rectangle has no extent.</summary>
    public static Vector2 Normalize(this Rect rect, Vector2 p) => new(
        UnlerpClamped(rect.xMin, rect.xMax, p.X), UnlerpClamped(rect.yMin, rect.yMax, p.Y));

    /// <summary>The point at a place in the rectangle; the inverse of <see cref="Normalize"/>.</summary>
    public static Vector2 LerpPoint(this Rect rect, Vector2 p) => new(
        LerpClamped(rect.xMin, rect.xMax, p.X), LerpClamped(rect.yMin, rect.yMax, p.Y));

    public static bool FitsWithin(this Int2 val, Int2 size) => val.x <= size.x && val.y <= size.y;

    /// <summary>Whether the lowest and the highest cell of one rectangle lie in the other.</summary>
    public static bool FitsWithin(this RectInt val, RectInt bounds) =>
        bounds.Contains(new Int2(val.x.Min(val.xMax), val.y.Min(val.yMax))) &&
        bounds.Contains(new Int2(val.x.Max(val.xMax) - 1, val.y.Max(val.yMax) - 1));
}
