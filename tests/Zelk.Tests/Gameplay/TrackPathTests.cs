/*
 * Checks the geometry of the track path: where it lies at a given time, how turns bend it, and how
 * distance converts back to time. Path builds a small chart with the wanted turns and returns its
 * spline. The tuning in GameplayVariables.Instance is static state, which the host resets and the
 * constructor then loads again for each test.
 */
using Zelk.Rendering;
using Zelk.Tests.Chart;

namespace Zelk.Tests.Gameplay;

public sealed class TrackPathTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so the host resets static state before
    /// the tuning is loaded. The other way round, the tuning would be lost.
    /// </summary>
    private readonly TestHost _host = new();

    public TrackPathTests() => GameTuning.Load();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_chart_without_turns_goes_straight_round_the_sphere()
    {
        var path = Path();
        var speed = GameplayVariables.Instance.GetTrackSpeedForDifficulty(TrackData.DifficultyType.Hard);
        Assert.Equal(3 / speed, path.GetLeadInForTime(7), 1e-4f);
        Assert.Equal(10 * speed, path.GetTraveledDistanceForTime(10), 1e-4);
        // Travelled distance counts at the sphere's radius of 80, but the path runs at 80.5, so 80
        // units travelled are 80.5 along the unwrapped path.
        Assert.Equal(speed * 10 * 80.5 / 80, path.GetUnwrappedPoint(10).position.Z, 1e-3);

        // The path keeps its height above the sphere, whose middle lies below the origin.
        foreach (var time in new[] { -5.0, 0, 20, 400 })
            Assert.Equal(80.5f, Vector3.Distance(path.GetOriginalPoint(time).position, new(0, -80, 0)), 1e-2f);
    }

    [Fact]
    public void Turns_bend_the_path_and_it_comes_back()
    {
        var path = Path(new TrackTurn { turnAmount = new(0, 60, 0), startTime = 10, length = 2 });
        Assert.Equal(0, path.GetUnwrappedPoint(9.9).position.X, 0.01f);
        Assert.True(MathF.Abs(path.GetUnwrappedPoint(15).position.X) > 1f);
        for (var time = 0.0; time < 60; time += 0.25) Assert.InRange(path.GetUnwrappedPoint(time).position.Y, 0.2f, 1f);

        // Long after the turn of 60 the path must head forward again, with almost no sideways part
        // in its direction.
        var ahead = path.GetOriginalPoint(55).LocalToWorldDirection(Vector3.UnitZ);
        Assert.Equal(0, ahead.X, 0.05f);
    }

    [Fact]
    public void Distance_and_time_are_each_other_s_inverse()
    {
        var path = Path(new TrackTurn { turnAmount = new(10, -40, 30), startTime = 3, length = 4 });
        // Starts before zero and crosses the turn between 3 and 7, so the way back is tried
        // before, within and after the bend.
        for (var time = -4.0; time < 50; time += 1.7)
        {
            Assert.Equal(time, path.GetTimeForTraveledDistance(path.GetTraveledDistanceForTime(time)), 0.01);
            Assert.Equal(time, path.GetTimeForUnwrappedDistance(path.GetUnwrappedPoint(time).position.Z), 0.02);
        }
    }

    [Fact]
    public void A_track_that_stands_still_moves_a_little_all_the_same()
    {
        // The lead-in is 3 divided by the speed, so a plain zero would make it infinite. The table
        // must be replaced before Path builds the spline.
        GameplayVariables.Instance.trackSpeedForDifficulties =
            [new() { difficulty = TrackData.DifficultyType.Hard, trackSpeed = 0 }];
        Assert.True(float.IsFinite(Path().GetLeadInForTime(0)));
        Assert.True(Path(new TrackTurn { length = 1 }).GetOriginalPoint(5).position.IsValidVector());
    }

    private static SplineTrackData Path(params TrackTurn[] turns)
    {
        var chart = TestSongs.Chart("1000:t 9000:t", TestSongs.Clip());
        // The turns have to be in the chart before Build, since the spline is taken from its
        // result.
        chart.splinePath = new SplinePathDataEmbeded { trackTurns = [.. turns] };
        return TestSongs.Build(chart).Spline!;
    }
}
