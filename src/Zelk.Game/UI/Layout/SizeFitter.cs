namespace Zelk.UI;

/// <summary>Gives its rectangle a size that it finds at another one.</summary>
public abstract class SizeFitter : UIBehaviour
{
    public RectTransform? sourceRect;

    /// <summary>The limits of width and height. One that is not a number is none.</summary>
    public float minSize, minHeight;
    public bool doWidth = true;
    public bool doHeight;

    protected override void OnUpdate()
    {
        if (!sourceRect.IsAlive())
            return;
        if (doWidth)
            RectTransform.SetSizeIfNeeded(0, FindSize(sourceRect, 0, minSize));
        if (doHeight)
            RectTransform.SetSizeIfNeeded(1, FindSize(sourceRect, 1, minHeight));
    }

    protected abstract float FindSize(RectTransform source, int axis, float limit);
}
