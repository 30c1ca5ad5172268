/*
 * Follows the ways into and out of the track editor: trying a chart, pausing, leaving for the
 * menus, losing a headset, closing the window and failing to save. Each test starts an EditorGame,
 * sends input by keyboard, gamepad, mouse or headset, and waits with StepUntil for a game state or
 * dialog before it goes on. Note counts taken at the start serve as the measure for undo, redo and
 * saved files. Game states and the message dialog are reached through static members, so a step
 * that leaves a dialog open affects the ones after it.
 */
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.Tests.XR;
using Zelk.UI;
using Zelk.XR;

namespace Zelk.Tests.Editor;

/// <summary>Between playing and editing, by keyboard.</summary>
public sealed class EditorWayTests
{
    /// <summary>Commands go by the letter on the key, wherever it stands.</summary>
    [Theory]
    [InlineData("")]
    [InlineData(nameof(Layouts.German))]
    [InlineData(nameof(Layouts.French))]
    public void A_song_of_the_player_is_edited_saved_and_played(string layout)
    {
        using var own = new EditorGame();
        own.Game.Host.Keyboard.Layout = Layouts.Named(layout);
        // The song's own number of notes is the base for the counts below, so the test does not
        // depend on which song it is.
        var notes = own.Track.NoteData.noteCount;
        Assert.True(own.Editor.SceneObject.ActiveInHierarchy);
        own.Press(KeyCode.Space);
        Assert.False(own.Editor.frameInfo.isPlayingTrackMusic);

        // Moves the cursor away from where it stands before a note is set there.
        for (var i = 0; i < 3; i++) own.Press(KeyCode.UpArrow);
        own.Press(KeyCode.Alpha4);
        Assert.Equal(notes + 1, own.Track.NoteData.noteCount);
        // PlaceOf finds the key that bears the letter in the chosen layout. On a German keyboard Z
        // and Y have changed places, so a fixed key code would redo instead of undo. S and E
        // further down lie in the same place in all three layouts and need no lookup.
        own.Press(own.Game.Host.Keyboard.PlaceOf('Z'), KeyCode.LeftControl);
        Assert.Equal(notes, own.Track.NoteData.noteCount);
        own.Press(own.Game.Host.Keyboard.PlaceOf('Y'), KeyCode.LeftControl);
        Assert.Equal(notes + 1, own.Track.NoteData.noteCount);
        Assert.True(own.Track.HasUnsavedChanges());
        own.Press(KeyCode.S, KeyCode.LeftControl);
        Assert.False(own.Track.HasUnsavedChanges());

        own.Press(KeyCode.E, KeyCode.LeftControl);
        own.Game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        Assert.False(own.Editor.SceneObject.ActiveSelf);
        // The chart on trial is the edited one, with the added note.
        Assert.Equal(notes + 1, PlayState.Active!.NoteData!.noteCount);
        // The song still stands where it was edited.
        Assert.True(own.Editor.standingExplanation!.SceneObject.ActiveInHierarchy);
        own.Press(KeyCode.Space);
        own.Game.Host.Step(30);
        Assert.False(own.Editor.standingExplanation.SceneObject.ActiveSelf);
        Assert.True(PlayState.Active.IsMusicPlaying());
        own.Press(KeyCode.Escape);
        // Escape pauses the trial and does not lead straight back; the way to the editor is an
        // entry in the pause menu.
        own.Game.StepUntil(static () => Track.IsPaused);
        own.Game.Settle();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, own.Game).Use(ZuSelectionListMenu.Instance!, "Editor", staysInMenus: false);
        own.Game.StepUntil(static () => GameStates.EditingTrack.IsActive());
        Assert.True(own.Editor.SceneObject.ActiveInHierarchy);

