/*
 * Picks a list element at random, or default when there is none.
 */
namespace Brenko.Utility;

public static class RandomUtils
{
    public static T? GetRandomElementOrDefault<T>(this IReadOnlyList<T>? array) =>
        array.IsNullOrEmpty() ? default : array[Random.Shared.Next(array.Count)];
}
