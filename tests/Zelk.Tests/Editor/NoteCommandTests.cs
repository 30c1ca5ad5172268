/*
 * Presses keys in the note editor and compares the notes it then holds with a chart written as
 * text. Many expectations are rows of one table, run in a single editor; separate tests cover
 * saving and undo, several keys within one frame, and notes set while the song runs. SetNotes puts
 * a chart in place, the cursor is moved next, and a selection of the test's own follows, because
 * moving the cursor may change what is selected. Chart texts count in milliseconds, while the
 * editor's time is in seconds.
 */
using Zelk.Tests.Chart;

namespace Zelk.Tests.Editor;

/// <summary>What keys make of notes. The grid has a step each 125 ms.</summary>
public sealed class NoteCommandTests
{
    /// <summary>
    /// Selected holds positions in the note list, and Cursor is in milliseconds. An empty Selected
    /// keeps whatever selection the cursor move leaves; it does not mean that nothing is selected.
    /// Keys are pressed in turn, with modifiers joined by hyphens.
    /// </summary>
    private static readonly (string Before, string Selected, double Cursor, string Keys, string After)[] Cases =
    [
        // Setting notes: beats and all others don't mind each other.
        ("500:tr2 1000:tr2", "", 1000, "Alpha1", "500:tr2 1000:m2"),
        ("1000:m2", "", 1000, "Alpha4", "1000:m2 1000:d"),
        ("1000:m-1", "", 2000, "Shift-Alpha2", "1000:m-1 2000:tr-1"),
        ("1000:d", "", 2000, "Shift-Alpha4", "1000:d 2000:e~2"),
        ("", "", 500, "Alpha5 UpArrow Alpha6 UpArrow Alpha7", "500:> 625:< 750:s"),
        // A second press at the start of a hold ends it before the next note, a third leads to the end.
        ("1000:h2 2000:m", "", 1000, "Alpha3", "1000:h2 1875:.2~1 2000:m"),
        ("1000:h2 1125:m", "", 1000, "Alpha3", "1000:h2 1125:m"),
        ("1000:h2 1500:.2 2000:m", "", 1000, "Alpha3 LeftArrow", "1000:h2 1500:.3 2000:m"),
        ("1000:h2 1500:.2 2000:m", "", 1500, "Shift-Alpha3 LeftArrow", "1000:h3 1500:.2 2000:m"),
        // The clipboard takes the place of its own kinds.
        ("1000:m 1500:t 3000:m 3250:d 3500:t 3600:m", "0 1", 3000, "Control-C Control-V", "1000:m 1500:t 3000:m 3250:d 3500:t 3600:m"),
        ("1000:d 1500:d 3000:m 3250:d", "0 1", 3000, "Control-X Control-V", "3000:d 3000:m 3500:d"),
        ("1000:m 2000:m", "", 1500, "Control-C Control-V", "1000:m 2000:m"),
        ("1000:m 2000:m 3000:m", "0 2", 0, "Delete", "2000:m"),
        // Changes.
        ("1010:m 1510:d", "0 1", 0, "Q", "1000:m 1500:d"),
        ("0:m 100:t 100.5:d 1000:m", "0 1 2 3", 0, "E", "0:m 500:d 500:t 1000:m"),
        ("0:m 100:t 100.5:d", "0 1 2", 0, "E", "0:m 100:t 100.5:d"),
        ("1000:m2 2000:<", "0 1", 0, "M", "1000:m-2 2000:>"),
        ("1000:h 1500:. 2000:tr", "1 2", 0, "C", "1000:hr 1500:. 2000:t"),
        ("1000:m4 2000:t-3 3000:d 4000:>", "0 1 2 3", 0, "LeftArrow", "1000:m4 2000:t-2 3000:d 4000:<"),
        ("1000:m-1 2000:t-3", "0 1", 0, "Alt-RightArrow", "1000:m-4 2000:t-3"),
        ("1000:h 1500:.~2", "1", 0, "Control-RightArrow", "1000:h 1500:.~1"),
        ("1000:h 1500:.", "1", 0, "Control-LeftArrow", "1000:h 1500:.~2"),
        ("1000:m 2000:m", "0", 1000, "Control-UpArrow", "1125:m 2000:m"),
        ("1000:m 2000:m", "1", 2000, "Alt-Control-DownArrow", "1000:m 1500:m"),
        // Before the song there is nothing: all stop with the first one.
        ("100:m 1000:t", "0 1", 100, "Control-DownArrow Control-DownArrow Alpha1", "0:m 900:t"),
        // What is selected: all, only beats, anything but beats; a range, and the next of a kind.
        ("1000:m 1500:d 2000:t", "", 0, "Control-A B Delete", "1000:m 2000:t"),
        ("1000:m 1500:d 2000:t", "", 0, "Control-A Shift-B Delete", "1500:d"),
        ("1000:m 1125:d 2000:t", "", 1000, "Shift-UpArrow Delete", "2000:t"),
    ];

