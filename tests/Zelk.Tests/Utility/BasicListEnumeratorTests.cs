/*
 * Checks the list enumerators that walk a range of indices, forwards or backwards, and read a
 * default value where the list has no element. The range is fixed when the walk is made, so the
 * list may change during a loop without an exception.
 */
namespace Zelk.Tests.Utility;

public class BasicListEnumeratorTests
{
    [Theory]
    [InlineData(2, 6, new[] { 2, 3, 0, 0 })]
    [InlineData(-2, 2, new[] { 0, 0, 10, 1 })]
    [InlineData(4, 2, new int[0])]
    public void A_range_beyond_the_list_reads_as_default(int min, int max, int[] expected)
    {
        // The upper end is exclusive: 2 to 6 reads indices 2, 3, 4 and 5, the last two as 0.
        var walk = new[] { 10, 1, 2, 3 }.GetBasicEnumerator(new IntRange(min, max));

        Assert.Equal(expected, Walk(walk));
        Assert.Equal(expected.Reverse(), Walk(walk.Reversed));
        // An index counts from the low end of the range even on a reversed walk, so 0 is not the
        // first element visited.
        Assert.Equal(expected.GetElementOrDefault(0), walk.Reversed.GetElementOrDefault(0));
        // For -2 to 2 this would be list index 2, which holds 2, but it lies past the range and
        // reads as 0.
        Assert.Equal(0, walk.GetElementOrDefault(max - min));
    }

    [Theory]
    [InlineData(-5, new[] { 10, 1, 2 })]
    [InlineData(1, new[] { 1, 2 })]
    [InlineData(7, new int[0])]
    public void A_walk_can_start_later(int first, int[] expected) =>
        Assert.Equal(expected, Walk(new List<int> { 10, 1, 2 }.GetBasicEnumeratorStartingAt(first)));

    [Fact]
    public void A_loop_may_remove_what_it_stands_on_when_it_goes_backwards()
    {
        List<string> list = ["a", "b", "c", "d"];
        var visited = new List<(string, int)>();
        foreach (var (element, index) in list.GetBasicEnumeratorWithIndexRevered())
        {
            visited.Add((element, index));
            if (element is "c" or "a")
                list.RemoveAt(index);
        }

        Assert.Equal([("d", 3), ("c", 2), ("b", 1), ("a", 0)], visited);
        Assert.Equal(["b", "d"], list);
    }

    [Fact]
    public void A_list_that_shrinks_on_the_way_reads_as_default()
    {
        List<int> list = [1, 2, 3];
        var visited = new List<int>();
        foreach (var element in list.GetBasicEnumerator())
        {
            visited.Add(element);
            if (element == 2)
                list.Clear();
            else if (element == 1)
                list.Add(4);
        }

        // The added 4 is not visited because the length was set at the start, and the third step
        // finds an emptied list and reads 0.
        Assert.Equal([1, 2, 0], visited);
    }

    [Fact]
    public void A_loop_walks_a_copy()
    {
        var walk = new[] { 1, 2, 3 }.GetBasicEnumeratorWithIndex();
        walk.MoveNext();
        var first = new List<(int, int)>();
        // The foreach goes on from the copied position, after the first element, and leaves the
        // outer walk where it stood.
        foreach (var step in walk)
            first.Add(step);

        Assert.Equal([(2, 1), (3, 2)], first);
        Assert.Equal((1, 0), walk.Current);
        Assert.False(default(BasicEnumeratorWithIndex<int, BasicListEnumerator<int>>).MoveNext());
    }

    private static List<int> Walk(BasicListEnumerator<int> walk)
    {
        var visited = new List<int>();
        foreach (var element in walk)
            visited.Add(element);
        return visited;
    }
}
