/*
 * Lets a simulated learner play the songs at several skills and prints how many plays are won for
 * each difficulty. By_difficulty walks difficulties and songs and repeats each chart with other
 * seeds and delays; Play sets up a fresh host and run for every attempt.
 */
using Zelk.Tests.Chart;

namespace Zelk.Tests.Gameplay;

/// <summary>How many songs people of some skill finish. It prints a table: look at it whenever health or charts have changed.</summary>
public sealed class FinishedSongsTests(ITestOutputHelper output)
{
    private const int Songs = 9, Difficulties = 6, EasiestSongs = 3;

    private static readonly int[] Delays = [40, 70, 110];

    /// <summary>Names the hardest one to play, for who has no four minutes.</summary>
    private static readonly int Hardest = int.TryParse(Environment.GetEnvironmentVariable("ZELK_HARDEST"), out var hardest) ? hardest : Difficulties;

    /// <summary>
    /// Explicit keeps this out of ordinary runs: it has to be asked for.
    /// </summary>
    [Theory(Explicit = true)]
    [InlineData(0.0)]
    [InlineData(0.2)]
    [InlineData(0.4)]
    [InlineData(0.65)]
    [InlineData(0.95)]
    public void By_difficulty(double skill)
    {
        var line = $"skill {skill}:";
        for (var difficulty = 0; difficulty < Hardest; difficulty++)
        {
            // Sorted by rating and then by name, so the first entries are the easiest songs and
            // two songs of equal rating do not clash.
            var (finished, plays, easiest) = (0, 0, new SortedList<(int Rating, string Name), int>());
            for (var song = 0; song < Songs; song++)
            {
                // The play with seed 0 also finds out whether the chart exists; without one the
                // song is not counted.
                if (Play(song, difficulty, skill, seed: 0, Delays[song % Delays.Length]) is not { } first) continue;
                var won = first.IsWon ? 1 : 0;
                // With the first play this makes six, two for each delay. Song 1 gets 70, 110, 40,
                // 70, 110, 40.
                for (var seed = 1; seed < 2 * Delays.Length; seed++)
                    if (Play(song, difficulty, skill, seed, Delays[(song + seed) % Delays.Length])!.Value.IsWon) won++;
                easiest.Add((first.Rating, first.Name), won);
                finished += won;
                plays += 2 * Delays.Length;
            }
            if (plays > 0) line += $"  {(TrackData.DifficultyType)(difficulty + 2)} {finished}/{plays} (easiest {easiest.Values.Take(EasiestSongs).Sum()}/{EasiestSongs * 2 * Delays.Length})";
        }
        output.WriteLine(line);
        Console.WriteLine(line);
    }

    private static (bool IsWon, int Rating, string Name)? Play(int song, int difficulty, double skill, int seed, int late)
    {
        var host = new TestHost();
        GameTuning.Load();
        ClipInfo.ClipLengths = new SongTests.FileLengths();
        var info = ContentSongs.In("MainSongs").ElementAtOrDefault(song);
        // The loop counts from 0 but the difficulty type from 2, hence the shift here and in the
        // printed line.
        if (info == null || ContentSongs.ChartsOf(info).FirstOrDefault(chart => chart.difficultyType == (TrackData.DifficultyType)(difficulty + 2)) is not { } chart)
        {
            host.Dispose();
            return null;
        }
        ContentSongs.LoadClip(chart);
        using var run = new SongRun(chart, host);
        // There are fewer than 31 songs, so each pair of seed and song gets its own number: seed 2
        // and song 4 give 66.
        run.Run(new LearningPlayer(run.Rig.Host, skill, late, seed * 31 + song));
        return (SongRun.Play.playStateStatus == PlayStateStatus.Success, chart.difficultyRating, info.title!);
    }
}
