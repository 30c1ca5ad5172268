/*
 * Runs the track editor inside a whole game and checks what its panels show and do. Most tests
 * open an EditorGame, act by key, by mouse or by calling the editor, step some frames, and then
 * compare panel texts, editor state, track data or the saved file. TrackEditorGUI.editorMode is
 * static, so tests set and read it without going through the editor instance. The helpers at the
 * end find buttons and rows by the text they show, so a lookup depends on the chosen language and
 * is an assertion in itself.
 */
using Zelk.Backgrounds;
using Zelk.Input;
using Zelk.UI;
using EditorMode = Zelk.Editor.TrackEditorGUI.EditorMode;

namespace Zelk.Tests.Editor;

public sealed class EditorPanelTests
{
    /// <summary>"1280x720" has all modes drawn in a window of that size, for a person to look at.</summary>
    private static readonly string? Seen = Environment.GetEnvironmentVariable("PICTURES");

    [Fact]
    public void Panels_tell_what_is_edited_and_change_it()
    {
        using var own = new EditorGame(beatLength: 0.5);
        // Who came here with the mouse alone has touched no key yet, and reads which ones there are.
        KeyboardKey.IsKeyboardConnected = false;
        // Going to another mode and back, with frames in between, lets the hints be built while no
        // keyboard counts as connected.
        own.Editor.OnEditLyricsPressed();
        own.Step(2);
        own.Editor.OnEditNotesPressed();
        own.Step(2);
        Assert.Equal("Larger steps: [,]. Snap notes to steps: CTRL + A, Q. Try your chart: Home, CTRL + E", own.Editor.nextSteps!.TextComponent!.Text);
        // Space leaves the music stopped, so the cursor stays where it is set, and the save gives
        // the star check further down a clean track to start from.
        own.Press("Space Control-S");
        own.Editor.SetCurrentTrackTime(7.25, canChangeSelection: false, canChangeCue: false);
        own.Game.Host.Step(2);
        var panel = own.Editor.InfoPanel!;
        // A beat lasts 0.5 s here, so 7.25 s is beat 7.25 / 0.5 = 14.50.
        Assert.Equal(("7.25", "14.50"), (panel.currentTimeValueText!.Text, panel.currentBeatValueText!.Text));
        Assert.Equal(["Song", "Path", "Lyrics", "Sections", "Save", "Difficulty"], Buttons(panel).Select(NameOf));
        var steps = Row(panel, "Steps per beat");
        // The label is read before the click, so the list begins with the value the editor starts
        // with. It goes down to 2, jumps to 16 and comes back to 8, which covers the whole cycle.
        foreach (var count in new[] { "8", "6", "4", "3", "2", "16", "12", "8" })
        {
            Assert.Equal(count, steps.buttonText!.Text);
            steps.button!.Clicked.Invoke();
            own.Game.Host.Step(2);
        }
        // With no notes left the hint turns from finer work to the first steps: playing and
        // placing.
        own.Press("Control-A Delete");
        Assert.Equal("Play the music: Space. Place notes on the beat: 1, 2", own.Editor.nextSteps.TextComponent.Text);
        // Undo brings the notes back, and saving clears the star that both changes would leave on
        // the button.
        own.Press("Control-Z Control-S");

        Row(panel, "Clap on notes").button!.Clicked.Invoke();
        own.Game.Host.Step(2);
        Assert.Equal("On", Row(panel, "Clap on notes").buttonText!.Text);

        // What is unsaved shows a star until it is saved.
        own.Press("Alpha4");
        Assert.Equal("Save*", NameOf(Button(panel, "Save*")));
        // The name is looked up again because the star belongs to the text; the plain name would
        // not match here.
        Button(panel, "Save*").button!.Clicked.Invoke();
        own.Game.Host.Step(2);
        // The lookup is the check: it fails unless exactly one button reads "Save" without a star.
        Button(panel, "Save");

        Button(panel, "Lyrics").button!.Clicked.Invoke();
        own.Game.Host.Step(2);
        Assert.Equal(EditorMode.LyricEditor, TrackEditorGUI.editorMode);
        Assert.True(panel.lyricsGroup!.ActiveInHierarchy);
        Assert.False(own.Editor.nextSteps.SceneObject.ActiveSelf);
        // The panel offers the modes one is not in: "Lyrics" has gone and "Notes" has come. Only
        // the first four are compared, as the rest is of no interest here.
        Assert.Equal(["Song", "Notes", "Path", "Sections"], Buttons(panel).Select(NameOf).Take(4));

        // One button both hides and shows the controls, so it has to stay outside of what it
        // hides.
        panel.hideButton!.Clicked.Invoke();
        Assert.False(panel.controls!.ActiveSelf);
        panel.hideButton.Clicked.Invoke();
        Assert.True(panel.controls.ActiveInHierarchy);

        // This comes last because the lookups above go by English texts, which no longer match
        // once the language has changed.
        TranslationSystem.ChosenLanguageIndex = (int)SupportedLanguage.Japanese;
        own.Step(3);
        Assert.Equal("ふつう", Row(panel, "譜面").valueText!.Text);
    }

