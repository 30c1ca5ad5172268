/*
 * Walks the sorted ranges of a selection for foreach, with one position for the range and one for
 * the index inside it.
 */
namespace Zelk.Chart;

public sealed partial class SelectionRanges
{
    /// <summary>Every selected index once, in ascending order.</summary>
    public struct SelectionEnumerator(SelectionRanges selectionRanges)
    {
        private int currentRange;
        private int currentIndexInRange = -1;

        public readonly int Current
        {
            get
            {
                var range = selectionRanges.selectedRanges.GetElementOrDefault(currentRange);
                return currentIndexInRange >= 0 && currentIndexInRange < range.Length ? range.min + currentIndexInRange : -1;
            }
        }

        public bool MoveNext()
        {
            currentIndexInRange++;
            if (Current >= 0) return true;
            // One step on is enough because no stored range is empty. Ranges 2 to 4 and 7 to 8,
            // ends excluded, give 2, 3 and 7.
            currentRange++;
            currentIndexInRange = 0;
            return Current >= 0;
        }

        public void Reset()
        {
            currentRange = 0;
            currentIndexInRange = -1;
        }
    }
}
