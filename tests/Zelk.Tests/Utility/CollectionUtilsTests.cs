/*
 * Covers the collection helpers: tolerant reads and writes, resizing, sorted insertion, searching,
 * comparison, native buffers and printing. Bad indexes and null or empty collections are mostly
 * expected to give a default, a false or the unchanged input instead of an exception. Each test
 * builds its own collections, so none depends on another. Statements within a test often build on
 * the state left by those before, so their order matters.
 */
namespace Zelk.Tests.Utility;

public class CollectionUtilsTests
{
    /// <summary>
    /// The last column wraps with a remainder that is never negative: -4 lands on index 2 and gives
    /// 30, 7 lands on 1 and gives 20. int.MinValue catches wrapping code that negates the index.
    /// </summary>
    [Theory]
    [InlineData(-1, 0, 10, 30)]
    [InlineData(1, 20, 20, 20)]
    [InlineData(3, 0, 30, 10)]
    [InlineData(-4, 0, 10, 30)]
    [InlineData(7, 0, 30, 20)]
    [InlineData(int.MinValue, 0, 10, 20)]
    public void Any_index_can_be_read(int index, int plain, int clamped, int wrapped)
    {
        int[] array = [10, 20, 30];
        List<int> list = [.. array];

        Assert.Equal(plain, array.GetElementOrDefault(index));
        Assert.Equal(plain, list.GetElementOrDefault(index));
        Assert.Equal(plain, array.GetElementRef(index));
        // No element is 0, so a plain value of 0 marks a missing index, for which the caller's -7
        // is expected.
        Assert.Equal(plain == 0 ? -7 : plain, list.GetElementOrValue(index, -7));
        Assert.Equal(plain != 0, list.TryGetElement(index, out _));
        Assert.Equal(clamped, list.GetClampedElementOrDefault(index));
        Assert.Equal(wrapped, list.GetWrappedElementOrDefault(index));
    }

    [Theory]
    [InlineData(null)]
    [InlineData(new int[0])]
    public void No_collection_reads_as_an_empty_one(int[]? array)
    {
        // The conditional call keeps null as null and empty as empty, so the array and list
        // overloads both meet both cases.
        var list = array?.ToList();

        Assert.True(array.IsNullOrEmpty() && list.IsNullOrEmpty());
        Assert.Equal(0, array.GetLengthOrZero() + list.GetLengthOrZero());
        Assert.Equal(0, array.GetFirstElementOrDefault() + list.GetLastElementOrDefault());
        Assert.Equal(0, list.GetClampedElementOrDefault(0) + list.GetWrappedElementOrDefault(0));
        Assert.False(list.SetElement(0, 1) || list.SetLastElement(1));
        // The list version is called by class name because list.Contains would bind to the method
        // of List itself, which fails on null.
        Assert.False(array.Contains(1) || CollectionUtils.Contains(list, 1));
        Assert.Equal(-1, array.IndexOf(1));
        Assert.Equal(-1, list.FindLastCommonIndex([1]));
        Assert.Null(list.ToArrayOrNull());
        Assert.False(list.GetBasicEnumeratorWithIndexRevered().MoveNext());
    }

    [Fact]
    public void What_is_written_to_a_missing_element_is_lost()
    {
        int[] array = [1, 2];
        array.GetElementRef(1) = 5;
        // Index 2 is outside, so the reference leads to a spare place. The read below must still
        // give 0, which shows that the 6 does not leak into later misses.
        array.GetElementRef(2) = 6;

        Assert.Equal([1, 5], array);
        Assert.Equal(0, array.GetElementRef(2));
    }

    /// <summary>
    /// Growth goes to the next power of two strictly above the size, so 32 gives 64 and 5 gives 8.
    /// In the last row the capacity of 40 already holds 33 and stays.
    /// </summary>
    [Theory]
    [InlineData(16, 32, 64)]
    [InlineData(4, 5, 8)]
    [InlineData(4, 100, 128)]
    [InlineData(40, 33, 40)]
    public void A_list_grows_to_a_power_of_two_above_its_size(int capacity, int size, int expected)
    {
        var list = new List<int>(capacity) { 7 };
        list.Resize(size, 3);

        Assert.Equal(expected, list.Capacity);
        Assert.Equal([7, .. Enumerable.Repeat(3, size - 1)], list);

        // MinimumResize only grows, so 2 changes nothing here. Resize(2) then cuts to [7, 3], and
        // reducing by -1 adds one default element.
        list.MinimumResize(2);
        Assert.Equal(size, list.Count);
        list.Resize(2);
        list.ReduceSize(-1);
        Assert.Equal([7, 3, 0], list);
        list.ReduceSize();
        // Asking for more than is left empties the list instead of throwing.
        list.ReduceSize(99);
        Assert.Empty(list);
    }

