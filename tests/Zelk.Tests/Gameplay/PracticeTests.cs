/*
 * Checks how practice mode cuts a chart into parts, loops them, jumps between them and scores each
 * by itself. Most tests call Start, which begins a practice play and then adds cue points, so the
 * parts are read only after that. To loop, a test first names the parts with LoopPracticeSections
 * and then moves the play there with ResetWithPracticeRange. Totals are read by part index, as
 * current, best and maximum.
 */
namespace Zelk.Tests.Gameplay;

public class PracticeTests
{
    /// <summary>
    /// Eight taps with indices 0 to 7, two to each of the four parts that the cue points in Start
    /// make.
    /// </summary>
    private const string Notes = "1000:t 3000:t 6000:t 8000:t 11000:t 13000:t 16000:t 18000:t";

    [Fact]
    public void Parts_follow_one_another_and_hold_all_notes()
    {
        using var play = Start();
        var sections = play.Play.PracticeModeScoringSections;
        Assert.True(sections.Count > 1);
        Assert.Equal(
            (TrackTick.Zero, play.Play.TrackData!.GameplayEndTick),
            (sections[0].TickRange.min, sections[^1].TickRange.max));
        Assert.Equal((0, 7), (sections[0].FirstNoteIndex, sections[^1].LastNoteIndex));
        for (var i = 1; i < sections.Count; i++)
        {
            // Neighbours share a tick but no note: the end of one part is the start of the next,
            // and the note indices run on without a gap.
            Assert.Equal(sections[i - 1].TickRange.max, sections[i].TickRange.min);
            Assert.Equal(sections[i - 1].LastNoteIndex + 1, sections[i].FirstNoteIndex);
        }
        Assert.Equal(
            play.Play.MaxPossibleScoreState.TotalBaseScore, sections.Sum(static section => section.TotalBaseScore));
        // A tick before the first part belongs to none and gives -1. A tick on a border belongs to
        // the part that starts there.
        Assert.Equal(-1, sections.GetSectionForIndexTick(new TrackTick(-1)));
        Assert.Equal(1, sections.GetSectionForIndexTick(sections[1].TickRange.min));
    }

    [Fact]
    public void A_loop_plays_its_part_again_with_all_notes_new()
    {
        using var play = Start();
        var part = play.Play.PracticeModeScoringSections[1];
        // The upper end is exclusive, so (1, 2) loops part 1 alone.
        play.Play.LoopPracticeSections(new IntRange(1, 2));
        play.Play.ResetWithPracticeRange(part.TickRange);
        // The music starts two seconds ahead of the part, to give the player a lead-in.
        Assert.Equal(part.TickRange.min.ToSeconds() - 2, play.Play.GetMusicTime(), 1e-5);

        var note = part.FirstNoteIndex;
        // The loop turns back about two seconds after the end of the part, so this stops 100 ms
        // short of it. Nobody taps, so the part's first note is done with by being missed.
        play.Until(part.TickRange.max.ToSeconds() * 1000 + 1900);
        Assert.True(play.Score.noteStates[note].IsDoneWith);
        Assert.False(play.Play.ShouldRenderNote(note - 1));
        Assert.False(play.Play.ShouldRenderNote(part.LastNoteIndex + 1));
        // 20 frames of 10 ms cross the turning point. They are counted because the jump sets Time
        // back, and an Until aimed beyond it might never get there.
        for (var i = 0; i < 20; i++) play.Step();
        Assert.True(play.Time < part.TickRange.min.ToSeconds());
        Assert.Equal(NoteClearType.Pending, play.Score.noteStates[note].clearType);
        Assert.Equal(PlayStateStatus.Playing, play.Play.playStateStatus);
    }

    [Fact]
    public void A_loop_keeps_all_its_parts_after_jumps()
    {
        using var play = Start();
        var parts = play.Play.PracticeModeScoringSections;
        // Parts 0, 1 and 2. The range given to the reset below has to span the same three.
        play.Play.LoopPracticeSections(new IntRange(0, 3));
        play.Play.ResetWithPracticeRange(new TrackTickRange(parts[0].TickRange.min, parts[2].TickRange.max));
        for (var part = 1; part < 3; part++)
        {
            play.Play.ResetChangeCurrentScoreSection(1);
            // A jump narrows what is drawn to begin at the part it leads to.
            Assert.Equal(parts[part].TickRange.min, play.Play.dontDrawNotesBeforeTick);
        }
        // 2.1 s after the last looped part is just past the turning point. The time is set
        // directly, without a Step, so the loop's logic has to be called by hand.
        play.Play.SetMusicPlaybackTime(parts[2].TickRange.max.ToSeconds() + 2.1);
        play.Play.UpdatePracticeModeLogic();
        // The whole loop is back, not just the part that was jumped to last, and its lead-in
        // starts at -2 s.
        Assert.Equal((parts[0].TickRange.min, parts[2].TickRange.max), (play.Play.dontDrawNotesBeforeTick, play.Play.dontDrawNotesBeyondTick));
        Assert.Equal(-2, play.Play.GetMusicTime(), 1e-5);
    }

    [Fact]
    public void Each_part_has_a_score_of_its_own()
    {
        using var play = Start();
        var sections = play.Play.PracticeModeScoringSections;
        // The note at 3000 is missed, so the first part stays below its maximum, while the second
        // has both of its taps.
        play.Do("1000:tap 6000:tap 8000:tap").Until(sections[1].TickRange.max.ToSeconds() * 1000 + 200);
        var first = play.Play.GetCurrentTotalsForPracticeSection(0);
        var second = play.Play.GetCurrentTotalsForPracticeSection(1);
        Assert.True(first.current < first.maximum);
        Assert.Equal(first.current, first.best);
        Assert.Equal((second.maximum, second.maximum), (second.current, second.best));
    }