    [Fact]
    public void The_mouse_reaches_what_the_panels_offer()
    {
        using var own = new EditorGame(new Int2(854, 480));
        own.Press("Space Control-S");
        var panel = own.Editor.InfoPanel!;
        // Read before the click, since the button lengthens this same section by one bar.
        var bars = own.Track.ClipSections[0].BarCount;
        Click(own, own.Editor.DetailedTimelineUI!.clipDataRightButton!);
        Assert.Equal(bars + 1, own.Track.ClipSections[0].BarCount);
        Click(own, Button(panel, "Path"));
        Assert.Equal(EditorMode.TrackTurnEditor, TrackEditorGUI.editorMode);
        Click(own, Row(panel, "Clap on notes").button!);
        Assert.True(own.Editor.EnableClapNotes);
        // The button that was pressed takes no keys: Space plays.
        own.Press("Space");
        Assert.True(own.Editor.EnableClapNotes);
        Assert.True(own.Editor.frameInfo.isPlayingTrackMusic);
        own.Press("Space");

        Click(own, Button(panel, "Lyrics"));
        Click(own, panel.lyricsInputField!);
        own.Game.Host.Keyboard.Type("la la");
        // The caret is in the text field, so this Space must not start the music; that is checked
        // below, after the panel was hidden and shown.
        own.Press("Space");
        Click(own, panel.hideButton!);
        Assert.False(panel.controls!.ActiveSelf);
        Click(own, panel.hideButton!);
        Assert.True(panel.controls.ActiveSelf);
        // Nothing has been saved yet: leaving the field is enough to bring its text into the clip.
        Assert.Equal("la la", own.Track.GetIndividualClipInfoRefForIndex(0)!.GetLoadedAsset()!.lyrics!.fullLyricsString);
        Assert.False(own.Editor.frameInfo.isPlayingTrackMusic);
        // Finding the button under this name also shows that the typed lyrics count as unsaved.
        Click(own, Button(panel, "Save*"));
        Assert.False(own.Track.HasUnsavedChanges());
    }

    [Fact]
    public void Who_saves_while_they_write_saves_what_they_have_written()
    {
        using var own = new EditorGame(new Int2(854, 480));
        own.Press("Space Control-S");
        var panel = own.Editor.InfoPanel!;
        Click(own, Button(panel, "Lyrics"));
        Save(panel.lyricsInputField!, "la la");
        own.Editor.OnEditClipInfoPressed();
        own.Step(20);
        Save(own.Editor.ClipInfoEditorPanel!.artistField!.textField!, "Somebody");
        // Opened anew from the path, so the comparison is with what lies on disk and not with what
        // the editor holds in memory.
        var stored = new MultiAssetSaveFile(own.File.FilePath, create: false);
        Assert.Equal(("la la", "Somebody"), (stored.GetAsset<ClipInfo>("Clip")!.lyrics!.fullLyricsString, stored.GetAsset<TrackInfo>("Info")!.artistName));

        // Return gives the keys to the panels. An edit that is begun and ended without any change
        // still marks the track as unsaved, which gives Control-S something to do.
        own.Press("Return");
        own.Track.BeginEditing(0);
        own.Track.EndEditing(0);
        own.Step(5);
        Assert.Equal((true, true), (TrackEditorGUI.PanelsHaveKeys, own.Track.HasUnsavedChanges()));
        own.Press("Control-S");
        // Saving works while the panels have the keys and does not take the keys from them, unlike
        // the text fields above, which stop taking input.
        Assert.Equal((true, false), (TrackEditorGUI.PanelsHaveKeys, own.Track.HasUnsavedChanges()));

        // Types into a field and saves at once, with no pause in which the field could hand over
        // its text by itself. Saving must therefore fetch the text first, and it also ends the
        // input. SelectAll makes the new text replace the old one.
        void Save(ZuNavigableInputField field, string text)
        {
            Click(own, field);
            field.SelectAll();
            // All within one slow frame.
            own.Game.Host.Keyboard.Type(text);
            own.Press("Control-S");
            own.Step(5);
            Assert.Equal((false, false), (field.IsCurrentlyTakingInput, own.Track.HasUnsavedChanges()));
        }
    }