    [Fact]
    public void Arrays_change_length_by_replacement()
    {
        int[] array = [1, 2, 3];

        Assert.Equal([1, 9, 2, 3], array.Insert(1, 9));
        // Index 3 equals the length and appends; 4 is past it and returns the same instance. The
        // source array still holds three elements here because the insert above returned a new
        // one.
        Assert.Equal([1, 2, 3, 9], array.Insert(3, 9));
        Assert.Equal([1, 3], array.RemoveAt(1));
        Assert.Same(array, array.Insert(4, 9));
        Assert.Same(array, array.RemoveAt(3));

        CollectionUtils.Append(ref array, 4);
        CollectionUtils.RemoveAt(ref array!, 0);
        Assert.Equal([2, 3, 4], array);
        // ResizeToMax never shrinks: the array already has 3 elements, so the same instance stays
        // in place.
        Assert.Same(array, CollectionUtils.ResizeToMax(ref array, 2));
        CollectionUtils.Resize(ref array, 4);
        Assert.Equal([2, 3, 4, 0], array);

        // A null array stays null through Insert, while ResizeToMax creates one of the wanted
        // length.
        int[]? missing = null;
        missing.Clear();
        Assert.Null(missing.Insert(0, 1));
        Assert.Equal(new int[4], CollectionUtils.ResizeToMax(ref missing, 4));
    }

    /// <summary>
    /// The index tells where the value now stands, whether it was added or already there: 4 goes in
    /// at 2, while 3 is found at 1 and leaves the list unchanged.
    /// </summary>
    [Theory]
    [InlineData(4, 2, false, new[] { 1, 3, 4, 5 })]
    [InlineData(3, 1, true, new[] { 1, 3, 5 })]
    [InlineData(0, 0, false, new[] { 0, 1, 3, 5 })]
    [InlineData(9, 3, false, new[] { 1, 3, 5, 9 })]
    public void A_sorted_list_takes_each_value_once(int value, int index, bool existed, int[] expected)
    {
        List<int> list = [1, 3, 5];

        Assert.Equal((index, existed), list.InsertUniqueSorted(static (a, b) => a - b, value));
        Assert.Equal(expected, list);
    }

    [Fact]
    public void Missing_objects_are_made_on_demand()
    {
        var list = new List<object>();
        // The gap before index 2 is filled with nulls; just the requested element is created.
        var made = list.GetOrCreateElement(2);

        Assert.Equal([null!, null!, made], list);
        Assert.Same(made, list.GetOrCreateElement(2));
        Assert.Null(list.GetOrCreateElement(-1));

        var numbers = new List<int>();
        // An int is never null, so there is nothing to create, and the list is not even padded.
        Assert.Equal(0, numbers.GetOrCreateElement(2));
        Assert.Empty(numbers);

        var byKey = new Dictionary<string, List<int>>();
        Assert.True(byKey.GetOrCreateForKey("a", out var value));
        Assert.False(byKey.GetOrCreateForKey("a", out _));
        Assert.Same(value, byKey.GetOrCreateForKey("a"));
    }

    /// <summary>
    /// Presence of the key decides, not the value: a stored 0 must win over the fallback 5.
    /// </summary>
    [Fact]
    public void A_stored_default_is_not_a_missing_key()
    {
        var numbers = new Dictionary<string, int> { ["zero"] = 0 };

        Assert.Equal(0, numbers.GetValueOrDefault("zero", 5));
        Assert.Equal(5, numbers.GetValueOrDefault("one", 5));
        Assert.Equal(5, ((Dictionary<string, int>?)null).GetValueOrDefault("zero", 5));
    }

    /// <summary>
    /// Key 5 lies below the first element, which the plain search reports as -1 and the variant
    /// with a start as 0. Key 25 lies between 20 and 30 and gives index 1 in both.
    /// </summary>
    [Theory]
    [InlineData(5, -1, 0)]
    [InlineData(10, 0, 0)]
    [InlineData(25, 1, 1)]
    [InlineData(30, 2, 2)]
    [InlineData(99, 2, 2)]
    public void The_search_finds_the_last_element_up_to_a_key(int key, int index, int indexWithStart)
    {
        int[] sorted = [10, 20, 30];
        Func<int, int, int> compare = static (k, element) => k - element;

        Assert.Equal(index, sorted.BinarySearchIterative(key, compare));
        Assert.Equal(indexWithStart, sorted.BinarySearchIterativeWithStart(key, 0, 2, compare));
    }

