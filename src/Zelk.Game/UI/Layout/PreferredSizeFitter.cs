namespace Zelk.UI;

/// <summary>Makes its rectangle as large as another element wants to be, up to a limit.</summary>
public class PreferredSizeFitter : UIBehaviour
{
    public RectTransform? sourceRect;

    /// <summary>The largest width, in spite of its name.</summary>
    public float minSize;

    /// <summary>The largest height, in spite of its name.</summary>
    public float minHeight;
    public bool doWidth = true;
    public bool doHeight;

    protected override void OnUpdate()
    {
        if (!sourceRect.IsAlive())
            return;
        if (doWidth)
            RectTransform.SetSizeIfNeeded(0, LimitTo(LayoutSizes.Preferred(sourceRect, 0), minSize));
        if (doHeight)
            RectTransform.SetSizeIfNeeded(1, LimitTo(LayoutSizes.Preferred(sourceRect, 1), minHeight));
    }

    // A limit that is not a number is none.
    private static float LimitTo(float size, float limit) => limit < size ? limit : size;
}