        // Read anew from disk: the added note has outlived the trial and the return.
        var stored = new MultiAssetSaveFile(own.File.FilePath, create: false);
        Assert.Equal(notes + 1, stored.GetAsset<TrackData>("Normal")!.NoteCount);
    }

    [Fact]
    public void Who_edits_in_a_headset_points_at_the_panels_and_loses_nothing_with_it()
    {
        var headset = new ScriptedXrRuntime { PictureSize = new Int2(32, 32) };
        using var own = new EditorGame(prepare: () => Xr.Runtime = headset);
        var player = new HeadsetPlayer(own.Game, headset);
        player.PutOn();
        // Deleting all notes makes the unsaved change that must still be there after the headset
        // is lost.
        own.Press("Space Control-A Delete");
        // The hands come back from the keyboard.
        own.Game.Host.Step(60);
        var buttons = new List<Button>();
        own.Editor.SceneObject.GetAllInDescendants(buttons);
        // The button is found by the text below it and pressed by pointing, so this covers the way
        // from the hand to the panel.
        player.Click(buttons.Find(static button => button.SceneObject.FindInDescendants<CustomUIText>()?.Text == "Path")!.RectTransform);
        own.Game.StepUntil(static () => GameStates.TrackTurnEditor.IsActive());

        Assert.True(own.Track.HasUnsavedChanges());
        // The connection is gone first and the message comes after it, so the test waits for the
        // one and then lets the game settle before it reads the other.
        headset.Lose();
        own.Game.StepUntil(static () => !XRSystem.Connected);
        own.Game.Settle();
        Assert.Equal((true, Strings.XR_DeviceDisconnected.Translation), (own.Track.HasUnsavedChanges(), ModalMessageDialog.Instance!.CurrentMessage?.message));
        // The answer closes the message and leaves the player in the editor, not in a menu.
        MenuPlayer.With(MenuPlayer.Device.Keyboard, own.Game).Use(ModalMessageDialog.Instance, "Affirmative", staysInMenus: false);
        own.Game.Host.Step(60);
        Assert.True(GameStates.EditingTrack.IsAndShouldBeActive());
    }

    [Fact]
    public void Nobody_leaves_with_unsaved_changes_unasked_and_Enter_answers()
    {
        using var own = new EditorGame();
        var notes = own.Track.NoteData.noteCount;
        own.Press("Space Control-A Delete");
        Leave();
        // Whoever says no goes on editing: the key is for the question alone.
        own.Game.Press(KeyCode.Escape);
        own.Game.StepUntil(static () => !ModalMessageDialog.Instance!.IsActive);
        own.Game.Host.Step(30);
        // Checked after 30 more frames, so that a change of state that was merely delayed would
        // show as well.
        Assert.True(GameStates.EditingTrack.IsAndShouldBeActive());

        // Song timing plays its clip by itself, but not in the menus.
        TrackEditorGUI.editorMode = TrackEditorGUI.EditorMode.ClipInfoEditor;
        own.Step(10);
        // Space starts the clip of the song timing here, which has a playing state of its own,
        // apart from that of the track.
        own.Press("Space");
        Assert.True(own.Editor.clipInfoEditorData.isActuallyPlaying);
        Leave();
        // A second press by mistake throws nothing away.
        own.Game.Press(KeyCode.Return);
        own.Game.StepUntil(static () => !ModalMessageDialog.Instance!.IsActive);
        own.Game.Host.Step(30);
        // Return closed the question, yet the deletion is still unsaved: it chose to stay, not to
        // discard. Leaving takes the affirmative answer below.
        Assert.True(own.Track.HasUnsavedChanges());
        Leave();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, own.Game).Use(ModalMessageDialog.Instance!, "Affirmative", staysInMenus: false);
        own.Game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        Assert.False(own.Editor.clipInfoEditorData.isActuallyPlaying);
        // The deletion was thrown away and not written: the file still has the notes from the
        // start.
        Assert.Equal(notes, own.File.GetAsset<TrackData>("Normal")!.NoteCount);

        // Presses the visible button that leads to the level selection and waits until the
        // question has come in fully (InAmount 1), so that the key pressed next meets a dialog
        // that is ready for it. Buttons for the same state that are hidden at the moment are
        // passed over.
        void Leave()
        {
            var ways = new List<GameStateButton>();
            own.Editor.SceneObject.GetAllInDescendants(ways);
            ways.Find(static way => way is { state: "LevelSelect", SceneObject.ActiveInHierarchy: true })!.SceneObject.Get<Button>()!.Clicked.Invoke();
            own.Game.StepUntil(static () => ModalMessageDialog.Instance is { IsActive: true, InAmount: 1f });
        }
    }

    [Fact]
    public void A_chart_that_is_tried_stands_at_its_end_and_is_left_unasked()
    {
        using var own = new EditorGame();
        // An empty chart leaves nothing to miss, and the save removes any other reason for a
        // question on leaving.
        own.Press("Space Control-A Delete Control-S");
        // Starts 0.3 s before the sound ends, so the trial reaches its end within a few frames.
        own.Editor.SetCurrentTrackTime(own.Track.SoundEndTime - 0.3, canChangeSelection: false, canChangeCue: false);
        own.Press("Control-E");
        own.Game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        own.Press("Space");
        own.Game.StepUntil(static () => PlayState.Active!.CurrentTrackTick >= PlayState.Active.TrackData!.GameplayEndTick);
        own.Step(10);
        Assert.False(PlayState.Active.IsMusicPlaying());
        var bar = PlayState.Active!.Hud!.SceneObject.FindInDescendants<DomeHudTrackTimeBar>()!;
        // The time passed reads the same as the length: the clock stands at the end and does not
        // run beyond it.
        Assert.Equal(bar.trackLengthText!.TextComponent!.Text, bar.trackTimePassedText!.TextComponent!.Text);

        // Nobody keeps its score, so there is nothing to ask.
        GlobalUIMethods.ChangeGameState("LevelSelect");
        // No dialog is answered here, so a question would keep this state from being reached.
        own.Game.StepUntil(static () => GameStates.LevelSelect.IsActive());
    }

    [Fact]
    public void Undo_leads_to_the_chart_that_was_edited()
    {
        using var own = new EditorGame();
        var notes = own.Track.NoteData.noteCount;
        own.Press("Space Control-A Delete");
        ChangeChart();
        // The size of the other chart, to show at the end that undo and redo did not touch it.
        var others = own.Track.NoteData.noteCount;
        own.Press("Control-Z");
        own.Step(30);
        // The deletion was made in the Normal chart while Hard is open, so undo has to change the
        // chart first and then bring back the notes.
        Assert.Equal((TrackData.DifficultyType.Normal, notes), (own.Track.Difficulty, own.Track.NoteData.noteCount));
        ChangeChart();
        // Redo is given from the Hard chart too, and must empty Normal, not the chart that is
        // open.
        own.Press("Control-Y");
        own.Step(30);
        Assert.Equal((TrackData.DifficultyType.Normal, 0), (own.Track.Difficulty, own.Track.NoteData.noteCount));
        Assert.Equal(others, own.File.GetAsset<TrackData>("Hard")!.NoteCount);

        // Starts from Normal both times it is called, as the undo before the second call has led
        // back there. The assertion keeps the test from going on with the wrong chart.
        void ChangeChart()
        {
            own.Editor.ChangeDifficulty();
            own.Step(30);
            Assert.Equal(TrackData.DifficultyType.Hard, own.Track.Difficulty);
        }
    }

    [Fact]
    public void An_open_editor_leaves_hardly_any_garbage()
    {
        using var own = new EditorGame();
        own.Press("Space");
        var zoom = 0;
        Assert.InRange(Measure(static () => { }), 0, 200);
        // Zooms in and out by turns, so that each frame has a change to draw while the zoom stays
        // about the same. This may cost ten times as much as an idle frame.
        Assert.InRange(Measure(() => own.Editor.ChangeZoomByAmount(zoom++ % 2 == 0 ? 1 : -1, 0.25f)), 0, 2000);

        // Measures 60 frames together and divides, so the limits hold for the average frame: 12000
        // in all is 200 for each.
        long Measure(Action change) => Allocation.OfSteady(() =>
        {
            for (var i = 0; i < 60; i++)
            {
                change();
                own.Game.Host.Step();
            }
        }) / 60;
    }

    [Fact]
    public void A_note_with_a_fault_is_found_from_the_middle_of_a_play()
    {
        using var own = new EditorGame();
        own.Press("Escape");
        own.Game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        var mark = NoteSelectionContext.GetInvalidNoteContext(own.Track.TrackDataList[0], 40, "It is too high.")!;
        // Choosing the mark during play is enough to call for the editor; no menu is used.
        Assert.True(mark.BecomeSelectedNoteIfPossible());
        own.Game.StepUntil(static () => GameStates.EditingTrack.IsActive());
        own.Step(2);
        // The cursor stands on the faulty note, which is also the only one selected, and the music
        // waits.
        Assert.Equal(own.Track.NoteData.GetNote(40).tick, own.Editor.frameInfo.currentTick);
        Assert.Equal(40, own.Track.NoteIsSelected.SingleSelectionIndex);
        Assert.False(own.Editor.frameInfo.isPlayingTrackMusic);
    }

    [Fact]
    public void The_reason_stands_at_a_note_that_nobody_can_play_and_its_mark_leads_there()
    {
        using var own = new EditorGame(new Int2(1280, 720));
        own.Press("Space");
        // The end of a held beat that never began.
        own.Editor.SetCurrentTrackTime(2, canChangeSelection: true, canChangeCue: false);
        own.Press("Shift-Alpha4");
        own.Step(10);
        var (timeline, notes) = (own.Editor.DetailedTimelineUI!, own.Track.NoteData);
        Assert.Equal("There is no held beat to end here.", timeline.faultText!.TextComponent!.Text);
        Picture.Keep("editor-fault");
        // Exactly one note is at fault, and the value is its index, used below to find its place
        // and to compare the selection.
        var fault = Assert.Single(notes.invalidNotes);

        // The reason is shown only while the cursor is at the note, so moving away must empty the
        // text though the fault remains.
        own.Press("UpArrow UpArrow UpArrow");
        own.Step(10);
        Assert.Equal("", timeline.faultText.TextComponent.Text);
        // The hand wants a share of the width, not a position. With a left edge at -400 and a
        // width of 800, a note at x = -200 lies at (-200 + 400) / 800 = 0.25.
        new EditorHand(own.Game.Host).Click(
            timeline, (timeline.GetXPositionForTick(notes.GetNote(fault).tick) - timeline.RectTransform.Rect.xMin) / timeline.RectTransform.Rect.width);
        own.Step(10);
        Assert.Equal(fault, own.Track.NoteIsSelected.SingleSelectionIndex);
        own.Press("Delete");
        own.Step(10);
        // Neither the text nor any mark may outlive the deleted note. Find gives null when no mark
        // has an issue, which counts as empty here.
        Assert.Equal(("", ""),
            (timeline.faultText.TextComponent.Text, NoteSelectionContext.InvalidNoteContexts.Find(static mark => mark.issue != "")?.issue ?? ""));
    }

    [Fact]
    public void Undo_and_redo_lead_back_to_where_the_change_was_made()
    {
        using var own = new EditorGame();
        own.Press("Space Control-A Delete");
        // The mode is changed before each key, so that the return to the notes can be seen. Undo
        // must leave notes and redo none, which the comparison with "Control-Y" covers for both.
        foreach (var key in new[] { "Control-Z", "Control-Y" })
        {
            TrackEditorGUI.editorMode = TrackEditorGUI.EditorMode.TrackTurnEditor;
            own.Step(2);
            own.Press(key);
            Assert.Equal((TrackEditorGUI.EditorMode.NoteEditor, key == "Control-Y"), (TrackEditorGUI.editorMode, own.Track.NoteData.noteCount == 0));
        }
    }

    [Fact]
    public void Nobody_needs_a_mouse_for_the_panels()
    {
        using var own = new EditorGame();
        own.Press("Space");
        own.Step(30);
        // While a panel has the keys, the cursor stays where it is.
        var place = own.Editor.frameInfo.currentTick;
        // Return hands the keys to the panels, and the arrows then move among their controls
        // instead of moving the cursor.
        UsePanels("Return", "DownArrow", "RightArrow", "UpArrow", "LeftArrow");
        Assert.Equal(place, own.Editor.frameInfo.currentTick);
        Assert.True(own.Editor.panelFocus!.SceneObject.ActiveInHierarchy);
        // Escape only gives the keys back to the timeline and does not leave the editor; the arrow
        // after it moves the cursor again.
        UsePanels("Escape", "UpArrow");
        Assert.True(GameStates.EditingTrack.IsActive());
        Assert.NotEqual(place, own.Editor.frameInfo.currentTick);
        // The first button leads to the tempo of the song.
        UsePanels("Return", "Return");
        Assert.Equal(TrackEditorGUI.EditorMode.ClipInfoEditor, TrackEditorGUI.editorMode);

        // Lets 20 frames pass after each key, so that the next one meets the focus where the last
        // one has put it.
        void UsePanels(params ReadOnlySpan<string> keys)
        {
            foreach (var key in keys)
            {
                own.Press(key);
                own.Step(20);
            }
        }
    }

    [Fact]
    public void A_gamepad_leads_into_a_field_and_out_of_it_and_of_the_editor()
    {
        using var own = new EditorGame();
        var pad = new Gamepad();
        InputDevices.Add(pad);
        own.Editor.OnEditClipInfoPressed();
        own.Step(20);
        var field = own.Editor.ClipInfoEditorPanel!.audioClipCombinedInput!.fileTextField!.textField!;
        Press(pad.South);
        // Goes down once and then right up to five times, until the field is selected. The limit
        // ends the search if the layout changes, and the check for input below then fails.
        for (var i = 0; i < 6 && UIUtils.SelectedObject != field.SceneObject; i++) Press(i < 1 ? pad.Dpad.Down : pad.Dpad.Right);
        Press(pad.South);
        // While the field takes input, the pad must not move the selection out of it.
        Press(pad.Dpad.Down);
        Assert.True(field.IsCurrentlyTakingInput);
        // East goes back one level at a time: out of the field, out of the panels, out of the
        // editor.
        Press(pad.East);
        Assert.Equal((false, true), (field.IsCurrentlyTakingInput, TrackEditorGUI.PanelsHaveKeys));
        Press(pad.East);
        Assert.Equal((false, true), (TrackEditorGUI.PanelsHaveKeys, GameStates.EditingTrack.IsActive()));
        Press(pad.East);
        Assert.True(GameStates.PlayingTrack.IsActive());

        void Press(ButtonControl button)
        {
            button.Press();
            own.Step(3);
            button.Release();
            own.Step(20);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_window_that_is_closed_asks_about_unsaved_changes_and_one_answer_ends_the_game(bool isAskedAlready)
    {
        using var own = new EditorGame();
        own.Press("Space Control-A Delete");
        // In this case the question is already open when the window closes, and one answer must
        // still be enough.
        if (isAskedAlready)
        {
            GameStates.MainMenu.BecomeActive();
            own.Game.StepUntil(static () => ModalMessageDialog.Instance!.IsActive);
        }
        var (question, frames) = ("", 0);
        // App.Run holds the thread until the game ends, so the answer has to come from within the
        // frame loop. It waits for the tenth frame, notes the question and calls its affirmative
        // answer. At frame 60 the run is ended with a reason, so a game that does not quit cannot
        // hang the test.
        FrameLoop.Add(FramePhase.Update, () =>
        {
            if (++frames == 60) App.QuitBecause("nobody has quit the game");
            if (frames < 10 || ModalMessageDialog.Instance!.CurrentMessage is not { } message) return;
            question = message.message;
            message.affirmativeCallback!();
        });
        // Asks for the end before the loop runs; the frames of App.Run then bring the question and
        // its answer.
        App.Quit();
        Assert.Equal(0, App.Run());
        // The text is still empty if nobody asked, so this also shows that there was a question.
        Assert.Contains("unsaved changes", question);
    }

    [Fact]
    public void A_save_that_fails_is_told_and_the_next_one_works()
    {
        using var own = new EditorGame();
        own.Press("Space Control-A Delete");
        var folder = Path.GetDirectoryName(own.File.FilePath)!;
        // A plain file takes the name of the folder, so the path of the save leads nowhere and
        // writing must fail.
        Directory.Move(folder, folder + " away");
        File.WriteAllText(folder, "No folder any more");
        own.Game.Host.ExpectErrors();
        own.Press("Control-S");
        // After a failure the changes still count as unsaved, or the second save would have
        // nothing to write.
        Assert.True(own.Track.HasUnsavedChanges());
        Assert.Contains("Not saved", NotificationSystemGUI.Instance!.SceneObject.FindInDescendants<CustomUIText>()!.Text);

        // Within a second it is also said where.
        own.Game.StepUntil(() => ModalMessageDialog.Instance!.CurrentMessage?.message?.Contains(folder) == true);
        ModalMessageDialog.Instance!.CloseMenu(immediate: true);
        own.Step(3);
        // The file has to go first, since the folder cannot come back while its name is taken.
        File.Delete(folder);
        Directory.Move(folder + " away", folder);
        own.Press("Control-S");
        Assert.False(own.Track.HasUnsavedChanges());
        Assert.Equal(0, new MultiAssetSaveFile(own.File.FilePath, create: false).GetAsset<TrackData>("Normal")!.NoteCount);
    }
}
