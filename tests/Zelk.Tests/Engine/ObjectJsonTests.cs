/*
 * Checks how objects are written as JSON and read back into existing ones. Thing gathers the sorts
 * of member that need a rule of their own, and the smaller types serve as its parts. Several tests
 * compare the text of an object before and after, which covers all its stored members at once.
 */
namespace Zelk.Tests.Engine;

public sealed class ObjectJsonTests : IDisposable
{
    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// Wild is not 1, so the text shows that the number is written and not the name or the place in
    /// the list.
    /// </summary>
    private enum Mood { Calm, Wild = 7 }

    private struct Pair
    {
        public int a;
        public string? b;
    }

    private class Part
    {
        public float share = 0.1f;
        public List<int> numbers = [];
    }

    private interface IRule;

    /// <summary>
    /// This name, not the one of the class, stands under "type" in the text and leads back to the
    /// class on reading.
    /// </summary>
    [StoredType("Test.Above")]
    private sealed class Above : IRule
    {
        public int level;
    }

    private class Base
    {
        public int first = 1;
        [Stored] private string? _hidden = "h";
        [NotStored] public int runTime = 9;
        public string? Hidden { get => _hidden; set => _hidden = value; }
    }

    private sealed class Thing : Base, IStoredCallbacks
    {
        [field: Stored("startingBeat")] public double StartingTick { get; set; } = 2.5;
        public Mood mood = Mood.Wild;
        /// <summary>
        /// Negative zero and very small numbers easily lose their sign or digits in text; they must
        /// come out as -0 and 1E-07.
        /// </summary>
        public Vector3 place = new(1f, -0f, 1e-7f);
        public Color color = new(1f, 0.5f, 0f);
        public Pair pair = new() { a = 3 };
        public Part part = new();
        public Part? missing;
        public List<Part>? parts;
        /// <summary>
        /// The first string needs escapes. The second is half of a surrogate pair, which is no
        /// character by itself and is written as U+FFFD.
        /// </summary>
        public string[] names = ["ä\"\\\n\u0001", "\ud800"];
        public List<IRule> rules = [new Above { level = 4 }];
        public Action? listener;
        public Dictionary<int, int> table = [];
        [Stored(FormerName = "old")] public int renamed;
        [NotStored] public string calls = "";

        public void OnBeforeSerialize() => calls += "w";
        /// <summary>
        /// The count shows that this runs after the list has been filled: three numbers give "r3".
        /// </summary>
        public void OnAfterDeserialize() => calls += $"r{part.numbers.Count}";
    }

    [Fact]
    public void The_text_has_one_exact_form()
    {
        var thing = new Thing();
        // Members of the base class come first. A missing list is written as [], but a missing
        // Part or string as null. The delegate and the dictionary are left out although nothing
        // marks them.
        Assert.Equal(
            "{\"first\":1,\"_hidden\":\"h\",\"startingBeat\":2.5,\"mood\":7,\"place\":{\"x\":1,\"y\":-0,\"z\":1E-07}," +
            "\"color\":{\"r\":1,\"g\":0.5,\"b\":0,\"a\":1},\"pair\":{\"a\":3,\"b\":null},\"part\":{\"share\":0.1,\"numbers\":[]}," +
            "\"missing\":null,\"parts\":[],\"names\":[\"ä\\\"\\\\\\n\\u0001\",\"\ufffd\"]," +
            "\"rules\":[{\"type\":\"Test.Above\",\"level\":4}],\"renamed\":0}",
            ObjectJson.ToJson(thing));
        Assert.Equal("w", thing.calls);
        Assert.Equal("null", ObjectJson.ToJson(null));
    }

