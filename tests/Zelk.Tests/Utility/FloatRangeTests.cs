/*
 * Checks FloatRange arithmetic, clamping, rounding and remapping, and the stepping between
 * neighbouring floats. Most cases sit on the edges: touching or empty ranges, halves, NaN and
 * zero.
 */
namespace Zelk.Tests.Utility;

public class FloatRangeTests
{
    [Fact]
    public void Setting_the_size_keeps_the_centre_and_the_other_way_round()
    {
        // The centre of 2 to 6 is 4, so size 2 gives 3 to 5. Setting the centre next must keep
        // that size of 2.
        var range = new FloatRange(2, 6) { Size = 2 };
        Assert.Equal(new FloatRange(3, 5), range);

        range.Center = 10;
        Assert.Equal(new FloatRange(9, 11), range);
        Assert.Equal(new FloatRange(-1, 3), FloatRange.FromCenterAndSize(1, 4));
    }

    /// <summary>
    /// Sharing just an end point is not enough, and a range of no length has no inside, even when
    /// it lies within the other.
    /// </summary>
    [Theory]
    [InlineData(0, 2, 1, 3, true)]
    [InlineData(0, 1, 1, 2, false)]
    [InlineData(0, 0, -1, 1, false)]
    public void Only_ranges_with_a_common_inside_intersect(
        float min, float max, float otherMin, float otherMax, bool expected) =>
        Assert.Equal(expected, new FloatRange(min, max).IntersectsWith(new FloatRange(otherMin, otherMax)));

    [Fact]
    public void Clamping_ignores_an_end_that_is_no_number()
    {
        var range = new FloatRange(0, 10);

        Assert.Equal(new FloatRange(2, 5), range.Clamp(new FloatRange(2, 5)));
        // The minimum is only raised and the maximum only lowered, so ranges that lie apart come
        // out with the minimum above the maximum.
        Assert.Equal(new FloatRange(20, 10), range.Clamp(new FloatRange(20, 30)));
        Assert.Equal(new FloatRange(0, 5), range.Clamp(new FloatRange(float.NaN, 5)));
    }

    /// <summary>
    /// Halves round to the even neighbour: 0.5 gives 0, 1.5 gives 2 and 2.5 gives 2. The covering
    /// pair takes the floor of the minimum and the ceiling of the maximum, so -2.5 gives -3.
    /// </summary>
    [Theory]
    [InlineData(0.5, 2.5, 0, 2, 0, 3)]
    [InlineData(1.5, 3.49, 2, 3, 1, 4)]
    [InlineData(0.2, 3.7, 0, 4, 0, 4)]
    [InlineData(-2.5, -0.5, -2, 0, -3, 0)]
    public void Ends_round_to_indexes(float min, float max, int roundMin, int roundMax, int coverMin, int coverMax)
    {
        Assert.Equal((roundMin, roundMax), new FloatRange(min, max).RoundToInt());
        Assert.Equal((coverMin, coverMax), new FloatRange(min, max).FloorCeilToInt());
    }

    [Theory]
    [InlineData(5, 150)]
    [InlineData(-3, 100)]
    [InlineData(12, 200)]
    [InlineData(float.NaN, 200)]
    public void Remapping_stays_inside_the_target(float value, float expected)
    {
        var target = new FloatRange(100, 200);

        Assert.Equal(expected, new FloatRangeRemap(new FloatRange(0, 10), target).Remap(value));
        // A source of no length would mean dividing by zero; the target's minimum is returned for
        // any value, NaN included.
        Assert.Equal(100, new FloatRangeRemap(new FloatRange(3, 3), target).Remap(value));
    }

    [Fact]
    public void Comparisons_have_their_tolerance()
    {
        Assert.True(FloatRange.ZeroToOne.IsAbout(new FloatRange(0.0005f, 1.0008f)));
        Assert.False(FloatRange.ZeroToOne.IsAbout(0.002f, 1));
        Assert.True(FloatRangeHelpers.AlmostBetween(1.05f, FloatRange.ZeroToOne, 0.1f));
        Assert.False(FloatRangeHelpers.Between(1.05f, FloatRange.ZeroToOne));
        Assert.Equal(2, new FloatRange(2, 4).DistanceToValue(6));
        Assert.Equal(1, new FloatRange(2, 4).DistanceToValue(1));
        // The factor 2 is limited to 1; without that the result would be 20 to 30.
        Assert.Equal(new FloatRange(10, 20), FloatRange.Lerp(new FloatRange(0, 10), new FloatRange(10, 20), 2));
    }

    /// <summary>
    /// Moving toward zero lowers the bit pattern and moving away raises it, for either sign. Zero
    /// is a case of its own, since its neighbours are the smallest positive and negative floats.
    /// </summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(1, 0)]
    [InlineData(-1, 0)]
    [InlineData(-1, -2)]
    [InlineData(0, 1)]
    [InlineData(0, -1)]
    public void The_next_float_lies_right_beside(float from, float toward)
    {
        var expected = toward > from ? MathF.BitIncrement(from) : MathF.BitDecrement(from);

        Assert.Equal(expected, FloatIntUnion.NextAfter(from, toward));
        Assert.Equal(from, FloatIntUnion.NextAfter(from, from));
        Assert.Equal(float.NaN, FloatIntUnion.NextAfter(from, float.NaN));
    }
}
