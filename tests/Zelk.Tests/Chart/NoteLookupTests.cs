/*
 * Checks the searches of PlayableNoteData by tick, by index, by colour and by kind of note.
 * ChartNotes.Play turns a line of text with times in ms into notes, whose indices follow the order
 * of the text. The expected values pin down the edges: which tolerance applies, whether an end
 * counts, and what comes back when nothing is found.
 */
namespace Zelk.Tests.Chart;

public class NoteLookupTests
{
    /// <summary>
    /// The range takes in notes less than about 10 ms away on either side, and its end is
    /// exclusive. The single index looks only 5 ms ahead but 10 back, and the last note that fits
    /// wins: at 100 ms that is the tap at 105, not the match at 100. The last note before a tick
    /// may also lie right on it.
    /// </summary>
    [Theory]
    [InlineData(99.99, -1, "0-2", 0)]
    [InlineData(94.99, -1, "0-1", -1)]
    [InlineData(100, 0, "0-2", 1)]
    [InlineData(105, 1, "0-2", 1)]
    [InlineData(109.99, 1, "0-2", 1)]
    [InlineData(114.99, 1, "1-2", 1)]
    [InlineData(194, 1, "2-3", -1)]
    [InlineData(195, 1, "2-3", 2)]
    [InlineData(209.99, 2, "2-3", 2)]
    public void A_tick_finds_its_notes(double ms, int lastBefore, string atTick, int exact)
    {
        using var host = new TestHost();
        var notes = ChartNotes.Play("100:m 105:t 200:d");
        // Rounded first, because the cast alone would cut off a product that falls just short of a
        // whole tick.
        var tick = new TrackTick((long)Math.Round(ms * 100));
        var range = notes.GetNoteRangeAtTick(tick);

        Assert.Equal(lastBefore, notes.GetLastNoteIndexBeforeTick(tick));
        Assert.Equal(atTick, $"{range.min}-{range.max}");
        Assert.Equal(exact, notes.GetNoteIndexAtTick(tick));
    }

    [Fact]
    public void A_range_of_ticks_starts_after_its_first_note_and_reaches_one_too_far()
    {
        using var host = new TestHost();
        var notes = ChartNotes.Play("100:m 200:m 300:m 400:m");
        // Tick 20000 is note 1, so the range starts at 2, and its exclusive end is 3 rather than
        // 2. In the second case the end stays at the note count, 4.
        Assert.Equal(new IntRange(2, 3), notes.GetNoteRangeForTickRangeInclusive(new TrackTickRange(new TrackTick(20000))));
        Assert.Equal(new IntRange(0, 4), notes.GetNoteRangeForTickRangeInclusive(TrackTickRange.FromSeconds(new(0f, 9f))));
    }

    [Fact]
    public void The_next_colour_is_that_of_another_moment()
    {
        using var host = new TestHost();
        var notes = ChartNotes.Play("0:m 5:tr 100:d 200:hr 300:. 400:m");
        // The second argument is the direction and the third the colour, with -1 for either one.
        // From note 0 the tap 5 ms later is passed over as part of the same moment, so note 3 is
        // next. A search that runs out gives the note count, 6, going forward and -1 going back.
        Assert.Equal(3, notes.GetNextNoteThatHasColorAfterIndex(0, 1, -1, -1));
        Assert.Equal(5, notes.GetNextNoteThatHasColorAfterIndex(0, 1, 0, -1));
        Assert.Equal(6, notes.GetNextNoteThatHasColorAfterIndex(5, 1, -1, -1));
        Assert.Equal(-1, notes.GetNextNoteThatHasColorAfterIndex(1, -1, -1, -1));
        Assert.Equal(3, notes.GetNextPlayableNoteThatHasColorAfterIndex(1));
        Assert.Equal([0, 1, -1, 1, 1, 0, 0], new IntRange(0, 7).ToArray(notes.GetNoteColorIndex));
    }

    [Fact]
    public void Notes_are_found_by_kind()
    {
        using var host = new TestHost();
        var notes = ChartNotes.Play("0:m 100:t 200:d 300:t 400:m");
        // The search starts after the given index, so the tap at 1 does not find itself.
        Assert.Equal(3, notes.GetNextNoteIndexOfType(1, NoteType.Tap | NoteType.DrumEnd));
        Assert.Equal(-1, notes.GetNextNoteIndexOfType(3, NoteType.Tap));
        Assert.Equal(new TrackTickRange(new(10000), new(30000)), notes.GetTickRangeOfType(NoteType.Tap | NoteType.IsDrum));
        Assert.Equal(default, notes.GetTickRangeOfType(NoteType.SpinStart));
        Assert.Equal(1, notes.GetLastNoteIndexBeforeTickOfType(new TrackTick(20000), NoteType.Tap));
        // The tap at 100 ms is not found from 250 ms, as the beat at 200 ms has come between.
        Assert.Equal(-1, notes.GetLastNoteIndexBeforeTickOfType(new TrackTick(25000), NoteType.Tap));
        Assert.Equal(default, notes.TypeRanges.GetRangeNoteOfType(NoteType.SpinStart));
    }

    [Fact]
    public void Beats_are_found_by_tick()
    {
        using var host = new TestHost();
        var notes = ChartNotes.Play("100:d 200:e 500:d");
        Assert.Equal(0, notes.GetDrumContainingTick(new TrackTick(10000))?.SectionIndex);
        // The end of a beat is exclusive here, and a beat that nothing ends has no length, so it
        // contains not even its own tick.
        Assert.Null(notes.GetDrumContainingTick(new TrackTick(20000)));
        Assert.Null(notes.GetDrumContainingTick(new TrackTick(50000)));
        Assert.Equal(2, notes.GetDrumNoteAtExactTick(new TrackTick(50500)));
        Assert.Equal(20000, notes.GetTickOrSustainEnd(0).value);
        Assert.Equal(20000, notes.GetTickOrSustainEnd(1).value);

        // A range that touches a held beat is 0 away. From 250 to 300 ms the distance is that to
        // the next beat, 200 ms or 20000 ticks, although the release at 200 ms is nearer. Without
        // beats it is the largest long.
        Assert.Equal(0, Distance(notes, 150, 300));
        Assert.Equal(1, Distance(notes, 500, 500));
        Assert.Equal(20000, Distance(notes, 250, 300));
        Assert.Equal(long.MaxValue, Distance(ChartNotes.Play("0:m"), 0, 100));
    }

    private static long Distance(PlayableNoteData notes, int fromMs, int toMs) => notes.GetTicksToClosestBeatInRange(
        new TrackTickRange(TrackTick.FromMilliseconds(fromMs), TrackTick.FromMilliseconds(toMs))).value;
}
