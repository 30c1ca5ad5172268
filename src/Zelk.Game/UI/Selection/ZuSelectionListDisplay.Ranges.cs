/*
 * Works out which indices to show and where along the list each item begins. For the scrolling
 * types UpdateLength first fits the container to its items; then the range methods give indices,
 * which the collecting methods cut to the items that exist. Position and index sums walk
 * _sizeOverrides, which holds the items that differ from DefaultSize. GrowSelectedItem eases
 * entries in and out as the selection moves, while TakeItemSizes refills the list from the items'
 * own sizes.
 */
namespace Zelk.UI;

/// <summary>Which part of the list can be seen, and how long its items are.</summary>
public sealed partial class ZuSelectionListDisplay
{
    private const float SizeFriction = 0.7f;
    private const float Smallest = 0.001f;

    /// <summary>
    /// Sorted by Index, with no index twice: the walks below stop at the first entry that is far
    /// enough, and UpdateLength takes off one default size per entry.
    /// </summary>
    private readonly List<ItemSizeOverride> _sizeOverrides = [];

    /// <summary>An item that is not as long as the others.</summary>
    public record struct ItemSizeOverride(int Index, float Size);

    private bool ShowsOneItem => displayType is DisplayType.FullRectSingle or DisplayType.FullRectAlphaTransition;

    private bool IsFillVisible => displayType is DisplayType.FillVisibleDown or DisplayType.FillVisibleRight;

    private float DefaultSize => displayType == DisplayType.FillVisibleRight ? defaultWidth : defaultHeight;

    private int Axis => displayType == DisplayType.FillVisibleRight ? 0 : 1;

    /// <summary>Where an item begins along the list.</summary>
    public static float GetPositionForIndex(int index, float defaultSize, List<ItemSizeOverride> sizeOverrides, out float itemSize)
    {
        itemSize = defaultSize;
        // start is where item next begins. With a default of 100 and item 1 at 150, item 2 begins
        // at 1 * 100 + 150 = 250.
        var (start, next) = (0f, 0);
        foreach (var other in sizeOverrides)
        {
            if (other.Index >= index)
            {
                if (other.Index == index) itemSize = other.Size;
                break;
            }
            start += (other.Index - next) * defaultSize + other.Size;
            next = other.Index + 1;
        }
        return start + (index - next) * defaultSize;
    }

    /// <summary>The item that lies at a place along the list.</summary>
    public static int GetIndexForPosition(float position, float defaultSize, List<ItemSizeOverride> sizeOverrides)
    {
        var (start, next) = (0f, 0);
        foreach (var other in sizeOverrides)
        {
            // Guesses as if default sizes followed, which holds up to the next override. With item
            // 1 at 150, place 240 guesses 2, which is past the override, but then proves to lie
            // before 250 and so in item 1. Places before the start give negative indices, which
            // callers must clamp.
            var index = next + ((position - start) / defaultSize).FloorToInt();
            if (index < other.Index) return index;
            start += (other.Index - next) * defaultSize + other.Size;
            next = other.Index + 1;
            if (position < start) return other.Index;
        }
        return next + ((position - start) / defaultSize).FloorToInt();
    }

    /// <summary>One item at rest, two on the way from one to the next.</summary>
    public IntRange GetRangeForSingleSmoothItem(ListDisplayPosition position) => ShowsOneItem
        ? IntRange.FromStartAndCount(position.index, 1)
        : new IntRange(position.index + (position.offset + 0.0001f).FloorToInt(), position.index + (position.offset + 0.9999f).CeilToInt());

    /// <summary>A list inside an item of another list stands where that one is.</summary>
    private ListDisplayPosition GetPosition(SelectionList list) =>
        canAttachSelfToMenu && allowChildItems && SceneObject.FindInAncestors<ZuSelectionListItemDisplay>() is { } outer
            ? outer.listIndex.x
            : list.currentPosition;

    private IntRange GetRangeToDisplay(ListDisplayPosition position, ListDisplayPosition target)
    {
        // At 3 with offset 0.25 this is 3 to 5, max not included. Transposed, the length of the
        // container belongs to the lists inside the items, so the range is not widened to fill it.
        var range = GetRangeForSingleSmoothItem(position);
        return Limit((transpose ? range : TransformRange(range, position)) + extendRange, target);
    }

    private IntRange GetOrthogonalRangeToDisplay(ListDisplayPosition position, ListDisplayPosition target)
    {
        var range = GetRangeForSingleSmoothItem(position);
        return Limit((transpose ? TransformRange(range, position) : range) + extendRangeOrthogonal, target);
    }

    private IntRange Limit(IntRange range, ListDisplayPosition target) =>
        displayOnlyTargetItem ? range.Clamp(IntRange.FromStartAndCount(target.index, 1)) : range;

