/*
 * Checks an array that gives up order for cheap removal: the last element fills the gap. Values
 * exposes the whole storage and Length says how much of it is in use, so the tests can look at
 * freed slots too. The later tests fix how forward and backward walks behave when the array
 * changes under them.
 */
namespace Zelk.Tests.Utility;

public class UnorderedArrayTests
{
    [Fact]
    public void Removal_moves_the_last_element_into_the_gap_and_frees_its_slot()
    {
        var array = Of("a", "b", "c", "d");

        array.RemoveAt(1);
        Assert.Equal(["a", "d", "c"], Elements(array));
        // A freed slot is cleared, since a reference left there would keep the object alive.
        Assert.Null(array.Values[3]);

        array.Remove("a");
        array.Remove("x");
        Assert.Equal(["c", "d"], Elements(array));

        Assert.Equal("d", array.Pop());
        Assert.Null(array.Values[1]);
        Assert.Equal("c", array.End());
        array.Clear();
        // An empty array answers null to both Pop and End and does not throw.
        Assert.Null(array.Pop());
        Assert.Null(array.End());
        Assert.All(array.Values, Assert.Null);
    }

    /// <summary>
    /// Index 2 is the first one past the elements. It must fail even if the storage has room there,
    /// and the contents must be untouched afterwards.
    /// </summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(2)]
    [InlineData(99)]
    public void Removing_what_is_not_there_fails_before_anything_changes(int index)
    {
        var array = Of("a", "b");

        Assert.Throws<IndexOutOfRangeException>(() => array.RemoveAt(index));
        Assert.Equal(["a", "b"], Elements(array));
    }

    /// <summary>
    /// From 1 the storage grows through 2 and 4 to 8 for five elements. A negative capacity is
    /// accepted and still leaves room for one.
    /// </summary>
    [Theory]
    [InlineData(-5, 1, 1)]
    [InlineData(1, 5, 8)]
    [InlineData(32, 33, 64)]
    public void Storage_doubles(int capacity, int elements, int expected)
    {
        var array = new UnorderedArray<int>(capacity);
        for (var i = 0; i < elements; i++)
            array.Add(i);

        Assert.Equal(expected, array.Values.Length);
        Assert.Equal(elements - 1, array.End());
    }

    [Fact]
    public void What_is_written_to_a_missing_element_is_lost()
    {
        var array = new UnorderedArray<int>();
        array.Add(7);
        // The increment reaches the stored element and makes it 8, while writes to indices 1 and
        // -1 disappear and add nothing.
        array[0]++;
        array[1] = 5;
        array[-1] = 6;

        Assert.Equal(0, array[1]);
        Assert.Equal([8], Elements(array));
    }

    [Fact]
    public void A_backward_walk_may_remove_what_it_stands_on()
    {
        var array = Of("a", "b", "c", "d");
        var visited = new List<string>();
        var walk = array.GetEnumerator().Reversed;
        while (walk.MoveNext())
        {
            visited.Add(walk.Current);
            // The element moved into the gap comes from the end, which a backward walk has already
            // visited, so none is skipped or met twice.
            array.RemoveAt(walk.CurrentIndex);
        }

        Assert.Equal(["d", "c", "b", "a"], visited);
        Assert.Equal(0, array.Length);
    }

    [Fact]
    public void A_forward_walk_meets_what_is_added_on_the_way()
    {
        var array = Of("a", "b");
        var visited = new List<string>();
        foreach (var element in array)
        {
            visited.Add(element);
            // The walk checks the current length at each step, so the element added during the
            // visit to "a" is still reached.
            if (element == "a")
                array.Add("c");
        }
        Assert.Equal(["a", "b", "c"], visited);

        // The walk is taken at three elements, so its reverse would begin at index 2. After Pop
        // that is past the end, and the walk stops at once.
        var started = array.GetEnumerator();
        array.Pop();
        Assert.False(started.Reversed.MoveNext());
    }

    [Fact]
    public void A_walk_from_the_middle_ends_with_the_array()
    {
        var visited = new List<string>();
        // The range sets only the start here: the walk begins at index 2 and runs past the 3 to
        // the last element.
        foreach (var element in new UnorderedArray<string>.Enumerator(Of("a", "b", "c", "d", "e"), new IntRange(2, 3)))
            visited.Add(element);

        Assert.Equal(["c", "d", "e"], visited);
    }

    private static UnorderedArray<string> Of(params string[] elements)
    {
        var array = new UnorderedArray<string>();
        foreach (var element in elements)
            array.Add(element);
        return array;
    }

    /// <summary>
    /// The storage may be longer than the contents, so it is cut to the used length before
    /// comparing.
    /// </summary>
    private static T[] Elements<T>(UnorderedArray<T> array) => array.Values[..array.Length];
}
