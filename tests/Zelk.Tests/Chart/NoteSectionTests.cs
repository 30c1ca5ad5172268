/*
 * Checks how PlayableNoteData joins single notes into beats, holds, spins and scratches, which
 * faults it reports, and how paths and searches in these sections behave. Charts are written as
 * text with times in ms, while ticks are 100 to the ms. Most tests read the section lists of the
 * built notes; Span gives sections of different types the same form by way of INoteSection.
 */
namespace Zelk.Tests.Chart;

public class NoteSectionTests
{
    /// <summary>
    /// Notes less than 10 ms apart come together: a tap at 505 ms still ends the spin with the
    /// match at 500, one at 510 does not. A spin or scratch that nothing ends lasts 1000 ms. A hold
    /// without an end stops short of the next note, at 75 ms before one at 150 and at 300 ms before
    /// one at 400.
    /// </summary>
    [Theory]
    // Beats: held to the first end before the next beat.
    [InlineData("0:d 500:e", "beat 0-1 0..500 Release")]
    [InlineData("0:d 500:e~2", "beat 0-1 0..500 FadeOff")]
    [InlineData("0:d 500:d 900:e", "beat 0-0 0..0 Release, beat 1-2 500..900 Release")]
    // Spins: to the next note that is no beat; of those that come together, the timed one decides.
    [InlineData("0:< 100:d 500:m 600:m", "beat 1-1 100..100 Release, spin 0-2 0..500 None")]
    [InlineData("0:> 500:m 505:t", "spin 0-2 0..505 TimedNote")]
    [InlineData("0:> 500:m 510:t", "spin 0-1 0..500 None")]
    [InlineData("0:> 500:<", "spin 0-1 0..500 Spinner, spin 1-1 500..1500 None")]
    [InlineData("0:> 500:h 600:.", "hold 1-2 500..600 FadeOff, spin 0-1 0..500 TimedNote")]
    [InlineData("0:> 500:s", "spin 0-1 0..500 None, scratch 1-1 500..1500")]
    [InlineData("0:> 500:. 600:m", "spin 0-1 0..500 None")]
    // Scratches: to the next note that is no beat.
    [InlineData("0:s 200:d 500:m", "beat 1-1 200..200 Release, scratch 0-2 0..500")]
    // Holds: through all continuations up to the next section.
    [InlineData("0:h 200:m 500:. 700:.~2 900:<", "hold 0-3 0..700 Release, spin 4-4 900..1900 None")]
    [InlineData("0:h~2", "hold 0-0 0..100 Release")]
    [InlineData("0:h 150:t", "hold 0-0 0..75 FadeOff")]
    [InlineData("0:h 400:t", "hold 0-0 0..300 FadeOff")]
    public void Notes_are_put_together(string chart, string sections)
    {
        using var host = new TestHost();
        var notes = ChartNotes.Play(chart);

        // Sections are listed by kind and not by time, so a hold at 500 ms stands before the spin
        // at 0 that it ends.
        var found = new List<string>();
        found.AddRange(notes.DrumNotes.Sections.Select(s => $"beat {Span(s)} {s.endType}"));
        found.AddRange(notes.FreestyleSections.Sections.Select(s => $"hold {Span(s)} {s.endType}"));
        found.AddRange(notes.SpinnerSections.Sections.Select(s => $"spin {Span(s)} {s.EndingType}"));
        found.AddRange(notes.ScratchSections.Sections.Select(s => $"scratch {Span(s)}"));
        Assert.Equal(sections, string.Join(", ", found));
    }

    [Fact]
    public void What_nothing_ends_lasts_as_long_as_asked()
    {
        using var host = new TestHost();
        // The second argument of Play is the length in ticks for a spin or scratch without an end,
        // 250 ms here.
        Assert.Equal(25000, ChartNotes.Play("0:<", 25000).SpinnerSections[0].TickRange.max.value);
        Assert.Equal(25000, ChartNotes.Play("0:s", 25000).ScratchSections[0].TickRange.max.value);
    }

    /// <summary>
    /// The limits are strict: a beat of 10 ms is too short and one of 10.01 is not, while two taps
    /// overlap at 0.5 ms but not at 1 ms. Two matches of one colour at the same time may be one
    /// column apart but not four; in different colours four is allowed.
    /// </summary>
    [Theory]
    [InlineData("0:d 10:e", "0: DrumStart at 0 is too short")]
    [InlineData("0:d 10.01:e", "")]
    [InlineData("0:e", "0: DrumEnd at 0 has no start")]
    [InlineData("0:d 500:d 600:e 700:e", "3: DrumEnd at 0.7 has no start")]
    [InlineData("0:h 500:<", "0: Blue HoldStart (0) at 0.0 has no end time")]
    [InlineData("0:> 500:. 505:t", "0: SpinLeftStart at 0 ends just before a colored note, but not with that note.")]
    [InlineData("0:t 0.5:tr1", "Overlapping Note 0: Blue Tap (0) at 0.0\nWith 1: Red Tap (1) at 0.0")]
    [InlineData("0:t 1:t", "")]
    [InlineData("0:m 0:m1", "")]
    [InlineData("0:m 0:m4", "Overlapping Note 0: Blue Match (0) at 0.0\nWith 1: Blue Match (4) at 0.0")]
    [InlineData("0:m 0:mr4", "")]
    [InlineData("0:m 0:d", "")]
    [InlineData("0:d 0:d", "Overlapping Note 0: DrumStart at 0\nWith 1: DrumStart at 0")]
    [InlineData("0:t 0:s", "")]
    public void Faults_of_a_chart_are_told(string chart, string faults)
    {
        using var host = new TestHost();
        var notes = ChartNotes.Play(chart);
        // Each index in invalidNotes has its list of faults in invalidNoteInfos, which is what the
        // "!" relies on.
        var told = notes.invalidNotes.SelectMany(i => notes.invalidNoteInfos[i]!.Select(f => f.GetDescription(i, notes)));
        Assert.Equal(faults, string.Join("; ", told));
    }

