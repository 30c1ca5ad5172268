/*
 * Checks what PlayableNoteData works out for scoring: the points and kind of a note, the totals of
 * a chart, and the division into scoring sections and coloured runs. Describe and Span put the
 * derived values into short strings, so that a whole chart can be compared at once. The points of
 * the sections must add up to the total of the chart.
 */
namespace Zelk.Tests.Chart;

public class NoteScoringTests
{
    private const string EveryKind =
        "0:m 500:t 1000:d 1500:e 2000:h 2250:. 2500:.~2 3000:< 3500:m 4000:s 4500:m 5000:d 5500:e~2";

    [Fact]
    public void Every_kind_of_note_gives_its_points()
    {
        using var host = new TestHost();
        var notes = ChartNotes.Play(EveryKind);
        // The second number is for holding, one point for 50 ms: 500 ms give 10. The number after
        // @ is shared by the notes of one held section. The last beat ends in a fade (~2), so its
        // end is worth nothing.
        string[] expected =
        [
            "Match 4+0", "Tap 16+0 hit", "BeatHold 16+10 hit @0", "BeatHoldRelease 12+0 release @0",
            "Hold 16+10 hit @1", "None 0+0 @1", "HoldRelease 12+0 release @1",
            "Spin 12+10 @2", "Match 4+0", "Scratch 12+10 @3", "Match 4+0", "BeatHold 16+10 hit @4", "None 0+0 @4",
        ];
        Assert.Equal(expected, new IntRange(0, notes.noteCount).ToArray(i => Describe(notes.GetDerivedData(i))));

        var totals = notes.maxScoreState;
        // 174 is the sum of both numbers over the list above. Of the 13 notes the two of None
        // cannot be hit, which leaves 11, and six are marked hit or release.
        Assert.Equal(174, totals.TotalBaseScore);
        Assert.Equal(174 * 4, totals.MaxPossibleScore);
        Assert.Equal(11, totals.TotalHitableNotes);
        Assert.Equal(6, totals.MaxTieBreaker);
        Assert.Equal(174, notes.ScoringSections.Sections.Sum(s => s.TotalBaseScore));
    }

    [Fact]
    public void Notes_know_how_many_of_their_kind_came_before()
    {
        using var host = new TestHost();
        var notes = ChartNotes.Play("0:t 100:m 200:t 300:t");
        // The taps are notes 0, 2 and 3; the match between them is not counted, so the last has 2
        // before it.
        Assert.Equal(2, notes.GetDerivedData(3).occurrenceForTutorialType);
        Assert.Equal(3, notes.TutorialTypeTotals[(int)TutorialNoteType.Tap]);
    }

    [Theory]
    // 31 slices of 100 ms; a slice without notes has no section.
    [InlineData("0:m 50:m 100:m 350:m 3100:m", "0-1 0..50, 2-2 100..100, 3-3 350..350, 4-4 3100..3100")]
    // The end of a held note that opens a slice counts for the slice before it.
    [InlineData("0:m 1000:d 2000:e 3100:m", "0-0 0..2000, 1-3 1000..3100")]
    [InlineData("0:m", "0-0 0..0")]
    [InlineData("", "")]
    public void A_chart_is_scored_in_slices_of_equal_time(string chart, string sections)
    {
        using var host = new TestHost();
        var notes = ChartNotes.Play(chart);
        Assert.Equal(sections, string.Join(", ", notes.ScoringSections.Sections.Select(Span)));
        Assert.All(notes.notes, (_, i) => Assert.InRange(notes.GetDerivedData(i).scoreSectionIndex, 0, 30));
    }

    /// <summary>
    /// A spin or scratch opens a new run and is its first note, but only if the run so far has a
    /// coloured note: two spins in a row stay in one. The brackets hold the first and last coloured
    /// note, which leave out beats, spins and scratches. An empty chart still has one run, with -1
    /// for both.
    /// </summary>
    [Theory]
    [InlineData("0:d 100:m 200:t 300:s 400:m 500:< 600:m", "0-2 [1 2], 3-4 [4 4], 5-6 [6 6]")]
    [InlineData("0:< 100:> 200:m", "0-2 [2 2]")]
    [InlineData("", "0-0 [-1 -1]")]
    public void Spins_and_scratches_part_the_coloured_runs(string chart, string runs)
    {
        using var host = new TestHost();
        Assert.Equal(runs, string.Join(", ", ChartNotes.Play(chart).ColoredNoteSections.Sections.Select(
            s => $"{s.FirstNoteIndex}-{s.LastNoteIndex} [{s.FirstColorIndex} {s.LastColorIndex}]")));
    }

    /// <summary>
    /// What does not apply is left out; a negative sustain index means that the note belongs to
    /// nothing held.
    /// </summary>
    private static string Describe(PlayableNoteData.DerivedNoteData d) =>
        $"{d.tutorialNoteType} {d.MaxHitScore}+{d.MaxSustainPoints}" +
        (d.IsTimedHit ? " hit" : "") + (d.IsTimedRelease ? " release" : "") +
        (d.sustainIndex >= 0 ? $" @{d.sustainIndex}" : "");

    private static string Span(NoteScoringSection section) =>
        $"{section.FirstNoteIndex}-{section.LastNoteIndex} " +
        $"{section.TickRange.min.ToMilliseconds()}..{section.TickRange.max.ToMilliseconds()}";
}
