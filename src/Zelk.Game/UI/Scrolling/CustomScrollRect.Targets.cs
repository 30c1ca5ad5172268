namespace Zelk.UI;

/// <summary>
/// Where the content must stand for a part of it to be seen. It is laid out from its upper left corner, where its origin
/// lies and it is anchored.
/// </summary>
public partial class CustomScrollRect
{
    /// <param name="rect">In the content's own space.</param>
    public Vector2 CalculateTargetPositionForCenteringRect(Rect rect)
    {
        var (position, view) = (content!.AnchoredPosition, View.Rect.Size);
        if (horizontal)
            position.X = -(rect.xMin + rect.width * 0.5f - view.X * 0.5f);
        if (vertical)
            position.Y = -(rect.yMin + rect.height * 0.5f + view.Y * 0.5f);
        return KeepInside(position, view);
    }

    /// <summary>The smallest move that brings the part into view.</summary>
    /// <inheritdoc cref="CalculateTargetPositionForCenteringRect"/>
    public Vector2 CalculateTargetPositionForClampedRect(Rect rect)
    {
        var (position, view) = (content!.AnchoredPosition, View.Rect.Size);
        if (horizontal)
            position.X = ClampBetween(position.X, -rect.xMin, view.X - rect.xMax);
        if (vertical)
            position.Y = ClampBetween(position.Y, -rect.yMax, -(rect.yMin + view.Y));
        return KeepInside(position, view);
    }

    private static float ClampBetween(float value, float a, float b) =>
        value.Clamp(MathF.Min(a, b), MathF.Max(a, b));

    private Vector2 KeepInside(Vector2 position, Vector2 view)
    {
        var hidden = content!.SizeDelta - view;
        // What is shorter than the view stays at its beginning.
        return new Vector2(MathF.Min(MathF.Max(position.X, -hidden.X), 0f), MathF.Max(MathF.Min(position.Y, hidden.Y), 0f));
    }
}
