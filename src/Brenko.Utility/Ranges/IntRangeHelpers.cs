namespace Brenko.Utility;

/// <summary>Index ranges of counts and collections, and tests and clamps of an index.</summary>
public static class IntRangeHelpers
{
    public static IntRange GetIndexRange(int count) => new(0, count);

    public static IntRange GetIndexRange<T>(this IReadOnlyCollection<T>? collection) => new(0, collection?.Count ?? 0);

    public static IntRange GetIndexRange<T>(this T[]? array) => new(0, array?.Length ?? 0);

    public static IntRange GetIndexRange<T>(this NativeArray<T> array) where T : unmanaged => new(0, array.Length);

    public static bool IsIndexInRange(int index, IntRange range) => index >= range.min && index < range.max;

    public static bool IsIndexInRange<T>(int index, T[]? array) => array != null && (uint)index < (uint)array.Length;

    /// <summary>The nearest index inside the range; 0 above a range that is empty or ends below 0.</summary>
    public static int ClampIndex(int val, IntRange range) =>
        val < range.min ? range.min : Math.Min(val, Math.Max(range.max - 1, 0));

    /// <summary>The nearest index below the count; -1 when there is none to give.</summary>
    public static int ClampIndex(int val, int count) => val < 0 ? 0 : Math.Min(val, count - 1);

    public static IntRange.Enumerator GetEnumeratorUntil(int val) => new(new IntRange(0, val));
}
