namespace Zelk.Tests.Utility;

public class MathUtilsTests
{
    [Theory]
    [InlineData(0.5, 0)]
    [InlineData(1.5, 2)]
    [InlineData(2.5, 2)]
    [InlineData(-0.5, 0)]
    [InlineData(-1.5, -2)]
    [InlineData(1e20, int.MaxValue)]
    [InlineData(-1e20, int.MinValue)]
    [InlineData(double.NaN, 0)]
    public void Halves_round_to_the_even_neighbour(double value, int expected)
    {
        Assert.Equal(expected, value.RoundToInt());
        Assert.Equal(expected, ((float)value).RoundToInt());
    }

    [Theory]
    [InlineData(-7, 4, -8, -4, -8, 1)]
    [InlineData(-8, 4, -8, -8, -8, 0)]
    [InlineData(6, 4, 4, 8, 4, 2)]
    [InlineData(7, 4, 4, 8, 8, 3)]
    [InlineData(7, 0, 0, 0, 0, 7)]
    [InlineData(int.MinValue, -1, int.MinValue, int.MinValue, int.MinValue, 0)]
    public void Whole_numbers_snap_and_wrap(int value, int length, int floor, int ceil, int nearest, int repeat)
    {
        Assert.Equal(floor, value.RoundedFloor(length));
        Assert.Equal(ceil, value.RoundedCeil(length));
        Assert.Equal(nearest, value.RoundedNearest(length));
        Assert.Equal(repeat, value.Repeat(length));
        Assert.Equal(repeat, ((long)value).Repeat(length));
    }

    [Theory]
    [InlineData(1, 9, 10, 2)]
    [InlineData(9, 1, 10, -2)]
    [InlineData(5, 0, 10, 5)]
    [InlineData(6, 0, 10, -4)]
    [InlineData(350, 10, 360, -20)]
    [InlineData(10, 350, 360, 20)]
    [InlineData(180, 0, 360, 180)]
    public void Differences_take_the_shorter_way_round(int a, int b, int period, int expected)
    {
        Assert.Equal(expected, MathUtils.DeltaRepeat(a, b, period));
        Assert.Equal(expected, MathUtils.DeltaRepeat((float)a, b, period));
    }

    [Theory]
    [InlineData(-30f, 360f, 330f)]
    [InlineData(720f, 360f, 0f)]
    [InlineData(5f, 0f, 0f)]
    [InlineData(-1e-9f, 360f, 360f)]
    public void Floats_wrap_into_their_period(float value, float length, float expected) =>
        Assert.Equal(expected, value.Repeat(length));

    [Theory]
    [InlineData(0.25f, 355f)]
    [InlineData(0.5f, 360f)]
    [InlineData(2f, 370f)]
    public void Wrapped_interpolation_passes_the_ceiling(float t, float expected) =>
        Assert.Equal(expected, MathUtils.LerpWrapped(350, 10, t, 360));

    [Fact]
    public void Angles_grow_from_up_toward_right_and_rotation_turns_the_other_way()
    {
        Assert.True(MathUtils.AngleToVector2(90).IsAbout(Vector2.UnitX, 1e-6f));
        Assert.True(MathUtils.AngleToVector3_X0Z(0).IsAbout(Vector3.UnitZ, 1e-6f));
        Assert.Equal(90, Vector2.UnitX.ToAngle(), 4);
        Assert.Equal(180, new Vector2(0, -1).ToAngle(), 4);
        Assert.True(Vector2.UnitY.RotatedVector(90).IsAbout(-Vector2.UnitX, 1e-6f));
    }

    [Theory]
    [InlineData(5, 10, 0, 10)]
    [InlineData(5, 0, 3, 3)]
    [InlineData(-5, 0, 3, 0)]
    [InlineData(double.NaN, 0, 3, 3)]
    public void Clamping_never_throws_and_the_minimum_wins(double value, double min, double max, double expected)
    {
        Assert.Equal(expected, value.Clamp(min, max));
        Assert.Equal((float)expected, ((float)value).Clamp((float)min, (float)max));
    }

    [Theory]
    [InlineData(15, 10, 20, 50)]
    [InlineData(25, 10, 20, 100)]
    [InlineData(15, 10, 10, 0)]
    [InlineData(12.5, 20, 10, 75)]
    public void A_value_maps_from_one_span_onto_another(double value, double fromMin, double fromMax, double expected)
    {
        Assert.Equal(expected, MathUtils.LinearMap(value, fromMin, fromMax, 0, 100));
        Assert.Equal((float)expected, MathUtils.LinearMap((float)value, (float)fromMin, (float)fromMax, 0f, 100f));
    }

    [Theory]
    [InlineData(new[] { 1f, 3f, 2f }, 2, 1, 0.6f)]
    [InlineData(new[] { 0f, 0f }, 1, 0, 0f)]
    [InlineData(new[] { 2f, 2f }, 1, 0, 0.5f)]
    [InlineData(new[] { 5f }, 0, 0, 0.5f)]
    [InlineData(new[] { -1f, 4f, -2f }, 0, 1, 1f)]
    public void The_two_strongest_weights_are_found(float[] weights, int from, int to, float share)
    {
        Assert.Equal(share, MathUtils.FindBlendFromWeights(weights, out int fromIndex, out int toIndex), 6);
        Assert.Equal((from, to), (fromIndex, toIndex));
    }

    [Fact]
    public void Comparisons_and_choices_keep_their_order()
    {
        Assert.True(1f.IsAbout(1.0005f));
        Assert.False(new Vector3(1, 2, 3).IsAbout(new Vector3(1, 2, 3.002f)));
        Assert.False(float.NaN.IsAbout(float.NaN));
        Assert.Equal(-1, new Vector3(-1, 3, 2).SmallestAxis());
        Assert.Equal(2, new Vector3(2, -2, 5).SmallestAxis());
        Assert.Equal(-1, MathUtils.SafeRatio1Signed(-4, 0));
        Assert.Equal(3, MathUtils.Difference(2, uint.MaxValue));
        Assert.False(new Quaternion(0.0005f, 0, 0, 0).IsValidQuaternion());
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(9, 1)]
    [InlineData(10, 2)]
    [InlineData(-120, 3)]
    [InlineData(int.MinValue, 10)]
    public void Digits_are_counted(int value, int expected) => Assert.Equal(expected, value.NumDigits());

    [Fact]
    public void Damped_motion_agrees_with_small_steps()
    {
        const float friction = 0.3f, acceleration = 4, start = 5, time = 1.7f;
        double position = 0, velocity = start, log = Math.Log(friction), step = 1e-5;
        for (double t = 0; t < time; t += step)
        {
            position += velocity * step;
            velocity += (acceleration + log * velocity) * step;
        }

        var offset = MathUtils.GetPositionOffsetForTime(time, friction, acceleration, start, out float newVelocity);
        Assert.Equal(position, offset, 3);
        Assert.Equal(velocity, newVelocity, 3);
        var terminal = MathUtils.GetTerminalVelocity(friction, acceleration);
        Assert.Equal(friction, MathUtils.GetFriction(terminal, acceleration), 5);
        Assert.Equal(acceleration, MathUtils.GetAcceleration(terminal, friction), 5);
    }
}
