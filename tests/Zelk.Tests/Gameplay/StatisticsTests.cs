/*
 * Tests the record of a single play and the statistics kept for each song. Results made by Result
 * go into TrackInfoPlayerStats, which keeps them as text in StoredValues.Shared under the song's
 * key. That store is static, so the constructor empties it before the service starts; xUnit builds
 * a new instance of the class for each test. The chart's difficulty and compatibility version
 * decide which stored results are found again.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Unlocks;
using Zelk.Services;
using Zelk.Tests.Input;

namespace Zelk.Tests.Gameplay;

public sealed class StatisticsTests : IDisposable
{
    private const string Key = "Song_Stats";
    private readonly TestHost _host = new();
    private readonly TrackDataMetadata _chart = new()
    {
        DifficultyType = TrackData.DifficultyType.Hard, CompatibilityVersion = 3, MaxScore = 100_000,
        MaxTieBreaker = 500,
    };

    public StatisticsTests()
    {
        StoredValues.Shared = [];
        new PlayerServiceManager().InitServices([typeof(StoredValues)]);
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_record_has_its_size_and_survives_as_text()
    {
        Assert.Equal(PlayStateStats.SizeInBytes, Unsafe.SizeOf<PlayStateStats>());
        Assert.Equal(32, Unsafe.SizeOf<PlayStatePerformancePerSection>());
        // Stored records are read by place: what comes before this one shifts it.
        Assert.Equal(823, Marshal.OffsetOf<PlayStateStats>(nameof(PlayStateStats.overbeatCount)));
        Assert.Equal("", default(PlayStateStats).ToString());

        // A score, a count and a timing go through text and back. The field overbeatCount holds
        // one more than the count, so 7 is read as 6. The offset of -4100 is in hundredths of a
        // millisecond, thus -41 ms or -0.041 s.
        var record = Result(1234);
        record.tap.AddScore(NoteTimingAccuracy.EarlyGreat, 8, 16, -4100);
        record.overbeatCount = 7;
        var read = PlayStateStats.Parse(record.ToString());
        Assert.Equal(record.ToString(), read.ToString());
        Assert.Equal(
            (1234, 1, 6), (read.finalScore, read.tap.GetStat(NoteTimingAccuracy.EarlyGreat), read.OverbeatCount));
        Assert.Equal(-0.041f, read.tap.AverageTiming);
        // Text that is no record gives an empty one instead of an exception.
        Assert.Equal(0, PlayStateStats.Parse("not a record!").finalScore);
    }

    [Fact]
    public void Plays_are_remembered()
    {
        var stats = TrackInfoPlayerStats.GetStatsForKey(Key);
        stats.AttemptDifficulty(_chart.DifficultyType);
        foreach (var score in new[] { 5000, 90_000, 4000 }) stats.UpdateStatsFromPlayStateStats(Result(score), _chart);
        // Each play earns a fiftieth of its score, and a new best also a tenth of what it adds:
        // 100 + 500, then 1800 + 8500 for the 85,000 gained, then only 80 for the lower score.
        // That makes 10,980.
        Assert.Equal(5000 / 50 + 500 + 90_000 / 50 + 8500 + 4000 / 50, UnlockProgressionDisplay.DisplayState.unclaimedExp);

        // A second object with the same key has to find in the store what the first one wrote.
        var read = new TrackInfoPlayerStats(Key);
        Assert.Equal(90_000, read.GetBestScoreForDifficulty(_chart));
        var difficulty = _chart.DifficultyType;
        Assert.Equal(
            (1, 3),
            (read.GetTimesAttemptedDifficulty(difficulty), read.GetTimesCompletedDifficulty(difficulty)));
        Assert.Equal(90_000, read.GetBestPerformance(_chart).finalScore);
        Assert.Equal(3, read.GetHistoryForTrackData(_chart).Count);

        // Results belong to a version of the chart. Once it goes from 3 to 4, the old ones no
        // longer count as best or as history.
        _chart.CompatibilityVersion++;
        Assert.Equal(0, read.GetBestScoreForDifficulty(_chart));
        Assert.Empty(read.GetHistoryForTrackData(_chart));
    }

    /// <summary>
    /// Sixteen results go in and ten stay. The best is also the oldest, so dropping simply by age
    /// would lose it.
    /// </summary>
    [Fact]
    public void The_best_result_stays_in_the_history()
    {
        var stats = TrackInfoPlayerStats.GetStatsForKey(Key);
        stats.UpdateStatsFromPlayStateStats(Result(9000), _chart);
        for (var i = 0; i < 15; i++) stats.UpdateStatsFromPlayStateStats(Result(100 + i), _chart);
        Assert.Equal(10, stats.GetHistoryForTrackData(_chart).Count);
        Assert.Equal(9000, stats.GetBestPerformance(_chart).finalScore);
    }

    /// <summary>
    /// Two ways to fail: a stored health of 1, which means 0 left, and a score at failure below the
    /// final score. Result sets both so that a play counts as completed.
    /// </summary>
    [Fact]
    public void A_play_that_ran_out_of_health_is_a_failure()
    {
        var stats = TrackInfoPlayerStats.GetStatsForKey(Key);
        stats.UpdateStatsFromPlayStateStats(Result(500) with { healthRemainingPlusOne = 1 }, _chart);
        stats.UpdateStatsFromPlayStateStats(Result(500) with { scoreAtFailure = 300 }, _chart);
        var difficulty = _chart.DifficultyType;
        Assert.Equal(
            (0, 2), (stats.GetTimesCompletedDifficulty(difficulty), stats.GetTimesFailedDifficulty(difficulty)));
    }

    /// <summary>
    /// The lists are read by difficulty, Easy at place 0 and Hard at place 2. The last try is too
    /// large for an int and reads as 0, while the 1 before it, the best score and the favourite
    /// mark survive. A plain number where wins should be a list does no harm to the others either.
    /// </summary>
    [Fact]
    public void A_damaged_number_costs_only_itself()
    {
        StoredValues.Shared[Key] =
            """{"bestScoresForDifficulty":[0,0,{"valueForDifficulty":700,"compatibilityVersion":3}],""" +
            """
            "tries":[1,"x",99999999999],"wins":7,"fav":1}
            """;
        var stats = TrackInfoPlayerStats.GetStatsForKey(Key);
        Assert.Equal(700, stats.GetBestScoreForDifficulty(_chart));
        Assert.Equal(1, stats.GetTimesAttemptedDifficulty(TrackData.DifficultyType.Easy));
        Assert.Equal(0, stats.GetTimesAttemptedDifficulty(TrackData.DifficultyType.Hard));
        Assert.True(stats.IsFavourite);
    }

    private static PlayStateStats Result(int score) => new()
    {
        lengthInBytes = PlayStateStats.SizeInBytes, finalScore = score, scoreAtFailure = score, maxCombo = 10,
        healthRemainingPlusOne = 401,
    };
}
