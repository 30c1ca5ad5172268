namespace Zelk.UI;

/// <summary>Shows things that are one unit large as large as its parent: for objects of the world among the interface.</summary>
public sealed class ScaleToFitParentRect : UIBehaviour
{
    public bool preserveAspect;

    public void UpdateRect()
    {
        if (RectTransform.AnchorMin != Vector2.Zero || RectTransform.AnchorMax != Vector2.One || RectTransform.SizeDelta != Vector2.Zero ||
            RectTransform.AnchoredPosition != Vector2.Zero || RectTransform.Pivot != new Vector2(0.5f)) RectTransform.Stretch();
        var (width, height) = (RectTransform.Rect.width, RectTransform.Rect.height);
        var smaller = MathF.Min(width, height);
        var scale = !(width > 0f && height > 0f) ? Vector3.Zero
            : preserveAspect ? new Vector3(smaller)
            : new Vector3(width, height, smaller);
        if (ZelkGame.ScaleUI) scale.Z /= 2f;
        if (Transform.LocalScale != scale) Transform.LocalScale = scale;
    }

    protected override void OnEnable() => UpdateRect();

    protected override void OnRectChanged() => UpdateRect();
}
