/*
 * Checks how lyrics are typed, timed and pasted in the editor's lyric mode. Tests set a text with
 * ChangeLyricsText, place the cursor, and press keys that mark where a syllable begins or ends.
 * Lyrics reads the data of the first clip, and Events turns its marks into a short line such as
 * "10 10.5 13!", which most checks compare.
 */
using EditorMode = Zelk.Editor.TrackEditorGUI.EditorMode;

namespace Zelk.Tests.Editor;

public sealed class LyricModeTests
{
    [Fact]
    public void Words_are_cut_into_syllables_and_sung_where_keys_set_them()
    {
        using var own = new EditorGame(beatLength: 0.5);
        own.Press("Space Control-S");
        TrackEditorGUI.editorMode = EditorMode.LyricEditor;
        own.Editor.ChangeLyricsText("sum- mer rain @ falls");
        own.Game.Host.Step(40);

        // The text has four syllables, and each gets its beginning here. The second press at the
        // same place must not add another one.
        foreach (var time in new[] { 10.0, 10.5, 12, 14 })
        {
            SetCursor(own, time);
            own.Press("Alpha1 Alpha1");
        }
        SetCursor(own, 13);
        own.Press("Shift-Alpha1");
        SetCursor(own, 13.5);
        // The syllable has already ended at 13, so this second end is not kept.
        own.Press("Shift-Alpha1");
        Assert.Equal("10 10.5 12 13! 14", Events(own));
        var phrases = own.Track.TrackDataSections[0].lyricData!.Phrases;
        // A hyphen joins the syllables of a word, and the @ parts the phrases.
        Assert.Equal(["summer rain", "falls"], phrases.Select(static phrase => phrase.Text));
        Assert.Equal([10.0, 10.5, 12.0], phrases[0].Syllables.Select(static syllable => syllable.TickRange.min.ToSeconds()));
        // The end mark closes the last syllable of the phrase at 13, before the next one begins at
        // 14.
        Assert.Equal(13.0, phrases[0].Syllables[2].TickRange.max.ToSeconds());

        // Copied ones come down at the cursor, in place of others there.
        own.Press("Control-A Control-C");
        SetCursor(own, 11.99);
        own.Press("Control-V");
        // The first copy lands on the cursor and the rest keep their distances: all move by 11.99
        // - 10 = 1.99 s. The old marks at 12, 13 and 14 lie within that stretch and give way,
        // while 10 and 10.5 lie before it and stay.
        Assert.Equal("10 10.5 11.99 12.49 13.99 14.99! 15.99", Events(own));
        own.Press("Q");
        Assert.Equal("10 10.5 12 12.5 14 15! 16", Events(own));
        // What was pasted is still selected after snapping, so only the older two are left.
        own.Press("Delete");
        Assert.Equal("10 10.5", Events(own));

        // Twelve steps back reach the state without syllables and text, and twelve forward reach
        // the last one again.
        for (var i = 0; i < 12; i++) own.Press("Control-Z");
        Assert.Equal(("", ""), (Events(own), Lyrics(own)?.fullLyricsString ?? ""));
        for (var i = 0; i < 12; i++) own.Press("Control-Y");
        Assert.Equal(("10 10.5", "sum- mer rain @ falls"), (Events(own), Lyrics(own)!.fullLyricsString));
    }

    [Fact]
    public void Cursor_and_text_lead_to_each_other()
    {
        using var own = new EditorGame(beatLength: 0.5);
        own.Press("Space");
        TrackEditorGUI.editorMode = EditorMode.LyricEditor;
        own.Editor.ChangeLyricsText("one two three");
        foreach (var time in new[] { 10, 11, 12 })
        {
            SetCursor(own, time);
            own.Press("Alpha1");
        }
        SetCursor(own, 11.2);
        own.Press("Control-F");
        var field = own.Editor.InfoPanel!.lyricsInputField!;
        Assert.True(field.IsFocused);
        // The syllable that began at 11 is still being sung at 11.2, so its word is selected and
        // the cursor goes back to its beginning.
        Assert.Equal("two", field.SelectedText);
        Assert.Equal(11.0, own.Editor.frameInfo.currentTimeWithLatency, 3);

        // Who writes gives no commands, and is heard after a pause.
        field.CaretPosition = field.Text.Length;
        // At the end of the text this deletes nothing, nor does it delete syllables as it would
        // outside the field. The caret is now in the third word, so the cursor follows to 12.
        own.Press("Delete");
        Assert.Equal(12.0, own.Editor.frameInfo.currentTimeWithLatency, 3);
        own.Game.Host.Keyboard.Type("!");
        own.Game.Host.Step(3);
        // Three frames after the key the clip still has the old text; it gets the new one only
        // once the writer has paused.
        Assert.Equal("one two three", Lyrics(own)!.fullLyricsString);
        own.Game.Host.Step(40);
        Assert.Equal("one two three!", Lyrics(own)!.fullLyricsString);
        Assert.Equal("10 11 12", Events(own));

        Clipboard.Text = " and\r\nmore\u0007";
        field.ProcessKeyEvent(new TextKeyEvent(KeyCode.V, '\0', Control: true));
        own.Game.Host.Step(40);
        // The line break is pasted as a single \n, and the control character is left out.
        Assert.Equal("one two three! and\nmore", Lyrics(own)!.fullLyricsString);

        // Looking at the text changes nothing, and leaving it neither.
        own.Press("Escape");
        own.Game.Host.Step(40);
        Assert.Equal("one two three! and\nmore", Lyrics(own)!.fullLyricsString);
        own.Press("Control-S Control-F");
        own.Press("Escape");
        Assert.False(own.Track.HasUnsavedChanges());
    }

