namespace Zelk.Tests.Utility;

public class GrowingListTests
{
    [Fact]
    public void The_window_slides_round_the_ring_and_no_element_moves()
    {
        var list = new GrowingList<string?>();
        list.SetActiveElement(10, "ten");
        list.EnsureActiveRange((7, 8), out var gained);
        list[7] = "seven";

        Assert.Equal((7, 10), gained.First);
        Assert.Equal((11, 11), gained.Second);
        Assert.Equal([29, 30, 31, 0], Slots(list));
        Assert.Equal(["seven", null, null, "ten"], list);

        list.RemoveBeforeIndex(9);
        Assert.Equal([31, 0], Slots(list));

        list.EnsureCapacity(40);
        Assert.Equal([0, 1], Slots(list));
        Assert.Equal("ten", list[10]);

        list.SetActiveElement(8, null);
        Assert.Equal(63, list.GetElementIndexInActiveRange(8));
    }

    [Theory]
    [InlineData(28, 31)]
    [InlineData(29, 63)]
    public void Storage_grows_when_fewer_than_four_slots_stay_free(int elements, int slotBeforeTheFirst)
    {
        var list = new GrowingList<int>();
        for (var i = 0; i < elements; i++)
            list.Add(i);
        Assert.Equal(Enumerable.Range(0, elements), list);

        // Trimmed first, so that growing to the front takes the last slot of the ring and no new storage.
        list.RemoveAfterIndex(1);
        list.SetActiveElement(-1, 5);
        Assert.Equal(slotBeforeTheFirst, list.GetElementIndexInActiveRange(-1));
    }

    [Fact]
    public void An_index_that_comes_back_reads_as_default()
    {
        var list = FromIndex(10, 1, 2, 3, 4, 5);
        list.RemoveOutsideOfRange((11, 13));
        Assert.Equal([2, 3], list);

        list.EnsureActiveRange((10, 15));
        Assert.Equal([0, 2, 3, 0, 0], list);

        list.SetActiveElement(100, 9);
        Assert.Equal((10, 101), list.ActiveRange);
        Assert.Equal(0, list[99]);
    }

    [Theory]
    [InlineData(10, 10, 13)]
    [InlineData(-5, 10, 13)]
    [InlineData(11, 11, 13)]
    [InlineData(13, 0, 0)]
    public void Trimming_the_front_keeps_indexes(int before, int min, int max)
    {
        var list = FromIndex(10, 1, 2, 3);
        list.RemoveBeforeIndex(before);
        Assert.Equal((min, max), list.ActiveRange);
    }

    [Theory]
    [InlineData(13, 10, 13)]
    [InlineData(11, 10, 11)]
    [InlineData(10, 10, 10)]
    [InlineData(9, 0, 0)]
    public void Trimming_the_back_down_to_the_first_index_goes_on_from_there(int after, int min, int max)
    {
        var list = FromIndex(10, 1, 2, 3);
        list.RemoveAfterIndex(after);
        Assert.Equal((min, max), list.ActiveRange);

        list.Add(7);
        Assert.Equal(7, list[max]);
    }

    [Fact]
    public void Removing_and_sorting_work_across_the_end_of_the_ring()
    {
        var list = FromIndex(3, 3, 1, 2);
        list.SetActiveElement(2, 9);
        list.SetActiveElement(1, 8);

        list.RemoveAt(2);
        list.RemoveAt(99);
        Assert.Equal([8, 3, 1, 2], list);

        Assert.ThrowsAny<Exception>(() => list.Sort((_, _) => throw new FormatException()));
        Assert.Equal([8, 3, 1, 2], list);

        list.Sort((a, b) => a - b);
        Assert.Equal([1, 2, 3, 8], list);
        Assert.Equal((1, 5), list.ActiveRange);

        list.EnsureActiveRange((0, 7));
        Assert.Equal([0, 1, 2, 3, 8, 0, 0], list);
    }

    [Fact]
    public void A_walk_keeps_to_the_window_it_began_with()
    {
        var list = FromIndex(5, 1, 2, 3);
        var visited = new List<(int, int)>();
        foreach (var (element, index) in list.GetEnumerator().WithIndex)
        {
            visited.Add((element, index));
            if (index != 5)
                continue;
            list.RemoveBeforeIndex(7);
            list.Add(4);
        }

        Assert.Equal([(1, 5), (0, 6), (3, 7)], visited);
    }

    [Fact]
    public void Outside_the_window_there_is_nothing_to_read_or_write()
    {
        var list = FromIndex(5, 1);
        list[4] = 8;
        list[6] = 9;

        Assert.Equal(0, list[6]);
        Assert.False(list.TryGetActiveElement(6, out _));
        Assert.Equal(-1, list.GetElementIndexInActiveRange(6));
        Assert.Equal([1], list);
        Assert.Throws<OverflowException>(() => new GrowingList<int>(-1));
    }

    [Fact]
    public void A_missing_list_reads_as_an_empty_one()
    {
        GrowingList<int>? list = null;
        list.GetElementRef(0) = 5;
        list.GetOrCreateElementRef(0) = 5;

        Assert.Equal(0, list.GetLastElementRef());
        Assert.Equal(0, list.GetElementOrDefault(0) + list.GetFirstElementOrDefault() + list.GetLastElementOrDefault());
        Assert.Equal(0, list.GetClampedElementOrDefault(3));
        Assert.False(list.TryGetElement(0, out _));
        Assert.True(list.IsNullOrEmpty());
        Assert.Equal((0, 0), list.GetIndexRange());
        Assert.Equal(0, list.GetLengthOrZero());
        Assert.False(list.GetBasicEnumerator().MoveNext());
        Assert.False(list.GetBasicEnumeratorWithIndex().MoveNext());
    }

    [Fact]
    public void Optional_lists_are_read_by_absolute_index()
    {
        var list = FromIndex(10, 1, 2, 3);

        Assert.Equal((1, 3), (list.GetFirstElementOrDefault(), list.GetLastElementOrDefault()));
        Assert.Equal((1, 3), (list.GetClampedElementOrDefault(0), list.GetClampedElementOrDefault(99)));
        Assert.Equal(0, FromIndex(-10, 1, 2).GetClampedElementOrDefault(5));

        list.GetOrCreateElementRef(20) = 7;
        Assert.Equal((10, 21), list.GetIndexRange());
        Assert.Equal(7, list.GetLastElementRef());
    }

    private static GrowingList<int> FromIndex(int first, params int[] elements)
    {
        var list = new GrowingList<int>();
        foreach (var element in elements)
            list.SetActiveElement(first++, element);
        return list;
    }

    private static List<int> Slots<T>(GrowingList<T> list)
    {
        var slots = new List<int>();
        foreach (var index in list.ActiveRange)
            slots.Add(list.GetElementIndexInActiveRange(index));
        return slots;
    }
}
