namespace Zelk.Tests.Utility;

/// <summary>Pools live as long as the process: each test has an element type of its own.</summary>
public class ListPoolTests
{
    [Fact]
    public void The_list_returned_last_is_lent_first_empty_and_with_its_storage()
    {
        var first = ListPool<LastInFirstOut>.Borrow();
        var second = ListPool<LastInFirstOut>.Borrow();
        second.Add(default);
        var capacity = second.Capacity;

        ListPool<LastInFirstOut>.Return(first);
        ListPool.Return(second);

        Assert.Same(second, ListPool<LastInFirstOut>.Borrow());
        Assert.Same(first, ListPool<LastInFirstOut>.Borrow());
        Assert.Empty(second);
        Assert.Equal(capacity, second.Capacity);
    }

    [Fact]
    public void A_list_returned_twice_has_one_owner()
    {
        var lists = Enumerable.Range(0, 4).Select(_ => ListPool<ReturnedTwice>.Borrow()).ToArray();
        foreach (var list in lists)
            ListPool.Return(list);
        lists[0].Add(default);

        ListPool.Return(lists[0]);

        Assert.Single(lists[0]);
        for (var i = 3; i >= 0; i--)
            Assert.Same(lists[i], ListPool<ReturnedTwice>.Borrow());
        var other = ListPool<ReturnedTwice>.Borrow();
        Assert.All(lists, list => Assert.NotSame(other, list));
    }

    [Fact]
    public void A_block_gives_its_list_back_once()
    {
        var block = ListPool<InBlock>.GetBorrowBlock();
        var list = block.List;
        block.Dispose();
        block.Dispose();

        Assert.Null(block.List);
        Assert.Same(list, ListPool<InBlock>.Borrow());
        Assert.NotSame(list, ListPool<InBlock>.Borrow());
    }

    [Fact]
    public void A_block_in_a_using_scope_keeps_the_list_that_it_borrowed_late()
    {
        List<OnDemand> list;
        using (var block = ListPool<OnDemand>.OnDemand)
        {
            Assert.Equal(0, block.Count);
            block.Add(default);
            block.Add(default);
            Assert.Equal(2, block.Count);
            list = block.List;
        }

        Assert.Empty(list);
        Assert.Same(list, ListPool<OnDemand>.Borrow());
    }

    [Fact]
    public void A_block_fills_up_to_the_element_that_is_set()
    {
        var block = ListPool<int>.OnDemand;
        block.SetElement(-1, 9);
        block.AddRange(null);
        block.AddRange([]);
        Assert.Equal(0, block.Count);

        block[2] = 7;
        block.AddRange([8, 9]);
        Assert.Equal([0, 0, 7, 8, 9], block.List);
        Assert.Equal(0, block[99]);

        var visited = 0;
        foreach (var element in block)
        {
            block.Add(element);
            visited++;
        }
        Assert.Equal(5, visited);

        block.Clear();
        Assert.Equal(0, block.Count);
    }

    private struct LastInFirstOut;

    private struct ReturnedTwice;

    private struct InBlock;

    private struct OnDemand;
}
