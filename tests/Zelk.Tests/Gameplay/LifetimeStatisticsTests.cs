/*
 * Checks the lifetime counters that a play, its points and its seconds leave with the offline
 * player service. Each test first brings up a play or host, then calls Start for the stores, and
 * finally compares the text from GetCounters, which leaves out zeros, so an unexpected counter
 * fails the test too.
 */
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Gameplay;

public sealed class LifetimeStatisticsTests
{
    [Fact]
    public void Notes_that_brought_points_are_counted_by_kind_and_grade()
    {
        using var play = new ScriptedPlay("1000:t 1500:m 2000:d 3000:e 4000:h 5000:.~2 6000:t 7000:d");
        var manager = Start();
        // Hits 40 ms late, at 4040 on the hold and at 6040 on the tap, make TapsGreat 2, since the
        // start of a hold is graded as a tap. The beat at 7200 is 200 ms late and gets no grade,
        // which leaves the combo at 7 of 8 notes.
        play.Do("1000:tap 2000:beat+ 3060:beat- 4040:hold 5000:let 6040:tap 7200:beat").ToEnd();
        Assert.Equal(
            """
            Stat.LargestCombo 7
            Stat.Notes.Accuracy.BeatsPerfectPlus 1
            Stat.Notes.Accuracy.ReleasesGreat 1
            Stat.Notes.Accuracy.ReleasesPerfectPlus 1
            Stat.Notes.Accuracy.TapsGreat 2
            Stat.Notes.Accuracy.TapsPerfectPlus 1
            Stat.Notes.BeatHolds 1
            Stat.Notes.BeatReleases 1
            Stat.Notes.Beats 1
            Stat.Notes.HoldReleases 1
            Stat.Notes.Holds 1
            Stat.Notes.Matches 1
            Stat.Notes.Taps 2
            """, GetCounters(manager));
    }

    [Fact]
    public void Points_are_counted_in_thousands()
    {
        using var host = new TestHost();
        var manager = Start();
        var stats = PlayerStatsStore.Instance!;
        // The loss is not subtracted: 400 + 400 + 400 + 799 = 1999 gives 1 whole thousand, and one
        // more point gives 2.
        foreach (var points in new[] { 400, 400, -900, 400, 799 }) stats.OnGotNewPoints(points);
        Assert.Equal("Stat.TotalPointsInThousands 1", GetCounters(manager));
        stats.OnGotNewPoints(1);
        Assert.Equal("Stat.TotalPointsInThousands 2", GetCounters(manager));
    }

    [Fact]
    public void Seconds_count_where_they_are_spent()
    {
        using var play = new ScriptedPlay("1000:t");
        var manager = Start();
        var time = PlayTimeStatsStore.Instance!;
        time.OnNewSecond();
        GameStates.WorldMenu.BecomeActive();
        time.OnNewSecond();
        Assert.Equal("Stat.Time.InGame 1\nStat.Time.InMenu 1", GetCounters(manager));
    }

    private static PlayerServiceManager Start()
    {
        var manager = new PlayerServiceManager();
        manager.InitServices([typeof(Player_Offline)]);
        return manager;
    }

    /// <summary>
    /// Ordinal order keeps the text the same under every culture.
    /// </summary>
    private static string GetCounters(PlayerServiceManager manager) => string.Join(
        '\n', manager.GetProviders<ISmallDataService>()
            .SelectMany(static service => service.AllPlayerValues)
            .Where(static value => value.Key?.StartsWith("Stat.") == true && value.Value != 0)
            .Select(static value => $"{value.Key} {value.Value}").Order(StringComparer.Ordinal));
}
