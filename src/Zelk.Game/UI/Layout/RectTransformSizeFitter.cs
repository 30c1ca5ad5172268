namespace Zelk.UI;

/// <summary>Makes its rectangle as large as another one, and no smaller than the limits.</summary>
public class RectTransformSizeFitter : SizeFitter
{
    protected override float FindSize(RectTransform source, int axis, float limit)
    {
        var size = source.Rect.Size[axis];
        return limit > size ? limit : size;
    }
}
