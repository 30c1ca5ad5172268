namespace Zelk.UI;

/// <summary>Lets a mask show a part of fixed size, measured from one edge, however large its element is.</summary>
public class KeepFixedRectMaskSizeFromEdge : UIBehaviour
{
    /// <summary>The edge that moves: 0 left, 1 bottom, 2 right, 3 top.</summary>
    public int axis;

    /// <summary>How much shows, from the opposite edge. Below 0 the mask is left alone.</summary>
    public float valueFromOppositeSide = -1f;

    private LocalComponentGetter<RectMask> _mask;

    protected override void OnEnable() => UpdatePadding();

    protected override void OnRectChanged() => UpdatePadding();

    private void UpdatePadding()
    {
        if ((uint)axis > 3 || !(valueFromOppositeSide >= 0f) || !_mask.TryGetValue(this, out var mask))
            return;
        var padding = mask.Padding;
        padding[axis] = RectTransform.Rect.Size[axis % 2] - valueFromOppositeSide;
        if (!padding.IsAbout(mask.Padding))
            mask.Padding = padding;
    }
}
