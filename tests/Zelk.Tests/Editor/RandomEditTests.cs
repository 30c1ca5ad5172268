/*
 * Makes random edits in each editor mode and checks that undo leads back to the very first state
 * and redo to the last one. States are compared as the JSON text of all the file's assets, which
 * Store collects, so a leftover in any of them shows. TimeSong works the clip panel by its buttons
 * and markers, and all else is done with keys.
 */
namespace Zelk.Tests.Editor;

/// <summary>Whoever tries everything can always go back, and forth again.</summary>
public sealed class RandomEditTests
{
    /// <summary>
    /// Edits is also how often undo or redo is pressed, so it must not be less than the number of
    /// edits made. It reckons with five modes; more of them would need a larger factor.
    /// </summary>
    private const int EditsInMode = 100, Edits = 5 * EditsInMode;

    /// <summary>
    /// Entries are drawn evenly, so UpArrow, listed three times here, comes three times as often as
    /// DownArrow, and the cursor tends to move on.
    /// </summary>
    private static readonly string[] Keys =
    [
        .. "UpArrow DownArrow UpArrow UpArrow PageDown PageUp Home Space Comma Period X Shift-X F4 F2 Shift-F2".Split(' '),
        .. "Alpha1 Alpha2 Shift-Alpha1 Shift-Alpha2 Alpha3 Shift-Alpha3 Alpha4 Shift-Alpha4 Alpha5 Alpha6 Alpha7".Split(' '),
        .. "Delete C M Q E LeftArrow RightArrow Control-LeftArrow Control-RightArrow Control-UpArrow Control-DownArrow".Split(' '),
        .. "W S A D RightBracket LeftBracket U I O P Insert H G Y L K J Control-F".Split(' '),
        .. "Control-A Control-C Control-X Control-V Shift-UpArrow Shift-DownArrow Alt-UpArrow Control-Z Control-Y".Split(' '),
    ];

    /// <summary>
    /// A fixed seed repeats the same choices, so a failure can be run again.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void All_edits_are_undone_and_done_again(int seed)
    {
        using var own = new EditorGame();
        own.Press("Space");
        var random = new Random(seed);
        var before = Store(own);
        foreach (var mode in own.Editor.AllowedEditorModes)
        {
            var (first, changed) = (Store(own), false);
            for (var i = 0; i < EditsInMode; i++)
            {
                // Undo leads to the mode of what it undoes.
                TrackEditorGUI.editorMode = mode;
                if (mode == TrackEditorGUI.EditorMode.ClipInfoEditor && i % 2 == 0) TimeSong(own, random);
                else own.Press(Keys[random.Next(Keys.Length)]);
                // Checked after each step, because undo is among the keys and may have brought the
                // first state back by the end.
                changed |= !first.SequenceEqual(Store(own));
            }
            Assert.True(changed, $"Nothing was edited in {mode}.");
        }
        // The last keys may have been undo.
        Repeat("Control-Y");
        var after = Store(own);
        Assert.NotEqual(before, after);

        Repeat("Control-Z");
        Assert.Equal(before, Store(own));
        Repeat("Control-Y");
        Assert.Equal(after, Store(own));

        // There may be more presses than steps to take, and those beyond the last one must change
        // nothing.
        void Repeat(string key)
        {
            for (var i = 0; i < Edits; i++) own.Press(key);
            // What is shown is what is stored.
            Assert.Equal(own.Track.TrackDataList[0].Notes, own.Track.NoteData.notes);
        }
    }

    /// <summary>A press or a drag on the panel, which has few keys.</summary>
    private static void TimeSong(EditorGame own, Random random)
    {
        own.Step(2);
        var panel = own.Editor.ClipInfoEditorPanel!;
        ReadOnlySpan<Button?> buttons =
            [panel.bpmMarkerAddButton, panel.timeSignatureMarkerAddButton, panel.bpmMarkerDelete, panel.timeSignatureMarkerDelete, panel.cuePointMarkerDelete];
        // With five buttons the choice is 0 to 8: 0 to 4 press a button, 5 sets a rating, 6 flips
        // the easy toggle, and 7 and 8 drag a marker if there is one.
        var choice = random.Next(buttons.Length + 4);
        if (choice < buttons.Length) buttons[choice]!.Clicked.Invoke();
        else if (choice == buttons.Length) panel.ChangeDifficultyRating(TrackData.DifficultyType.Hard, random.Next(99));
        else if (choice == buttons.Length + 1) panel.difficultyEasyToggle!.IsOn = !panel.difficultyEasyToggle.IsOn;
        else if (panel.SceneObject.FindInDescendants<ClipInfoTimelineObject>() is { } marker)
        {
            panel.OnBeginDragObject(marker);
            for (var i = 0; i < 5; i++)
            {
                panel.OnObjectDrag(marker, random.Next(-40, 40));
                own.Step(1);
            }
            panel.OnEndDragObject(marker);
        }
        own.Step(2);
    }

    /// <summary>All that the player's file would hold now.</summary>
    private static string[] Store(EditorGame own) =>
        [.. own.File.AllEngineObjects.Select(static asset => $"{asset.Key}: {ObjectJson.ToJson(asset.Value)}")];
}
