/*
 * Checks edits to the notes, clip sections and cue points of a playable track, and that they reach
 * the chart or clip it was built from. xUnit makes a new instance for each test, so each starts
 * from the fresh chart and track of the constructor. Changes count only between BeginEditing and
 * EndEditing, which Edit wraps around an action; the tests then compare _chart or the selection
 * with what is expected. Note strings give times in milliseconds, while ticks run at 100000 a
 * second, so 1200 is tick 120000.
 */
namespace Zelk.Tests.Chart;

public sealed class TrackEditingTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly TrackData _chart;
    private readonly PlayableTrackData _track;

    public TrackEditingTests()
    {
        ChartNotes.UseTuning();
        // At 120 beats a minute a bar lasts 2 s, so eight bars end at 16 s and the note at 17 s
        // lies past the audio.
        _chart = TestSongs.Chart("1000:m 2000:d 17000:t", TestSongs.Clip(), endBar: 8);
        _track = TestSongs.Build(_chart);
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Notes_outside_of_the_audio_survive_an_edit()
    {
        Edit(() => _track.SetNote(ChartNotes.Parse("1500:m")[0], 0));
        Assert.Equal(ChartNotes.Parse("1500:m 2000:d 17000:t"), _chart.Notes);
    }

    [Fact]
    public void A_part_of_a_chart_never_replaces_the_whole()
    {
        // This track covers only bar 1, from 2 to 4 s. Were its notes written back as the whole
        // chart, those at 1 s and 17 s would be lost.
        var track = TestSongs.Build(default, (_chart, new TrackDataSegment { startingBar = 1, endBar = 2 }));
        track.BeginEditing(0);
        track.EndEditing(0);
        Assert.Equal(3, _chart.NoteCount);
    }

    /// <summary>
    /// A note replaces one of its own kind at nearly the same time: t at 1005 ousts m at 1000, but
    /// t and d share 2000. Indices refer to the notes before the edit, and one named twice is
    /// removed once.
    /// </summary>
    [Theory]
    [InlineData("2000:d", "", "1000:m 2000:d 17000:t")]
    [InlineData("2000:t", "", "1000:m 2000:t 2000:d 17000:t")]
    [InlineData("1005:t", "2 2", "1005:t 2000:d")]
    [InlineData("", "0", "2000:d 17000:t")]
    public void A_new_note_takes_the_place_of_its_kind(string add, string remove, string result)
    {
        Edit(() => _track.AddAndRemoveNotes(ChartNotes.Parse(add), [.. remove.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)]));
        var expected = ChartNotes.Parse(result);
        // Notes at the same time have an order of their own, so the expected ones are sorted by
        // the same comparison as the chart's.
        expected.StableSort(Note.CompareNotes);
        Assert.Equal(expected, _chart.Notes);
    }

    [Fact]
    public void One_edit_can_take_several_steps()
    {
        Edit(() =>
        {
            // Each step works on the result of the one before: the first leaves only 17000:t,
            // which 17000:m then replaces, as 18000:m does with the 18000:t just added.
            _track.AddAndRemoveNotes(null, [0, 1]);
            _track.AddAndRemoveNotes(ChartNotes.Parse("17000:m 18000:t"), null);
            _track.AddAndRemoveNotes(ChartNotes.Parse("18000:m"), null);
        });
        Assert.Equal(ChartNotes.Parse("17000:m 18000:m"), _chart.Notes);
    }

    [Fact]
    public void Notes_with_faults_are_marked_until_they_are_mended()
    {
        var notes = new PlayableNoteData(ChartNotes.Parse("0:t 0:t1 500:e"), false, true);
        NoteSelectionContext.PrintInvalidNotes(notes, _chart);
        Assert.Equal([2, 0], NoteSelectionContext.InvalidNoteContexts.Select(context => context.noteIndex));
        Assert.Equal("2: DrumEnd at 0.5 has no start", NoteSelectionContext.InvalidNoteContexts[0].issue);

        notes.SetData(ChartNotes.Parse("0:t 500:e"), false, true);
        NoteSelectionContext.PrintInvalidNotes(notes, _chart);
        // Printing again brings the marks up to date. The fault at index 0 went with the second
        // note at time 0, while the end note, now at index 1, still lacks a start. Only contexts
        // with a text count as faults here.
        Assert.Equal(1, Assert.Single(NoteSelectionContext.InvalidNoteContexts, context => context.issue != "").noteIndex);
    }

    [Fact]
    public void Selected_notes_stay_selected_where_they_go()
    {
        _track.NoteIsSelected.SetIndexSelected(2, true);
        // The added note takes index 0 and is selected as well. One note went and one came, so the
        // selected one at 17 s keeps index 2; the next removal shifts it to 1.
        Edit(() => _track.AddAndRemoveNotes(ChartNotes.Parse("500:m"), [0]));
        Assert.Equal([0, 2], Selected());
        Edit(() => _track.AddAndRemoveNotes(null, [0]));
        Assert.Equal([1], Selected());
    }

    [Fact]
    public void Without_an_open_edit_nothing_changes()
    {
        _track.SetNote(default, 0);
        _track.AddAndRemoveNotes(ChartNotes.Parse("500:m"), null);
        _track.InsertClipSection(4);
        Assert.Equal(ChartNotes.Parse("1000:m 2000:d 17000:t"), _track.NoteData.notes);
        Assert.Single(_chart.clipData);
    }

    [Fact]
    public void A_repeated_bar_moves_everything_after_it()
    {
        // The bar that is repeated is 2 s long: the note at 1 s stays, and those at 2 and 17 s
        // move on by 2 s. The one clip section becomes three.
        Edit(() => _track.InsertClipSection(1.9));
        Assert.Equal(ChartNotes.Parse("1000:m 4000:d 19000:t"), _chart.Notes);
        Assert.Equal(3, _chart.clipData.Length);
    }

    [Fact]
    public void Audio_under_a_note_cannot_be_cut_off()
    {
        // Cutting the first bar would take the audio from under the note at 1 s, so it is refused.
        // The last two bars hold no note and may go; the note past the end moves 4 s with it, from
        // 17 to 13 s.
        Edit(() => _track.ModifyClipSectionBarRange(0, 1, 0));
        Assert.Equal(0, _chart.clipData[0].startBar);
        Edit(() => _track.ModifyClipSectionBarRange(0, 0, -2));
        Assert.Equal(6, _chart.clipData[0].endBar);
        Assert.Equal(ChartNotes.Parse("1000:m 2000:d 13000:t"), _chart.Notes);
    }

    [Fact]
    public void Edits_can_be_undone_and_done_again()
    {
        var original = _chart.Notes.ToList();
        _track.NoteIsSelected.SetIndexSelected(0, true);
        Edit(() => _track.SetNote(ChartNotes.Parse("1100:m")[0], 0));
        // A pause of 0.3 lets the next edit join the same undo step, while 0.6 starts a new one.
        _host.Step(1, 0.3);
        Edit(() => _track.SetNote(ChartNotes.Parse("1200:m")[0], 0));
        _host.Step(1, 0.6);
        _track.NoteIsSelected.Clear();
        _track.NoteIsSelected.SetIndexSelected(1, true);
        Edit(() => _track.SetNote(ChartNotes.Parse("1300:m")[0], 0));

        // The first two edits followed each other fast and are one step.
        UndoRedoStack.PerformUndo();
        Assert.Equal(120000, _chart.GetNote(0).tick.value);
        UndoRedoStack.PerformUndo();
        Assert.Equal(original, _chart.Notes);
        // Both steps are already undone, so this call finds none left. It must not upset the
        // count, as two redos have to lead back to 1300.
        UndoRedoStack.PerformUndo();

        var shownTime = -1.0;
        PlayableTrackData.OnUndoRedoPerformed += time => shownTime = time;
        // Undoing changes the chart at once, but selection and shown time follow only here. The
        // time is the 7 that Edit passed, and a second call has nothing left to report.
        _track.ProcessRedoUndo();
        Assert.Equal([0], Selected());
        Assert.Equal(7, shownTime);
        shownTime = -1;
        _track.ProcessRedoUndo();
        Assert.Equal(-1, shownTime);

        UndoRedoStack.PerformRedo();
        UndoRedoStack.PerformRedo();
        Assert.Equal(130000, _chart.GetNote(0).tick.value);
        Assert.True(_track.HasUnsavedChanges());
    }

    [Fact]
    public void The_nearest_place_is_chosen()
    {
        var clip = TestSongs.Clip();
        clip.cuePoints = [new CuePoint("a", 10), new CuePoint("b", 20)];
        var track = TestSongs.Build(TestSongs.Chart("0:m", clip));
        // The halfway point between 10 and 20 is 15, so 14.9 picks the first and 15.1 the second;
        // 30 lies past both and picks the last.
        Assert.Equal([0, 1, 1], new[] { 14.9f, 15.1f, 30f }.Select(time =>
        {
            track.SelectClipCuePointClosestToTime(time);
            return track.CurrentClipCuePointIndex;
        }));
        track.BeginEditing(0);
        // The cue point at 20 was current until now. Were the new one not chosen on being added,
        // the removal would take 20 instead.
        track.AddCuePointToTrack(15);
        track.RemoveCurrentCuePointFromClip();
        // A new one is chosen at once.
        track.AddCuePointToClip(5);
        track.RemoveCurrentCuePointFromClip();
        track.EndEditing(0);
        Assert.Equal([10, 20], clip.cuePoints.Select(point => point.time));
    }

    private void Edit(Action change)
    {
        _track.BeginEditing(7);
        change();
        _track.EndEditing(7);
    }

    private List<int> Selected()
    {
        var all = new List<int>();
        foreach (var i in _track.NoteIsSelected) all.Add(i);
        return all;
    }
}
