/*
 * Checks the control that steps through a range of numbers, along with two users of such values:
 * the rating filter of the song list and the row of dots. Make builds an option whose changes land
 * in _told, so a test sees both the value and what was reported. The host runs throughout, as the
 * dots need a frame to be drawn.
 */
using Zelk.Services;
using Zelk.UI;

namespace Zelk.Tests.Songs;

/// <summary>The control that chooses one of several values, and what songs make of it.</summary>
public sealed class OptionTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly List<int> _told = [];

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Steps_end_at_both_ends_and_only_changes_are_told()
    {
        var option = Make(2, new IntRange(1, 4));
        // Setting the first value must not be reported as a change.
        Assert.Empty(_told);
        // The end of the range is not part of it, so 1 to 3 are allowed. From 2 the steps lead to
        // 3, stay at 3, go to 1 and stay at 1, which makes two reports.
        foreach (var step in new[] { 1, 1, -5, 0 }) option.ChangeOption(step, instant: false);
        Assert.Equal([3, 1], _told);
        // A stored value may lie outside; the next step brings it back.
        option.TargetIndex = 9;
        // 9 + 1 would be 10, which is brought back to 3, the last value. Being instant, the shown
        // position is there without a frame passing.
        option.ChangeOption(1, instant: true);
        Assert.Equal((3, 3), (option.TargetIndex, option.GetCurrentPosition().index));
    }

    /// <summary>
    /// The pairs 4 and 5, and 14 and 15, stand on either side of a change of speed. At 15 moves the
    /// step also grows with the range: 4 for 50 values, 5 for 101 and 10 for 200.
    /// </summary>
    [Theory]
    [InlineData(101, 4, 1)]
    [InlineData(101, 5, 2)]
    [InlineData(101, 14, 3)]
    [InlineData(101, 15, 5)]
    [InlineData(50, 15, 4)]
    [InlineData(50, 40, 5)]
    [InlineData(200, 15, 10)]
    public void A_held_direction_goes_faster_through_long_ranges(int values, int movesMade, int step) =>
        Assert.Equal(step, Make(0, IntRange.FromCount(values)).GetMoveMultiplierForMoveCount(movesMade));

    [Fact]
    public void Two_values_change_places_and_long_ranges_show_a_bar()
    {
        var option = Make(0, new IntRange(0, 2));
        Assert.True(option.ActivatePopout());
        // With two values there is nothing to choose from a list, so activating switches from 0 to
        // 1.
        Assert.Equal(1, option.TargetIndex);
        Assert.False(Make(0, IntRange.FromCount(9)).UseBarDisplay);
        option = Make(0, IntRange.FromCount(10));
        // Ten values are the fewest that show a bar, and with a bar no popout opens.
        Assert.True(option.UseBarDisplay);
        Assert.False(option.ActivatePopout());
    }

    [Fact]
    public void The_lowest_rating_pushes_the_highest_and_lets_it_come_back()
    {
        // The filter keeps its two values under stored keys, so the services must run before it is
        // used.
        new PlayerServiceManager().InitServices([typeof(Player_Offline)]);
        var filter = new SceneObject("filter", typeof(RectTransform)).Add<FilterDifficultyRatingOptions>();
        (filter.minValue.key, filter.maxValue.key) = ("FilterMinimumDifficulty", "FilterMaximumDifficulty");

        Assert.Equal((35, 99), After(() => filter.MinValueChanged(7)));
        // The calls build on each other. A highest rating of 15 pushes the lowest from 35 down to
        // 10; once it is back at 99, the lowest returns to the 35 asked for first.
        Assert.Equal((10, 15), After(() => filter.MaxValueChanged(3)));
        Assert.Equal((35, 99), After(() => filter.MaxValueChanged(8)));
        Assert.Equal((2, 1, null), (filter.MinValueRequestedForText("7"), filter.MaxValueRequestedForText("1"), filter.MinValueRequestedForText("abc")));

        (int Lowest, int Highest) After(Action change)
        {
            // Both values are read after the change, since setting one may move the other.
            change();
            return (filter.minValue.GetValue(), filter.maxValue.GetValue());
        }
    }

    [Theory]
    [InlineData(3f, 1f, false, "10 50 90")]
    [InlineData(3f, 0f, false, "30 50 70")]
    [InlineData(0f, 1f, false, "")]
    public void Dots_stand_in_the_middle_and_know_what_lies_below_a_pointer(float count, float separation, bool isBar, string places)
    {
        var dots = UiBuilder.Canvas().Add<DotCollectionGraphic>("dots", 0f, 0f, 100f, 20f);
        var probe = dots.SceneObject.Add<MeshProbe>();
        (dots.NumDots, dots.Separation, dots.ShowAsBar) = (count, separation, isBar);
        // Before the first frame there are no dots to point at, so the answer is null.
        Assert.Null(dots.GetSelectedValueForLocalPoint(Vector2.Zero));
        _host.Step();
        // Each dot is four corners, and 0 and 2 lie opposite each other, so their mean is the
        // middle. In a box of 100 by 20, three touching dots lie at 30, 50 and 70; fully spread
        // they reach the edges, at 10 and 90.
        var centers = probe.Last.Chunk(4).Select(static quad => (quad[0].position.X + quad[2].position.X) / 2f).ToArray();
        Assert.Equal(places, string.Join(' ', centers));
        // A pointer on the middle of a dot must give that dot's index once the fraction is
        // dropped. Without dots the loop does not run.
        for (var i = 0; i < centers.Length; i++) Assert.Equal(i, (int)dots.GetSelectedValueForLocalPoint(new Vector2(centers[i], 0f))!.Value);
    }

    private ZuNavigableOptionMultiChoice Make(int value, IntRange range)
    {
        var option = new SceneObject("option", typeof(RectTransform)).Add<ZuNavigableOptionMultiChoice>();
        // The range is passed as a function, so the option asks for it when needed. All options of
        // a test report to the same list.
        option.SetCallbacksAndValue(value, new(() => range, ZuNavigableOptionMultiChoice.DefaultNumberValueTextRequest, null, _told.Add));
        return option;
    }
}
