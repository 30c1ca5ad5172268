/*
 * Checks the state behind a number whose digits roll towards a new value, one UpdateState call at
 * a time until it returns false. Friction is the share of the way left after a call, so 0 arrives
 * at once.
 */
using Zelk.UI;

namespace Zelk.Tests.UI;

public class RollingNumberTests
{
    private const float Friction = 0.8f;

    [Fact]
    public void Long_ways_up_are_cut_short_by_whole_turns()
    {
        var state = new TextNumber.ValueState();
        var steps = 1;
        // The first call runs in the initialiser and is counted by steps starting at 1; the last
        // call returns false and is not counted.
        for (state.UpdateState(1234, Friction); state.UpdateState(1234, Friction); steps++) { }
        Assert.Equal(47, steps);
        // Index 0 is the ones place. Values are stored in 32nds, and the remainder by 10 leaves
        // the digit.
        Assert.Equal([4f, 3f, 2f, 1f], Enumerable.Range(0, 4).Select(i => state.GetValueForIndex(i) * 32f % 10f));
        Assert.Equal(4f, state.VisibleDigits);
    }

    [Fact]
    public void Places_that_have_rolled_down_to_nought_hide()
    {
        var state = new TextNumber.ValueState();
        state.UpdateState(1000, 0f);
        Assert.True(state.UpdateState(0, Friction));
        // After one step 1000 * 0.8 = 800 is left, whose last digit is 0. The added 10 marks a
        // place that is shown, so that a visible nought differs from a hidden place, which is 0.
        Assert.Equal(800f % 10f + 10f, state.GetValueForIndex(0) * 32f, 0.001f);
        while (state.UpdateState(0, Friction)) { }
        Assert.Equal([10f / 32f, 0f, 0f, 0f, 0f], Enumerable.Range(0, 5).Select(state.GetValueForIndex));
        Assert.Equal(0f, state.VisibleDigits);
    }

    /// <summary>
    /// The first value is scaled by 4096, 0.3125 * 4096 = 1280, and the second stays as the
    /// fraction 0.5.
    /// </summary>
    [Fact]
    public void Two_places_fit_into_one_number() => Assert.Equal(1280.5f, TextNumber.PackIntoFloat(0.3125f, 0.5f));
}
