/*
 * Decides which scrollbars show and how much room they take from the view. Rebuild first caches,
 * before layout, whether a bar may shrink the view and how thick it is. SetLayoutHorizontal and
 * SetLayoutVertical then size the view and the bars with these values, and Rebuild after layout
 * updates bounds and scrollbars and sets _hasRebuiltLayout. Code that needs measured bounds
 * earlier calls EnsureLayoutHasRebuilt.
 */
namespace Zelk.UI;

/// <summary>Scrollbars that come and go, and the room that they take from the view.</summary>
public partial class CustomScrollRect
{
    /// <summary>Less hidden content than this is not worth a scrollbar.</summary>
    private const float NotWorthScrolling = 20f;

    private bool _hasRebuiltLayout, _horizontalExpands, _verticalExpands;
    private float _horizontalScrollbarHeight, _verticalScrollbarWidth;

    /// <summary>
    /// In a view 300 wide, content of 320 still counts as fitting; 321 does not.
    /// </summary>
    private bool HorizontalScrollingNeeded => ContentBounds.Size.X > ViewBounds.Size.X + NotWorthScrolling;

    private bool VerticalScrollingNeeded => ContentBounds.Size.Y > ViewBounds.Size.Y + NotWorthScrolling;

    public void Rebuild(CanvasPhase phase)
    {
        if (!IsActiveAndEnabled)
            return;
        if (phase == CanvasPhase.BeforeLayout)
            UpdateCachedData();
        if (phase != CanvasPhase.AfterLayout)
            return;
        UpdateBounds();
        UpdateScrollbars(CalculateOffset(Vector2.Zero));
        // Taking the new bounds as known keeps TellChange from reporting this rebuild as a scroll.
        RememberPlace();
        _hasRebuiltLayout = true;
    }

    public void SetLayoutHorizontal()
    {
        // If neither bar may take room, the view keeps the rectangle it was given.
        if (!_horizontalExpands && !_verticalExpands)
            return;
        var view = View;
        // The view first fills its parent, so that need is judged without the room taken last
        // time.
        view.AnchorMin = Vector2.Zero;
        view.AnchorMax = Vector2.One;
        view.SizeDelta = view.AnchoredPosition = Vector2.Zero;
        LayOutContent();
        if (_verticalExpands && VerticalScrollingNeeded)
        {
            view.SizeDelta = view.SizeDelta with { X = -VerticalScrollbarRoom };
            // A narrower view can make the content wrap and grow taller, so it is measured again
            // before the other axis is judged.
            LayOutContent();
        }

        if (_horizontalExpands && HorizontalScrollingNeeded)
        {
            // The loss of height can call for the other bar: with 23 taken from a view 200 high,
            // content of 210 exceeds 177 + 20, though it did not exceed 200 + 20.
            view.SizeDelta = view.SizeDelta with { Y = -HorizontalScrollbarRoom };
            UpdateBounds();
        }

        // The room for the horizontal scrollbar may be what makes the vertical one needed.
        if (_verticalExpands && VerticalScrollingNeeded && view.SizeDelta is { X: 0f, Y: < 0f })
            view.SizeDelta = view.SizeDelta with { X = -VerticalScrollbarRoom };
    }

    public void SetLayoutVertical()
    {
        // The horizontal bar ends short of the corner where the vertical one stands; without that
        // one it runs the full length.
        if (_verticalExpands && HorizontalScrollbar is { } horizontalBar)
            Span(horizontalBar.RectTransform, 0, VerticalScrollingNeeded ? VerticalScrollbarRoom : 0f);
        if (_horizontalExpands && VerticalScrollbar is { } verticalBar)
            Span(verticalBar.RectTransform, 1, HorizontalScrollingNeeded ? HorizontalScrollbarRoom : 0f);
        UpdateBounds();
    }

    private float VerticalScrollbarRoom => _verticalScrollbarWidth + _verticalScrollbarSpacing;

    private float HorizontalScrollbarRoom => _horizontalScrollbarHeight + _horizontalScrollbarSpacing;

    /// <summary>Lets a scrollbar run along the whole view, less the room for the other one.</summary>
    private static void Span(RectTransform bar, int axis, float without)
    {
        // Works on copies, because an axis of a struct that a property returns cannot be set in
        // place; they are written back at the end.
        var (min, max, position, size) = (bar.AnchorMin, bar.AnchorMax, bar.AnchoredPosition, bar.SizeDelta);
        (min[axis], max[axis], position[axis], size[axis]) = (0f, 1f, 0f, -without);
        (bar.AnchorMin, bar.AnchorMax, bar.AnchoredPosition, bar.SizeDelta) = (min, max, position, size);
    }

    private void LayOutContent()
    {
        LayoutRebuilder.ForceRebuildNow(content);
        UpdateBounds();
    }

    private void UpdateCachedData()
    {
        // The view and the bars are placed by anchors, which are relative to the parent, so their
        // rooms add up only if all share this one.
        var canExpand = View.Parent == Transform && IsChildOrMissing(HorizontalScrollbar) && IsChildOrMissing(VerticalScrollbar);
        _horizontalExpands = canExpand && HorizontalScrollbar != null
            && _horizontalScrollbarVisibility == ScrollbarVisibility.AutoHideAndExpandViewport;
        _verticalExpands = canExpand && VerticalScrollbar != null
            && _verticalScrollbarVisibility == ScrollbarVisibility.AutoHideAndExpandViewport;
        // A missing bar has no thickness.
        _horizontalScrollbarHeight = HorizontalScrollbar?.RectTransform.Rect.height ?? 0f;
        _verticalScrollbarWidth = VerticalScrollbar?.RectTransform.Rect.width ?? 0f;
    }

    private bool IsChildOrMissing(Scrollbar? scrollbar) => scrollbar == null || scrollbar.Transform.Parent == Transform;

    private void UpdateScrollbarVisibility()
    {
        // A permanent bar follows whether its axis may scroll at all, the others whether enough
        // content is hidden.
        HorizontalScrollbar.SetSceneObjectActiveIfNeeded(
            _horizontalScrollbarVisibility == ScrollbarVisibility.Permanent ? horizontal : HorizontalScrollingNeeded);
        VerticalScrollbar.SetSceneObjectActiveIfNeeded(
            _verticalScrollbarVisibility == ScrollbarVisibility.Permanent ? vertical : VerticalScrollingNeeded);
    }

    private void EnsureLayoutHasRebuilt()
    {
        // During a running layout nothing is forced, as that would start an update within an
        // update.
        if (!_hasRebuiltLayout && !CanvasUpdates.IsRebuildingLayout)
            CanvasUpdates.ForceUpdateNow();
    }

    private void Reregister()
    {
        if (!IsActiveAndEnabled)
            return;
        CanvasUpdates.RegisterForLayout(this);
        MarkLayoutDirty();
    }

    private void MarkLayoutDirty()
    {
        if (IsActiveAndEnabled)
            LayoutRebuilder.MarkForRebuild(RectTransform);
    }
}