    /// <summary>
    /// One editor serves all rows, so each row sets its notes, cursor and selection anew. Rows that
    /// don't match are collected, so that one run names them all.
    /// </summary>
    [Fact]
    public void Each_key_does_its_part()
    {
        using var own = new EditorGame(beatLength: 0.5);
        // Four beats last 2 s here, and a sixteenth of that is the step of 125 ms.
        own.Editor.Quantization = 1f / 16f;
        own.Press("Space");
        var wrong = new List<string>();
        foreach (var (before, selected, cursor, keys, after) in Cases)
        {
            SetNotes(own, before);
            own.Editor.SetCurrentTrackTime(cursor / 1000, canChangeSelection: true, canChangeCue: false);
            // This has to come after the cursor move, which may select notes itself and would
            // otherwise add to the row's choice.
            if (selected != "") own.Track.NoteIsSelected.Clear();
            foreach (var index in selected.Split(' ', StringSplitOptions.RemoveEmptyEntries)) own.Track.NoteIsSelected.SetIndexSelected(int.Parse(index), true);
            own.Press(keys);
            var expected = ChartNotes.Parse(after);
            // A row may list notes of the same time in any order, so the expected ones are sorted.
            // The editor's own list is compared as it is and must already be in order.
            expected.StableSort(Note.CompareNotes);
            if (!expected.SequenceEqual(own.Track.NoteData.notes))
                wrong.Add($"{before} [{selected}] at {cursor}, {keys}: " + string.Join(", ", own.Track.NoteData.notes.Select(
                    static n => $"{n.tick.ToMilliseconds()}:{n.type} {n.colorIndex} {n.column} ~{n.unfilteredSize}")));
        }
        Assert.Equal([], wrong);
    }

    [Fact]
    public void The_end_of_a_hold_takes_no_note_away_however_small_the_steps_are()
    {
        using var own = new EditorGame(beatLength: 0.25);
        // A step is 1 s / 64 = 15.625 ms, and the second note lies 71 ms after the start of the
        // hold.
        own.Editor.Quantization = 1f / 64f;
        own.Press("Space");
        // Half a step before the second note there would be the end.
        SetNotes(own, "1000:h 1071:m");
        own.Editor.SetCurrentTrackTime(1, canChangeSelection: true, canChangeCue: false);
        own.Press("Alpha3");
        Assert.Equal(ChartNotes.Parse("1000:h 1071:m"), own.Track.NoteData.notes);
    }

    [Fact]
    public void What_changes_nothing_is_no_edit()
    {
        const string changes = "LeftArrow Control-RightArrow C M Delete Control-X Control-UpArrow Shift-X";
        using var own = new EditorGame(beatLength: 0.5);
        own.Press("Space");
        own.File.GetAsset<ClipInfo>("Clip")!.cuePoints.Clear();
        SetNotes(own, "1000:m");
        own.Editor.SetCurrentTrackTime(2, canChangeSelection: true, canChangeCue: false);
        // Saving first gives a clean state, so any key that counts as an edit shows up as an
        // unsaved change. The only note is at 1 s, away from the cursor at 2 s.
        own.Press("Control-S " + changes);
        Assert.False(own.Track.HasUnsavedChanges());
        // Leaves an undone note that can be redone. Keys without effect must not take that away:
        // there is 1 note, 2 with the new one, 1 after undo, and 2 again after redo.
        own.Press("Alpha1 Control-Z");
        own.Track.NoteIsSelected.Clear();
        own.Press(changes + " Control-Y");
        Assert.Equal(2, own.Track.NoteData.noteCount);

        SetNotes(own, "1000:d");
        own.Track.NoteIsSelected.SetIndexSelected(0, true);
        // X comes before the save and again after it: what the first press changes is saved, and
        // the second has to leave it at that.
        own.Press("X Control-S LeftArrow Control-RightArrow M Q X");
        Assert.False(own.Track.HasUnsavedChanges());
    }

