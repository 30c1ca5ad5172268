/*
 * Checks the helpers that bring a value closer to its target, either by a share of the distance or
 * by a fixed step.
 */
namespace Zelk.Tests.Utility;

public class SmoothingTests
{
    [Theory]
    [InlineData(10f, 5f)]
    [InlineData(0.004f, 0.002f)]
    [InlineData(0.0015f, 0f)]
    public void A_smoothing_step_keeps_its_share_and_lands_exactly(float current, float expected)
    {
        // Half of 0.004 is still far enough from the target to be kept, but half of 0.0015 is
        // 0.00075, close enough to become exactly 0.
        Assert.Equal(expected, MathUtils.LerpUntilClose(current, 0, 0.5f));
        Assert.Equal(Vector3.UnitX * expected, MathUtils.LerpUntilClose(Vector3.UnitX * current, Vector3.Zero, 0.5f));
        Assert.Equal(expected != current, MathUtils.UpdateUntilClose(ref current, 0, 0.5f));
        Assert.Equal(expected, current);
    }

    [Fact]
    public void One_long_frame_smooths_as_much_as_two_short_ones()
    {
        using var host = new TestHost();
        host.Step(1, 0.02);
        // Both runs start at 100. The remaining share must compound over time, so that two frames
        // of 0.01 leave as much as one of 0.02.
        float once = MathUtils.LerpUntilCloseWithFrictionUnscaledTime(100, 0, 0.9f), twice = 100;
        for (var i = 0; i < 2; i++)
        {
            host.Step(1, 0.01);
            twice = MathUtils.LerpUntilCloseWithFrictionUnscaledTime(twice, 0, 0.9f);
        }

        Assert.Equal(once, twice, 1e-3f);
        Assert.InRange(once, 80, 99);
    }

    [Fact]
    public void Steps_may_differ_upward_and_downward()
    {
        // The last step applies upward and the one before it downward: 0 + 2 = 2 and 10 - 1 = 9.
        Assert.Equal(2, MathUtils.MoveTowards(0, 10, 1, 2));
        Assert.Equal(9, MathUtils.MoveTowards(10, 0, 1, 2));
        Assert.Equal(10, MathUtils.MoveTowards(9.5f, 10, 1));
        Assert.Equal(0.4f, 0.5f.MoveUnilateralTowards(false, 0.1f));
        // Here the second step is the downward one, 0.5 - 0.3 = 0.2, the reverse of the order in
        // MoveTowards.
        Assert.Equal(0.2f, 0.5f.MoveUnilateralTowards(false, 0.1f, 0.3f), 6);
        Assert.Equal(1, 0.95f.MoveUnilateralTowards(true, 0.1f, 0.3f));
    }
}
