using System.Diagnostics.CodeAnalysis;

namespace Brenko.Utility;

/// <summary>
/// Lists, arrays and dictionaries without surprises: reading never fails. No collection counts as an empty one, and a
/// bad index gives the default value.
/// </summary>
public static partial class CollectionUtils
{
    public static int GetLengthOrZero<T>(this IReadOnlyList<T>? list) => list?.Count ?? 0;

    public static int GetLengthOrZero<T>(this T[]? list) => list?.Length ?? 0;

    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IReadOnlyCollection<T>? array) =>
        array == null || array.Count == 0;

    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this T[]? array) => array == null || array.Length == 0;

    public static T? GetElementOrDefault<T>(this IReadOnlyList<T>? list, int index)
    {
        TryGetElement(list, index, out var result);
        return result;
    }

    public static T? GetElementOrDefault<T>(this T[]? array, int index)
    {
        TryGetElement(array, index, out var result);
        return result;
    }

    public static T GetElementOrValue<T>(this IReadOnlyList<T>? list, int index, T orValue) =>
        TryGetElement(list, index, out var result) ? result : orValue;

    public static bool TryGetElement<T>(
        this IReadOnlyList<T>? list, int index, [MaybeNullWhen(false)] out T result)
    {
        if (list == null || index < 0 || index >= list.Count)
        {
            result = default;
            return false;
        }
        result = list[index];
        return true;
    }

    public static bool TryGetElement<T>(this T[]? list, int index, [MaybeNullWhen(false)] out T result)
    {
        if (list == null || (uint)index >= (uint)list.Length)
        {
            result = default;
            return false;
        }
        result = list[index];
        return true;
    }

    /// <summary>The element at the nearest index that the list has.</summary>
    public static T? GetClampedElementOrDefault<T>(this IReadOnlyList<T>? array, int index) =>
        array.IsNullOrEmpty() ? default : array[IntRangeHelpers.ClampIndex(index, array.Count)];

    /// <summary>The element at the index wrapped round: -1 is the last one, the count the first again.</summary>
    public static T? GetWrappedElementOrDefault<T>(this IReadOnlyList<T>? array, int index)
    {
        if (array.IsNullOrEmpty()) return default;

        var wrapped = index % array.Count;
        return array[wrapped < 0 ? wrapped + array.Count : wrapped];
    }

    public static T? GetFirstElementOrDefault<T>(this IReadOnlyList<T>? array) => array.GetElementOrDefault(0);

    public static T? GetFirstElementOrDefault<T>(this T[]? array) => array.GetElementOrDefault(0);

    public static T? GetLastElementOrDefault<T>(this IReadOnlyList<T>? array) =>
        array.GetElementOrDefault(array.GetLengthOrZero() - 1);

    public static T? GetLastElementOrDefault<T>(this T[]? array) =>
        array.GetElementOrDefault(array.GetLengthOrZero() - 1);

    /// <summary>The element to change in place; for a bad index a slot of which nothing is read back.</summary>
    public static ref T GetElementRef<T>(this T[]? array, int index)
    {
        if (array == null || (uint)index >= (uint)array.Length) return ref DefaultRefValue<T>.Value;
        return ref array[index];
    }
}
