using Unlocks;
using Zelk.Framework;
using Zelk.UI;

namespace Zelk.Tests.Progression;

public class LevelLadderTests
{
    private readonly UnlockProgressionConfig _ladder = MakeLadder(100, 200, 300);

    /// <summary>
    /// Steps of 100, 200 and 300 put the levels at 100, 300 and 600, and from there the last step
    /// repeats: 900, 1200 and so on. Experience below zero stays on level 0. The index ends at
    /// 999,999, where 600 + 999,996 * 300 = 299,999,400 is required.
    /// </summary>
    [Theory]
    [InlineData(-5, 0, 0)]
    [InlineData(99, 0, 0)]
    [InlineData(100, 1, 100)]
    [InlineData(899, 3, 600)]
    [InlineData(900, 4, 900)]
    [InlineData(1000, 4, 900)]
    [InlineData(1200, 5, 1200)]
    [InlineData(9_000_000_000_000, 999_999, 299_999_400)]
    public void Experience_leads_up_a_ladder_without_end(long exp, int level, long required)
    {
        var reached = _ladder.GetLevelForExp(exp);
        Assert.Equal((level, required), (reached.Index, reached.Required));
        Assert.Equal(reached, _ladder.GetLevel(level));
    }

    [Fact]
    public void A_ladder_without_steps_has_one_level() => Assert.Equal(0, MakeLadder().GetLevelForExp(1000).Index);

    [Fact]
    public void Rewards_lie_on_their_levels_and_only_while_they_are_offered()
    {
        var offered = new Switch();
        // The twin has the same id as the first reward but lies on level 2, and the lookup by id
        // must still give the first. The null in the set below has to be passed over.
        Reward early = new("early", 1), late = new("late", 3), seasonal = new("seasonal", 1), twin = new("early", 2);
        _ladder.unlockableSets =
            [new() { unlocks = [early, null, late, twin] }, new() { unlocks = [seasonal], unlockCondition = offered }];
        UnlockProgressionConfig.ChangeCount++;
        Assert.Equal([early], _ladder.GetLevel(1).Unlockables);
        Assert.Same(early, _ladder.GetUnlockableById("early"));
        Assert.Null(_ladder.GetUnlockableById("seasonal"));

        offered.IsOn = true;
        UnlockProgressionConfig.ChangeCount++;
        Assert.Equal([early, seasonal], _ladder.GetLevel(1).Unlockables);
    }

    /// <summary>
    /// Twenty days from 20 December are twelve in December and eight in January, so 8 January is
    /// the last. Year 0 lets the season return each year; with 2025 it runs once, across New Year,
    /// and is over by December 2026.
    /// </summary>
    [Theory]
    [InlineData("2025-12-19", 0, false)]
    [InlineData("2025-12-20", 0, true)]
    [InlineData("2026-01-08", 0, true)]
    [InlineData("2026-01-09", 0, false)]
    [InlineData("2026-01-08", 2025, true)]
    [InlineData("2026-12-24", 2025, false)]
    public void A_season_may_reach_into_the_next_year(string today, int year, bool isMet)
    {
        var start = new UnlockConditionDateRange.CalendarDay { day = 20, month = 12, year = year };
        var season = new UnlockConditionDateRange { startDay = start, dayCount = 20 };
        // Parsed and read as UTC, so the day does not depend on the time zone of the machine.
        Assert.Equal(isMet, season.IsMetOn(DateTimeOffset.Parse(today + "T00:00:00Z").UtcDateTime));
    }

    /// <summary>
    /// Each number is the experience from one level to the next, not a total. Without arguments the
    /// ladder has no steps and only level 0.
    /// </summary>
    private static UnlockProgressionConfig MakeLadder(params int[] steps)
    {
        var ladder = DataAsset.Create<UnlockProgressionConfig>();
        ladder._levels = Array.ConvertAll(steps, static s => new UnlockProgressionConfig.LevelConfig { required = s });
        return ladder;
    }

    private sealed class Switch : IUnlockCondition
    {
        public bool IsOn { get; set; }

        public bool IsUnlocked() => IsOn;
    }

    private sealed class Reward(string id, int level) : Unlockable
    {
        public override string ID => id;

        public override string? Title => id;

        public override TranslationReference TypeName => TranslationReference.Empty;

        public override Texture2DAssetReference? DisplayTexture => null;

        public override int RequiredLevel { get; set; } = level;
    }
}