    [Theory]
    [InlineData(0f, 0f, 0f, 0f, 0f)]
    [InlineData(0.5f, 0.5f, 0.19f, 0.81f, 0.5f)]
    [InlineData(1f, 1f, 1f, 1f, 1f)]
    public void A_path_eases_from_point_to_point(float at, float cos, float circle, float inverted, float straight)
    {
        using var host = new TestHost();
        float[] expected = [cos, circle, inverted, straight];
        for (var curve = 0; curve < expected.Length; curve++)
        {
            // Curves 1 to 4 are tried on a path from column 0 to column 4, so the expected share
            // is multiplied by 4: halfway, curve 2 stands at 0.19 * 4 = 0.76. Curve 5, which
            // fills, has a test of its own.
            var hold = ChartNotes.Play($"1000:h0~{curve + 1} 2000:.4").FreestyleSections[0];
            var point = hold.GetMinMaxColumnForTick(new TrackTick(100000 + (long)(100000 * at)), false);
            Assert.Equal(expected[curve] * 4, point.center, 0.005);
            Assert.Equal(2f, point.size);
        }
    }

    [Fact]
    public void A_filled_path_covers_the_way_just_before_its_next_point()
    {
        using var host = new TestHost();
        var hold = ChartNotes.Play("0:h0~5 1000:.3").FreestyleSections[0];

        // The way across takes up the last 100 ms, from tick 90000 to 100000; until then the path
        // stays at column 0.
        Assert.Equal([1, 90000, 100000], hold.segments.GetIndexRange().ToArray(i => (int)hold.segments[i].tick.value));
        var before = hold.GetMinMaxColumnForTick(new TrackTick(50000), false);
        var filled = hold.GetMinMaxColumnForTick(new TrackTick(95000), false);
        var straightened = hold.GetMinMaxColumnForTick(new TrackTick(95000), true);
        Assert.Equal((0f, 2f), (before.center, before.size));
        // Two columns wide at 0 and at 3, the path covers -1 to 4: a centre of 1.5 and a size of
        // 5. Straightened, it keeps its size of 2 and is halfway between 0 and 3 at 950 ms.
        Assert.Equal((1.5f, 5f), (filled.center, filled.size));
        Assert.Equal((1.5f, 2f), (straightened.center, straightened.size));
    }

    [Fact]
    public void Looking_for_a_section_finds_the_last_one_that_started()
    {
        using var host = new TestHost();
        var notes = ChartNotes.Play("100:d 200:e 500:d 600:e 700:m");

        Assert.Null(notes.GetSectionForTick<DrumNote>(new TrackTick(9999)));
        // At 300 ms the first beat is over but still the last that started; only the search for a
        // containing section checks the end. That search counts the end itself, as 600 ms shows,
        // unlike GetDrumContainingTick.
        Assert.Equal(0, notes.GetSectionForTick<DrumNote>(new TrackTick(30000))?.SectionIndex);
        Assert.Null(notes.GetSectionContainingTick<DrumNote>(new TrackTick(30000)));
        Assert.Equal(1, notes.GetSectionContainingTick<DrumNote>(new TrackTick(60000))?.SectionIndex);
        Assert.Equal(1, notes.GetSectionForNote<DrumNote>(4)?.SectionIndex);
        Assert.Null(notes.DrumNotes.GetSectionContainingNote(4));
        // Note 3 ends a beat; an exact match is made only with the note that starts one.
        Assert.Null(notes.DrumNotes.GetSectionForExactNote(3));
        Assert.Null(notes.DrumNotes.GetSectionForNote(-1));
        // An index past the two sections does not throw but gives a section with index 0.
        Assert.Equal(0, notes.DrumNotes[7].SectionIndex);
    }

    /// <summary>
    /// Leniency is in ticks, so 3000 is 30 ms and a spin of 2000 ms is followed to 1970. One of 50
    /// ms is too short for that and is followed to its end.
    /// </summary>
    [Theory]
    [InlineData(50, 0, 0, 50)]
    [InlineData(2000, 3000, 0, 1970)]
    [InlineData(50, 3000, 0, 50)]
    public void A_spin_is_followed_almost_to_its_end(int ms, int leniency, int beforeSpin, int trackedMs)
    {
        using var host = new TestHost();
        var tuning = ChartNotes.UseTuning();
        tuning.spins.endTimeLeniencyTicks = leniency;
        tuning.spins.endTimeLeniencyBeforeSubsequentSpinTicks = beforeSpin;
        var notes = new PlayableNoteData(ChartNotes.Parse($"0:< {ms}:m"), false, false);
        Assert.Equal(trackedMs, notes.SpinnerSections[0].EndTrackingTick.ToMilliseconds());
    }

    private static string Span<T>(T section) where T : INoteSection =>
        $"{section.FirstNoteIndex}-{section.LastNoteIndex} " +
        $"{section.TickRange.min.ToMilliseconds()}..{section.TickRange.max.ToMilliseconds()}";
}
