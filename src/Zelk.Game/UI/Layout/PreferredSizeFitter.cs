namespace Zelk.UI;

/// <summary>Makes its rectangle as large as another element wants to be. In spite of their names, the limits are the largest sizes.</summary>
public class PreferredSizeFitter : SizeFitter
{
    protected override float FindSize(RectTransform source, int axis, float limit)
    {
        var size = LayoutSizes.Preferred(source, axis);
        return limit < size ? limit : size;
    }
}
