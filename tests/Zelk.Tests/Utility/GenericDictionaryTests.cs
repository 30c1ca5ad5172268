/*
 * Checks that GenericDictionary keeps its stored list of entries in step with its lookup by key.
 * Tests write through the public methods, or straight into the stored list to imitate loading, and
 * then compare the list's order and content. After a direct write, OnAfterLoad must run before
 * keys are looked up.
 */
using Entry = Brenko.Utility.GenericDictionary<string, int>.KeyValuePair;

namespace Zelk.Tests.Utility;

public class GenericDictionaryTests
{
    [Fact]
    public void Entries_keep_their_order_through_every_write()
    {
        var dictionary = new GenericDictionary<string, int> { { "a", 1 }, { "b", 2 }, { "c", 3 } };

        Assert.True(dictionary.Remove("a"));
        Assert.False(dictionary.Remove("a"));
        dictionary["c"] = 4;
        dictionary["a"] = 5;
        // Key and value must both match, so this pair with value 9 removes nothing and b stays.
        dictionary.Remove(new KeyValuePair<string, int>("b", 9));
        Assert.Throws<ArgumentException>(() => dictionary.Add("b", 6));

        // Overwriting c keeps its place, while a was removed earlier and so returns at the end.
        Assert.Equal([("b", 2), ("c", 4), ("a", 5)], Stored(dictionary));
        Assert.Equal(3, dictionary.Count);
        Assert.True(dictionary.Remove("b") && dictionary.Remove("a"));
        Assert.Equal([("c", 4)], Stored(dictionary));
    }

    [Fact]
    public void A_copy_answers_like_the_original()
    {
        var original = new GenericDictionary<string, int> { ["a"] = 1 };
        var copy = (GenericDictionary<string, int>)new ObjectCopier().Copy(original)!;
        original["a"] = 2;

        Assert.Equal(1, copy["a"]);
    }

    [Fact]
    public void Loaded_entries_that_collide_are_told_and_kept()
    {
        var dictionary = new GenericDictionary<string, int>();
        StoredList(dictionary).AddRange([new("a", 1), new(null!, 7), new("b", 2), new("a", 3), new("c", 4)]);
        dictionary.OnAfterLoad();

        Assert.True(dictionary.KeyCollision);
        // The null key and the second a are left out of the lookup, so five entries count as three
        // and the first a wins.
        Assert.Equal((3, 1), (dictionary.Count, dictionary["a"]));

        dictionary.Remove("a");
        dictionary["c"] = 5;
        // Removing a takes out its first entry only. The entries that collided stay stored, and c
        // is still written at its shifted position.
        Assert.Equal([(null!, 7), ("b", 2), ("a", 3), ("c", 5)], Stored(dictionary));
    }

    /// <summary>
    /// Two entries need two places: index 2 in an array of three leaves one.
    /// </summary>
    [Theory]
    [InlineData(-1, "The starting array index cannot be negative.")]
    [InlineData(2, "The destination array has fewer elements than the collection.")]
    public void Copying_out_needs_room(int index, string message)
    {
        var dictionary = new GenericDictionary<string, int> { ["a"] = 1, ["b"] = 2 };
        var pairs = new KeyValuePair<string, int>[3];

        Assert.Equal(message, Assert.ThrowsAny<ArgumentException>(() => dictionary.CopyTo(pairs, index)).Message);
        dictionary.CopyTo(pairs, 1);
        Assert.Equal("b", pairs[2].Key);
    }

    private static IEnumerable<(string, int)> Stored(GenericDictionary<string, int> dictionary) =>
        StoredList(dictionary).Select(entry => (entry.Key, entry.Value));

    /// <summary>
    /// This is the dictionary's own list, not a copy, so changes to it bypass the lookup. Single
    /// fails if the type has more than one stored field.
    /// </summary>
    private static List<Entry> StoredList(GenericDictionary<string, int> dictionary) =>
        (List<Entry>)StoredField.Of(dictionary.GetType()).Single().Field.GetValue(dictionary)!;
}
