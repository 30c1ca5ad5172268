/*
 * Holds the charts of the main songs to limits on how they follow their music. ReadCharts joins
 * three sources for each song, its score, its recording and its charts, and groups the measured
 * figures by difficulty. The first test gathers every breach in a list and asserts at the end, so
 * one run names all charts that need work. The second feeds made-up notes to the same measurement
 * to check how it tells bars apart.
 */
using Composer;
using Composer.Charting;
using Composer.Measuring;
using Zelk.Tests.Chart;
using ChartNote = Zelk.Chart.Note;

namespace Zelk.Tests.Songs;

/// <summary>Whether hands do what ears hear. "composer measure" prints the figures behind this.</summary>
public class ChartFeelTests
{
    private static readonly string Scores = Path.Combine(Paths.Content, "..", "tools", "Composer", "scores");

    /// <summary>
    /// Summed over all songs of a difficulty. Without this floor a difficulty with no returning
    /// notes would pass, since 0 is not less than 0.8 × 0.
    /// </summary>
    private const int FewestReturning = 300;

    /// <summary>In seconds: a spin that leads to a chorus and its first bars may be one colour.</summary>
    private const double LongestColor = 10;

    /// <summary>So many bars in a row may ask for the same.</summary>
    private const int LongestRhythm = 8;

    [Fact]
    public void Tunes_come_again_where_they_lay_and_calm_parts_are_calm()
    {
        using var host = new TestHost();
        var faults = new List<string>();
        var charts = ReadCharts();
        // A lookup has no group for a difficulty without charts, so a missing one would otherwise
        // go unnoticed.
        Assert.Equal(6, charts.Count);
        foreach (var level in charts)
        {
            var (returning, same) = (level.Sum(static c => c.Figures.Returning), level.Sum(static c => c.Figures.SamePlace));
            // With 400 returning notes, at least 320 must lie in the same place.
            if (returning < FewestReturning || same < returning * 0.8) faults.Add($"{level.Key}: {same} of {returning} notes lie where they lay");
            // The pattern tests the average and names it for the message in one go. As an average
            // over songs, it lets one song fall short if others make up for it.
            if (level.Average(static c => c.Figures.Accents) is < 90 and var asked) faults.Add($"{level.Key} asks for {asked:0} % of the accents of its tunes");
            if (level.Average(static c => c.Figures.Loudness) is < 0.5 and var follows) faults.Add($"{level.Key} follows how loud it is by {follows:0.00} only");
            foreach (var (song, rating, figures) in level)
            {
                if (figures.LongestInOneColor > LongestColor) faults.Add($"{song} {level.Key} stays in one colour for {figures.LongestInOneColor:0.0} s");
                if (level.Key == TrackData.DifficultyType.Easy && figures.LongestRhythm > LongestRhythm)
                    faults.Add($"{song} {level.Key} has one rhythm for {figures.LongestRhythm} bars");
                // The first song is the shortest: nobody should fear it. Another sound of a song moves others by one at most.
                if (Math.Abs(rating - figures.Rating) > 1 && song != "First Road") faults.Add($"{song} {level.Key} is rated {rating}, but asks for {figures.Rating}");
            }
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void Bars_are_equal_though_a_note_lies_a_hair_early()
    {
        using var host = new TestHost();
        var song = ScoreReader.Read(Path.Combine(Scores, "first-road.txt"));
        var sound = new Recording(Path.Combine(Paths.Content, song.Header["guid"] + ".ogg"), song);
        // The start of each bar in seconds, over all sections, without the very first bar.
        var bars = song.Sections.SelectMany(static s => Enumerable.Range(0, s.Bars).Select(bar => s.Start + bar * s.BarLength)).Skip(1).ToList();
        // One note per bar, every second one 2 ms early: a bar that starts at 8 s gets its note at
        // 7.998 s. Cut strictly by time, that note would fall into the bar before and leave its
        // own empty.
        var figures = new ChartFigures(song, bars.ConvertAll(bar => Hand.Note(bar - bars.IndexOf(bar) % 2 * 0.002, ChartNote.ColoredNoteToHit)), sound);
        // One rhythm that lasts through all bars means that the early notes were counted to the
        // bar they belong to.
        Assert.Equal((1, bars.Count), (figures.Rhythms, figures.LongestRhythm));
    }

    private static ILookup<TrackData.DifficultyType, (string Song, int Rating, ChartFigures Figures)> ReadCharts()
    {
        // Keyed by title, so two scores with one title throw here, and a song without a score
        // throws at the look-up below.
        var scores = Directory.GetFiles(Scores, "*.txt")
            .Select(static score => ScoreReader.Read(score)).ToDictionary(static song => song.Header["title"]);
        // The recording is bound before the charts are listed, so it is made once per song and
        // shared by its charts.
        return (from info in ContentSongs.In("MainSongs")
                let song = scores[info.title!]
                let sound = new Recording(Path.Combine(Paths.Content, song.Header["guid"] + ".ogg"), song)
                from chart in ContentSongs.ChartsOf(info)
                select (chart, song, sound)).ToLookup(static c => c.chart.difficultyType, static c =>
                    (c.song.Header["title"], c.chart.difficultyRating, new ChartFigures(c.song, c.chart.Notes, c.sound)));
    }
}
