/*
 * Stacks the active children from the top down and reports the height they take. The layout calls
 * share one walk, LayOut: the measuring call only stores the total, while the two setting calls
 * also place the children. Enabling, a change of children or a change of size asks the layout
 * system for a rebuild.
 */
namespace Zelk.Scenes;

/// <summary>Lays out rows below each other, and buttons among them two by two.</summary>
public sealed class RowsAndButtons : UIBehaviour, ILayoutElement, ILayoutGroup
{
    /// <summary>Of the height of a row.</summary>
    private const float SpacingShare = 0.3f;

    public float gap;

    private float _height;

    public float MinWidth => 0f;
    public float PreferredWidth => 0f;
    public float FlexibleWidth => 1f;
    public float MinHeight => _height;
    public float PreferredHeight => _height;
    public float FlexibleHeight => 0f;
    public int LayoutPriority => 0;

    public void CalculateLayoutInputVertical() => LayOut(moves: false);

    public void SetLayoutHorizontal() => LayOut(moves: true);

    public void SetLayoutVertical() => LayOut(moves: true);

    protected override void OnEnable() => LayoutRebuilder.MarkForRebuild(RectTransform);

    protected override void OnChildrenChanged() => LayoutRebuilder.MarkForRebuild(RectTransform);

    protected override void OnRectChanged()
    {
        // A rebuild resizes rects itself, so marking here during one would ask for another from
        // within it.
        if (!CanvasUpdates.IsRebuildingLayout) LayoutRebuilder.MarkForRebuild(RectTransform);
    }

    private void LayOut(bool moves)
    {
        var (y, width) = (0f, RectTransform.Rect.width);
        RectTransform? left = null;
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.GetChild(i) is not RectTransform child || !child.SceneObject.ActiveSelf) continue;
            var isSpacing = child.SceneObject.Get<EditorPanelRow>() is { IsSpacing: true };
            var height = isSpacing ? child.Rect.height * SpacingShare : child.Rect.height + gap;
            if (child.SceneObject.Get<TrackEditorInfoPanelButton>() == null)
            {
                // A button still alone in its line has not been added to y yet, so a row must
                // first step past it.
                if (left != null) y += left.Rect.height + gap;
                left = null;
                if (moves) Place(child, 0f, width, y);
                y += height;
                continue;
            }
            // With a width of 206 and a gap of 6, half is 100 and the right button starts at 106.
            // Only the right one moves y on, so that both share a line.
            var half = (width - gap) / 2f;
            if (moves) Place(child, left == null ? 0f : half + gap, half, y);
            if (left != null) y += height;
            left = left == null ? child : null;
        }
        _height = y + (left != null ? left.Rect.height + gap : 0f);
    }

    private static void Place(RectTransform child, float x, float width, float y)
    {
        // Pinned to the top left corner, a child goes down by a negative y. Its height stays as it
        // was.
        child.AnchorMin = child.AnchorMax = child.Pivot = At.TopLeft;
        child.SetSize(0, width);
        child.AnchoredPosition = new Vector2(x, -y);
    }
}
