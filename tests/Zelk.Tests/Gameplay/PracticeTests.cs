namespace Zelk.Tests.Gameplay;

public class PracticeTests
{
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
            Assert.Equal(sections[i - 1].TickRange.max, sections[i].TickRange.min);
            Assert.Equal(sections[i - 1].LastNoteIndex + 1, sections[i].FirstNoteIndex);
        }
        Assert.Equal(
            play.Play.MaxPossibleScoreState.TotalBaseScore, sections.Sum(static section => section.TotalBaseScore));
        Assert.Equal(-1, sections.GetSectionForIndexTick(new TrackTick(-1)));
        Assert.Equal(1, sections.GetSectionForIndexTick(sections[1].TickRange.min));
    }

    [Fact]
    public void A_loop_plays_its_part_again_with_all_notes_new()
    {
        using var play = Start();
        var part = play.Play.PracticeModeScoringSections[1];
        play.Play.practiceScoreSectionsLoop = new IntRange(1, 2);
        play.Play.ResetWithPracticeRange(part.TickRange);
        Assert.Equal(part.TickRange.min.ToSeconds() - 2, play.Play.GetMusicTime(), 1e-5);

        var note = part.FirstNoteIndex;
        play.Until(part.TickRange.max.ToSeconds() * 1000 + 1900);
        Assert.True(play.Score.noteStates[note].IsDoneWith);
        Assert.False(play.Play.ShouldRenderNote(note - 1));
        Assert.False(play.Play.ShouldRenderNote(part.LastNoteIndex + 1));
        for (var i = 0; i < 20; i++) play.Step();
        Assert.True(play.Time < part.TickRange.min.ToSeconds());
        Assert.Equal(NoteClearType.Pending, play.Score.noteStates[note].clearType);
        Assert.Equal(PlayStateStatus.Playing, play.Play.playStateStatus);
    }

    [Fact]
    public void Each_part_has_a_score_of_its_own()
    {
        using var play = Start();
        var sections = play.Play.PracticeModeScoringSections;
        play.Do("1000:tap 6000:tap 8000:tap").Until(sections[1].TickRange.max.ToSeconds() * 1000 + 200);
        var first = play.Play.GetCurrentTotalsForPracticeSection(0);
        var second = play.Play.GetCurrentTotalsForPracticeSection(1);
        Assert.True(first.current < first.maximum);
        Assert.Equal(first.current, first.best);
        Assert.Equal((second.maximum, second.maximum), (second.current, second.best));
    }

    [Fact]
    public void Jumps_lead_to_the_next_part_and_back()
    {
        using var play = Start();
        var sections = play.Play.PracticeModeScoringSections;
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
        using var play = new ScriptedPlay(Notes, setup: new SetupParameters { playType = PlayType.Practice });
        var sections = play.Play.PracticeModeScoringSections;
        Assert.Equal(play.Play.TrackData!.GameplayEndTick, sections[^1].TickRange.max);
        Assert.Equal(8, sections.Sum(static section => section.LastNoteIndex - section.FirstNoteIndex + 1));
    }

    private static ScriptedPlay Start()
    {
        var play = new ScriptedPlay(Notes, setup: new SetupParameters { playType = PlayType.Practice });
        play.Play.TrackData!.EditorTrackCuePoints.AddRange(
            [new("Intro", 0), new("Verse", 5.1), new("Chorus", 10), new("End", 15)]);
        return play;
    }
}
