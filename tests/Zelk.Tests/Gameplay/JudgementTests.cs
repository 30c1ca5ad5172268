/*
 * Runs short written plays through ScriptedPlay and compares the grades. Notes and script are
 * entries of milliseconds and a kind or an action, parted by spaces; the result has one grade for
 * each note, in the order of the notes. The tables go through Check, while the frame rate test
 * builds its own notes and plays them at three rates.
 */
namespace Zelk.Tests.Gameplay;

/// <summary>Each row is a play: the notes, what the player does, and the grade of each note.</summary>
public class JudgementTests
{
    /// <summary>
    /// A tap 20 ms off is still PerfectPlus, and one 110 ms off on either side fails. A tap in the
    /// wrong colour does not use up the note: in the row that is put right, the one at 980 is
    /// passed over and the one at 1020 counts.
    /// </summary>
    [Theory]
    [InlineData("1000:t", "1000:tap", "PerfectPlus")]
    [InlineData("1000:t", "960:tap", "EarlyGreat")]
    [InlineData("1000:t", "1060:tap", "Good")]
    [InlineData("1000:t", "890:tap", "Failed")]
    [InlineData("1000:t", "1110:tap", "Failed")]
    [InlineData("1000:t", "", "Failed")]
    [InlineData("1000:t", "1000:beat", "Failed")]
    [InlineData("1000:t", "900:turn15 1000:tap", "Failed")] // the wrong colour
    [InlineData("1000:t", "900:turn15 980:tap 1000:turn-15 1020:tap", "PerfectPlus")] // and put right in time
    [InlineData("1000:t 1500:tr", "1000:tap 1300:turn15 1500:tap", "PerfectPlus PerfectPlus")]
    [InlineData("1000:t 1030:t", "1010:tap", "PerfectPlus Failed")] // one tap hits one note
    [InlineData("1000:t 1030:t", "1010:tap 1030:tap", "PerfectPlus PerfectPlus")]
    public void Taps(string notes, string script, string grades) => Check(notes, script, grades);

    /// <summary>
    /// These notes need no stroke, only the right colour around their time, and the grade is just
    /// Valid or Failed. Being back 80 ms late is enough, 200 ms is not. Two turns of 15 the same
    /// way lead back to the first colour, and a turn of 5 does not leave it.
    /// </summary>
    [Theory]
    [InlineData("1000:m", "", "Valid")]
    [InlineData("1000:m", "800:turn15", "Failed")]
    [InlineData("1000:m", "800:turn15 1080:turn-15", "Valid")] // a little late
    [InlineData("1000:m", "800:turn15 1200:turn-15", "Failed")]
    [InlineData("1000:m", "980:turn15", "Valid")] // was there, and left a little early
    [InlineData("1000:m 1300:mr 1600:m", "1100:turn15 1400:turn15", "Valid Valid Valid")]
    [InlineData("1000:m 1000:t", "1000:tap 980:turn5", "Valid PerfectPlus")]
    public void Matches(string notes, string script, string grades) => Check(notes, script, grades);

    /// <summary>
    /// The end note is graded by when the beat is let go, apart from its start: a start missed by
    /// 300 ms fails, yet the end can still be PerfectPlus. Letting go far too early fails only if
    /// it is not grabbed again before the end.
    /// </summary>
    [Theory]
    [InlineData("1000:d", "1000:beat", "PerfectPlus")]
    [InlineData("1000:d", "930:beat", "EarlyGood")]
    [InlineData("1000:d", "1000:tap", "Failed")]
    [InlineData("1000:d 2000:e", "1000:beat+ 2000:beat-", "PerfectPlus PerfectPlus")]
    [InlineData("1000:d 2000:e", "1000:beat+ 1960:beat-", "PerfectPlus EarlyPerfect")]
    [InlineData("1000:d 2000:e", "1000:beat+ 2090:beat-", "PerfectPlus Okay")]
    [InlineData("1000:d 2000:e", "1000:beat+", "PerfectPlus Failed")] // never let go
    [InlineData("1000:d 2000:e", "1000:beat+ 1500:beat-", "PerfectPlus Failed")]
    [InlineData(
        "1000:d 2000:e", "1000:beat+ 1400:beat- 1600:beat+ 2000:beat-", "PerfectPlus PerfectPlus")] // grabbed again
    [InlineData("1000:d 2000:e", "1300:beat+ 2000:beat-", "Failed PerfectPlus")]
    [InlineData("1000:d 2000:e~2", "1000:beat+ 1900:beat-", "PerfectPlus Valid")] // just runs out
    public void Beats(string notes, string script, string grades) => Check(notes, script, grades);

