using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Brenko.Utility;

public static partial class CollectionUtils
{
    public static void AddParams<T>(this List<T> list, params ReadOnlySpan<T> items) => list.AddRange(items);

    /// <summary>Adds what the list does not hold yet; true when it did.</summary>
    public static bool AddUnique<T>(this IList<T> list, T thing)
    {
        if (list.Contains(thing)) return false;
        list.Add(thing);
        return true;
    }

    public static bool SetElement<T>(this IList<T>? list, int index, T value)
    {
        if (list == null || index < 0 || index >= list.Count) return false;
        list[index] = value;
        return true;
    }

    public static bool SetLastElement<T>(this List<T>? list, T value) =>
        list != null && list.SetElement(list.Count - 1, value);

    public static void SetAll<T>(this IList<T> list, T value)
    {
        for (var i = 0; i < list.Count; i++) list[i] = value;
    }

    public static void SwapElements<T>(this List<T>? array, int a, int b)
    {
        if (array != null) (array[a], array[b]) = (array[b], array[a]);
    }

    /// <summary>
    /// Makes the count exactly <paramref name="size"/>. The storage grows to a power of two, so that a list resized in
    /// every frame soon stops allocating.
    /// </summary>
    public static void Resize<T>(this List<T> list, int size) => list.Resize(size, default!);

    /// <inheritdoc cref="Resize{T}(List{T}, int)"/>
    public static void Resize<T>(this List<T> list, int size, T element)
    {
        if (size < list.Count)
        {
            list.RemoveRange(size, list.Count - size);
            return;
        }
        if (size == list.Count) return;

        if (list.Capacity < size) list.Capacity = PowerOfTwoAbove(size);
        while (list.Count < size) list.Add(element);
    }

    /// <summary>Makes the count at least <paramref name="size"/>.</summary>
    public static void MinimumResize<T>(this List<T> list, int size) => list.MinimumResize(size, default!);

    /// <inheritdoc cref="MinimumResize{T}(List{T}, int)"/>
    public static void MinimumResize<T>(this List<T> list, int size, T element) =>
        list.Resize(Math.Max(size, list.Count), element);

    public static void ReduceSize<T>(this List<T> list, int numberToRemove = 1) =>
        list.Resize(Math.Max(list.Count - numberToRemove, 0));

    /// <summary>The object at an index, made when it is missing; the list grows to reach it.</summary>
    public static T GetOrCreateElement<T>(this List<T> list, int index) where T : new()
    {
        var element = list.GetElementOrDefault(index);
        if (element != null) return element;

        list.MinimumResize(index + 1);
        if (index < 0) return default!;
        return list[index] = new T();
    }

    /// <summary>
    /// Inserts a value into a sorted list unless an equal one is there. Tells where it stands, and whether it did so
    /// before.
    /// </summary>
    public static (int index, bool existed) InsertUniqueSorted<T>(this List<T> list, Func<T, T, int> comp, T value)
    {
        if (list.Count == 0)
        {
            list.Add(value);
            return (0, false);
        }

        var index = list.BinarySearchIterative(value, comp);
        if (comp(value, list.GetClampedElementOrDefault(index)!) == 0) return (index, true);

        list.Insert(index + 1, value);
        return (index + 1, false);
    }

    /// <summary>A copy of the elements; null when there are none.</summary>
    public static T[]? ToArrayOrNull<T>(this List<T>? array) => array.IsNullOrEmpty() ? null : array.ToArray();

    /// <summary>Sets every element to the default value.</summary>
    public static void Clear<T>(this T[]? array)
    {
        if (array != null) Array.Clear(array);
    }

    public static void Append<T>(ref T[] array, T element) => array = Insert(array, array.Length, element);

    /// <summary>A new array with one element more; the given one when there is no such place.</summary>
    [return: NotNullIfNotNull(nameof(array))]
    public static T[]? Insert<T>(this T[]? array, int index, T insertion)
    {
        if (array == null || index < 0 || index > array.Length) return array;

        var result = new T[array.Length + 1];
        Array.Copy(array, result, index);
        result[index] = insertion;
        Array.Copy(array, index, result, index + 1, array.Length - index);
        return result;
    }

    /// <summary>A new array with one element less; the given one when there is no such element.</summary>
    [return: NotNullIfNotNull(nameof(array))]
    public static T[]? RemoveAt<T>(this T[]? array, int index)
    {
        if (array == null || index < 0 || index >= array.Length) return array;

        var result = new T[array.Length - 1];
        Array.Copy(array, result, index);
        Array.Copy(array, index + 1, result, index, result.Length - index);
        return result;
    }

    public static void RemoveAt<T>([NotNullIfNotNull(nameof(array))] ref T[]? array, int index) =>
        array = RemoveAt(array, index);

    /// <summary>Gives the array that length; it stays the same array when it has it already.</summary>
    public static void Resize<T>([NotNull] ref T[]? array, int size) => Array.Resize(ref array, size);

    /// <summary>Makes the array at least that long.</summary>
    public static T[] ResizeToMax<T>([NotNull] ref T[]? array, int max)
    {
        if (array == null || array.Length < max) Resize(ref array, max);
        return array;
    }

    /// <summary>The smallest power of two that is larger than the value.</summary>
    internal static int PowerOfTwoAbove(int value) => (int)BitOperations.RoundUpToPowerOf2((uint)value + 1);
}