    [Fact]
    public void A_part_has_the_tap_on_which_a_spin_before_it_ends()
    {
        // The tap at 10000 ends the spin and also stands on the first tick of part 2.
        using var play = Start("1000:t 8000:> 10000:t 12000:t 18000:t");
        var part = play.Play.PracticeModeScoringSections[2];
        play.Play.LoopPracticeSections(new IntRange(2, 3));
        play.Play.ResetWithPracticeRange(part.TickRange);
        Assert.Equal((false, true), (play.Play.ShouldRenderNote(part.FirstNoteIndex - 1), play.Play.ShouldRenderNote(part.FirstNoteIndex)));
        play.Do("10000:tap 12000:tap").Until(14_000);
        var (current, _, maximum) = play.Play.GetCurrentTotalsForPracticeSection(2);
        // The two taps alone fill the maximum. The spin, which began in the part before, adds
        // nothing to either side.
        Assert.Equal((maximum, 2), (current, play.Play.Combo));
    }

    /// <summary>The part begins at 10 s, in the middle of something that is held, and something else is held as well.</summary>
    [Theory]
    [InlineData("8000:t 9000:d 10500:h 11000:e~1 11500:.~1 12000:t", "10500:hold 11500:let 12000:tap")]
    [InlineData("8000:t 9000:h 10200:d 10800:e~1 11500:.~1 12000:t", "10200:beat+ 10800:beat- 12000:tap")]
    [InlineData("8000:t 9000:d 11000:e~1 12000:t", "12000:tap")]
    [InlineData("8000:t 9000:h 11000:.~1 12000:t", "12000:tap")]
    [InlineData("8000:t 9000:> 11000:t 12000:t", "11000:tap 12000:tap")]
    [InlineData("8000:t 9000:s 11000:t 12000:t", "11000:tap 12000:tap")]
    public void What_is_held_across_the_start_of_a_part_is_none_of_it(string notes, string hands)
    {
        // The added note keeps the chart going beyond the part, which ends at 15 s.
        using var play = Start(notes + " 18000:t");
        var part = play.Play.PracticeModeScoringSections[2];
        play.Play.LoopPracticeSections(new IntRange(2, 3));
        play.Play.ResetWithPracticeRange(part.TickRange);
        play.Do(hands).Until(14_000);
        var (current, best, maximum) = play.Play.GetCurrentTotalsForPracticeSection(2);
        // The maximum must leave out whatever began before 10 s. In the third row the beat held
        // from 9000 to 11000 is never touched, and the tap at 12000 is still the full score.
        Assert.Equal((maximum, maximum), (current, best));
    }

    /// <summary>The part begins at 10 s, while the beat is held, and is played on from the one before it.</summary>
    [Theory]
    [InlineData("9000:beat+ 11000:beat- 12000:tap", true)]
    [InlineData("9000:beat+ 11000:beat-", false)]
    [InlineData("12000:tap", true)]
    public void The_end_of_a_beat_from_the_part_before_counts_for_nothing(string hands, bool isFull)
    {
        // There is no loop or reset here, so the play runs from the beginning and the beat can
        // really be held across the border.
        using var play = Start("8000:t 9000:d 11000:e~1 12000:t 18000:t");
        play.Do(hands).Until(14_000);
        var (current, best, maximum) = play.Play.GetCurrentTotalsForPracticeSection(2);
        // Both sides must equal current. Letting go at 11000 without the tap at 12000 gives 0, and
        // the tap without the beat gives everything.
        Assert.Equal((best, isFull ? maximum : 0), (current, current));
    }

    [Fact]
    public void Jumps_lead_to_the_next_part_and_back()
    {
        using var play = Start();
        var sections = play.Play.PracticeModeScoringSections;
        // From 1.5 s inside part 1, the first jump back only restarts that part; the second, made
        // from its start, reaches part 0.
        play.Until(sections[1].TickRange.min.ToSeconds() * 1000 + 1500);
        play.Play.ResetChangeCurrentScoreSection(-1);
        Assert.Equal(sections[1].TickRange.min, play.Play.dontDrawNotesBeforeTick);
        play.Play.ResetChangeCurrentScoreSection(-1);
        Assert.Equal(sections[0].TickRange.min, play.Play.dontDrawNotesBeforeTick);
        play.Play.ResetChangeCurrentScoreSection(1);
        Assert.Equal(sections[1].TickRange.min, play.Play.dontDrawNotesBeforeTick);
    }

    [Fact]
    public void A_chart_without_cue_points_has_parts_too()
    {
        // Built without Start, so that no cue points are added.
        using var play = new ScriptedPlay(Notes, setup: new SetupParameters { playType = PlayType.Practice });
        var sections = play.Play.PracticeModeScoringSections;
        Assert.Equal(play.Play.TrackData!.GameplayEndTick, sections[^1].TickRange.max);
        // The last index is inclusive, hence the + 1. A sum of 8 means that no note is lost or
        // counted twice.
        Assert.Equal(8, sections.Sum(static section => section.LastNoteIndex - section.FirstNoteIndex + 1));
    }

    /// <summary>
    /// The caller disposes the play. Other notes may be given, but the cue points stay, so part 2
    /// always begins at 10 s.
    /// </summary>
    private static ScriptedPlay Start(string notes = Notes)
    {
        var play = new ScriptedPlay(notes, setup: new SetupParameters { playType = PlayType.Practice });
        play.Play.TrackData!.EditorTrackCuePoints.AddRange(
            [new("Intro", 0), new("Verse", 5.1), new("Chorus", 10), new("End", 15)]);
        return play;
    }
}
