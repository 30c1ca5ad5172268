using Composer;
using Composer.Charting;
using Composer.Measuring;
using Zelk.Tests.Chart;

namespace Zelk.Tests.Songs;

/// <summary>Whether hands do what ears hear. "composer measure" prints the figures behind this.</summary>
public class ChartFeelTests
{
    private const int FewestReturning = 300;

    /// <summary>In seconds: a spin that leads to a chorus and its first bars may be one colour.</summary>
    private const double LongestColor = 10;

    [Fact]
    public void Tunes_come_again_where_they_lay_and_calm_parts_are_calm()
    {
        using var host = new TestHost();
        var faults = new List<string>();
        var charts = ReadCharts();
        Assert.Equal(6, charts.Count);
        foreach (var level in charts)
        {
            var (returning, same) = (level.Sum(static c => c.Figures.Returning), level.Sum(static c => c.Figures.SamePlace));
            if (returning < FewestReturning || same < returning * 0.8) faults.Add($"{level.Key}: {same} of {returning} notes lie where they lay");
            if (level.Average(static c => c.Figures.Accents) is < 90 and var asked) faults.Add($"{level.Key} asks for {asked:0} % of the accents of its tunes");
            if (level.Average(static c => c.Figures.Loudness) is < 0.5 and var follows) faults.Add($"{level.Key} follows how loud it is by {follows:0.00} only");
            foreach (var (song, rating, figures) in level)
            {
                if (figures.LongestInOneColor > LongestColor) faults.Add($"{song} {level.Key} stays in one colour for {figures.LongestInOneColor:0.0} s");
                // The first song is the shortest: nobody should fear it. Another sound of a song moves others by one at most.
                if (Math.Abs(rating - figures.Rating) > 1 && song != "First Road") faults.Add($"{song} {level.Key} is rated {rating}, but asks for {figures.Rating}");
            }
        }
        Assert.Empty(faults);
    }

    private static ILookup<TrackData.DifficultyType, (string Song, int Rating, ChartFigures Figures)> ReadCharts()
    {
        var scores = Directory.GetFiles(Path.Combine(Paths.Content, "..", "tools", "Composer", "scores"), "*.txt")
            .Select(static score => ScoreReader.Read(score)).ToDictionary(static song => song.Header["title"]);
        return (from info in ContentSongs.In("MainSongs")
                let song = scores[info.title!]
                let sound = new Recording(Path.Combine(Paths.Content, song.Header["guid"] + ".ogg"), song)
                from chart in ContentSongs.ChartsOf(info)
                select (chart, song, sound)).ToLookup(static c => c.chart.difficultyType, static c =>
                    (c.song.Header["title"], c.chart.difficultyRating, new ChartFigures(c.song, c.chart.Notes, c.sound)));
    }
}
