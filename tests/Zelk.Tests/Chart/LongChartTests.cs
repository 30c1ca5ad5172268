/*
 * Builds a chart from a fixed pattern of notes, once or 150 times in a row, and checks that
 * points, kinds, ends and section counts are those of the pattern. The pattern is both input and
 * expectation: the first word of an entry goes into the chart, and Describe rebuilds the whole
 * entry from the derived data. Totals have to grow in step with the number of repeats.
 */
namespace Zelk.Tests.Chart;

/// <summary>A small chart that was checked by hand, and three minutes made of nothing but it.</summary>
public sealed class LongChartTests : IDisposable
{
    /// <summary>
    /// 150 patterns of 1200 ms make 180 s, the length of the clip, and 90 bars of 2 s, the end bar
    /// given below.
    /// </summary>
    private const int Repeats = 150;
    /// <summary>
    /// Has to equal the number of entries in Pattern, as indices are split by it into a repeat and
    /// an entry.
    /// </summary>
    private const int NotesPerPattern = 20;
    /// <summary>
    /// Longer than the 1100 ms at which the last note comes, so that a repeat starts 100 ms after
    /// the one before has ended.
    /// </summary>
    private const int PatternMs = 1200;

    // Each note with the points of its hit and of holding it, and when what it starts ends.
    private static readonly string[] Pattern =
    [
        "0:d 16+2 BeatHold 100", "100:e 12+0 BeatHoldRelease", "150:m 4+0 Match", "200:tr2 16+0 Tap", "250:m1 4+0 Match",
        "300:h 16+4 Hold 500", "400:. 0+0 None", "500:.~2 12+0 HoldRelease", "550:< 12+1 Spin 600", "600:m 4+0 Match",
        "650:s 12+1 Scratch 700", "700:m1 4+0 Match", "750:d 16+0 Beat", "800:hr1 16+2 Hold 900", "850:m 4+0 Match",
        "900:. 0+0 None", "950:> 12+1 Spin 1000", "1000:tr 16+0 Tap", "1050:d 16+1 BeatHold 1100", "1100:e~2 0+0 None",
    ];

    private readonly TestHost _host = new();

    public LongChartTests() => ChartNotes.UseTuning();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(Repeats)]
    public void Every_repeat_is_put_together_and_scored_like_the_first(int repeats)
    {
        var notes = string.Join(' ', Enumerable.Range(0, repeats).SelectMany(repeat => Pattern.Select(note =>
        {
            var text = note.Split(' ')[0].Split(':');
            return $"{int.Parse(text[0]) + repeat * PatternMs}:{text[1]}";
        })));
        var track = TestSongs.Build(TestSongs.Chart(notes, TestSongs.Clip(length: 180), endBar: 90));

        var data = track.NoteData;
        Assert.Equal(repeats * NotesPerPattern, data.noteCount);
        for (var i = 0; i < data.noteCount; i++) Assert.Equal(Pattern[i % NotesPerPattern], Describe(data, i));

        Assert.Equal((3, 2, 2, 1), (
            data.DrumNotes.Count / repeats, data.FreestyleSections.Count / repeats, data.SpinnerSections.Count / repeats,
            data.ScratchSections.Count / repeats));
        // A continuation or the end of a beat keeps the section going until the next held note.
        Assert.Equal(repeats == 1 ? 12 : PlayableNoteData.MaxScoringSections, data.ScoringSections.Count);
        // 204 is the sum of the hit and hold points in Pattern. The 17 below are its entries other
        // than the three of None, the 9 those hit or released in time, and 4 is the highest
        // multiplier.
        Assert.Equal(204 * repeats, data.ScoringSections.Sections.Sum(section => section.TotalBaseScore));
        Assert.Equal(
            (204 * repeats, 4 * 204 * repeats, 17 * repeats, 9 * repeats),
            (data.maxScoreState.TotalBaseScore, data.maxScoreState.MaxPossibleScore, data.maxScoreState.TotalHitableNotes,
                data.maxScoreState.MaxTieBreaker));
    }

    private static string Describe(PlayableNoteData data, int noteIndex)
    {
        // Times are taken from the start of the repeat: note 25 is entry 5 of the second one, so a
        // hold that ends at 1700 ms is told as ending at 500.
        var derived = data.GetDerivedData(noteIndex);
        var start = noteIndex / NotesPerPattern * PatternMs;
        var end = (data.GetTickOrSustainEnd(noteIndex).ToMilliseconds() - start).ToString();
        var note = Pattern[noteIndex % NotesPerPattern].Split(' ')[0];
        // The text below takes its note from Pattern itself, so only this line would notice a note
        // at the wrong time.
        Assert.Equal(int.Parse(note.Split(':')[0]), data.GetNote(noteIndex).tick.ToMilliseconds() - start);
        var text = $"{note} {derived.MaxHitScore}+{derived.MaxSustainPoints} {derived.tutorialNoteType}";
        // An end is written only for notes that earn points while held, just as in Pattern.
        return derived.MaxSustainPoints > 0 ? $"{text} {end}" : text;
    }
}
