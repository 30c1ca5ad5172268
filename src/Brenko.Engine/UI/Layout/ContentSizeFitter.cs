/*
 * Sets the object's own width, height or both to the preferred size that LayoutSizes reports.
 * Changes only mark the rectangle; the resizing happens when layout calls the two SetLayout
 * methods, width before height.
 */
namespace Brenko.Engine;

/// <summary>Makes its own rectangle as large as its content wants it.</summary>
public sealed class ContentSizeFitter : UIBehaviour, ILayoutSelfController
{
    [Stored] private bool _fitWidth, _fitHeight;

    public bool FitWidth
    {
        get => _fitWidth;
        set
        {
            if (_fitWidth == value) return;
            _fitWidth = value;
            LayoutRebuilder.MarkForRebuild(RectTransform);
        }
    }

    public bool FitHeight
    {
        get => _fitHeight;
        set
        {
            if (_fitHeight == value) return;
            _fitHeight = value;
            LayoutRebuilder.MarkForRebuild(RectTransform);
        }
    }

    public void SetLayoutHorizontal() => Fit(0, _fitWidth);

    public void SetLayoutVertical() => Fit(1, _fitHeight);

    protected internal override void OnEnable() => LayoutRebuilder.MarkForRebuild(RectTransform);

    private void Fit(int axis, bool fits)
    {
        // An axis that is not fitted is left as it stands, with the size it had last.
        if (!fits) return;
        var size = LayoutSizes.Preferred(RectTransform, axis);
        // Written only when it differs, so a settled rectangle is not changed again.
        if (RectTransform.Rect.Size[axis] != size) RectTransform.SetSize(axis, size);
    }
}
