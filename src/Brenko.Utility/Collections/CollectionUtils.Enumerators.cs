namespace Brenko.Utility;

public static partial class CollectionUtils
{
    public static BasicListEnumerator<T> GetBasicEnumerator<T>(this IReadOnlyList<T>? list) => new(list);

    /// <summary>Every index of the range, also those that the list does not have.</summary>
    public static BasicListEnumerator<T> GetBasicEnumerator<T>(this IReadOnlyList<T>? array, IntRange range) =>
        new(array, range);

    public static BasicListEnumerator<T> GetBasicEnumeratorStartingAt<T>(
        this IReadOnlyList<T>? array, int firstIndex) =>
        new(array, new IntRange(Math.Max(firstIndex, 0), array.GetLengthOrZero()));

    public static BasicEnumeratorWithIndex<T, BasicListEnumerator<T>> GetBasicEnumeratorWithIndex<T>(
        this IReadOnlyList<T>? list) => list.GetBasicEnumerator().WithIndex();

    /// <summary>From the last element to the first: the walk for loops that remove what they stand on.</summary>
    public static BasicEnumeratorWithIndex<T, BasicListEnumerator<T>> GetBasicEnumeratorWithIndexRevered<T>(
        this IReadOnlyList<T>? list) => list.GetBasicEnumerator().Reversed.WithIndex();
}
