/*
 * Checks how the editor repeats, cuts, fades and adds bars, and where its buttons for that stand.
 * The tests put the cursor at a time, press keys or call the button's handler, and compare the
 * sections written as text. In "0-2 2-3" the end of a section is not part of it: bars 0 and 1
 * play, then bar 2. Sections count bars of the audio, while the cursor and the notes follow the
 * time of the track, so a bar added early moves all later notes.
 */
using EditorMode = Zelk.Editor.TrackEditorGUI.EditorMode;

namespace Zelk.Tests.Editor;

/// <summary>A bar lasts two seconds.</summary>
public sealed class ClipSectionTests
{
    [Fact]
    public void Bars_are_repeated_cut_and_faded_and_all_of_it_undone()
    {
        using var own = new EditorGame(beatLength: 0.5);
        own.Press("Space Control-S");
        TrackEditorGUI.editorMode = EditorMode.ClipSectionEditor;
        own.Game.Host.Step(2);
        var bars = Bars(own);
        var end = own.Track.ClipSections[^1].endClipBar;
        var lastNote = own.Track.NoteData.notes[^1].tick;

        // What was cut stays cut, though the chart played all of its audio until now.
        SetCursor(own, 10);
        // The cut takes the last bar of the section under the cursor. The wait after it gives the
        // editor frames in which it could stretch the chart to the whole audio again.
        own.Press("P");
        Wait(own);
        Assert.Equal($"0-{end - 1}", Bars(own));
        own.Press("Control-Z");
        Assert.Equal(bars, Bars(own));

        SetCursor(own, 4.1);
        own.Press("Insert");
        // At 4.1 s the cursor is in bar 2, which lasts from 4 to 6 s. It becomes a section of its
        // own, and the rest starts with bar 2 once more.
        Assert.Equal($"0-2 2-3 2-{end}", Bars(own));
        // The repeated bar puts two seconds before the last note.
        Assert.Equal(lastNote + TrackTick.OneSecond * 2, own.Track.NoteData.notes[^1].tick);

        // The repeated bar is under the cursor, and gets its fades.
        SetCursor(own, 5);
        Wait(own);
        own.Press("H H G K J J");
        // The section of one bar lies from 4 to 6 s in the track, so the cursor at 5 s selects
        // index 1.
        var repeated = Chart(own).clipData[1];
        Assert.Equal((0.1f, ClipTransition.FadeInsideBorder), (repeated.transitionInValue, repeated.transitionIn));
        Assert.Equal((0f, ClipTransition.FadeInsideBorder), (repeated.transitionOutValue, repeated.transitionOut));

        SetCursor(own, 10);
        Wait(own);
        own.Press("O");
        // At 10 s the cursor is in the third section, so its end moves and the repeated bar stays
        // as it is.
        Assert.Equal($"0-2 2-3 2-{end + 1}", Bars(own));
        own.Press("P");
        Assert.Equal($"0-2 2-3 2-{end}", Bars(own));

        // Nine edits were made since the first undo, so twelve presses reach the beginning, and
        // those left over must do no harm. The same holds for redo below.
        for (var i = 0; i < 12; i++) own.Press("Control-Z");
        Assert.Equal(bars, Bars(own));
        Assert.Equal(lastNote, own.Track.NoteData.notes[^1].tick);
        for (var i = 0; i < 12; i++) own.Press("Control-Y");
        Assert.Equal($"0-2 2-3 2-{end}", Bars(own));
    }

