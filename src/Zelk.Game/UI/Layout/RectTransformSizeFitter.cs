namespace Zelk.UI;

/// <summary>Makes its rectangle as large as another one, and no smaller than a limit.</summary>
public class RectTransformSizeFitter : UIBehaviour
{
    public RectTransform? sourceRect;
    public float minSize;
    public float minHeight;
    public bool doWidth = true;
    public bool doHeight;

    protected override void OnUpdate()
    {
        if (!sourceRect.IsAlive())
            return;
        if (doWidth)
            RectTransform.SetSizeIfNeeded(0, RaiseTo(sourceRect.Rect.width, minSize));
        if (doHeight)
            RectTransform.SetSizeIfNeeded(1, RaiseTo(sourceRect.Rect.height, minHeight));
    }

    // A limit that is not a number is none.
    private static float RaiseTo(float size, float limit) => limit > size ? limit : size;
}
