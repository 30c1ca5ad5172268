/*
 * Reads one value for each index of an IntRange into an array, in the range's order.
 */
namespace Zelk.Tests.Chart;

internal static class TestExtensions
{
    public static T[] ToArray<T>(this IntRange range, Func<int, T> read)
    {
        var all = new List<T>();
        foreach (var i in range) all.Add(read(i));
        return [.. all];
    }
}
