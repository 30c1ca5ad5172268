/*
 * Answers whether an index is selected by a binary search over the starts of the ranges, so the
 * list has to stay in order. Select and Unselect keep it so, and both are reached through
 * SetIndexRangeSelected. Whoever writes to selectedRanges directly must keep the same order and
 * gaps.
 */
namespace Zelk.Chart;

/// <summary>
/// What is selected in a list, as sorted ranges of indexes that neither overlap nor touch: a whole chart costs one range.
/// </summary>
public sealed partial class SelectionRanges
{
    private static readonly Func<int, IntRange, int> CompareStart = static (index, range) => index.CompareTo(range.min);

    public readonly List<IntRange> selectedRanges = [];

    public int? FirstSelectedIndex => selectedRanges.Count > 0 ? selectedRanges[0].min : null;

    /// <summary>The selected index when it is the only one.</summary>
    public int? SingleSelectionIndex =>
        selectedRanges.Count == 1 && selectedRanges[0].Length == 1 ? selectedRanges[0].min : null;

    public bool IsIndexSelected(int index) =>
        selectedRanges.TryGetElement(selectedRanges.BinarySearchIterative(index, CompareStart), out var range) &&
        IntRangeHelpers.IsIndexInRange(index, range);

    public void Clear() => selectedRanges.Clear();

    public void SetIndexSelected(int index, bool select) => SetIndexRangeSelected(new IntRange(index, index + 1), select);

    public void SetIndexRangeSelected(IntRange range, bool select)
    {
        // Negative indexes are cut off and an empty range is dropped, so RemoveNote can pass both
        // halves of a split unchecked.
        range = range.ClampMin(0);
        if (range.min >= range.max) return;
        if (select) Select(range);
        else Unselect(range);
    }

    public SelectionEnumerator GetEnumerator() => new(this);

    private void Select(IntRange range)
    {
        // Comparing with >= also finds a range that only touches the new one. With 2-4 and 6-8
        // stored, selecting 4-6 absorbs both and leaves 2-8.
        var place = selectedRanges.FindIndex(existing => existing.max >= range.min);
        if (place < 0) place = selectedRanges.Count;
        while (place < selectedRanges.Count && selectedRanges[place].min <= range.max)
        {
            range = range.GrowToInclude(selectedRanges[place]);
            selectedRanges.RemoveAt(place);
        }
        selectedRanges.Insert(place, range);
    }

    private void Unselect(IntRange range)
    {
        // Backwards, so that removing and inserting at i does not move the ranges still to be
        // visited.
        for (var i = selectedRanges.Count - 1; i >= 0; i--)
        {
            var existing = selectedRanges[i];
            if (!existing.IntersectsWith(range)) continue;
            selectedRanges.RemoveAt(i);
            // The right rest goes in first and the left one then pushes it back. Taking 4-5 out of
            // 2-8 leaves 2-4, 5-8.
            if (existing.max > range.max) selectedRanges.Insert(i, new IntRange(range.max, existing.max));
            if (existing.min < range.min) selectedRanges.Insert(i, new IntRange(existing.min, range.min));
        }
    }
}
