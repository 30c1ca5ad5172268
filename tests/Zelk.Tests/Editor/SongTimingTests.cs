/*
 * Drives the song timing page through simulated mouse and keyboard input in a running game, then
 * reads the clip, the song, its charts and the page's fields to see what the input did. Most tests
 * begin with Open, which brings up the page and waits for the music; those that need the track
 * editor first create the game themselves. Edits pass through the undo history, so several tests
 * keep JSON texts beforehand and undo until these return. Notes are compared by the beat of the
 * music heard under them, because their own times are meant to change with the tempo. Input and
 * loading take effect over frames, which is why steps and waits stand between an action and its
 * check.
 */
using System.Text;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;
using DifficultyType = Zelk.Chart.TrackData.DifficultyType;

namespace Zelk.Tests.Editor;

/// <summary>The page of the editor on which a song's tempo and bars are set.</summary>
public sealed class SongTimingTests
{
    /// <summary>
    /// Music from the content folder, which tests copy into the player's folder under names of
    /// their own.
    /// </summary>
    private const string OtherMusic = "c1f2a7d04e9b4b6d8a35e07f6b2d9900.ogg";

    [Fact]
    public void Tempo_bars_and_places_are_set_by_hand_and_undone_to_the_start()
    {
        using var own = Open();
        var (hand, panel, clip) = (new EditorHand(own.Game.Host), own.Editor.ClipInfoEditorPanel!, GetClip(own));
        // Kept as text because the edits below change this same object in place.
        var before = ObjectJson.ToJson(clip);
        var song = own.Editor.frameInfo.trackInfo!;
        var songBefore = ObjectJson.ToJson(song);

        own.Editor.StopClipInfoPlaying();
        hand.Click(panel.playPauseButton);
        Assert.True(own.Editor.clipInfoEditorData.isActuallyPlaying);
        hand.Click(panel.playPauseButton);
        Assert.False(own.Editor.clipInfoEditorData.isActuallyPlaying);
        hand.Click(Marker<BPMMarkerObject>(panel, 0));
        // Text that is no usable number is refused, and the field shows the clip's tempo again.
        hand.Write(panel.bpmMarkerField, "nan");
        Assert.Equal("116", panel.bpmMarkerField!.textField!.Text);
        hand.Write(panel.bpmMarkerField, "120");
        Assert.Equal(0.5, clip.bpmMarkers[0].beatLength, 9);
        // The cursor stands between beats on purpose: with beats every 0.5 seconds the new marker
        // settles at 8.0, not at 8.1.
        own.Editor.SetClipInfoTime(8.1, false);
        hand.Click(panel.bpmMarkerAddButton);
        Assert.Equal([0.0, 8.0], clip.bpmMarkers.Select(static marker => marker.clipTime));
        // Taking 1280 pixels for 8 seconds, this is 176 pixels or 1.1 seconds. The marker would
        // come to 9.1 and settles on the beat at 9.0.
        hand.Drag(Marker<BPMMarkerObject>(panel, 1), 1280f / 8f * 1.1f);
        Assert.Equal(9.0, clip.bpmMarkers[1].clipTime, 6);

        hand.Click(panel.timeSignatureMarkerAddButton);
        hand.Write(panel.timeSignatureTicksPerBarField, "3");
        // The typed 6 lies halfway between 4 and 8 and is rounded up, which makes the signature
        // 3/8.
        hand.Write(panel.timeSignatureTickDivisorField, "6");
        Assert.Equal((3, 8), (clip.timeSignatureMarkers[1].ticksPerBar, clip.timeSignatureMarkers[1].tickDivisor));
        Assert.Equal(("Crotchet", "No"), (panel.timeSignatureBeatLengthField!.textField!.Text, panel.timeSignatureBeatLengthDottedField!.textField!.Text));

        var places = clip.cuePoints.Count;
        hand.Click(panel.cuePointAddArea, 0.02f);
        Assert.Equal(places + 1, clip.cuePoints.Count);
        hand.Click(Marker<CuePointObject>(panel, 0), 0.3f);
        own.Game.Host.Keyboard.Type("Here");
        // The typed letters need frames to reach the field before Return confirms them.
        own.Game.Host.Step(2);
        hand.Tap(KeyCode.Return);
        Assert.Equal("Here", clip.cuePoints[0].name);

        hand.Click(panel.detailsButton);
        hand.Write(panel.artistField, "Somebody");
        Assert.Equal("Somebody", song.artistName);

        // Twelve presses are more than the nine edits made above, so undoing with nothing left
        // must change nothing.
        for (var i = 0; i < 12; i++) hand.Tap(KeyCode.Z, KeyCode.LeftControl);
        Assert.Equal(before, ObjectJson.ToJson(clip));
        Assert.Equal(songBefore, ObjectJson.ToJson(song));
        // The song is already compared above; this shows that the field follows an undo as well.
        Assert.NotEqual("Somebody", panel.artistField!.textField!.Text);
    }

