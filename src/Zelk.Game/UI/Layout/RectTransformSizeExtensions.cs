namespace Zelk.UI;

internal static class RectTransformSizeExtensions
{
    /// <summary>Leaves the layout alone when the size is right already.</summary>
    public static void SetSizeIfNeeded(this RectTransform rect, int axis, float size)
    {
        if (rect.Rect.Size[axis] != size)
            rect.SetSize(axis, size);
    }
}
