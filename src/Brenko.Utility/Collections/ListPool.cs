using System.Diagnostics;

namespace Brenko.Utility;

/// <summary>
/// Lists for temporary work, lent instead of made: <c>using var found = ListPool&lt;Note&gt;.GetBorrowBlock();</c>.
/// A list keeps its storage from one use to the next. Main thread only.
/// </summary>
public static partial class ListPool<T>
{
    private const int DoubleReturnChecks = 4;

    private static readonly UnorderedArray<List<T>> Idle = new();

    /// <summary>A block that borrows its list only when something needs it.</summary>
    public static OnDemandBlock OnDemand => default;

    public static List<T> Borrow() => Idle.Pop() ?? [];

    /// <summary>Borrows a list that goes back when the block is disposed.</summary>
    public static BorrowBlock GetBorrowBlock() => new(Borrow());

    /// <summary>Takes a list back and empties it. The caller must not touch it afterwards.</summary>
    public static void Return(List<T> listToReturn)
    {
        ArgumentNullException.ThrowIfNull(listToReturn);
        if (IsAmongTop(listToReturn, DoubleReturnChecks)) return;
        Debug.Assert(!IsAmongTop(listToReturn, Idle.Length), "A list was returned twice: it would get two owners.");

        listToReturn.Clear();
        Idle.Add(listToReturn);
    }

    private static bool IsAmongTop(List<T> list, int depth)
    {
        var last = Idle.Length - 1;
        for (var i = last; i >= 0 && i > last - depth; i--)
            if (ReferenceEquals(Idle.Values[i], list))
                return true;
        return false;
    }
}

/// <summary>Returns a list to the pool of its own element type.</summary>
public static class ListPool
{
    public static void Return<T>(List<T> listToReturn) => ListPool<T>.Return(listToReturn);
}
