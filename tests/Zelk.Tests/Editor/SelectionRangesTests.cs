/*
 * Adds and removes index ranges in turn and checks that they stay merged, sorted and clipped at 0,
 * with the upper bound not included.
 */
namespace Zelk.Tests.Editor;

public class SelectionRangesTests
{
    [Theory]
    [InlineData("+5-8 +8-10", "5-10")]
    [InlineData("+0-1 +5-6 +2-4", "0-1 2-4 5-6")]
    [InlineData("+0-2 +4-6 +1-5", "0-6")]
    [InlineData("+-3-2 +4-4 +6-3", "0-2")]
    [InlineData("+5-8 -6-7", "5-6 7-8")]
    [InlineData("+5-8 -5-6 -9-10", "6-8")]
    [InlineData("+0-3 +4-8 -3-6", "0-3 6-8")]
    public void Ranges_stay_sorted_and_apart(string changes, string result)
    {
        var selection = new SelectionRanges();
        foreach (var change in changes.Split(' '))
        {
            // The last hyphen parts the bounds, so the lower one may be negative: +-3-2 gives -3
            // and 2.
            var split = change.LastIndexOf('-');
            selection.SetIndexRangeSelected(new IntRange(int.Parse(change[1..split]), int.Parse(change[(split + 1)..])), change[0] == '+');
        }
        Assert.Equal(result, string.Join(' ', selection.selectedRanges.Select(range => $"{range.min}-{range.max}")));

        var indexes = new List<int>();
        foreach (var index in selection) indexes.Add(index);
        // Asks for each index from -1 to 10, so enumeration and look-up must agree outside the
        // ranges too.
        Assert.Equal(Enumerable.Range(-1, 12).Where(selection.IsIndexSelected), indexes);
        Assert.Equal(indexes.Count == 1 ? indexes[0] : null, selection.SingleSelectionIndex);
    }
}
