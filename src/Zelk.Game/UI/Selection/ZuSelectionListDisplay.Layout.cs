/*
 * Turns list indices into rectangles. Layout comes last in UpdateList, once views have been handed
 * out: GetPlace works out anchors, size and position by display type, Apply writes what differs,
 * and the fade follows from the new position. The scrolling types place a view by its index and
 * the size overrides, the others by its offset from the list's position. GetItemRect shares the
 * index arithmetic, so it can answer for items without a view.
 */
namespace Zelk.UI;

/// <summary>Where the views stand.</summary>
public sealed partial class ZuSelectionListDisplay
{
    /// <summary>Lets items fade in and out along the list.</summary>
    public struct FadeRange
    {
        public bool apply;

        /// <summary>
        /// From 0 at x views and y items to 1 at z views and w items; all zero for no fade.
        /// </summary>
        public Vector4 anchoredRangeStart, anchoredRangeEnd;

        /// <summary>
        /// Multiplies both ramps, so an item must be past both to be fully seen. With a start of
        /// (0, 0, 0, 1) and items of 100, position 0 gives 0, 50 gives 0.5 and 100 gives 1. Layout
        /// passes anchored positions, which run negative down a FillVisibleDown list.
        /// </summary>
        public readonly float GetFade(float position, float itemSize, float viewportSize) => apply
            ? LinearMapAnchorRange(anchoredRangeStart, position, itemSize, viewportSize) *
                LinearMapAnchorRange(anchoredRangeEnd, position, itemSize, viewportSize)
            : 1f;

        private static float LinearMapAnchorRange(Vector4 range, float position, float itemSize, float viewportSize) =>
            range.LengthSquared() < 1e-10f
                ? 1f
                : MathUtils.UnlerpClamped(
                    range.X * viewportSize + range.Y * itemSize, range.Z * viewportSize + range.W * itemSize, position);
    }

    private struct Place(RectTransform rect)
    {
        public Vector2 AnchorMin = rect.AnchorMin, AnchorMax = rect.AnchorMax, Pivot = rect.Pivot;
        public Vector2 Position = rect.AnchoredPosition, Size = rect.SizeDelta;

        public readonly void Apply(RectTransform rect)
        {
            if (!rect.Pivot.IsAbout(Pivot)) rect.Pivot = Pivot;
            if (!rect.AnchorMin.IsAbout(AnchorMin)) rect.AnchorMin = AnchorMin;
            if (!rect.AnchorMax.IsAbout(AnchorMax)) rect.AnchorMax = AnchorMax;
            if (!rect.SizeDelta.IsAbout(Size)) rect.SizeDelta = Size;
            if (!rect.AnchoredPosition.IsAbout(Position)) rect.AnchoredPosition = Position;
        }
    }

    /// <summary>Where an item stands in a container that is as long as its list, seen or not.</summary>
    public Rect GetItemRect(int index)
    {
        var (position, size) = GetAnchoredPositionForItemIndex(new Int2(index, 0), wrapCount: 0);
        // The position is the item's middle along the list, so half its size comes off to reach
        // the corner of the Rect.
        return displayType == DisplayType.FillVisibleRight
            ? new Rect(position.X - size / 2f, position.Y - defaultHeight, size, defaultHeight)
            : new Rect(position.X, position.Y - size / 2f, defaultWidth, size);
    }

    private void Layout(SelectionList list, ListDisplayPosition position, List<WantedItem> wanted)
    {
        var view = container!.Rect.Size;
        var visible = (ViewportTransform.Alive()?.Rect.Size ?? view)[Axis];
        // How many items fit along the visible length, with one unit to spare for rounding: 299.5
        // at 100 each gives 3. With 0, nothing wraps.
        var wrapCount = wrapVisible && IsFillVisible ? ((visible + 1f) / DefaultSize).FloorToInt() : 0;
        foreach (var (_, index, shown) in wanted)
        {
            if (!shown.IsAlive()) continue;
            // Starts from the view's present rectangle, so whatever GetPlace leaves alone keeps
            // its value.
            var place = GetPlace(new Place(shown.RectTransform), index, GetItemOffset(list, index, position), view, wrapCount);
            place.Apply(shown.RectTransform);
            if (!fadeRange.apply) continue;
            var alpha = fadeRange.GetFade(place.Position[Axis], DefaultSize, view[Axis]);
            if (shown.Group.Alpha != alpha) shown.Group.Alpha = alpha;
        }
    }

    private Place GetPlace(Place place, Int2 index, Vector2 offset, Vector2 view, int wrapCount)
    {
        switch (displayType)
        {
            case DisplayType.FillViewportDown or DisplayType.FillViewportUp:
                var isDown = displayType == DisplayType.FillViewportDown;
                place.AnchorMin.Y = place.AnchorMax.Y = isDown ? 1f : 0f;
                (place.Pivot.Y, place.Size.Y) = (0.5f, defaultHeight);
                // With the list at 3, item 5 has an offset of -2: downwards its middle is at -250
                // for a height of 100, the third slot from the top. Upwards, item 1 has +2 and
                // stands 250 above the bottom.
                place.Position = new Vector2(
                    offset.X * view.X + offset.Y * orthogonalOffsetPerItem, (offset.Y + (isDown ? -0.5f : 0.5f)) * defaultHeight);
                return place;
            case DisplayType.FillVisibleDown:
                place.AnchorMin.Y = place.AnchorMax.Y = 1f;
                place.Pivot.Y = 0.5f;
                (place.Position, place.Size.Y) = GetAnchoredPositionForItemIndex(index, wrapCount);
                return place;
            case DisplayType.FillVisibleRight:
                place.AnchorMin.X = place.AnchorMax.X = 0f;
                (place.Position, place.Size.X) = GetAnchoredPositionForItemIndex(index, wrapCount);
                return place;
            default: return place with { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One, Size = Vector2.Zero, Position = offset * view };
        }
    }

    private (Vector2 Position, float Size) GetAnchoredPositionForItemIndex(Int2 listIndex, int wrapCount)
    {
        var (place, row) = (transpose ? listIndex.y : listIndex.x, 0);
        // Both values come from the old place: 7 with 3 to a row becomes row 2, place 1.
        if (wrapCount >= 1) (row, place) = (place / wrapCount, place.Repeat(wrapCount));
        var middle = GetPositionForIndex(place, DefaultSize, _sizeOverrides, out var size) + size * 0.5f;
        return (displayType == DisplayType.FillVisibleRight
            ? new Vector2(middle, -row * defaultHeight)
            : new Vector2(row * defaultWidth, -middle), size);
    }

    /// <summary>How far an item lies from the one that the list is at: before it is up, and to the left in the other axis.</summary>
    private Vector2 GetItemOffset(SelectionList list, Int2 index, ListDisplayPosition position)
    {
        if (ShowsOneItem) return Vector2.Zero;
        var along = position.index - index.x + position.offset;
        var across = 0f;
        if (allowChildItems && list.items.GetElementOrDefault(index.x) is IOrthogonalSelectionListItem inner)
        {
            var place = inner.GetOrthogonalPosition();
            // A transposed list has displayOffset added in CollectInner but not in this fresh
            // position, so it is taken off here: with the inner list at 4 and a displayOffset of
            // 1, item 5 gets 0.
            across = index.y - (transpose ? displayOffset : 0) - (place.index + place.offset);
        }
        return transpose ? new Vector2(-along, across) : new Vector2(across, along);
    }
}