    [Fact]
    public void Buttons_at_the_ends_of_the_song_add_bars_there()
    {
        using var own = new EditorGame(beatLength: 0.5);
        own.Press("Space");
        var end = own.Track.ClipSections[^1].endClipBar;
        var first = own.Track.NoteData.notes[0].tick;

        SetCursor(own, 2);
        // The cursor decides which end is meant: at 2 s it is the beginning, and near the end of
        // the song it is the end.
        own.Editor.OnClipDataChangePressed(1);
        own.Game.Host.Step(3);
        Assert.Equal($"-1-{end}", Bars(own));
        // A bar before the first one delays all notes by its two seconds.
        Assert.Equal(first + TrackTick.OneSecond * 2, own.Track.NoteData.notes[0].tick);
        Assert.Equal((ClipTransition.FadeOutsideBorder, 2.5f), (Chart(own).clipData[0].transitionOut, Chart(own).clipData[0].transitionOutValue));
        // Though the track now begins a bar earlier, round numbers are those that one reads.
        own.Editor.ChangeZoomByAmount(8);
        own.Game.Host.Step(3);
        // The labels come in no promised order, so they are sorted before the first three are
        // compared.
        Assert.Equal([0, 4, 8], BarNumbers(own).Order().Take(3));
        own.Editor.OnClipDataChangePressed(-1);
        own.Game.Host.Step(3);
        Assert.Equal($"0-{end}", Bars(own));

        var time = own.Track.SoundEndTime - 4;
        SetCursor(own, time);
        own.Editor.OnClipDataChangePressed(1);
        own.Game.Host.Step(3);
        Assert.Equal($"0-{end + 1}", Bars(own));
        // The cursor moves on by the length of the added bar. One decimal is enough to tell.
        Assert.Equal(time + 2, own.Editor.frameInfo.currentTimeWithLatency, 1);
    }

    [Fact]
    public void The_buttons_stand_outside_the_song_but_never_out_of_sight()
    {
        using var own = new EditorGame();
        own.Press("Space");
        var buttons = own.Editor.DetailedTimelineUI!.clipDataButtons!;
        var strip = (RectTransform)buttons.Parent!;
        var end = own.Track.SoundEndTime;
        // Each case gives a time, then the horizontal anchor and pivot expected there. At 0 the
        // right edge of the buttons is at the middle of the strip, before the song, and at its end
        // the left edge is. Further inside they are held at the left or right border.
        foreach (var (time, place, pivot) in new[] { (0.0, 0.5f, 1f), (3.9, 0.01f, 0.11f), (30, 0f, 0f), (end - 30, 1f, 1f), (end, 0.5f, 0f) })
        {
            SetCursor(own, time);
            Assert.Equal((place, pivot), (buttons.AnchorMin.X, buttons.Pivot.X),
                static (a, b) => a.Item1.IsAbout(b.Item1, 0.01f) && a.Item2.IsAbout(b.Item2, 0.01f));
            // The pivot is a share of the width, so taking it off gives the left edge in the
            // strip's own coordinates. A tenth of a unit is allowed for rounding.
            var left = buttons.LocalPosition.X - buttons.Pivot.X * buttons.Rect.width;
            Assert.InRange(left, strip.Rect.xMin - 0.1f, strip.Rect.xMax - buttons.Rect.width + 0.1f);
        }
        Assert.True(buttons.SceneObject.ActiveInHierarchy);
        TrackEditorGUI.editorMode = EditorMode.TrackTurnEditor;
        own.Game.Host.Step(2);
        Assert.False(buttons.SceneObject.ActiveInHierarchy);
    }

    /// <summary>
    /// Each label must be a whole number, or parsing throws and the test fails.
    /// </summary>
    private static List<int> BarNumbers(EditorGame own)
    {
        var labels = new List<DetailedTimelineText>();
        own.Editor.DetailedTimelineUI!.detailedTimelineTextBar!.SceneObject.GetAllInDescendants(labels);
        return [.. labels.Select(static label => int.Parse(label.Text.Text))];
    }

    private static TrackData Chart(EditorGame own) => own.Track.TrackDataList[0];

    private static string Bars(EditorGame own) =>
        string.Join(' ', own.Track.ClipSections.Select(static section => $"{section.startingClipBar}-{section.endClipBar}"));

    /// <summary>Long enough for the next edit to be a step of its own.</summary>
    private static void Wait(EditorGame own) => own.Game.Host.Step(40);

    /// <summary>
    /// Three frames follow, so that frameInfo and the timeline show the new time before anything is
    /// pressed or read.
    /// </summary>
    private static void SetCursor(EditorGame own, double time)
    {
        own.Editor.SetCurrentTrackTime(time, canChangeSelection: true, canChangeCue: false);
        own.Game.Host.Step(3);
    }
}
