/*
 * Checks how GameplayVariables grades tick offsets, gives points for grades and finds the
 * difficulty for a track speed. Negative offsets are early, positive ones late. The grading and
 * points tests share one set of windows, while the speed test builds its own table.
 */
using static Zelk.Gameplay.NoteTimingAccuracy;

namespace Zelk.Tests.Gameplay;

public class TimingAccuracyTests
{
    /// <summary>
    /// Windows run from the widest, Okay, to the narrowest, PerfectPlus. Points are not set here,
    /// so they come from the defaults of GameplayVariables.
    /// </summary>
    private static readonly GameplayVariables Variables = new()
    {
        accuracyRanges = [10000, 7500, 5000, 3500, 2000],
        releaseAccuracyRanges = [8000, 7000, 6000, 5000, 3000],
    };

    /// <summary>
    /// Bounds are inclusive: -2000 is still PerfectPlus, while 2001 falls into the 3500 window and
    /// is Perfect. Past 10000 a late hit has Failed, but an early one is only Pending.
    /// </summary>
    [Theory]
    [InlineData(0, PerfectPlus)]
    [InlineData(-2000, PerfectPlus)]
    [InlineData(2001, Perfect)]
    [InlineData(-2001, EarlyPerfect)]
    [InlineData(5000, Great)]
    [InlineData(-7500, EarlyGood)]
    [InlineData(10000, Okay)]
    [InlineData(-10000, EarlyOkay)]
    [InlineData(10001, Failed)]
    [InlineData(-10001, Pending)]
    public void A_hit_is_graded_by_the_narrowest_window_that_holds_it(int offset, NoteTimingAccuracy expected) =>
        Assert.Equal(expected, Variables.GetAccuracyForTickOffset(offset, isRelease: false));

    /// <summary>
    /// At 8001 a release has left its own widest window of 8000 yet stays Pending. It fails only
    /// beyond 10000, the widest window for hits.
    /// </summary>
    [Theory]
    [InlineData(3000, PerfectPlus)]
    [InlineData(-8000, EarlyOkay)]
    [InlineData(8001, Pending)]
    [InlineData(10001, Failed)]
    public void A_release_has_windows_of_its_own_and_the_same_end(int offset, NoteTimingAccuracy expected) =>
        Assert.Equal(expected, Variables.GetAccuracyForTickOffset(offset, isRelease: true));

    [Theory]
    [InlineData(Pending, 0)]
    [InlineData(Okay, 2)]
    [InlineData(EarlyGreat, 8)]
    [InlineData(Great, 8)]
    [InlineData(PerfectPlus, 16)]
    [InlineData(Valid, 0)]
    [InlineData(Failed, 0)]
    public void Points_follow_the_grade_early_or_late(NoteTimingAccuracy accuracy, int points) =>
        Assert.Equal(points, Variables.GetPointsForAccuracy(accuracy));

    /// <summary>
    /// A speed below the first entry gives Easy but returns false. 1.2 finds Easy and exceeds it,
    /// while exactly 1.5 finds Normal without exceeding it.
    /// </summary>
    [Theory]
    [InlineData(0.5f, TrackData.DifficultyType.Easy, false, false)]
    [InlineData(1f, TrackData.DifficultyType.Easy, false, true)]
    [InlineData(1.2f, TrackData.DifficultyType.Easy, true, true)]
    [InlineData(1.5f, TrackData.DifficultyType.Normal, false, true)]
    [InlineData(3f, TrackData.DifficultyType.Normal, true, true)]
    public void A_track_speed_finds_the_difficulty_below_it(
        float speed, TrackData.DifficultyType expected, bool isFaster, bool found)
    {
        var variables = new GameplayVariables
        {
            trackSpeedForDifficulties =
            [
                new() { difficulty = TrackData.DifficultyType.Easy, trackSpeed = 1f },
                new() { difficulty = TrackData.DifficultyType.Normal, trackSpeed = 1.5f },
            ],
        };
        Assert.Equal(found, variables.GetDifficultyFloorForTrackSpeed(speed, out var difficulty, out var exceeds));
        Assert.Equal((expected, isFaster), (difficulty, exceeds));
    }
}
