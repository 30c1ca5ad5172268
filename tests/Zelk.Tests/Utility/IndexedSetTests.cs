namespace Zelk.Tests.Utility;

public class IndexedSetTests
{
    [Theory]
    [InlineData("abc", 3, "a", "cb", 2)]
    [InlineData("abc", 3, "c", "ab", 2)]
    [InlineData("abcd", 3, "a", "cbd", 2)]
    [InlineData("abcde", 2, "c", "abed", 2)]
    [InlineData("abcde", 2, "x", "abcde", 2)]
    public void Removal_keeps_the_enabled_items_in_front(
        string items, int enabled, string removed, string expected, int count)
    {
        var set = Of(items, enabled);

        Assert.Equal(items.Contains(removed), set.Remove(removed));
        Assert.Equal(expected, Order(set));
        Assert.Equal(count, set.Count);
        Assert.Equal(-1, set.IndexOf(removed));
    }

    [Fact]
    public void Items_leave_and_enter_the_enabled_part()
    {
        var set = Of("abc", 3);

        Assert.True(set.DisableItem("a"));
        Assert.Equal(("cba", 2), (Order(set), set.Count));
        Assert.Throws<IndexOutOfRangeException>(() => set[2]);
        Assert.True(set.EnableItem("a") && set.EnableItem("a"));
        Assert.Equal(("cba", 3), (Order(set), set.Count));

        Assert.False(set.AddUnique("c", false));
        Assert.True(set.AddUnique("x", true));
        Assert.Equal(("abxc", 3), (Order(set), set.Count));
        Assert.False(set.EnableItem("y") || set.DisableItem("y") || set.Remove("y"));
        Assert.Equal(-1, set.IndexOf("y"));
    }

    [Fact]
    public void A_replaced_item_passes_on_its_place()
    {
        var set = Of("abc", 2);
        set[1] = "x";

        Assert.Equal("axc", Order(set));
        Assert.Equal(-1, set.IndexOf("b"));
        Assert.Equal("x", set[1]);
        Assert.Throws<ArgumentOutOfRangeException>(() => set[3] = "y");
        Assert.Equal(-1, set.IndexOf("y"));
    }

    [Fact]
    public void Every_item_is_asked_once_before_it_goes()
    {
        var set = Of("abcdef", 3);
        var asked = new List<string>();
        set.RemoveAll(item =>
        {
            asked.Add(item);
            return item is "a" or "b" or "f";
        });

        Assert.Equal(["a", "b", "c", "d", "e", "f"], asked.Order());
        Assert.Equal((3, 1), (set.Capacity, set.Count));
        Assert.Equal("c", set[0]);

        set.Sort((x, y) => string.CompareOrdinal(y, x));
        Assert.Equal("ced", Order(set));

        set.RemoveAll(_ => true);
        Assert.Equal((0, 0), (set.Capacity, set.Count));
    }

    [Fact]
    public void A_set_without_order_has_no_sequence()
    {
        var set = Of("ab", 2);

        Assert.Throws<NotSupportedException>(() => set.Insert(0, "c"));
        Assert.Throws<NotSupportedException>(() => set.GetEnumerator());
        Assert.Equal("b", set.GetLastElementOrDefault());
    }

    private static IndexedSet<string> Of(string items, int enabled)
    {
        var set = new IndexedSet<string>();
        for (var i = 0; i < items.Length; i++)
            set.Add(items[i].ToString(), i < enabled);
        return set;
    }

    private static string Order(IndexedSet<string> set)
    {
        var items = new string[set.Capacity];
        set.CopyTo(items, 0);
        for (var i = 0; i < items.Length; i++)
            Assert.Equal(i, set.IndexOf(items[i]));
        return string.Concat(items);
    }
}
