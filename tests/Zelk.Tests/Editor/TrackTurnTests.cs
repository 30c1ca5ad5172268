/*
 * Checks how turns are pasted, found under the cursor and edited with keys. The theories work on
 * bare lists written as text, while the facts run an editor with half-second beats, empty the
 * first section's turns and hold keys for a number of frames. In the facts the first Space stops
 * the music and a second one sets it going, so the order of the presses matters.
 */
using Zelk.Rendering;

namespace Zelk.Tests.Editor;

/// <summary>Turns are written "start+length", in seconds, with a size behind a colon where it counts.</summary>
public sealed class TrackTurnTests
{
    /// <summary>
    /// In the first case the copy moves to 3 s and gives 3+1 and 5+1. The old 1+4 is cut to end at
    /// 3, and 6+2 stays because it begins where the pasted turns end. In the second, 4+4 loses its
    /// head and becomes 5+3. In the third, the 0.03 s left of a turn is dropped. The last two meet
    /// the end of the track: a turn from 12 s is left out, and 0.07 s of room still gives a length
    /// of 0.1.
    /// </summary>
    [Theory]
    [InlineData("1+4 6+2", "0+1 2+1", 3, 100, "1+2 3+1 5+1 6+2")]
    [InlineData("1+1 3.02+0.5 4+4", "7+2", 3, 100, "1+1 3+2 5+3")]
    [InlineData("3.5+1 4+1.03", "1+2", 3, 100, "3+2")]
    [InlineData("", "1+1 3+1 5+1", 8, 10.5, "8+1 10+0.5")]
    [InlineData("", "1+1 3+1", 8, 10.07, "8+1 10+0.1")]
    public void Pasted_turns_take_the_place_of_others(string turns, string copied, double time, float end, string result)
    {
        var list = Parse(turns);
        var selection = new SelectionRanges();
        var added = TrackTurnEdits.Paste(list, Parse(copied), time, end);
        selection.SelectOnly(added);
        // Sorting moves turns to other indexes, so it is given the selection too. The count below
        // checks that as many are selected as were pasted.
        TrackEditorGUI.SortTrackTurns(new SplinePathDataEmbeded { trackTurns = list }, selection);
        Assert.Equal(result, Write(list));
        Assert.Equal(added.Length, selection.selectedRanges.Sum(static range => range.Length));
    }

    /// <summary>
    /// The turns cover 1 to 3 and 3.1 to 3.3. In the gap the nearer edge wins, and its middle at
    /// 3.05 goes to the earlier turn. At 0.9 and 3.5 the cursor is outside both and too far away.
    /// </summary>
    [Theory]
    [InlineData(2.5, 0)]
    [InlineData(3.02, 0)]
    [InlineData(3.05, 0)]
    [InlineData(3.07, 1)]
    [InlineData(3.5, null)]
    [InlineData(0.9, null)]
    public void The_cursor_means_the_nearest_turn(double time, int? index)
    {
        var driver = new TrackEditorGUI.TrackTurnSelectionDriver { splineData = new SplinePathDataEmbeded { trackTurns = Parse("1+2 3.1+0.2") } };
        Assert.Equal(index, driver.GetSelectionAtTick(time.ToTrackTick()));
    }

