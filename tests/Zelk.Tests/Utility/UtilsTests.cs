/*
 * Checks the static helpers of Utils and two small value holders, OneWayBool and ScopedValue. Most
 * helpers write through a ref argument and return whether they wrote, so the tests look at both
 * the answer and the variable left behind. A second call with the same argument often follows the
 * first, because a repeat must report no change or do no harm. The tests share no state and can
 * run in whatever order.
 */
namespace Zelk.Tests.Utility;

public class UtilsTests
{
    [Fact]
    public void A_setter_tells_whether_it_wrote()
    {
        var number = 1;
        Assert.False(Utils.UpdateValue(ref number, 1));
        Assert.True(Utils.UpdateValue(ref number, 2));
        Assert.Equal(2, number);

        // No value and zero are different: going from null to 0 is a write, and only the second 0
        // is not.
        int? maybe = null;
        Assert.True(Utils.UpdateValue(ref maybe, 0));
        Assert.False(Utils.UpdateValue(ref maybe, 0));

        var day = DayOfWeek.Monday;
        Assert.True(Utils.UpdateStruct(ref day, DayOfWeek.Friday));
        Assert.False(Utils.UpdateStruct(ref day, DayOfWeek.Friday));
    }

    /// <summary>
    /// A float is compared so that NaN equals NaN, but a vector as the == operator does it, where
    /// NaN differs from itself. A caller that stores a NaN vector therefore hears of a change on
    /// each call, until a real number such as Vector4.One replaces it.
    /// </summary>
    [Fact]
    public void A_vector_that_is_no_number_always_counts_as_changed()
    {
        var number = float.NaN;
        var vector = new Vector4(float.NaN);
        Vector2? maybe = new Vector2(float.NaN);

        Assert.False(Utils.UpdateValue(ref number, float.NaN));
        Assert.True(Utils.UpdateValue(ref vector, vector));
        Assert.True(Utils.UpdateValue(ref maybe, maybe.Value));
        Assert.True(Utils.UpdateValue(ref vector, Vector4.One));
        Assert.False(Utils.UpdateValue(ref vector, Vector4.One));
    }

    [Fact]
    public void An_equal_object_is_a_change_only_by_identity()
    {
        // Built at run time, so that it has the same content as the literal "a" but is another
        // object.
        var text = new string('a', 1);
        var stored = text;

        // UpdateClass goes by equality and keeps the object it had, while SetIfDifferent goes by
        // reference and takes the equal newcomer.
        Assert.False(Utils.UpdateClass(ref stored, "a"));
        Assert.Same(text, stored);
        Assert.True(Utils.SetIfDifferent(ref stored, "a"));
        Assert.True(Utils.UpdateClass(ref stored, null));
        Assert.False(Utils.UpdateClass(ref stored, null));
        Assert.True(Utils.UpdateClass(ref stored, "a"));
    }

    [Theory]
    [InlineData(5f, 7f, 7f, 5f)]
    [InlineData(5f, 5f, 5f, 5f)]
    [InlineData(5f, 3f, 5f, 3f)]
    [InlineData(null, 3f, 3f, 3f)]
    [InlineData(5f, null, 5f, 5f)]
    [InlineData(null, null, null, null)]
    [InlineData(float.NaN, 3f, 3f, float.NaN)]
    [InlineData(5f, float.NaN, 5f, float.NaN)]
    public void Extremes_only_move_outwards(float? stored, float? value, float? max, float? min)
    {
        var largest = stored;
        var smallest = stored;

        // A write is expected just where the extreme differs from what was stored. Equals is used
        // because it takes NaN for equal to NaN. NaN ranks below the numbers here: 5 and NaN give
        // 5 as the maximum and NaN as the minimum.
        Assert.Equal(!max.Equals(stored), Utils.UpdateMaxValue(ref largest, value));
        Assert.Equal(!min.Equals(stored), Utils.UpdateMinValue(ref smallest, value));
        Assert.Equal((max, min), (largest, smallest));
    }

