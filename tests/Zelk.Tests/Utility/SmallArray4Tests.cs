/*
 * Checks an array that holds its first elements in place and moves to a growing store after the
 * fourth. The tests fill and empty it, then compare its contents through the list that Elements
 * builds.
 */
namespace Zelk.Tests.Utility;

public class SmallArray4Tests
{
    [Fact]
    public void Elements_beyond_the_fourth_move_to_an_array_that_grows()
    {
        var array = new SmallArray4<int>();
        for (var i = 0; i < 200; i++)
            Assert.True(array.AddUnique(i));

        Assert.False(array.AddUnique(150));
        Assert.Equal(Enumerable.Range(0, 200), Elements(array));
        // Reading just past the last element gives the default value and does not throw.
        Assert.Equal(0, array[200]);

        array.Clear();
        Assert.Empty(Elements(array));
    }

    [Fact]
    public void Removal_moves_the_last_element_into_the_gap()
    {
        var array = new SmallArray4<string>();
        foreach (var element in new[] { "a", "b", "c", "a", "e" })
            array.Add(element);

        // Only the first "a" goes, and the last element "e" takes its slot. The unknown "x" and
        // the index -1 change nothing.
        array.Remove("a");
        array.Remove("x");
        array.RemoveAt(-1);
        Assert.Equal(["e", "b", "c", "a"], Elements(array));

        array.GetValueRef(1) = "y";
        array.GetValueRef(4) = "lost";
        Assert.Equal(["e", "y", "c", "a"], Elements(array));
        Assert.Null(array[4]);
    }

    private static List<T> Elements<T>(SmallArray4<T> array)
    {
        var elements = new List<T>();
        foreach (var element in array)
            elements.Add(element);
        return elements;
    }
}