    private IntRange TransformRange(IntRange range, ListDisplayPosition position)
    {
        var height = container!.Rect.height;
        switch (displayType)
        {
            case DisplayType.FillViewportDown:
                // At 3.25 with room for 2.5 items, the end is 5.75 rounded up to 6, so items 3 to
                // 5 are shown.
                return new IntRange(range.min, (position.index + position.offset + height / defaultHeight).CeilToInt());
            case DisplayType.FillViewportUp:
                return new IntRange(range.min - (height / defaultHeight).CeilToInt(), range.max);
            case DisplayType.FillVisibleDown or DisplayType.FillVisibleRight when wrapVisible:
                // Callers clamp this to the count; half of the largest int leaves room to add
                // extendRange without overflow.
                return IntRange.FromCount(int.MaxValue / 2);
            case DisplayType.FillVisibleDown or DisplayType.FillVisibleRight:
                return ViewportTransform.IsAlive() ? GetVisibleRange() : default;
            default: return range;
        }
    }

    private IntRange GetVisibleRange()
    {
        // The viewport in the container's coordinates. Downwards, places count from the top edge,
        // and Smallest keeps out an item that merely touches the border: 0 to 200 with items of
        // 100 becomes 0.001 to 199.999, thus indices 0 and 1.
        var bounds = TransformUtils.GetRelativeBoundsOfRectTransform(container!, ViewportTransform!);
        var inside = container!.Rect;
        var (from, to) = displayType == DisplayType.FillVisibleRight
            ? (bounds.xMin - inside.xMin - Smallest, bounds.xMax - inside.xMin + Smallest)
            : (inside.yMax - bounds.yMax + Smallest, inside.yMax - bounds.yMin - Smallest);
        return new IntRange(GetIndexForPosition(from, DefaultSize, _sizeOverrides), GetIndexForPosition(to, DefaultSize, _sizeOverrides) + 1);
    }

    /// <summary>Makes the container as long as the list.</summary>
    private void UpdateLength(SelectionList list, ListDisplayPosition position)
    {
        if (overrideSelectedItemSize > 0f) GrowSelectedItem();
        // Transposed, the container runs along the list inside the item at the position; an item
        // without one counts 0.
        var count = !transpose
            ? list.items.Count
            : (list.items.GetClampedElementOrDefault(position.index) as IOrthogonalSelectionListItem)?.GetOrthogonalItemCount() ?? 0;
        // Overrides replace the default: five items of 100, one of them at 150, make 400 + 150 =
        // 550.
        var length = DefaultSize * (count - _sizeOverrides.Count);
        foreach (var other in _sizeOverrides) length += other.Size;
        if (SceneObject.Get<LayoutElement>() is { } element)
        {
            if (element.GetPreferredSize(Axis) != length) element.SetPreferredSize(Axis, length);
        }
        else if (!container!.Rect.Size[Axis].IsAbout(length)) container.SetSize(Axis, length);
    }

    private void GrowSelectedItem()
    {
        var (selected, goal) = FindSelected();
        var rest = MathUtils.GetChangeAmountFromFriction(SizeFriction, Clock.UnscaledDelta).Clamp01();
        var isThere = false;
        for (var i = 0; i < _sizeOverrides.Count;)
        {
            var (index, size) = _sizeOverrides[i];
            isThere |= index == selected;
            size = MathUtils.LerpUntilClose(size, index == selected ? goal : DefaultSize, rest);
            // The exact comparison relies on LerpUntilClose landing on its goal. i stays put after
            // a removal, because the next entry moves into its place.
            if (index != selected && size == DefaultSize)
            {
                _sizeOverrides.RemoveAt(i);
                continue;
            }
            _sizeOverrides[i++] = new ItemSizeOverride(index, size);
        }
        if (selected < 0 || isThere) return;
        // Keeps the order by index: with 2 and 7 present, 5 goes between them.
        var at = _sizeOverrides.FindIndex(other => other.Index > selected);
        _sizeOverrides.Insert(at < 0 ? _sizeOverrides.Count : at,
            new ItemSizeOverride(selected, MathUtils.LerpUntilClose(DefaultSize, goal, rest)));
    }

    /// <summary>
    /// Looks through the views of the last update, since this one has not handed out its own yet.
    /// With -1 no entry matches, so they ease back to DefaultSize.
    /// </summary>
    private (int Index, float Goal) FindSelected()
    {
        if (!container.IsParentOfSelectedSceneObject()) return (-1, 0f);
        foreach (var view in _activeItems)
            if (view.IsAlive() && view.Transform.IsParentOfSelectedSceneObject())
                return (transpose ? view.listIndex.y : view.listIndex.x,
                    overrideSelectedItemSize + (view.addToHeightOverride.Alive()?.SizeDelta[Axis] ?? 0f));
        return (-1, 0f);
    }

    private void TakeItemSizes(SelectionList list)
    {
        // Walks the items upwards, which keeps the list sorted; a size of null means the default.
        _sizeOverrides.Clear();
        for (var i = 0; i < list.items.Count; i++)
            if (list.items[i] is ISelectionListItemWithCustomSize sized && sized.GetSize(this) is { } size)
                _sizeOverrides.Add(new ItemSizeOverride(i, size));
    }
}