    /// <summary>
    /// The last two rows have their bounds the wrong way round. These are not swapped: 1 is below
    /// the min of 5 and becomes 5, although that is above the max of 2, and 7 becomes 2.
    /// </summary>
    [Theory]
    [InlineData(1, 2, 5, 2)]
    [InlineData(2, 2, 5, 2)]
    [InlineData(9, 2, 5, 5)]
    [InlineData(1, 5, 2, 5)]
    [InlineData(7, 5, 2, 2)]
    public void A_value_is_brought_into_its_range(int value, int min, int max, int expected)
    {
        var stored = value;
        Assert.Equal(value != expected, Utils.UpdateToBeWithinRange(ref stored, min, max));
        Assert.Equal(expected, stored);
    }

    [Fact]
    public void Small_helpers_keep_their_word()
    {
        // Compared byte by byte, 1 is greater than 256 on a little-endian machine: its first byte
        // is 1, that of 256 is 0.
        var (a, b) = (1, 256);
        Assert.True(Utils.UnsafeMemCmp(ref a, ref b) > 0);
        a.SwapWith(ref b);
        Assert.Equal((256, 1), (a, b));
        Assert.Equal((1, 3), Utils.OrderedPair((3, 1)));
        Assert.Equal("x", Utils.ConvertToType<string>("x"));
        // A conversion that cannot be made gives the default value instead of throwing.
        Assert.Equal(0, Utils.ConvertToType<int>("x"));
        Assert.Equal([1, 1, -1, 0], [
            Utils.ToUnilateral((true, true)), Utils.ToUnilateral((true, false)),
            Utils.ToUnilateral((false, true)), Utils.ToUnilateral((false, false))]);

        var stream = new MemoryStream();
        var held = stream;
        // The first call disposes the stream and clears the variable, so the second one meets null
        // and must accept it.
        Utils.Dispose(ref held);
        Utils.Dispose(ref held);
        Assert.Null(held);
        Assert.False(stream.CanRead);
    }

    [Fact]
    public void Dead_objects_count_as_missing()
    {
        var scene = new SceneObject("object");
        // Taken while the object lives, to ask later for the owner of a component whose object is
        // gone.
        var component = scene.Transform;
        Assert.Same(scene, Utils.GetSceneObject(component));

        Utils.DestroyObjectImmediate(scene);
        Utils.DestroyObjectImmediate(scene);
        Utils.DestroyObjectSafe(scene);
        Utils.DestroyObjectSafe(null);
        Assert.False(scene.IsAlive());
        Assert.Null(Utils.GetSceneObject(component));
    }

    [Fact]
    public void A_one_way_flag_is_never_cleared()
    {
        var flag = new OneWayBool();
        Assert.False(flag);
        flag.Set();
        flag.Set();
        Assert.True(flag);
    }

    [Fact]
    public void A_scope_gives_back_the_value_it_found()
    {
        // The int converts to a ScopedValue and back implicitly. The outer scope remembers 0 and
        // sets 1, the one in the using remembers 1 and sets 2, so leaving it gives 1.
        ScopedValue<int> depth = 0;
        var outer = depth.SetValue(depth + 1);
        using (depth.SetValue(depth + 1))
            Assert.Equal(2, depth.Value);
        Assert.Equal(1, depth.Value);

        // A scope restores what it found, whatever has happened since. Disposed in the wrong
        // order, outer writes 0 and inner then writes back its 1, so scopes have to end in the
        // reverse order of their start.
        var inner = depth.SetValue(5);
        outer.Dispose();
        Assert.Equal(0, depth.Value);
        inner.Dispose();
        Assert.Equal(1, depth.Value);

        // A scope without an owner has nothing to restore and ends quietly, and a missing flag
        // reads as false.
        new ScopedValue<int>.Scope(null, 3).Dispose();
        default(ScopedValue<int>.Scope).Dispose();
        Assert.False((ScopedValue<bool>?)null);
    }
}
