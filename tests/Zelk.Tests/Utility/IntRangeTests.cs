namespace Zelk.Tests.Utility;

public class IntRangeTests
{
    [Theory]
    [InlineData(2, 5, 1, new[] { 2, 3, 4 })]
    [InlineData(2, 5, -1, new[] { 4, 3, 2 })]
    [InlineData(0, 5, 2, new[] { 0, 2, 4 })]
    [InlineData(0, 5, -2, new[] { 4, 2, 0 })]
    [InlineData(0, 5, 0, new int[0])]
    [InlineData(3, 3, 1, new int[0])]
    [InlineData(5, 2, 1, new int[0])]
    [InlineData(5, 2, -1, new int[0])]
    public void A_range_is_walked_in_steps_either_way(int min, int max, int direction, int[] expected)
    {
        var walk = new IntRange(min, max).GetEnumerator(direction);

        Assert.Equal(expected, Walk(walk));
        Assert.False(default(IntRange.Enumerator).MoveNext());
    }

    [Fact]
    public void A_walk_can_be_copied_restarted_and_reversed_on_the_way()
    {
        var walk = new IntRange(0, 4).GetEnumerator();
        walk.MoveNext();
        walk.MoveNext();

        Assert.Equal([2, 3], Walk(walk));
        Assert.Equal(1, walk.Current);
        Assert.Equal([3, 2, 1, 0], Walk(walk.Reversed));

        walk.Reset();
        Assert.Equal([0, 1, 2, 3], Walk(walk));
    }

    [Fact]
    public void A_pair_is_walked_as_one_sequence()
    {
        var pair = new IntRange.RangePair((1, 3), (7, 9));
        var withGap = new IntRange.RangePair((4, 4), (7, 9));
        var empty = new IntRange.RangePair((4, 4), (9, 7));

        Assert.Equal([1, 2, 7, 8], Walk(pair.GetEnumerator()));
        Assert.Equal([8, 7, 2, 1], Walk(new IntRange.RangePair.RangePairEnumerator(pair, -1)));
        Assert.Equal([7, 8], Walk(withGap.GetEnumerator()));
        Assert.Empty(Walk(empty.GetEnumerator()));
        Assert.Empty(Walk(new IntRange.RangePair.RangePairEnumerator(pair, 0)));
    }

    [Theory]
    [InlineData(2, 4, 8, 9, 2, 9)]
    [InlineData(5, 5, 8, 9, 8, 9)]
    [InlineData(2, 4, 9, 7, 2, 4)]
    [InlineData(6, 6, 9, 7, 6, 6)]
    public void The_hull_of_two_ranges_ignores_an_empty_one(
        int min, int max, int otherMin, int otherMax, int hullMin, int hullMax) =>
        Assert.Equal((hullMin, hullMax), new IntRange(min, max).GrowToInclude(new IntRange(otherMin, otherMax)));

    [Fact]
    public void A_range_tells_what_it_gained()
    {
        Assert.Equal((1, 9), new IntRange(4, 6).GrowToInclude((1, 9), out var gained));
        Assert.Equal((1, 4), gained.First);
        Assert.Equal((6, 9), gained.Second);

        new IntRange(4, 6).GrowToInclude((4, 6), out gained);
        Assert.Empty(Walk(gained.GetEnumerator()));

        new IntRange(6, 6).GrowToInclude((1, 3), out gained);
        Assert.Equal([1, 2], Walk(gained.GetEnumerator()));
    }

    [Theory]
    [InlineData(6, 6, 2, 2, 3)]
    [InlineData(4, 6, 2, 2, 6)]
    [InlineData(4, 6, 9, 4, 10)]
    public void A_range_grows_to_an_index(int min, int max, int index, int grownMin, int grownMax) =>
        Assert.Equal((grownMin, grownMax), new IntRange(min, max).GrowToInclude(index));

    [Theory]
    [InlineData(4, 8, true)]
    [InlineData(5, 8, false)]
    [InlineData(2, 2, false)]
    [InlineData(3, 1, false)]
    public void Ranges_that_only_touch_do_not_intersect(int min, int max, bool expected)
    {
        Assert.Equal(expected, new IntRange(0, 5).IntersectsWith((min, max)));
        Assert.Equal(expected, new IntRange(min, max).IntersectsWith((0, 5)));
    }

    [Fact]
    public void Parts_cover_the_range_and_a_zero_count_gives_none()
    {
        var range = new IntRange(0, 10);

        Assert.Equal((0, 3), range.GetPortion(0, 3));
        Assert.Equal((3, 6), range.GetPortion(1, 3));
        Assert.Equal((6, 10), range.GetPortion(2, 3));
        Assert.Equal((0, 0), range.GetPortion(2, 0));
        Assert.Equal(13, new IntRange(10, 20).LerpInt(1, 3));
    }

    [Fact]
    public void Reversed_ranges_are_kept_until_asked_for_order()
    {
        var range = new IntRange(0, 10).Clamp((20, 30));
        Assert.Equal((20, 10), range);
        Assert.Equal((10, 20), range.Sanitized);

        Assert.False(range.Sanitize());
        Assert.True(range.Sanitize());
        Assert.Equal((10, 20), range);
    }

    [Fact]
    public void Zero_length_ranges_differ_unless_asked_otherwise()
    {
        Assert.NotEqual(new IntRange(3), new IntRange(7));
        Assert.True(IntRange.EqualOrBothZeroLength((3, 3), (7, 7)));
        Assert.False(IntRange.EqualOrBothZeroLength((5, 3), (0, 0)));
        Assert.Equal("[2, 5]", new IntRange(2, 5).ToString());
        Assert.Equal(4, new IntRange(2, 5)[^1]);
        Assert.Equal(2, new IntRange(2, 5)[0]);
    }

    [Theory]
    [InlineData(9, 2, 5, 4)]
    [InlineData(0, 2, 5, 2)]
    [InlineData(7, 0, 0, 0)]
    [InlineData(5, -10, -8, 0)]
    public void An_index_is_clamped_into_a_range(int index, int min, int max, int expected) =>
        Assert.Equal(expected, IntRangeHelpers.ClampIndex(index, new IntRange(min, max)));

    [Fact]
    public void Missing_collections_have_no_indexes()
    {
        Assert.Equal((0, 0), ((List<int>?)null).GetIndexRange());
        Assert.Equal((0, 0), ((int[]?)null).GetIndexRange());
        Assert.False(IntRangeHelpers.IsIndexInRange(0, (int[]?)null));
        Assert.Equal(-1, IntRangeHelpers.ClampIndex(7, 0));
        Assert.Equal(0, IntRangeHelpers.ClampIndex(-3, 0));
        Assert.Equal([0, 1, 2], Walk(IntRangeHelpers.GetEnumeratorUntil(3)));
    }

    private static List<int> Walk(IntRange.Enumerator walk)
    {
        var visited = new List<int>();
        foreach (var index in walk)
            visited.Add(index);
        return visited;
    }

    private static List<int> Walk(IntRange.RangePair.RangePairEnumerator walk)
    {
        var visited = new List<int>();
        foreach (var index in walk)
            visited.Add(index);
        return visited;
    }
}