    [Fact]
    public void The_search_has_its_edges()
    {
        // A comparer that throws proves that these cases are answered without comparing anything.
        Func<int, int, int> never = static (_, _) => throw new InvalidOperationException();
        int[] sorted = [10, 20, 30];

        Assert.Equal(-1, ((int[]?)null).BinarySearchIterative(1, never));
        Assert.Equal(-1, Array.Empty<int>().BinarySearchIterativeWithStart(1, 0, 0, never));
        Assert.Equal(0, new[] { 10 }.BinarySearchIterativeWithStart(1, 0, 0, never));
        Assert.Equal(-1, new[] { 10 }.BinarySearchIterative(5, static (k, element) => k - element));
        // The two starting indexes do not confine the answer: 15 is found at 0 although they are 1
        // and 2. They may also come in reverse order, as below.
        Assert.Equal(0, sorted.BinarySearchIterativeWithStart(15, 1, 2, static (k, element) => k - element));
        Assert.Equal(1, sorted.BinarySearchIterativeWithStart(25, 2, 1, static (k, element) => k - element));
    }

    /// <summary>
    /// 0.375 is exactly as far from 0.25 as from 0.5, and the earlier index wins. Comparisons with
    /// NaN are false, so no element beats the first.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 1)]
    [InlineData(0.375f, 1)]
    [InlineData(5f, 3)]
    [InlineData(float.NaN, 0)]
    public void The_closest_value_is_the_first_on_a_tie(float value, int expected) =>
        Assert.Equal(expected, new[] { 0, 0.25f, 0.5f, 1 }.GetClosestIndex(value));

    [Fact]
    public void Lists_are_compared_in_order()
    {
        // Building the string at run time gives an object distinct from the literal "a", so the
        // values are equal but the references are not.
        string[] names = [new('a', 1), "b"];
        List<string> equal = ["a", "b"];

        Assert.True(names.EqualsList(equal));
        Assert.False(names.EqualsListReferences(equal));
        Assert.True(names.EqualsListReferences(names.ToList()));
        Assert.False(names.EqualsList(["a"]));
        Assert.False(names.EqualsList(["b", "a"]));
        Assert.True(((string[]?)null).EqualsList([]));
        Assert.Equal(0, names.FindLastCommonIndex(["a", "c"]));
        Assert.Equal(1, names.FindLastCommonIndex(["a", "b", "c"]));
    }

    [Fact]
    public void Native_arrays_are_released_once()
    {
        var array = new NativeArray<int>(3);
        array.GetRef(1) = 5;
        Assert.Equal([0, 5, 0], array.ToSpan());
        Assert.Equal((0, 3), array.GetIndexRange());

        array.SafeDispose();
        // The first call clears the variable, so the second finds nothing to release.
        array.SafeDispose();
        Assert.False(array.IsCreated);
        Assert.Equal(0, array.GetLengthOrZero());
    }

    [Fact]
    public void Work_keeps_its_buffer_to_the_end()
    {
        var array = new NativeArray<int>(1);
        // The copy points at the same memory, which gives the test a way in after the original
        // variable is cleared.
        var used = array;
        var work = new TaskCompletionSource();
        array.SafeDispose(work.Task);

        // The caller's variable is cleared at once, but the memory must last until the task
        // completes. Completing it before the accesses below could release the buffer under them.
        Assert.False(array.IsCreated);
        used.GetRef(0) = 5;
        Assert.Equal(5, used.GetRef(0));
        work.SetResult();
    }

    [Fact]
    public void Collections_print_as_one_text()
    {
        // The text opens with a line break, more separate the elements, and a null element prints
        // as nothing.
        Assert.Equal("\na\n\nb", new[] { "a", null, "b" }.PrintList());
        Assert.Equal("\n", ((int[]?)null).PrintList());
        Assert.Equal("[<1>, <2>]", new[] { 1, 2 }.PrintList(static i => $"<{i}>", "[", "]", ", "));
        Assert.Equal("[a:1, b:2]", new Dictionary<string, int> { ["a"] = 1, ["b"] = 2 }.PrintDictionary());
        Assert.Equal("[]", new Dictionary<string, int>().PrintDictionary());
    }
}
