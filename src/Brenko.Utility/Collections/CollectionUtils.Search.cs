using System.Runtime.InteropServices;

namespace Brenko.Utility;

public static partial class CollectionUtils
{
    /// <summary>
    /// Finds a key in a sorted list: the index of an equal element, else of the last one before the key, else -1.
    /// Pass a static lambda or a kept delegate, so that a lookup in every frame allocates nothing.
    /// </summary>
    public static int BinarySearchIterative<T, T2>(this IReadOnlyList<T>? list, T2 key, Func<T2, T, int> comp)
    {
        var count = list.GetLengthOrZero();
        return count < 1 ? -1 : Search(list!, key, 0, count > 1 ? count - 1 : -1, comp);
    }

    /// <summary>The same, for what runs many times a frame.</summary>
    public static int BinarySearchIterative<T, TKey>(this List<T> list, TKey key) where TKey : struct, ISearchKey<T>
    {
        var elements = CollectionsMarshal.AsSpan(list);
        if (elements.Length < 1) return -1;

        var low = 0;
        var high = elements.Length > 1 ? elements.Length - 1 : -1;
        while (low <= high)
        {
            var middle = (low + high) / 2;
            var order = key.CompareTo(ref elements[middle]);
            if (order == 0) return middle;
            if (order < 0) high = middle - 1;
            else low = middle + 1;
        }

        var last = Math.Min(low, elements.Length - 1);
        return key.CompareTo(ref elements[last]) < 0 ? last - 1 : last;
    }

    /// <summary>
    /// The same between two indexes, both included. It always answers with an element of the list unless that is empty.
    /// </summary>
    public static int BinarySearchIterativeWithStart<T, T2>(
        this IReadOnlyList<T> list, T2 key, int minNum, int maxNum, Func<T2, T, int> comp)
    {
        if (list.Count <= 1) return list.Count - 1;
        return Math.Max(Search(list, key, minNum, maxNum, comp), 0);
    }

    /// <summary>The index of the nearest value, the first one on a tie.</summary>
    public static int GetClosestIndex(this float[]? array, float value)
    {
        var best = 0;
        for (var i = 0; i < array.GetLengthOrZero(); i++)
            if (MathF.Abs(value - array![i]) < MathF.Abs(value - array[best]))
                best = i;
        return best;
    }

    public static bool Contains<T>(this IReadOnlyList<T>? list, T item)
    {
        for (var i = 0; i < list.GetLengthOrZero(); i++)
            if (EqualityComparer<T>.Default.Equals(item, list![i]))
                return true;
        return false;
    }

    public static bool Contains<T>(this T[]? array, T item) => array.IndexOf(item) >= 0;

    public static int IndexOf<T>(this T[]? array, T element) => array == null ? -1 : Array.IndexOf(array, element);

    /// <summary>The last index up to which both lists hold the same; -1 when they differ from the start.</summary>
    public static int FindLastCommonIndex<T>(this IReadOnlyList<T>? list1, IReadOnlyList<T>? list2)
    {
        var count = Math.Min(list1.GetLengthOrZero(), list2.GetLengthOrZero());
        for (var i = 0; i < count; i++)
            if (!EqualityComparer<T>.Default.Equals(list1![i], list2![i]))
                return i - 1;
        return count - 1;
    }

    private static int Search<T, T2>(IReadOnlyList<T> list, T2 key, int low, int high, Func<T2, T, int> comp)
    {
        while (low <= high)
        {
            var middle = (low + high) / 2;
            var order = comp(key, list[middle]);
            if (order == 0) return middle;
            if (order < 0) high = middle - 1;
            else low = middle + 1;
        }

        var last = IntRangeHelpers.ClampIndex(low, list.Count);
        return comp(key, list[last]) < 0 ? last - 1 : last;
    }
}
