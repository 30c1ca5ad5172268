namespace Zelk.Scenes;

/// <summary>A part of a rectangle, by distances from its edges: all of it, or a strip along one edge.</summary>
/// <param name="AnchorMin">The lower left corner by its share of width and height; <paramref name="OffsetMin"/> goes on from there.</param>
/// <param name="AnchorMax">The same for the upper right corner.</param>
public readonly record struct Area(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 OffsetMin, Vector2 OffsetMax)
{
    /// <summary>All but a margin on each side.</summary>
    public static Area Inside(float left = 0f, float bottom = 0f, float right = 0f, float top = 0f) =>
        new(At.BottomLeft, At.TopRight, new Vector2(left, bottom), new Vector2(-right, -top));

    /// <summary>As wide as the rectangle, and so far below its upper edge.</summary>
    public static Area Top(float height, float top = 0f, float left = 0f, float right = 0f) =>
        new(At.TopLeft, At.TopRight, new Vector2(left, -top - height), new Vector2(-right, -top));

    public static Area Bottom(float height, float bottom = 0f, float left = 0f, float right = 0f) =>
        new(At.BottomLeft, At.BottomRight, new Vector2(left, bottom), new Vector2(-right, bottom + height));

    /// <summary>As wide as the rectangle, round its middle or so far above that.</summary>
    public static Area Middle(float height, float up = 0f, float left = 0f, float right = 0f) =>
        new(At.Left, At.Right, new Vector2(left, up - height / 2f), new Vector2(-right, up + height / 2f));

    /// <summary>As high as the rectangle, and so far from its left edge.</summary>
    public static Area Left(float width, float left = 0f, float bottom = 0f, float top = 0f) =>
        new(At.BottomLeft, At.TopLeft, new Vector2(left, bottom), new Vector2(left + width, -top));

    public static Area Right(float width, float right = 0f, float bottom = 0f, float top = 0f) =>
        new(At.BottomRight, At.TopRight, new Vector2(-right - width, bottom), new Vector2(-right, -top));

    /// <summary>As large as it is told, hanging on a point of the rectangle by the same point of its own.</summary>
    public static Area Box(float width, float height, float x, float y, Vector2 anchor)
    {
        var (point, size) = (new Vector2(x, y), new Vector2(width, height));
        return new(anchor, anchor, point - size * anchor, point + size * (Vector2.One - anchor));
    }

    /// <summary>Where the rectangle is now.</summary>
    public static Area Of(RectTransform rect) => new(rect.AnchorMin, rect.AnchorMax, rect.OffsetMin, rect.OffsetMax);

    /// <summary>Only a part of the width, by shares from 0 to 1. Margins count from there.</summary>
    public Area Across(float from, float to) => this with { AnchorMin = AnchorMin with { X = from }, AnchorMax = AnchorMax with { X = to } };

    /// <summary>Only a part of the height, by shares from 0, the lower edge, to 1.</summary>
    public Area Up(float from, float to) => this with { AnchorMin = AnchorMin with { Y = from }, AnchorMax = AnchorMax with { Y = to } };

    public Area Moved(float x, float y) => this with { OffsetMin = OffsetMin + new Vector2(x, y), OffsetMax = OffsetMax + new Vector2(x, y) };
}