    [Fact]
    public void Keys_bend_the_path_and_undo_straightens_it()
    {
        using var own = new EditorGame(beatLength: 0.5);
        own.Press("Space");
        TrackEditorGUI.editorMode = TrackEditorGUI.EditorMode.TrackTurnEditor;
        own.Track.GetOrCreateSplinePathDataFileIfPossible(0, 0)!.TrackTurns.Clear();
        // Emptying the list is followed by an update of the path, so that the place measured next
        // lies on a straight one.
        own.Track.UpdateSplineData();
        SetCursor(own, 10);
        var straight = GetPlace(own, 14);

        // The first press begins a turn, and then bends it as long as it is held.
        Hold(own, KeyCode.Q, 62);
        // About 62 frames of holding give 60 of bend, with 1.5 to spare for the frames at either
        // end.
        Assert.Equal("10+1", Write(Turns(own)));
        Assert.Equal(60f, Turns(own)[0].turnAmount.Y, 1.5f);
        Assert.True(Vector3.Distance(straight, GetPlace(own, 14)) > 0.5f);
        Assert.Equal(0, own.Track.TrackTurnIsSelected.SingleSelectionIndex);

        // Its end takes the cursor along.
        own.Press("RightBracket");
        Assert.Equal("10+2", Write(Turns(own)));
        // The end of the turn went from 11 to 12, and the cursor moved by the same second, from 10
        // to 11.
        Assert.Equal(11.0, own.Editor.frameInfo.currentTimeWithLatency, 2);

        // Control-S saves, and bends nothing.
        var amount = Turns(own)[0].turnAmount;
        own.Press("Control-S");
        Assert.Equal(amount, Turns(own)[0].turnAmount);
        Assert.False(own.Track.HasUnsavedChanges());

        // The cursor goes back onto the turn so that it is the one copied.
        SetCursor(own, 10);
        own.Press("Control-C");
        SetCursor(own, 20);
        own.Press("Control-V");
        Assert.Equal(2, Turns(own).Count);
        Assert.Equal(20f, Turns(own)[1].startTime);
        own.Press("Control-UpArrow");
        Assert.True(Turns(own)[1].startTime > 20f);
        own.Press("Delete");
        Assert.Single(Turns(own));

        // Twelve presses are more than the edits made above, so the surplus must do no harm.
        // Redoing ends after the deletion, with one turn left.
        for (var i = 0; i < 12; i++) own.Press("Control-Z");
        Assert.Empty(Turns(own));
        for (var i = 0; i < 12; i++) own.Press("Control-Y");
        Assert.Single(Turns(own));
        Assert.Equal(amount, Turns(own)[0].turnAmount);
    }

    /// <summary>Of the path, at a time.</summary>
    private static Vector3 GetPlace(EditorGame own, float time)
    {
        var path = own.Track.Spline!.Simulator!;
        // The call itself does the work: it lengthens the simulated path until that reaches a
        // second past the wanted time, so the lookup below finds its frame.
        while (path.SimulateUntilTime(time + 1f)) { }
        var (frame, t) = path.GetSimIndexForTime(time);
        return path.GetUnwrappedPoint(frame, t).position;
    }

    [Fact]
    public void While_the_music_plays_a_turn_grows_with_it()
    {
        using var own = new EditorGame(beatLength: 0.5);
        own.Press("Space");
        TrackEditorGUI.editorMode = TrackEditorGUI.EditorMode.TrackTurnEditor;
        own.Track.GetOrCreateSplinePathDataFileIfPossible(0, 0)!.TrackTurns.Clear();
        SetCursor(own, 10);
        own.Press("Space");

        Hold(own, KeyCode.A, 120);
        var turn = Assert.Single(Turns(own));
        // While the key is held, the end keeps up with the playing cursor. At 60 frames a second,
        // 120 frames make about two seconds.
        Assert.Equal(own.Editor.frameInfo.currentTimeWithLatency, turn.EndTime, 0.1);
        Assert.InRange(turn.length, 1.7f, 2.1f);
        // It gets no sharper after a second.
        Assert.InRange(turn.turnAmount.Z, 50f, 61f);

        // The other key ends it on the grid, and another turn follows.
        Hold(own, KeyCode.D, 40);
        Assert.Equal(2, Turns(own).Count);
        Assert.True(Turns(own)[1].turnAmount.Z < 0f);
        // The end may move back by up to 0.1 s to meet the grid, but must not reach into the
        // second turn.
        Assert.InRange(Turns(own)[0].EndTime, turn.EndTime - 0.1f, Turns(own)[1].startTime);
    }

    /// <summary>
    /// Without path data this is a new empty list, so changes to it would go nowhere.
    /// </summary>
    private static List<TrackTurn> Turns(EditorGame own) => own.Track.TrackDataSections[0].splinePathData?.TrackTurns ?? [];

    private static void SetCursor(EditorGame own, double time)
    {
        own.Editor.SetCurrentTrackTime(time, canChangeSelection: true, canChangeCue: false);
        own.Game.Host.Step(3);
    }

    private static void Hold(EditorGame own, KeyCode key, int frames)
    {
        own.Game.Host.Keyboard.Press(key);
        own.Game.Host.Step(frames);
        own.Game.Host.Keyboard.Release(key);
        own.Game.Host.Step(2);
    }

    /// <summary>
    /// An empty text gives an empty list. No size is read here, so what follows the plus must be a
    /// plain number.
    /// </summary>
    private static List<TrackTurn> Parse(string turns) => [.. turns.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static turn =>
        new TrackTurn { startTime = float.Parse(turn.Split('+')[0]), length = float.Parse(turn.Split('+')[1]) })];

    private static string Write(List<TrackTurn> turns) => string.Join(' ', turns.Select(static turn => $"{turn.startTime:0.##}+{turn.length:0.##}"));
}
