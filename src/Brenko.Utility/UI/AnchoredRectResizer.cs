namespace Brenko.Utility;

/// <summary>Makes its rectangle as long as the way to a target.</summary>
public sealed class AnchoredRectResizer : UIBehaviour
{
    /// <summary>0 for the width, 1 for the height.</summary>
    public int axis;
    public Transform? target;

    /// <summary>The share of the way.</summary>
    public float useTargetAmount;
    public float sizeOffset;

    public void PerformResize()
    {
        if (Transform is not RectTransform rect)
            return;
        if ((uint)axis > 1)
            throw new IndexOutOfRangeException($"There is no axis {axis}.");
        var way = rect.PointToLocal(target!.Position);
        var size = rect.SizeDelta;
        size[axis] = MathF.Abs(way[axis]) * useTargetAmount + sizeOffset;
        rect.SizeDelta = size;
    }

    protected override void OnLateUpdate() => PerformResize();

    protected override void OnAnimated() => PerformResize();
}
