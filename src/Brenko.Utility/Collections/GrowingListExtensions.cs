/*
 * Lets callers use a growing list without checking first whether it exists or holds the index.
 * Value reads end in TryGetElement and access by reference in GetElementRef; both leave the window
 * check to the list itself. A missing list has the default range, so first, last and clamped
 * lookups need no null check of their own.
 */
using System.Diagnostics.CodeAnalysis;

namespace Brenko.Utility;

/// <summary>Access to a growing list that may not be there yet: what is missing reads as the default value.</summary>
public static class GrowingListExtensions
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this IGrowingList? list) =>
        list == null || list.ActiveRange.Length < 1;

    public static IntRange GetIndexRange<T>(this GrowingList<T>? list) => list?.ActiveRange ?? default;

    public static int GetLengthOrZero<T>(this GrowingList<T>? list) => list?.Count ?? 0;

    public static T? GetElementOrDefault<T>(this GrowingList<T>? list, int activeIndex)
    {
        TryGetElement(list, activeIndex, out var result);
        return result;
    }

    public static bool TryGetElement<T>(
        this GrowingList<T>? list, int activeIndex, [MaybeNullWhen(false)] out T result)
    {
        // Set beforehand because a null list skips the call that would assign it.
        result = default;
        return list != null && list.TryGetActiveElement(activeIndex, out result);
    }

    public static ref T GetElementRef<T>(this GrowingList<T>? list, int activeIndex)
    {
        if (list == null) return ref DefaultRefValue<T>.Value;
        return ref list.GetActiveElementRef(activeIndex);
    }

    /// <summary>The element to write to; the window grows to reach it.</summary>
    public static ref T GetOrCreateElementRef<T>(this GrowingList<T>? list, int activeIndex)
    {
        // Growing comes first because it may replace the slot array, which would leave an earlier
        // reference pointing into the old one. With a window of 3 to 5, end excluded, index 8
        // makes it 3 to 9. A null list cannot grow, so the write is lost in the shared default
        // slot.
        list?.EnsureActiveRange(new IntRange(activeIndex, activeIndex + 1));
        return ref list.GetElementRef(activeIndex);
    }

    public static T? GetFirstElementOrDefault<T>(this GrowingList<T>? list) =>
        list.GetElementOrDefault(list.GetIndexRange().min);

    /// <summary>
    /// The range excludes its end, so a window of 5 to 8 reads index 7. An empty one at 5 asks for
    /// 4, which lies outside and gives the default value.
    /// </summary>
    public static T? GetLastElementOrDefault<T>(this GrowingList<T>? list) =>
        list.GetElementOrDefault(list.GetIndexRange().max - 1);

    /// <summary>
    /// On an empty list this is the shared default slot; writing to it adds nothing.
    /// </summary>
    public static ref T GetLastElementRef<T>(this GrowingList<T>? list) =>
        ref list.GetElementRef(list.GetIndexRange().max - 1);

    public static T? GetClampedElementOrDefault<T>(this GrowingList<T>? list, int index) =>
        list.GetElementOrDefault(IntRangeHelpers.ClampIndex(index, list.GetIndexRange()));

    public static GrowingList<T>.Enumerator GetBasicEnumerator<T>(this GrowingList<T>? list) => new(list);

    public static BasicEnumeratorWithIndex<T, GrowingList<T>.Enumerator> GetBasicEnumeratorWithIndex<T>(
        this GrowingList<T>? list) => list.GetBasicEnumerator().WithIndex;
}