    [Fact]
    public void Keys_of_one_slow_frame_follow_each_other_with_what_was_held()
    {
        using var own = new EditorGame();
        own.Press("Space");
        SetNotes(own, "1000:t");
        own.Editor.SetCurrentTrackTime(1, canChangeSelection: true, canChangeCue: false);
        var keyboard = own.Game.Host.Keyboard;
        // All three taps are queued before a frame runs. The plain C switches the colour to 1, and
        // Control-C must not switch it back. With Control counted for every tap or for none, the
        // colour would end at 0.
        Tap(KeyCode.C);
        foreach (var letter in new[] { KeyCode.C, KeyCode.S })
        {
            keyboard.Press(KeyCode.LeftControl);
            Tap(letter);
            keyboard.Release(KeyCode.LeftControl);
        }
        own.Step(10);
        Assert.Equal((1, false), (own.Track.NoteData.GetNote(0).colorIndex, own.Track.HasUnsavedChanges()));

        void Tap(KeyCode key)
        {
            keyboard.Press(key);
            keyboard.Release(key);
        }
    }

    [Fact]
    public void Notes_set_by_ear_lie_where_the_keys_went_down_however_slow_the_frames_are()
    {
        // A beat is 4.8 frames long, so presses fall at varying points between frames. Times
        // rounded to frames would miss by far more than the 2 ms allowed below.
        const double frame = 0.1, beat = 0.48, between = 0.03;
        using var own = new EditorGame();
        SetNotes(own, "");
        own.Editor.SetCurrentTrackTime(1, canChangeSelection: true, canChangeCue: false);
        Track.SetDebugPaused(false);
        own.Step(10);
        var (host, start) = (own.Game.Host, Clock.UnscaledNow);
        for (var i = 0; i < 5; i++)
        {
            while (Clock.UnscaledNow + frame < start + i * beat) host.Step(seconds: frame);
            Tap(KeyCode.Alpha1, start + i * beat);
            Tap(KeyCode.Alpha4, start + i * beat + between);
            host.Step(seconds: frame);
            host.Step(seconds: frame);
        }
        var notes = own.Track.NoteData.notes;
        Assert.Equal(10, notes.Count);
        // Only distances from the first note count, so a constant delay is allowed. Note 3 is the
        // later one of the second beat: 1 * 0.48 + 1 * 0.03 = 0.51 s.
        for (var i = 1; i < 10; i++) Assert.Equal(i / 2 * beat + i % 2 * between, notes[i].tick.ToSeconds() - notes[0].tick.ToSeconds(), 0.002);

        void Tap(KeyCode key, double time)
        {
            InputDevices.ReportedAt = time;
            host.Keyboard.Press(key);
            host.Keyboard.Release(key);
            InputDevices.ReportedAt = null;
        }
    }

    [Fact]
    public void A_phrase_pasted_over_the_end_of_the_song_is_saved_with_the_bars_that_it_needs()
    {
        using var own = new EditorGame(beatLength: 0.5);
        own.Press("Space Control-A Control-C");
        var end = own.Track.SoundEndTime;
        own.Editor.SetCurrentTrackTime(end, canChangeSelection: true, canChangeCue: false);
        own.Press("Control-V Control-S");
        own.Step(10);
        Assert.Equal((false, true), (own.Track.HasUnsavedChanges(), own.Track.SoundEndTime > end));
    }

    /// <summary>
    /// Fills the existing list in the order written, without sorting, and runs two frames before
    /// any key follows.
    /// </summary>
    private static void SetNotes(EditorGame own, string notes)
    {
        own.Track.BeginEditing(0);
        own.Track.NoteData.notes.Clear();
        own.Track.NoteData.notes.AddRange(ChartNotes.Parse(notes));
        own.Track.EndEditing(0);
        own.Game.Host.Step(2);
    }
}