    [Fact]
    public void Reading_restores_everything_in_place()
    {
        var source = new Thing { first = -5, Hidden = null, mood = Mood.Calm, missing = new Part { share = float.NaN } };
        source.part.numbers.AddRange([1, 2, 3]);
        source.pair.b = "";
        var target = new Thing { runTime = 77 };
        var part = target.part;
        // The target holds more numbers than the text brings, so any that were left over would
        // show.
        part.numbers.AddRange([9, 9, 9, 9]);

        ObjectJson.Overwrite(ObjectJson.ToJson(source), target);

        Assert.Equal(ObjectJson.ToJson(source), ObjectJson.ToJson(target));
        // The existing Part is filled and not replaced, so references to it held elsewhere stay
        // good.
        Assert.Same(part, target.part);
        Assert.Equal([1, 2, 3], part.numbers);
        Assert.Null(target.Hidden);
        Assert.Equal("", target.pair.b);
        Assert.Equal(77, target.runTime);
        // Reading gives "r3", and the "w" comes from the comparison above, which writes the target
        // once.
        Assert.Equal("r3w", target.calls);
    }

    [Fact]
    public void Members_that_the_text_lacks_stay_and_old_names_are_understood()
    {
        var thing = new Thing { first = 8 };
        // An unknown member is skipped, "old" reaches the renamed field through its former name,
        // and null leaves the array as it was.
        ObjectJson.Overwrite("{\"unknown\":[{}],\"old\":6,\"part\":{\"share\":3}, \"names\":null}", thing);
        Assert.Equal((8, 6, 3f), (thing.first, thing.renamed, thing.part.share));
        Assert.Equal(2, thing.names.Length);
        // Empty text is accepted and changes nothing, unlike the broken texts of the next test.
        ObjectJson.Overwrite("", thing);
        Assert.Equal(8, thing.first);
    }

    /// <summary>
    /// Rows that hold an object begin with a valid "first":2, so a reader that stored values as it
    /// went would leave a trace. The faults include numbers too large for int or float, a fraction
    /// for an int, and a rule whose type is missing or not known by a stored name.
    /// </summary>
    [Theory]
    [InlineData("{\"first\":2,")]
    [InlineData("[]")]
    [InlineData("null")]
    [InlineData("{\"first\":2,\"part\":{\"share\":5,\"numbers\":7}}")]
    [InlineData("{\"first\":2,\"part\":5}")]
    [InlineData("{\"first\":2,\"renamed\":99999999999}")]
    [InlineData("{\"first\":2,\"renamed\":1.5}")]
    [InlineData("{\"first\":2,\"part\":{\"share\":1e99}}")]
    [InlineData("{\"first\":2,\"_hidden\":true}")]
    [InlineData("{\"first\":2,\"rules\":[{\"type\":\"System.Diagnostics.Process\"}]}")]
    [InlineData("{\"first\":2,\"rules\":[{\"level\":1}]}")]
    [InlineData("{\"first\":2,\"_hidden\":\"\\ud800\"}")]
    public void Bad_text_is_refused_before_anything_is_touched(string json)
    {
        var thing = new Thing();
        var before = ObjectJson.ToJson(thing);
        Assert.Throws<FormatException>(() => ObjectJson.Overwrite(json, thing));
        Assert.Equal(before, ObjectJson.ToJson(thing));
    }

    private sealed class Holder : DataAsset
    {
        public DataAsset? other;
    }

    [Fact]
    public void Objects_made_at_run_time_are_found_again_in_memory_only()
    {
        var holder = DataAsset.Create<Holder>();
        var other = holder.other = DataAsset.Create<Holder>("other");
        // Live links name an object in memory, and the ordinary text has null in their place.
        var live = ObjectJson.ToJson(holder, ObjectJson.Links.Live);
        Assert.Equal("{\"other\":null}", ObjectJson.ToJson(holder));

        holder.other = null;
        // The link in the text counts only when the reader asks for live links as well; otherwise
        // it is read as null without an error.
        ObjectJson.Overwrite(live, holder);
        Assert.Null(holder.other);
        ObjectJson.Overwrite(live, holder, ObjectJson.Links.Live);
        Assert.Same(other, holder.other);
    }
}