    [Fact]
    public void A_song_gets_another_world_and_leaves_out_parts_of_it()
    {
        using var own = new EditorGame(new Int2(854, 480));
        own.Press("Space Control-S");
        var panel = own.Editor.InfoPanel!;
        var worlds = panel.backgroundCombinedInput!.fileDropdown!;
        // Aims close to the right edge, at 95% of the width, since the middle of this control is a
        // name that can be typed over.
        Click(own, worlds, new Vector2(0.95f, 0.5f));
        Assert.True(worlds.IsExpanded);
        // The items are looked up only now that the list is known to be expanded.
        Click(own, Find<DropdownItem>(worlds).First(static item => item.text!.Text == "Canyon"));
        Assert.Equal("Canyon", World());
        // The name is ready to be typed over. Whoever is done with it gives commands again.
        own.Press("Return Control-Z");
        own.Step(10);
        Assert.NotEqual("Canyon", World());
        own.Press("Control-Y");
        Assert.Equal("Canyon", World());
        own.Press("Control-Z");

        // Of two, the last one counts, also when it was there before.
        foreach (var name in new[] { "Reef", "Canyon" })
            panel.OnNewBackgroundSelected(BackgroundSystem.Instance!.PickableBackgrounds.First(world => world.AssetName == name));
        own.Step(10);
        Assert.Equal("Canyon", World());
        own.Press("Control-Z");

        // The last of the available settings is picked by index, so the test needs no name for it.
        panel.OnNewBackgroundColoringSelected(BackgroundSystem.Instance!.AvailableGroundSettings[^1]);
        own.Step(10);
        Assert.Equal(BackgroundSystem.Instance.AvailableGroundSettings[^1].Guid, Song().backgroundColoring.id);
        own.Press("Control-Z");

        var letter = panel.bgObjectTogglesItemTemplate!;
        // Gives the world 60 frames to be placed; counting earlier could compare with a
        // half-filled scene.
        own.Step(60);
        var placed = CountPlaced();
        Click(own, letter.Transform);
        own.Step(60);
        // Fewer renderers must be left once the first kind of object is switched off. The message
        // carries both counts and the key, as a bare comparison would not tell them.
        Assert.True(CountPlaced() < placed, $"{CountPlaced()} of {placed}, {own.Editor.ReplacementKey(0)}");
        Assert.True(own.Editor.ReplacementIsEnabled(own.Editor.ReplacementKey(0)));
        Assert.Equal(0.5f, letter.Get<CanvasGroup>()!.Alpha);
        own.Press("Control-Z");
        Assert.False(own.Editor.ReplacementIsEnabled(own.Editor.ReplacementKey(0)));

        TrackInfo Song() => own.Editor.frameInfo.trackInfo!;

        // Counts the renderers below the container of the active background, into a fresh list on
        // each call.
        static int CountPlaced()
        {
            var placed = new List<Renderer>();
            BackgroundActiveLayer.MainActive!.InstancesContainer!.SceneObject.GetAllInDescendants(placed);
            return placed.Count;
        }

        // Goes from the id stored in the track to the name of the asset, and gives an empty text
        // if no background has that id.
        string World() => BackgroundSystem.Instance!.GetBackground(Song().backgroundId)?.AssetName ?? "";
    }

    [Fact]
    public void The_legend_lists_the_keys_that_are_bound_for_the_mode()
    {
        using var own = new EditorGame();
        var legend = own.Editor.LegendPanel!;
        Assert.Equal("1", KeyFor("Add match note, first colour"));
        Assert.Null(KeyFor("Bend the path"));

        // The mode is set directly, so frames have to pass before the legend is read again.
        TrackEditorGUI.editorMode = EditorMode.TrackTurnEditor;
        own.Game.Host.Step(2);
        Assert.Null(KeyFor("Add match note, first colour"));
        Assert.Equal("WASD / QE", KeyFor("Bend the path"));
        TrackEditorGUI.editorMode = EditorMode.ClipSectionEditor;
        own.Game.Host.Step(2);
        Assert.Equal("Insert", KeyFor("Repeat this bar"));

        TrackEditorGUI.editorMode = EditorMode.LyricEditor;
        own.Game.Host.Step(2);
        Assert.Equal("1", KeyFor("A syllable begins"));
        var keyboard = KeyboardInputService.Instance!.DefaultController!;
        keyboard.BeginModifyingMapping();
        // The same command sets a note in one mode and a syllable in another. Once its key is
        // removed the row must vanish, which shows that the legend reads the bindings and not a
        // fixed list.
        keyboard.RemoveMapping(ZelkCommands.AddMatchNoteColorA, keyboard.GetKeyHandles(ActionSets.None, ZelkCommands.AddMatchNoteColorA)![0]);
        keyboard.EndModifyingMapping();
        own.Game.Host.Step(2);
        Assert.Null(KeyFor("A syllable begins"));

        // Null means that no row has this heading, which is how the tests above tell that a
        // command is not offered.
        string? KeyFor(string name) => Find<TrackEditorLegendPanelElement>(legend).FirstOrDefault(row => row.headingText!.Text == name)?.valueText!.Text;
    }