    /// <summary>
    /// The plain end stays Pending whenever the player lets go; only with ~2 is the release graded.
    /// In Beats it is the other way round: there the plain end is graded and ~2 makes it Valid.
    /// </summary>
    [Theory]
    [InlineData("1000:h 2000:.", "1000:hold 1900:let", "PerfectPlus Pending")]
    [InlineData("1000:h 2000:.", "1060:hold 2100:let", "Good Pending")]
    [InlineData(
        "1000:h 2000:.", "900:turn15 1000:hold 2000:let", "Failed Pending")] // the wrong colour: grabbed, but late
    [InlineData("1000:h 2000:.", "", "Failed Pending")]
    [InlineData("1000:h 2000:.~2", "1000:hold 2000:let", "PerfectPlus PerfectPlus")]
    [InlineData("1000:h 2000:.~2", "1000:hold 1960:let", "PerfectPlus EarlyPerfect")]
    [InlineData("1000:h 2000:.~2", "1000:hold 1500:let", "PerfectPlus Failed")]
    [InlineData("1000:h 2000:.~2", "1000:hold 1400:let 1600:hold 2000:let", "PerfectPlus PerfectPlus")]
    [InlineData("1000:h 2000:.~2", "1000:hold", "PerfectPlus Failed")]
    public void Holds(string notes, string script, string grades) => Check(notes, script, grades);

    /// <summary>
    /// The flick must go the way of the note. One 130 ms early still counts, 200 ms early or late
    /// does not. The tap at the end shows that a failed spin does not spoil the next note.
    /// </summary>
    [Theory]
    [InlineData("1000:> 2000:t", "1000:flick+ 2000:tap", "Valid PerfectPlus")]
    [InlineData("1000:> 2000:t", "870:flick+ 2000:tap", "Valid PerfectPlus")]
    [InlineData("1000:> 2000:t", "800:flick+ 2000:tap", "Failed PerfectPlus")]
    [InlineData("1000:> 2000:t", "1000:flick- 2000:tap", "Failed PerfectPlus")]
    [InlineData("1000:< 2000:t", "1000:flick- 2000:tap", "Valid PerfectPlus")]
    [InlineData("1000:> 2000:t", "1200:flick+ 2000:tap", "Failed PerfectPlus")]
    [InlineData("1000:> 1500:< 2000:t", "1000:flick+ 1500:flick- 2000:tap", "Valid Valid PerfectPlus")]
    public void Spins(string notes, string script, string grades) => Check(notes, script, grades);

    [Fact]
    public void Grades_do_not_depend_on_the_frame_rate()
    {
        // Every tap lies on a frame that all of them have.
        const double SharedFrame = 1000 / 30.0;
        // Taps come every 12 shared frames, which is 400 ms. The rates of 60 and 240 are multiples
        // of 30, so they have these frames too.
        var taps = Enumerable.Range(1, 30).Select(static i => i * 12 * SharedFrame).ToList();
        // Shifts each note by -90 to 89 ms from its tap: the first lies at 310 for a tap at 400,
        // the second at 747 for one at 800. That is far less than the gap between taps, so the
        // notes stay in order.
        var notes = Join(
            taps.Select(static (time, i) => $"{time + (i * 37 % 180) - 90:0.00}:{(i % 3 == 0 ? "d" : "t")}"));
        var script = Join(taps.Select(static (time, i) => $"{time:0.00}:{(i % 3 == 0 ? "beat" : "tap")}"));
        var grades = new[] { 30, 60, 240 }.Select(rate =>
        {
            using var play = new ScriptedPlay(notes, rate);
            return play.Do(script).ToEnd().Grades;
        }).ToList();
        Assert.Equal(grades[0], grades[1]);
        Assert.Equal(grades[0], grades[2]);
        // Equal grades would prove little if all were failures or all perfect, so these two make
        // sure that the notes are hit and that the shifts reach a poor grade.
        Assert.DoesNotContain("Failed", grades[0]);
        Assert.Contains("EarlyOkay", grades[0]);

        static string Join(IEnumerable<string> entries) => string.Join(' ', entries);
    }

    private static void Check(string notes, string script, string grades)
    {
        // Each row gets its own play, run to the end so that notes nobody struck are graded as
        // well.
        using var play = new ScriptedPlay(notes);
        Assert.Equal(grades, play.Do(script).ToEnd().Grades);
    }
}