    [Fact]
    public void Keys_alone_tap_a_tempo_type_it_and_lead_back_to_the_clip()
    {
        using var own = Open();
        var (hand, panel, clip) = (new EditorHand(own.Game.Host), own.Editor.ClipInfoEditorPanel!, GetClip(own));
        own.Editor.StopClipInfoPlaying();
        panel.SelectBPMMarker(0);
        // Return on a selected marker hands the keys to the panel, where the next presses of
        // Return count as taps.
        hand.Tap(KeyCode.Return);
        Assert.True(TrackEditorGUI.PanelsHaveKeys);
        // A round takes 3 + 27 = 30 frames from press to press, and the expected 120 makes that
        // half a second. Five taps give four such gaps.
        for (var i = 0; i < 5; i++)
        {
            own.Game.Host.Keyboard.Press(KeyCode.Return);
            own.Game.Host.Step(3);
            own.Game.Host.Keyboard.Release(KeyCode.Return);
            own.Game.Host.Step(27);
        }
        Assert.Equal("120", panel.roundedBPMField!.Text);

        hand.Tap(KeyCode.DownArrow);
        hand.Tap(KeyCode.Return);
        // The old number is selected so that typing replaces it instead of adding to it.
        panel.bpmMarkerField!.textField!.SelectAll();
        own.Game.Host.Keyboard.Type("120");
        own.Game.Host.Step(2);
        hand.Tap(KeyCode.Return);
        Assert.Equal(0.5, clip.bpmMarkers[0].beatLength, 9);

        hand.Tap(KeyCode.Escape);
        panel.ShowTrackDetails();
        hand.Tap(KeyCode.Return);
        Directory.CreateDirectory(Path.Combine(own.Game.Host.DataFolder, "AudioClips"));
        File.Copy(Path.Combine(Paths.Content, OtherMusic), Path.Combine(own.Game.Host.DataFolder, "AudioClips", "Other.ogg"));
        // The file appeared while the game was running, so the list has to pick it up before it
        // can be chosen.
        own.Game.StepUntil(() => panel.audioClipCombinedInput!.fileDropdown!.Options.Count > 1);
        // One step down, then to the right until the file field is selected. The limit of eight
        // ends the loop if the field cannot be reached, and the checks below then fail.
        for (var i = 0; i < 8 && UIUtils.SelectedObject != panel.audioClipCombinedInput!.fileTextField!.SceneObject; i++)
            hand.Tap(i < 1 ? KeyCode.DownArrow : KeyCode.RightArrow);
        hand.Tap(KeyCode.Return);
        // The start of a name is enough to find "Other", whatever the case of its letters.
        own.Game.Host.Keyboard.Type("oth");
        own.Game.Host.Step(2);
        hand.Tap(KeyCode.Return);
        Assert.Equal("Other", clip.clipAssetReference!.AssetName);
        // The new music must have loaded before undo takes it away, so that undo and redo are
        // tried on a finished change.
        own.Game.StepUntil(() => clip.IsClipAssetReady);
        hand.Tap(KeyCode.Escape);
        own.Press("Control-Z");
        own.Step(5);
        Assert.NotEqual("Other", clip.clipAssetReference!.AssetName);
        // The field is empty for the music the song had before, although the clip still refers to
        // it.
        Assert.Equal("", panel.audioClipCombinedInput!.fileTextField!.textField!.Text);
        own.Press("Control-Y");
        own.Game.StepUntil(() => clip.IsClipAssetReady);
        own.Step(5);
        Assert.Equal("Other", panel.audioClipCombinedInput!.fileTextField!.textField!.Text);

        // Once the panel has given back the keys, Space plays the clip instead of reaching a
        // control; the page itself stays open.
        Assert.False(TrackEditorGUI.PanelsHaveKeys);
        Assert.True(Track.IsEditing);
        hand.Tap(KeyCode.Space);
        Assert.True(own.Editor.clipInfoEditorData.isActuallyPlaying);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_tapped_tempo_is_that_of_the_hand_however_slow_the_frames_are(bool byKey)
    {
        // A beat is no whole number of frames: timed by frames, gaps would come out as 0.4 or 0.5
        // seconds, but the true 0.48 is a tempo of 125.
        const double frame = 0.1, beat = 0.48;
        using var own = Open();
        var (host, hand, panel) = (own.Game.Host, new EditorHand(own.Game.Host), own.Editor.ClipInfoEditorPanel!);
        own.Editor.StopClipInfoPlaying();
        panel.SelectBPMMarker(0);
        host.Step(3);
        if (byKey) hand.Tap(KeyCode.Return);
        else hand.Click(panel.tapBPM);
        // Drops whatever the press that led here may have tapped, so that the eight taps below
        // stand alone.
        own.Editor.bpmTapper.Clear();
        var button = byKey ? host.Keyboard[KeyCode.Return]! : host.Mouse.Buttons[0];
        var start = Clock.UnscaledNow;
        for (var tap = 0; tap < 8; tap++)
        {
            while (Clock.UnscaledNow + frame < start + tap * beat) host.Step(seconds: frame);
            // The press carries its own moment, between two frames. The second tap is due at 0.48:
            // the loop halts at 0.4, since another frame would pass it, and the press is reported
            // for 0.48.
            InputDevices.ReportedAt = start + tap * beat;
            button.Press();
            // Pressed and released within one frame, the button must still count as a tap.
            button.Release();
            // Reset before the frame runs, so that the given moment belongs to this press and
            // release alone.
            InputDevices.ReportedAt = null;
            host.Step(seconds: frame);
        }
        Assert.Equal(60.0 / beat, own.Editor.bpmTapper.AverageBPM, 0.01);
    }

    [Fact]
    public void A_picture_of_the_player_becomes_the_cover_and_is_saved_with_the_song()
    {
        using var own = Open();
        var (hand, panel) = (new EditorHand(own.Game.Host), own.Editor.ClipInfoEditorPanel!);
        var folder = Directory.CreateDirectory(Path.Combine(own.Game.Host.DataFolder, "AlbumArt")).FullName;
        File.Copy(Path.Combine(Paths.Content, "glyphs", "editor.png"), Path.Combine(folder, "Sunset.png"));
        // Waits until the copied picture is listed beside the option that is there from the start.
        own.Game.StepUntil(() => panel.albumArtCombinedInput!.fileDropdown!.Options.Count > 1);
        hand.Pick(panel.albumArtCombinedInput!, "Sunset");
        own.Step(20);
        Assert.Equal(("Sunset", "Sunset"),
            (own.Editor.frameInfo.trackInfo!.albumArtReference!.AssetName, panel.albumArtCombinedInput!.fileTextField!.textField!.Text));
        // The name is ready to be typed over.
        hand.Tap(KeyCode.Return);
        hand.Tap(KeyCode.S, KeyCode.LeftControl);
        Assert.False(own.Track.HasUnsavedChanges());
        // Reading the file again shows that the picture's name was written to disk and not merely
        // held in memory.
        own.File.ReadFromDisk();
        Assert.Equal("Sunset", own.Editor.frameInfo.trackInfo.albumArtReference.AssetName);
    }

    [Fact]
    public void Music_gives_a_new_song_its_title_until_somebody_types_one()
    {
        using var own = Open();
        var (hand, panel, song) = (new EditorHand(own.Game.Host), own.Editor.ClipInfoEditorPanel!, own.Editor.frameInfo.trackInfo!);
        var folder = Directory.CreateDirectory(Path.Combine(own.Game.Host.DataFolder, "AudioClips")).FullName;
        // In this form "ö" is two characters, an o and a combining mark. The names still have to
        // match and be shown in the composed form used by the checks below.
        foreach (var name in (string[])["Größe", "Two", "Three"])
            // As a Mac stores it.
            File.Copy(Path.Combine(Paths.Content, OtherMusic), Path.Combine(folder, name.Normalize(NormalizationForm.FormD) + ".ogg"));
        own.Game.StepUntil(() => panel.audioClipCombinedInput!.fileDropdown!.Options.Count > 3);
        // The title of a new song is what music may replace, so the test puts it there first.
        hand.Write(panel.trackNameField, Strings.Own_NewTitle.Translation);
        Pick("Größe");
        own.Game.StepUntil(() => song.title == "Größe");
        // A reference that holds the decomposed name must still show the composed one in the
        // field.
        GetClip(own).clipAssetReference!.assetName = "Größe".Normalize(NormalizationForm.FormD);
        own.Step(2);
        Assert.Equal("Größe", panel.audioClipCombinedInput!.fileTextField!.textField!.Text);
        // A title that came from music is still free to change with the next music.
        Pick("Two");
        own.Game.StepUntil(() => song.title == "Two");
        // It happens to be the same one.
        hand.Write(panel.trackNameField, "Mine");
        // The typed title equals the name of the music, so comparing the two cannot tell who chose
        // it. Writing "Mine" first makes this a real change.
        hand.Write(panel.trackNameField, "Two");
        Pick("Three");
        // That nothing happens cannot be waited for, so the test gives the reading of the file at
        // least 100 milliseconds and 20 frames before it looks at the title.
        for (var i = 0; i < 20; i++)
        {
            Thread.Sleep(5); // The file is read beside the frames.
            own.Step(1);
        }
        Assert.Equal("Two", song.title);

        void Pick(string name)
        {
            hand.Pick(panel.audioClipCombinedInput!, name);
            // Both conditions are needed: right after the pick, the music from before may still be
            // there and ready.
            own.Game.StepUntil(() => GetClip(own) is { IsClipAssetReady: true, clipAssetReference: { } music } && music.AssetName == name);
        }
    }

    [Fact]
    public void Undo_gives_the_song_and_its_file_their_old_name_again()
    {
        using var own = Open();
        var (hand, name) = (new EditorHand(own.Game.Host), own.Editor.ClipInfoEditorPanel!.trackNameField);
        hand.Click(name);
        own.Game.Host.Keyboard.Type("x");
        own.Step(2);
        // Escape drops the unfinished name and leaves the field, but not the editor.
        hand.Tap(KeyCode.Escape);
        Assert.True(Track.IsEditing);
        Assert.Equal("Mine", own.Editor.frameInfo.trackInfo!.title);

        hand.Write(name, "Ours");
        // A new title does not touch the file until the song is saved; then the file takes the
        // name too.
        Assert.Equal("Mine.song", Path.GetFileName(own.File.FilePath));
        hand.Tap(KeyCode.S, KeyCode.LeftControl);
        Assert.Equal("Ours.song", Path.GetFileName(own.File.FilePath));
        // The undone title is an edit like any other, so it takes a save to give the file its old
        // name.
        own.Press("Control-Z Control-S");
        own.Step(5);
        Assert.Equal(("Mine", "Mine.song"), (own.Editor.frameInfo.trackInfo.title, Path.GetFileName(own.File.FilePath)));
    }

    [Fact]
    public void Difficulties_are_rated_and_switched_and_whoever_edits_one_goes_on_with_another()
    {
        using var own = Open();
        var (hand, panel, song) = (new EditorHand(own.Game.Host), own.Editor.ClipInfoEditorPanel!, own.Editor.frameInfo.trackInfo!);
        // Ratings end at 99, so 150 is cut down to it; a word is no rating, and the field returns
        // to 3.
        hand.Write(panel.difficultyRatingHardField, "150");
        hand.Write(panel.difficultyRatingEasyField, "easy");
        own.Game.Host.Step(2);
        Assert.Equal(("99", "3"), (panel.difficultyRatingHardField!.textField!.Text, panel.difficultyRatingEasyField!.textField!.Text));

        Assert.Equal(DifficultyType.Normal, own.Track.Difficulty);
        // Switching off the difficulty being edited moves the editor to one that is still on: from
        // Normal to Hard, then from Hard to Easy.
        hand.Click(panel.difficultyNormalToggle);
        own.Game.StepUntil(() => own.Editor.frameInfo.trackData?.Difficulty == DifficultyType.Hard);
        hand.Click(panel.difficultyHardToggle);
        own.Game.StepUntil(() => own.Editor.frameInfo.trackData?.Difficulty == DifficultyType.Easy);
        own.Game.Host.Step(10);
        // Easy is now the last one on, and a click does not switch it off: a song keeps at least
        // one difficulty.
        hand.Click(panel.difficultyEasyToggle);
        own.Game.Host.Step(10);
        Assert.Equal((true, false, false), (panel.difficultyEasyToggle!.IsOn, panel.difficultyNormalToggle!.IsOn, panel.difficultyHardToggle!.IsOn));
        hand.Click(panel.difficultyNormalToggle);
        Assert.Equal([true, true, false], song.difficulties!.Select(static chart => chart.Active));
        // One undo takes back the last click alone; Normal and Hard remain off from before.
        hand.Tap(KeyCode.Z, KeyCode.LeftControl);
        Assert.Equal([true, false, false], song.difficulties!.Select(static chart => chart.Active));
    }

    [Fact]
    public void Notes_go_along_with_the_tempo_below_them_while_it_is_dragged()
    {
        using var own = Open();
        var (hand, panel, clip) = (new EditorHand(own.Game.Host), own.Editor.ClipInfoEditorPanel!, GetClip(own));
        own.Editor.StopClipInfoPlaying();
        var notes = GetBeatsUnderNotes(own);
        // Moves the start of the beats, so the notes must shift in time to keep their places in
        // the music.
        hand.Drag(Marker<BPMMarkerObject>(panel, 0), -300f);
        Assert.NotEqual(0, clip.bpmMarkers[0].clipTime);
        own.Game.Host.Step(10);
        // Letting go of the marker has to close the edit and, as checked below, release the
        // keyboard that a drag holds back.
        Assert.False(own.Track.IsEditing);
        Assert.Equal(notes, GetBeatsUnderNotes(own));
        Assert.False(KeyboardInputService.PreventKeyboardInput);

        own.Editor.EndPreviewLoopStart("2, 5");
        Assert.Equal(new IntRange(2, 5), own.Track.TrackDataList[0].previewLoopBars);
        // The button is fully transparent when there is nothing to save, so its alpha tells
        // whether the edit was noticed.
        Assert.NotEqual(0f, panel.saveButton!.TargetGraphic!.Color.a);
        hand.Click(panel.saveButton);
        own.Game.Host.Step(2);
        Assert.Equal(0f, panel.saveButton.TargetGraphic.Color.a);
    }

    [Theory]
    [InlineData("first beat", "0.02")]
    [InlineData("first beat", "0.35")]
    [InlineData("first beat", "-0.4")]
    [InlineData("tempo", "110")]
    [InlineData("tempo", "128")]
    [InlineData("beats in a bar", "3")]
    [InlineData("beats in a bar", "7")]
    [InlineData("another tempo", "90")]
    [InlineData("another tempo, without the first", "90")]
    public void Whatever_is_timed_anew_every_note_of_every_difficulty_stays_on_its_beat(string change, string value)
    {
        using var own = Open();
        var (hand, panel, clip) = (new EditorHand(own.Game.Host), own.Editor.ClipInfoEditorPanel!, GetClip(own));
        own.Editor.StopClipInfoPlaying();
        panel.SelectBPMMarker(0);
        own.Step(3);
        // A known start for the cases: beats every 0.5 seconds from 0.35 on.
        hand.Write(panel.bpmMarkerField, "120");
        hand.Write(panel.bpmMarkerTimeField, "0.35");
        // Edits that follow each other closely are one step of the history.
        own.Step(40);
        // Taken after the two edits above, so the undoing at the end has to stop here and not at
        // the song as it was opened.
        var (beats, charts) = (GetBeatsUnderNotes(own), GetTexts(own));

        switch (change)
        {
            case "first beat": hand.Write(panel.bpmMarkerTimeField, value); break;
            case "tempo": hand.Write(panel.bpmMarkerField, value); break;
            case "beats in a bar":
                panel.SelectTimeSignatureMarker(0);
                own.Step(3);
                hand.Write(panel.timeSignatureTicksPerBarField, value);
                break;
            default:
                // 0.35 + 16 × 0.5 = 8.35, so the second marker stands exactly on the sixteenth
                // beat after the first.
                own.Editor.SetClipInfoTime(8.35, false);
                hand.Click(panel.bpmMarkerAddButton);
                hand.Write(panel.bpmMarkerField, value);
                if (change == "another tempo") break;
                panel.SelectBPMMarker(0);
                hand.Click(panel.bpmMarkerDelete);
                // With the first marker gone, beats are counted from the one at 8.35, which makes
                // the same places 16 less.
                beats = beats.ConvertAll(static beat => beat - 16f);
                break;
        }
        own.Step(10);
        AssertAbout(beats, GetBeatsUnderNotes(own));
        // The chart and the note data the editor works with must agree, or one of them has missed
        // the shift.
        Assert.Equal(own.Track.TrackDataList[0].Notes, own.Track.GetNoteData(0)!.notes);

        // The next edit leaves them there, and undo leads back to the start.
        own.Editor.BeginEditing();
        // An edit without a change still runs what follows an edit, which must not shift the notes
        // a second time.
        own.Editor.EndEditing();
        own.Step(10);
        AssertAbout(beats, GetBeatsUnderNotes(own));
        // Stops at the first match, because further undos would go on to the edits made before the
        // texts were kept.
        for (var i = 0; i < 9 && !GetTexts(own).SequenceEqual(charts); i++) own.Press("Control-Z");
        Assert.Equal(charts, GetTexts(own));

        static void AssertAbout(List<float> expected, List<float> actual)
        {
            Assert.Equal(expected.Count, actual.Count);
            for (var i = 0; i < expected.Count; i++) Assert.Equal(expected[i], actual[i], 0.001f);
        }
    }

    [Fact]
    public void A_number_that_would_make_the_song_longer_than_any_can_be_is_not_taken()
    {
        using var own = Open();
        var (hand, panel, texts) = (new EditorHand(own.Game.Host), own.Editor.ClipInfoEditorPanel!, GetTexts(own));
        own.Editor.StopClipInfoPlaying();
        panel.SelectBPMMarker(0);
        own.Step(3);
        var time = panel.bpmMarkerTimeField!.textField!.Text;
        // A refused number leaves no trace: the field shows the old time, nothing counts as
        // unsaved and the charts stay the same.
        hand.Write(panel.bpmMarkerTimeField, "25000");
        own.Step(10);
        Assert.Equal((time, false), (panel.bpmMarkerTimeField.textField.Text, own.Track.HasUnsavedChanges()));
        Assert.Equal(texts, GetTexts(own));

        panel.SelectTimeSignatureMarker(0);
        own.Step(3);
        hand.Write(panel.timeSignatureStartingBeatField, "-99999");
        own.Step(10);
        Assert.Equal(("0", false), (panel.timeSignatureStartingBeatField!.textField!.Text, own.Track.HasUnsavedChanges()));
        Assert.Equal(texts, GetTexts(own));

        // Whatever becomes of this number, the charts must remain free of errors and the song must
        // still save.
        hand.Write(panel.timeSignatureTicksPerBarField, "99999");
        own.Step(10);
        Assert.All(GetCharts(own), static chart => Assert.False(chart.HasError));
        own.Press("Control-S");
        Assert.False(own.Track.HasUnsavedChanges());
    }

    [Fact]
    public void The_guide_takes_a_tempo_that_is_typed_for_known_though_a_new_song_has_it_already()
    {
        using var own = Open(beatLength: CustomSongs.DefaultBeatLength);
        var (hand, panel) = (new EditorHand(own.Game.Host), own.Editor.ClipInfoEditorPanel!);
        // Clears the notes of each difficulty, so that the guide meets charts as empty as those of
        // a new song.
        foreach (var chart in GetCharts(own)) chart.SetNotes([]);
        panel.SelectBPMMarker(0);
        own.Step(3);
        Assert.Equal(Strings.Timing_StepTempo.Key, panel.nextStep!.TranslationReference!.Key);
        // The number matches the tempo the song has, so the guide has to go by the typing and not
        // by a change of value.
        hand.Write(panel.bpmMarkerField, "120");
        Assert.Equal(Strings.Timing_StepFirstBeat.Key, panel.nextStep.TranslationReference!.Key);
    }

    [Fact]
    public void Whatever_is_wrong_with_a_track_can_be_undone_or_left_but_not_saved()
    {
        using var own = new EditorGame();
        var (file, notes) = (File.ReadAllText(own.File.FilePath), own.Track.NoteData.noteCount);
        Break();
        own.Game.Press(KeyCode.UpArrow);
        // Saving is refused while the track has a critical issue, and the file keeps its text.
        new EditorHand(own.Game.Host).Tap(KeyCode.S, KeyCode.LeftControl);
        Assert.Equal(file, File.ReadAllText(own.File.FilePath));
        new EditorHand(own.Game.Host).Tap(KeyCode.Z, KeyCode.LeftControl);
        // The editor has no track data while the track is broken, so its return shows that the
        // undo has taken effect.
        own.Game.StepUntil(() => own.Editor.frameInfo.trackData != null);
        Assert.Equal(notes, own.Track.NoteData.noteCount);
        own.Press("Control-S");
        Assert.False(own.Track.HasUnsavedChanges());
        // Read again because the save just made may have written the file differently; the second
        // half compares with this.
        file = File.ReadAllText(own.File.FilePath);

        Break();
        own.Game.Press(KeyCode.Escape);
        own.Game.StepUntil(static () => ModalMessageDialog.Instance is { IsActive: true, InAmount: 1f });
        // Leaving asks first; agreeing drops the broken edit and leads to the song list without
        // writing the file.
        MenuPlayer.With(MenuPlayer.Device.Keyboard, own.Game).Use(ModalMessageDialog.Instance!, "Affirmative", staysInMenus: false);
        own.Game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        Assert.Equal(file, File.ReadAllText(own.File.FilePath));

        void Break()
        {
            // The pause keeps this edit apart from earlier ones in the history, so that one undo
            // removes it and nothing else.
            own.Game.Host.Step(40);
            own.Editor.BeginEditing();
            own.Track.TrackDataList[0].clipData[0].clipIndex = 7;
            own.Track.TrackDataList[0].SetDirty();
            own.Editor.EndEditing();
            // The change is announced after the edit is closed, and the issue is found some frames
            // later, hence the wait.
            own.Track.TrackDataList[0].SignalChange();
            own.Game.StepUntil(() => own.Editor.frameInfo.trackDataHandle!.HasAnyCriticalIssue());
        }
    }

    [Theory]
    [InlineData("3", false)]
    [InlineData("3", true)]
    [InlineData("5", true)]
    [InlineData("16", true)]
    public void Bars_of_another_length_leave_every_note_the_music_that_it_was_set_to(string beatsInBar, bool repeatsBar)
    {
        using var own = new EditorGame(beatLength: 0.5);
        own.Press("Space");
        // Four seconds before the sound ends, so the change of clip falls inside the part that is
        // heard.
        own.Editor.SetCurrentTrackTime(own.Track.SoundEndTime - 4, canChangeSelection: true, canChangeCue: false);
        own.Step(3);
        own.Editor.OnClipDataChangePressed(1);
        own.Step(40);
        if (repeatsBar)
        {
            // Insert has to act on clip sections here, and the mode is shared state that must be
            // set before the key.
            TrackEditorGUI.editorMode = TrackEditorGUI.EditorMode.ClipSectionEditor;
            own.Editor.SetCurrentTrackTime(44.1, canChangeSelection: true, canChangeCue: false);
            own.Step(3);
            own.Press("Insert");
            own.Step(40);
            // Confirms that the bar is repeated as a section of its own; otherwise the case would
            // test the same as without it.
            Assert.Equal(3, own.Track.TrackDataList[0].clipData.Length);
        }
        // A note belongs to the last section that starts no later than a millisecond after it, so
        // one on a border counts to the new section despite rounding. The clip's beat at the
        // note's true time is kept to two decimals.
        var (music, texts) = (GetMusicUnderNotes(), GetTexts(own));

        GameStates.ClipInfoEditor!.BecomeActive();
        own.Step(30);
        var (hand, panel) = (new EditorHand(own.Game.Host), own.Editor.ClipInfoEditorPanel!);
        own.Editor.StopClipInfoPlaying();
        panel.SelectTimeSignatureMarker(0);
        own.Step(3);
        hand.Write(panel.timeSignatureTicksPerBarField, beatsInBar);
        own.Step(10);
        Assert.Equal(music, GetMusicUnderNotes());
        // Undo may need more than one press, but three must be enough to restore the charts.
        for (var i = 0; i < 3 && !GetTexts(own).SequenceEqual(texts); i++) own.Press("Control-Z");
        Assert.Equal(texts, GetTexts(own));

        // The beat that sounds while it comes; none after the end.
        List<double?> GetMusicUnderNotes() =>
        [
            .. from chart in GetCharts(own)
               from note in chart.Notes
               let time = note.tick.ToSeconds() + 0.001
               let section = chart.ClipSections!.Cast<ClipSection?>().LastOrDefault(section => section!.Value.StartTrackTimeNoTransition <= time)
               select time <= chart.ClipSections![^1].EndTrackTimeNoTransition
                   ? Math.Round(GetClip(own).Beats.GetBeatAtTime(section!.Value.TrackTimeToClipTime(time - 0.001)).AsDouble, 2)
                   : (double?)null,
        ];
    }

    [Theory]
    [InlineData(800, 600)]
    [InlineData(720, 1280)]
    public void All_of_it_has_room(int width, int height)
    {
        using var own = Open(new Int2(width, height));
        var panel = own.Editor.ClipInfoEditorPanel!;
        AssertRoom("song");
        panel.SelectTimeSignatureMarker(0);
        own.Game.Host.Step(10);
        AssertRoom("signature");

        void AssertRoom(string page)
        {
            Picture.Keep($"song-timing {width} {page}");
            var controls = new List<Selectable>();
            panel.SceneObject.GetAllInDescendants(controls);
            // Hidden controls may lie anywhere, so those not active are left out before the places
            // are measured.
            var places = controls.FindAll(static control => control.SceneObject.ActiveInHierarchy)
                .ConvertAll(static control => control.RectTransform.RectTransformToScreenSpace());
            Assert.All(places, place => Assert.True(place.xMin >= 0 && place.yMin >= 0 && place.xMax <= width && place.yMax <= height, $"{place}"));
        }
    }

    /// <summary>
    /// Opens the page for an own song and waits for its music, without which the timeline has
    /// nothing to measure; the frames after that let the page settle. The caller disposes the game.
    /// </summary>
    private static EditorGame Open(Int2? window = null, double? beatLength = null)
    {
        var own = new EditorGame(window, beatLength: beatLength);
        GameStates.ClipInfoEditor!.BecomeActive();
        own.Game.StepUntil(() => GetClip(own).IsClipAssetReady);
        own.Game.Host.Step(30);
        return own;
    }

    private static T Marker<T>(ClipInfoEditorPanel panel, int index) where T : ClipInfoTimelineObject
    {
        var all = new List<T>();
        panel.SceneObject.GetAllInDescendants(all);
        // Gives null where no marker has the index, so the test fails at its use. Markers are
        // looked up afresh for each action, as edits can change them.
        return all.Find(marker => marker.ObjectIndex == index)!;
    }

    /// <summary>What is heard under each note of all difficulties: the beat of the music, from the first tempo marker on.</summary>
    private static List<float> GetBeatsUnderNotes(EditorGame own)
    {
        var clip = GetClip(own);
        // Beats are taken relative to the first tempo marker, so that moving the marker together
        // with the notes leaves the numbers equal. Times are mapped through the first section
        // alone, which suits tracks made of one.
        var first = clip.Beats.GetBeatAtTime(clip.bpmMarkers[0].clipTime);
        return
        [
            .. from chart in GetCharts(own)
               from note in chart.Notes
               select IndexedPosition.Delta(clip.Beats.GetBeatAtTime(chart.ClipSections![0].TrackTimeToClipTime(note.tick.ToSeconds())), first),
        ];
    }

    /// <summary>
    /// The whole chart as text, so that a difference in any written value shows, not just in the
    /// notes.
    /// </summary>
    private static List<string> GetTexts(EditorGame own) => GetCharts(own).ConvertAll(static chart => ObjectJson.ToJson(chart));

    private static List<TrackData> GetCharts(EditorGame own)
    {
        List<TrackData> charts = [.. own.Editor.frameInfo.trackInfo!.difficulties!.Select(static chart => chart.GetLoadedAsset()!)];
        // Notes and sections are read right after this, and difficulties not being edited may not
        // have theirs loaded yet.
        foreach (var chart in charts) chart.LoadAllNeededData();
        return charts;
    }

    private static ClipInfo GetClip(EditorGame own) => own.Track.GetEditorClipInfoRef()!.GetLoadedAsset()!;
}
