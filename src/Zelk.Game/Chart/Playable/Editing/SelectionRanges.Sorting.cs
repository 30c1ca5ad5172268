namespace Zelk.Chart;

public sealed partial class SelectionRanges
{
    /// <summary>Sorts the list that the selection belongs to. What was selected stays selected, wherever it goes.</summary>
    public void SortWithSelection<T>(List<T> list, Comparison<T> comparison)
    {
        using var order = ListPool<int>.GetBorrowBlock();
        using var before = ListPool<T>.GetBorrowBlock();
        using var wasSelected = ListPool<bool>.GetBorrowBlock();
        for (var i = 0; i < list.Count; i++)
        {
            order.List.Add(i);
            before.List.Add(list[i]);
            wasSelected.List.Add(IsIndexSelected(i));
        }
        var items = before.List;
        order.List.Sort((a, b) =>
        {
            var result = comparison(items[a], items[b]);
            return result != 0 ? result : a.CompareTo(b);
        });

        Clear();
        for (var i = 0; i < list.Count; i++)
        {
            var from = order.List[i];
            list[i] = items[from];
            if (wasSelected.List[from]) SetIndexSelected(i, true);
        }
    }

    /// <summary>Takes the selected elements out of the list that the selection belongs to, and selects nothing.</summary>
    public void RemoveSelected<T>(List<T> list)
    {
        for (var i = selectedRanges.Count - 1; i >= 0; i--)
        {
            var range = selectedRanges[i].ClampMax(list.Count);
            if (range.Length > 0) list.RemoveRange(range.min, range.Length);
        }
        Clear();
    }

    /// <summary>Selects these and nothing else.</summary>
    public void SelectOnly(IntRange range)
    {
        Clear();
        SetIndexRangeSelected(range, true);
    }
}