    [Fact]
    public void Syllables_that_are_set_while_the_song_sounds_lie_on_the_grid()
    {
        using var own = new EditorGame(beatLength: 0.5);
        own.Press("Space");
        TrackEditorGUI.editorMode = EditorMode.LyricEditor;
        own.Editor.ChangeLyricsText("one two three");
        // Begins a little off the grid, so that the times come out even only if they are rounded.
        SetCursor(own, 10.03);
        own.Press("Space");
        for (var i = 0; i < 3; i++)
        {
            own.Step(23);
            own.Press("Alpha1");
        }
        own.Press("Space");
        var ticks = Lyrics(own)!.events.ConvertAll(static e => e.Tick);
        Assert.Equal(3, ticks.Count);
        // Half a second for a beat with eight steps makes 16 steps in a second.
        var step = TrackTick.OneSecond.value / 16;
        Assert.All(ticks, tick => Assert.Equal(0, tick.value % step));
        // Rounding can put a syllable up to half a step, about 0.03 s, ahead of the cursor, which
        // the 0.05 allows for.
        Assert.InRange(ticks[2].ToSeconds(), 10.5, own.Editor.frameInfo.currentTimeNoLatency + 0.05);

        // Without a selection there is nothing to change, and nothing to save.
        SetCursor(own, 5);
        own.Press("Control-S Q Delete Control-UpArrow");
        Assert.False(own.Track.HasUnsavedChanges());
    }

    [Fact]
    public void Syllables_that_are_sung_faster_than_the_steps_go_keep_their_own_times()
    {
        using var own = new EditorGame(beatLength: 0.5);
        own.Press("Space");
        TrackEditorGUI.editorMode = EditorMode.LyricEditor;
        // Makes the steps coarse, so that several presses fall within one.
        own.Editor.Quantization = 0.25f;
        SetCursor(own, 9.7);
        own.Press("Space");
        for (var i = 0; i < 5; i++)
        {
            own.Step(5);
            own.Press("Alpha1");
        }
        own.Press("Space");
        var times = Lyrics(own)!.events.ConvertAll(static e => e.Tick.ToSeconds());
        // Rounding them all would lay some on top of each other; all five must remain, each at its
        // own time. One still lands on the grid, at 10.
        Assert.Equal((5, 5), (times.Count, times.Distinct().Count()));
        Assert.Contains(10.0, times);
    }

    /// <summary>
    /// Covers text that is not JSON, an empty list, ticks at the limits of a 64-bit number, an
    /// unknown type and an array in place of the object. All give an empty collection and throw
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("no syllables")]
    [InlineData("""{"lyricEvents":[]}""")]
    [InlineData("""{"lyricEvents":[{"t":9223372036854775807,"type":1},{"t":-9223372036854775807,"type":1},{"t":5,"type":77}]}""")]
    [InlineData("""[{"t":1}]""")]
    public void Texts_that_hold_no_syllables_are_not_pasted(string text) =>
        Assert.Empty(SerializedLyricEventsCollection.FromText(text).lyricEvents);

    /// <summary>
    /// Null as long as the clip has no lyrics.
    /// </summary>
    private static SerializedLyricData? Lyrics(EditorGame own) => own.Track.GetIndividualClipInfoRefForIndex(0)!.GetLoadedAsset()!.lyrics;

    /// <summary>
    /// Writes times without needless zeros and marks an end with "!", so an end at 13.0 s reads
    /// "13!". Missing lyrics give an empty text.
    /// </summary>
    private static string Events(EditorGame own) => string.Join(' ', (Lyrics(own)?.events ?? []).Select(
        static e => $"{e.Tick.ToSeconds():0.##}{(e.type == SerializedLyricData.ClipEvent.EventType.SyllableEnd ? "!" : "")}"));

    /// <summary>
    /// The selection may change along with the cursor, which is how a test drops an earlier
    /// selection.
    /// </summary>
    private static void SetCursor(EditorGame own, double time)
    {
        own.Editor.SetCurrentTrackTime(time, canChangeSelection: true, canChangeCue: false);
        own.Game.Host.Step(3);
    }
}
