namespace Zelk.UI;

/// <summary>Wants to be as wide as its parent is high, by a ratio, or as high as the parent is wide.</summary>
public class AspectRatioLayoutElement : UIBehaviour, ILayoutElement
{
    public enum LayoutMode
    {
        SetWidthBasedOnParentHeight = 0,
        SetHeightBasedOnParentWidth = 1,
    }

    public LayoutMode layoutMode;
    public float ratio = 1f;

    [Stored] private float _flexibleWidth = -1f, _flexibleHeight = -1f;

    public float FlexibleWidth { get => _flexibleWidth; set => _flexibleWidth = value; }
    public float FlexibleHeight { get => _flexibleHeight; set => _flexibleHeight = value; }
    public float MinWidth => PreferredWidth;
    public float MinHeight => PreferredHeight;
    public int LayoutPriority => 2;

    public float PreferredWidth =>
        IsActiveAndEnabled && layoutMode == LayoutMode.SetWidthBasedOnParentHeight ? ParentSize.Y * ratio : -1f;

    public float PreferredHeight =>
        IsActiveAndEnabled && layoutMode == LayoutMode.SetHeightBasedOnParentWidth ? ParentSize.X * ratio : -1f;

    private Vector2 ParentSize => this.GetParentRect()?.Rect.Size ?? Vector2.Zero;
}