    [Fact]
    public void All_modes_can_be_looked_at()
    {
        // Without the environment variable the test passes without doing anything.
        if (Seen == null) return;
        // "1280x720" becomes 1280 and 720; a part that is not a number makes the parsing throw.
        var size = Seen.Split('x').Select(int.Parse).ToArray();
        using var own = new EditorGame(new Int2(size[0], size[1]));
        own.Press("Space");
        TrackEditorGUI.editorMode = EditorMode.LyricEditor;
        own.Editor.ChangeLyricsText("Lights a- long the har- bour wall @\nsing to me to- night");
        // Sets eight syllables, half a second apart, from 20 s to 23.5 s. The pictures are then
        // taken with the cursor at 22 s, in their midst.
        for (var beat = 0; beat < 8; beat++)
        {
            own.Editor.SetCurrentTrackTime(20 + beat * 0.5, canChangeSelection: true, canChangeCue: false);
            own.Press("Alpha1");
        }
        foreach (var mode in Enum.GetValues<EditorMode>())
        {
            TrackEditorGUI.editorMode = mode;
            own.Editor.SetCurrentTrackTime(22, canChangeSelection: true, canChangeCue: false);
            own.Step(2);
            // Something new, and something selected.
            own.Press(mode switch
            {
                EditorMode.NoteEditor => "Alpha4 Shift-UpArrow Shift-UpArrow Shift-UpArrow Shift-UpArrow Shift-UpArrow Shift-UpArrow",
                EditorMode.TrackTurnEditor => "W Shift-UpArrow Shift-UpArrow",
                EditorMode.ClipSectionEditor => "Insert",
                EditorMode.LyricEditor => "Shift-DownArrow Shift-DownArrow Shift-DownArrow Shift-DownArrow Shift-DownArrow",
                _ => "",
            });
            own.Step(10);
            Picture.Keep($"editor-{Seen}-{mode}");
        }
        TrackEditorGUI.editorMode = EditorMode.NoteEditor;
        own.Game.Host.Step(10);
        Click(own, own.Editor.InfoPanel!.backgroundCombinedInput!.fileDropdown!, new Vector2(0.95f, 0.5f));
        own.Game.Host.Step(20);
        Picture.Keep($"editor-{Seen}-worlds");
        own.Press("Escape Escape");
        own.Game.Host.Step(120);
        Picture.Keep($"editor-{Seen}-trial");
    }

    /// <param name="part">Of the target's rectangle; none for its middle.</param>
    private static void Click(EditorGame own, Component target, Vector2? part = null)
    {
        // Moves, presses and releases with frames between, so that the game sees each as a
        // separate event. The place is the corner plus a share of the size: a corner of (100,
        // 200), a size of (80, 20) and a part of (0.95, 0.5) give (176, 210). The movement is
        // worked out from the old mouse position, before the report replaces it.
        var mouse = own.Game.Host.Mouse;
        var area = ((RectTransform)target.Transform).RectTransformToScreenSpace();
        var place = area.Min + area.Size * (part ?? new Vector2(0.5f));
        mouse.Report(place, place - mouse.Position);
        own.Step(2);
        mouse.Buttons[0].Press();
        own.Step(2);
        mouse.Buttons[0].Release();
        own.Step(4);
    }

    private static List<T> Find<T>(Component panel) where T : Component
    {
        var found = new List<T>();
        panel.SceneObject.GetAllInDescendants(found);
        return found;
    }

    private static List<TrackEditorInfoPanelButton> Buttons(TrackEditorInfoPanel panel) => Find<TrackEditorInfoPanelButton>(panel);

    private static string NameOf(TrackEditorInfoPanelButton button) => button.buttonText!.Text;

    /// <summary>
    /// Fails on no match as well as on two. The whole text is compared, so "Save" does not find
    /// "Save*".
    /// </summary>
    private static TrackEditorInfoPanelButton Button(TrackEditorInfoPanel panel, string name) =>
        Assert.Single(Buttons(panel), button => NameOf(button) == name);

    private static TrackEditorInfoPanelElement Row(TrackEditorInfoPanel panel, string heading) =>
        Assert.Single(Find<TrackEditorInfoPanelElement>(panel), row => row.headingText!.Text == heading);
}
