/*
 * Collects the figures of every chart of the songs given to Add and prints them as rows of one
 * table. Print first writes a row for each difficulty, which sums up its charts, then a row for
 * each single chart. Both go through the same row method, which takes a list of charts, so a
 * single chart is just a list of one. Songs have to be added before Print, which shows only what
 * is there by then.
 */
using Composer.Charting;
using Zelk.Chart;

namespace Composer.Measuring;

/// <summary>Prints what the charts of some songs ask for, in tables to compare with those of other days.</summary>
public sealed class ChartTables(string content)
{
    /// <summary>
    /// Sorted by the value of the difficulty, which sets the order of the rows; within one, songs
    /// stay in the order in which they were added.
    /// </summary>
    private readonly SortedDictionary<TrackData.DifficultyType, List<(Song Song, ChartFigures Figures)>> _charts = [];

    public void Add(Song song)
    {
        // Read once for each song and shared by its charts, as they all play to the same sound.
        var sound = new Recording(Path.Combine(content, song.Header["guid"] + ".ogg"), song);
        foreach (var chart in new SongFiles(song, content).ReadCharts())
        {
            if (!_charts.TryGetValue(chart.difficultyType, out var charts))
                _charts[chart.difficultyType] = charts = [];
            charts.Add((song, new ChartFigures(song, chart.Notes, sound)));
        }
    }

    public void Print()
    {
        Console.WriteLine("""
            A row for each difficulty, then one for each chart:
              notes, presses and turns back a second; how closely notes follow how loud the parts are, up to 1
              wheel: degrees a second for who aims at the middle of notes, and for who turns no more than needed (mean, usual, most)
              turn: percent of notes with something to turn; still: percent of changes of colour without
              same: percent of the notes of returning tunes that lie where they lay; accent: percent of a tune's accents that are asked
              colour: the longest time in one, in seconds; empty: the longest without a note
              rhythm: percent of bars that have the commonest, the longest run of one, how many there are
              kinds: percent of match, tap, beat, hold, spin, scratch

            """);
        // The widths here must match those of the row method below, or the headings no longer
        // stand above their numbers.
        Console.WriteLine($"{"",-24} notes press  back  loud | wheel aimed   | wheel least   | turn still | same    of accent | colour empty |"
            + " rhythm     | kinds");
        foreach (var (type, charts) in _charts)
            Print(type.ToString(), charts.ConvertAll(static c => c.Figures), "");
        foreach (var (type, charts) in _charts)
        {
            Console.WriteLine();
            // With one chart, mean and maximum are both its own value. Only these rows have a
            // rating.
            foreach (var (song, figures) in charts)
                Print($"{type} {song.Header["title"]}", [figures], $"| rating {figures.Rating}");
        }
    }

    /// <summary>
    /// Needs at least one chart: Average and Max throw on an empty list.
    /// </summary>
    private static void Print(string name, List<ChartFigures> charts, string more)
    {
        // Each chart counts the same, however long it is. Most is for peaks and longest stretches,
        // where a mean would hide the one chart that stands out.
        double Mean(Func<ChartFigures, double> of) => charts.Average(of);
        double Most(Func<ChartFigures, double> of) => charts.Max(of);
        // Added up before dividing, so charts with many returning notes weigh more: 10 of 20 and 0
        // of 80 give 10 %, not the 25 % that the mean of both shares would be. Where nothing
        // returns, the division is by 1 and shows 0.
        var (returning, same) = (charts.Sum(static c => c.Returning), charts.Sum(static c => c.SamePlace));
        // Six, as many as ChartFigures has kinds, and in its order.
        var kinds = string.Join(' ', Enumerable.Range(0, 6).Select(i => $"{Mean(c => c.Kinds[i]),2:0}"));
        Console.WriteLine($"{name,-24} {Mean(static c => c.NotesPerSecond),5:0.00} {Mean(static c => c.PressesPerSecond),5:0.00} "
            + $"{Mean(static c => c.TurnsBackPerSecond),5:0.00} {Mean(static c => c.Loudness),5:0.00} "
            + $"| {Mean(static c => c.Wheel.Mean),3:0} {Mean(static c => c.Wheel.Usual),4:0} {Most(static c => c.Wheel.Most),4:0}  "
            + $"| {Mean(static c => c.LeastWheel.Mean),3:0} {Mean(static c => c.LeastWheel.Usual),4:0} {Most(static c => c.LeastWheel.Most),4:0}  "
            + $"| {Mean(static c => c.NeedTurn),4:0} {Mean(static c => c.ChangesWithoutTurn),5:0} "
            + $"| {100.0 * same / Max(1, returning),4:0} {returning,5} {Mean(static c => c.Accents),6:0} "
            + $"| {Most(static c => c.LongestInOneColor),6:0.0} {Most(static c => c.LongestEmpty),5:0.0} "
            + $"| {Mean(static c => c.CommonestRhythm),3:0} {Most(static c => c.LongestRhythm),3:0} {Mean(static c => c.Rhythms),3:0} | {kinds} {more}".TrimEnd());
    }
}
