/*
 * Sorts a list in place with a recursive merge sort that works directly on the list's storage and
 * uses one pooled scratch array. Each half is sorted within its own slice of the scratch, then
 * both are merged back through it.
 */
using System.Buffers;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Brenko.Utility;

public static partial class CollectionUtils
{
    /// <summary>Sorts so that equal elements keep their order. A list that is in order already costs one look.</summary>
    public static void StableSort<T>(this List<T> list, Comparison<T> compare)
    {
        var items = CollectionsMarshal.AsSpan(list);
        if (IsSorted(items, compare)) return;

        // The pool may hand out a longer array, so only a slice of the list's length is used.
        var buffer = ArrayPool<T>.Shared.Rent(items.Length);
        MergeSort(items, buffer.AsSpan(0, items.Length), compare);
        // Clearing keeps the pool from holding on to objects through old references.
        ArrayPool<T>.Shared.Return(buffer, RuntimeHelpers.IsReferenceOrContainsReferences<T>());
    }

    private static bool IsSorted<T>(ReadOnlySpan<T> items, Comparison<T> compare)
    {
        for (var i = 1; i < items.Length; i++)
            if (compare(items[i - 1], items[i]) > 0) return false;
        return true;
    }

    private static void MergeSort<T>(Span<T> items, Span<T> buffer, Comparison<T> compare)
    {
        if (items.Length < 2) return;

        var middle = items.Length / 2;
        MergeSort(items[..middle], buffer[..middle], compare);
        MergeSort(items[middle..], buffer[middle..], compare);

        items.CopyTo(buffer);
        int left = 0, right = middle;
        for (var i = 0; i < items.Length; i++)
        {
            // A tie takes the left element, which keeps the sort stable: 2a, 1, 2b splits into 2a
            // and 1, 2b, and merges to 1, 2a, 2b.
            var takesLeft = right >= items.Length || (left < middle && compare(buffer[left], buffer[right]) <= 0);
            items[i] = takesLeft ? buffer[left++] : buffer[right++];
        }
    }
}
