/*
 * Plays the Hard chart of each main song with a seeded, imperfect player and checks that a higher
 * rating goes with a greater loss of health. Measure averages that loss over several seeds, and
 * the test then compares every pair of charts whose ratings differ. Each run gets a host and
 * tuning of its own.
 */
using Zelk.Tests.Chart;

namespace Zelk.Tests.Gameplay;

/// <summary>Whether the numbers beside songs tell how hard they are.</summary>
public class RatingTests
{
    private const int Plays = 8;
    /// <summary>
    /// So much that no run should fail before its song is over.
    /// </summary>
    private const int PlentyOfHealth = 100_000;

    /// <summary>Chance alone makes charts of the same kind differ by so much.</summary>
    private const double Chance = 1.25;

    [Fact]
    public void Hard_charts_that_are_rated_higher_cost_a_middling_player_more()
    {
        // Songs without a Hard chart come back with rating 0 and drop out. The list is needed:
        // without it the nested loops would play all songs again and again.
        var charts = Enumerable.Range(0, CountSongs()).Select(Measure).Where(static chart => chart.Rating > 0).ToList();
        var told = string.Join('\n', charts.Select(static c => $"{c.Name}, rated {c.Rating}, takes {c.Cost:0} health"));
        // If the easier chart takes 1000 health, the harder one must take more than 800.
        foreach (var easy in charts)
            foreach (var hard in charts.Where(hard => hard.Rating > easy.Rating))
                Assert.True(hard.Cost * Chance > easy.Cost, $"{easy.Name} is harder than {hard.Name}:\n{told}");
    }

    /// <summary>How much health somebody must have to get to the end, on average.</summary>
    private static (string? Name, int Rating, double Cost) Measure(int song)
    {
        var (name, rating, cost) = ((string?)null, 0, 0.0);
        for (var seed = 0; seed < Plays; seed++)
        {
            var host = new TestHost();
            var tuning = GameTuning.Load();
            tuning.perDifficultySettings = null;
            tuning.defaultDifficultySettings = tuning.defaultDifficultySettings with { maxHealth = PlentyOfHealth };
            ClipInfo.ClipLengths = new SongTests.FileLengths();
            var chart = ContentSongs.ChartsOf(ContentSongs.In("MainSongs").ElementAt(song))
                .FirstOrDefault(static chart => chart.difficultyType == TrackData.DifficultyType.Hard);
            // No run was made to use the host, so it is disposed here, and other seeds would find
            // no chart either.
            if (chart == null)
            {
                host.Dispose();
                break;
            }
            ContentSongs.LoadClip(chart);
            using var run = new SongRun(chart, host);
            run.Run(new MiddlingPlayer(host, seed));
            (name, rating) = (chart.Name, chart.difficultyRating);
            // The lowest point counts, not the final health, because health comes back. A low of
            // 99 200 is a cost of 800 and adds 100 to the average of eight.
            cost += (PlentyOfHealth - SongRun.Play.healthChanges.Min(static change => change.toHealth)) / (double)Plays;
        }
        return (name, rating, cost);
    }

    private static int CountSongs()
    {
        using var host = new TestHost();
        return ContentSongs.In("MainSongs").Count();
    }
}
