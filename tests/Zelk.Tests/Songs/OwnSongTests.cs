/*
 * Follows a song made by a player through whole games: created, saved, played, edited, handed on
 * and deleted. MakeSong builds one in a first game and returns the folder from EndAndKeep; several
 * tests start another WholeGame on that folder, or copy single files out of it, to see what comes
 * back from disk. Own reads the custom track list anew at each use, and Play takes one of its
 * handles into the playing state. Much of the game's work takes several frames, so the tests step
 * until a condition holds before they look at the result.
 */
using System.Text;
using Zelk.Chart;
using Zelk.States;
using Zelk.Tests.Audio;
using Zelk.Tests.Chart;
using Zelk.Tests.Editor;
using Zelk.Tests.Menus;
using Zelk.UI;
using ZuMenuPlay.TrackMenus;

namespace Zelk.Tests.Songs;

/// <summary>What players make themselves, from nothing to a song like any other.</summary>
public sealed class OwnSongTests
{
    /// <summary>
    /// The first play happens within MakeSong, the second one here, in a game that is given only
    /// the kept folder. The wait for one handle comes before the first index, since the list may
    /// still be empty after Settle.
    /// </summary>
    [Fact]
    public void A_new_song_is_played_like_any_other_and_there_again_next_time()
    {
        using var next = new WholeGame(saved: MakeSong());
        next.Settle();
        next.StepUntil(static () => Own.Count == 1);
        Assert.Equal("New song", Own[0].Title);
        Play(next, Own[0]);
    }

    /// <summary>The record says another title than the file here, to tell who was asked.</summary>
    [Fact]
    public void Its_charts_are_read_once_and_again_only_when_something_has_changed()
    {
        var kept = MakeSong();
        using (var second = new WholeGame(saved: kept))
        {
            // The record is written some frames after the start. Ending the game sooner could
            // leave no record to read and change below.
            second.StepUntil(() => File.Exists(RecordIn(second.Host.DataFolder)));
            kept = second.EndAndKeep();
        }
        var record = File.ReadAllBytes(RecordIn(kept));
        // Latin1 turns each byte into one character and back, so the binary record survives the
        // way through a string. Both titles have eight characters, which keeps all lengths and
        // offsets in the record as they were.
        File.WriteAllBytes(RecordIn(kept), Encoding.Latin1.GetBytes(Encoding.Latin1.GetString(record).Replace("New song", "Old song")));
        // A record for a song that does not exist. The third game has to remove it, which the
        // count of a single file below proves.
        File.WriteAllText(RecordIn(kept) + " that is gone", "");

        using (var third = new WholeGame(saved: kept))
        {
            third.Settle();
            // The changed title shows that the record was used and the song file was not read. The
            // combo of 3 belongs to the three notes from MakeSong.
            Assert.Equal(("Old song", 3, 1),
                (Own[0].Title, Own[0].TrackDataMetadata!.GetMetadataForDifficulty(TrackData.DifficultyType.Normal)!.MaxCombo,
                    Own[0].TrackDataMetadata!.ActiveCount));
            Assert.Single(Directory.GetFiles(Path.GetDirectoryName(RecordIn(third.Host.DataFolder))!));
            Play(third, Own[0]);
            var chart = PlayState.Active!.TrackData!.TrackDataList[0];
            Assert.Equal(3, chart.NoteCount);

            // Changed, and not saved.
            chart.SetNotes(ChartNotes.Parse("400:m 500:m"));
            // The signal makes the metadata follow the chart in memory, so the combo falls from 3
            // to 2 and the title comes from the song again.
            chart.SignalChange();
            third.StepUntil(static () => Own[0].TrackDataMetadata?.GetMetadataForDifficulty(TrackData.DifficultyType.Normal)?.MaxCombo == 2);
            Assert.Equal("New song", Own[0].Title);
            // The record on disk still holds the old title, because a change that is not saved
            // must not be recorded.
            Assert.Contains("Old song", Encoding.Latin1.GetString(File.ReadAllBytes(RecordIn(third.Host.DataFolder))));
        }

        // Another version of the game, another text, and a record without its end.
        AssertReadAgain(static _ => App.Version = "9.0");
        // A space at the end changes the text of the file but not the song that it describes.
        AssertReadAgain(static folder => File.AppendAllText(Path.Combine(folder, "Songs", "New song.song"), " "));
        AssertReadAgain(static folder => File.WriteAllBytes(RecordIn(folder), File.ReadAllBytes(RecordIn(folder))[..^3]));

        // Each run starts from kept, whose record says "Old song", so the title "New song" can
        // come only from the song file. The change is applied to the data folder of the game being
        // started, not to kept. Afterwards the record must be written anew, and deleting the song
        // must take the record along.
        void AssertReadAgain(Action<string> change)
        {
            using var game = new WholeGame(saved: kept, prepare: () => change(Paths.Data));
            game.StepUntil(static () => Own[0].IsMetadataReady(MetadataHandle.AlwaysRequired));
            Assert.Equal("New song", Own[0].Title);
            game.StepUntil(() => Encoding.Latin1.GetString(File.ReadAllBytes(RecordIn(game.Host.DataFolder))).Contains("New song"));
            CustomSongs.Delete(Own[0]);
            game.StepUntil(() => !File.Exists(RecordIn(game.Host.DataFolder)));
        }

        static string RecordIn(string folder) => Path.Combine(folder, ".metadataCache", "Custom", "New song");
    }

    [Fact]
    public void No_chart_is_read_for_the_menus_while_somebody_plays()
    {
        // The kept folder serves only as a source for the file. The game itself starts without the
        // song, so that it can arrive in the middle of a play.
        var kept = MakeSong();
        using var game = new WholeGame();
        game.Settle();
        LoadIntoPlayingGameState.LoadTrack(
            new PlayableTrackDataSetup(TrackListSystem.PrimaryTrackList!.Handles[0], TrackData.DifficultyType.Easy), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        Directory.CreateDirectory(CustomSongs.Folder);
        File.Copy(Path.Combine(kept, "Songs", "New song.song"), Path.Combine(CustomSongs.Folder, "New song.song"));
        CustomSongs.OpenAll();
        game.StepUntil(static () => Own.Count == 1);
        // Ten more frames give the reading of charts a chance to begin wrongly. Without them the
        // next check could pass just because it came too early.
        game.Host.Step(10);
        // The track info is enough to list the song by its title. Anything beyond it would mean
        // that a chart was read during the play.
        Assert.Equal(MetadataType.TrackInfo, Own[0].LoadedMetadataTypes);

        // A pause is enough to let the reading go on; the play need not end.
        Track.PauseGame();
        game.StepUntil(static () => Own[0].IsMetadataReady(MetadataHandle.AlwaysRequired));
    }

    /// <summary>
    /// Both devices go the same way. Only the mouse opens the list of music files, and only the
    /// keyboard checks that Return on a song selects "Play".
    /// </summary>
    [Theory]
    [InlineData(MenuPlayer.Device.Keyboard)]
    [InlineData(MenuPlayer.Device.Mouse)]
    public void The_end_of_the_list_leads_into_the_editor_and_back_to_a_song_that_can_be_deleted(MenuPlayer.Device device)
    {
        using var game = new WholeGame();
        var player = MenuPlayer.With(device, game);
        var (menu, dialog) = (ZuSelectionListMenu.Instance!, ModalMessageDialog.Instance!);
        game.Settle();
        GameStates.LevelSelect.BecomeActive();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        player.Agree(game);
        // The entry for a new chart is the last item, so its index is the count less one. The 60
        // steps let the list scroll there before the button is used.
        menu.TrackSelectionList.targetPosition = menu.TrackSelectionList.items.Count - 1;
        game.Host.Step(60);

        player.Use(menu, "New chart");
        Assert.StartsWith("Make charts only", dialog.CurrentMessage!.message);
        player.Use(dialog, "Cancel");
        // Cancelling must leave no song behind, neither in the list nor half made.
        Assert.Empty(Own);
        player.Use(menu, "New chart");
        player.Use(dialog, "Affirmative", staysInMenus: false);
        game.StepUntil(static () => GameStates.EditingTrack.IsActive());
        // A new song opens on the panel for its music and timing. The mode is awaited on its own,
        // as the editing state may be active before it.
        game.StepUntil(static () => TrackEditorGUI.editorMode == TrackEditorGUI.EditorMode.ClipInfoEditor);
        game.Host.Step(10);
        // There is no music to pick yet, so it says where to put some.
        var timing = TrackEditorGUI.Instance!.ClipInfoEditorPanel!;
        Assert.Contains("Music folder", timing.nextStep!.TextComponent!.Text);
        if (device == MenuPlayer.Device.Mouse)
        {
            new EditorHand(game.Host).ClickWithinFrame(timing.audioClipCombinedInput!.fileTextField);
            Assert.True(timing.audioClipCombinedInput.fileDropdown!.IsExpanded);
        }

        GameStates.LevelSelect.BecomeActive();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        // The list must come back to the new song. An item of another kind gives null through the
        // cast, so the comparison fails with a readable message instead of an exception.
        Assert.Equal("New song", (menu.TrackSelectionList.TargetItem as MetadataHandle)?.Title);
        if (device == MenuPlayer.Device.Keyboard)
        {
            game.Press(KeyCode.Return);
            game.Host.Step(5);
            Assert.Equal("Play", EventSystem.Current!.SelectedObject!.Name);
        }
        player.Use(menu, "Edit", staysInMenus: false);
        game.StepUntil(static () => GameStates.EditingTrack.IsActive());

        GameStates.LevelSelect.BecomeActive();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        string? shown = null;
        // Catches the path that would be shown in the file browser. It has to be set before
        // "Folder" is used.
        FileBrowser.Current = path => shown = path;
        player.Use(menu, "Folder");
        Assert.Equal(Path.Combine(CustomSongs.Folder, "New song.song"), shown);
        player.Use(menu, "Delete");
        Assert.Contains("New song", dialog.CurrentMessage!.message);
        player.Use(dialog, "Affirmative");
        game.Host.Step(5);
        Assert.Empty(Own);
        // Subfolders are searched too, so that deleting leaves nothing behind in the songs folder.
        Assert.Empty(Directory.GetFiles(CustomSongs.Folder, "*", SearchOption.AllDirectories));
    }

    [Fact]
    public void A_song_without_its_music_does_not_start_and_says_why_but_can_be_edited()
    {
        using var game = new WholeGame();
        // The missing and the broken music are reported as errors, which would otherwise count
        // against this test.
        game.Host.ExpectErrors();
        game.Settle();
        var folder = Directory.CreateDirectory(Path.Combine(game.Host.DataFolder, "AudioClips")).FullName;
        var song = CustomSongs.Create()!;
        var file = (MultiAssetSaveFile)song.customFile!;
        game.StepUntil(static () => Own.Count == 1);

        // A broken file is as good as none.
        foreach (var content in (byte[]?[])[null, new byte[5000]])
        {
            if (content != null) File.WriteAllBytes(Path.Combine(folder, "Gone <b>.mp3"), content);
            UseMusic("Gone <b>");
            // At a player's request the load is refused at once with null and a dialog. This is
            // checked only in the round without a file.
            if (content == null)
            {
                // Before any lesson is offered.
                Assert.Null(LoadIntoPlayingGameState.LoadTrack(Own[0].GetSetupForDifficulty(TrackData.DifficultyType.Normal), fromUserRequest: true));
                Assert.Contains("missing: Gone", ModalMessageDialog.Instance!.CurrentMessage!.message);
                MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Agree(game);
            }
            // Without a player's request the load begins, and the dialog comes only after some
            // frames. Once it is answered, the game must be back at the song list.
            LoadIntoPlayingGameState.LoadTrack(Own[0].GetSetupForDifficulty(TrackData.DifficultyType.Normal), fromUserRequest: false);
            game.StepUntil(static () => ModalMessageDialog.Instance!.IsActive);
            Assert.Contains("missing: Gone", ModalMessageDialog.Instance!.CurrentMessage!.message);
            game.Settle();
            game.Press(KeyCode.Return);
            MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Agree(game);
            Assert.True(GameStates.LevelSelect.IsActive());
            // The label in the list is checked only for the absent file, so the round with the
            // broken one ends here.
            if (content != null) continue;
            ZuSelectionListMenu.Instance!.ScrollToTrack(Own[0]);
            game.StepUntil(static () => "The music is missing: AudioClips/Gone <b>" ==
                ZuSelectionListMenu.Instance.SceneObject.FindInDescendants<ManageCustomTracksHandler>()?.filename!.TextComponent?.Text);
        }
        SongOpener.Edit(Own[0], TrackData.DifficultyType.Normal, TrackEditorGUI.EditorMode.NoteEditor);
        game.StepUntil(static () => GameStates.EditingTrack.IsActive());

        GameStates.LevelSelect.BecomeActive();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        File.Copy(Directory.GetFiles(Paths.Content, "*.ogg")[0], Path.Combine(folder, "Vorbis.ogg"));
        using (var mp3 = File.Create(Path.Combine(folder, "Layers.mp3"))) typeof(OwnSongTests).Assembly.GetManifestResourceStream("chirp.mp3")!.CopyTo(mp3);
        // Put there after the song has failed without it.
        File.Delete(Path.Combine(folder, "Gone <b>.mp3"));
        // The song refers to its music by name without an extension, so an .ogg now answers for
        // what was an .mp3 before. The earlier failure must not be remembered.
        File.Copy(Path.Combine(folder, "Vorbis.ogg"), Path.Combine(folder, "Gone <b>.ogg"));
        foreach (var name in (string[])["Gone <b>", "Vorbis", "Layers"])
        {
            UseMusic(name);
            Play(game, Own[0]);
            // A length above zero shows that the music was really decoded, not merely that the
            // play has begun.
            game.StepUntil(static () => PlayState.Active?.TrackData?.TrackDataList[0].GetClipInfoRefForIndex(0)?.Asset?.ClipLength > 0);
        }

        // Points the song at other music and takes it through the disk: written, read back, and
        // then awaited until the Normal chart has a setup again, which the loads after it need.
        void UseMusic(string name)
        {
            file.GetAsset<ClipInfo>("Clip")!.clipAssetReference = new AudioClipAssetReference { assetName = name };
            file.GetAsset<ClipInfo>("Clip")!.SetDirty();
            Assert.True(file.WriteToDiskIfDirty(force: true));
            file.ReadFromDisk();
            game.Host.Step(10);
            game.StepUntil(static () => Own[0].GetSetupForDifficulty(TrackData.DifficultyType.Normal) != null);
        }
    }

    [Fact]
    public void Music_that_is_exported_again_under_its_name_is_heard_in_the_editor_and_in_the_next_play()
    {
        // Each export has another length, 5 to 8 seconds, so the length of the clip tells which
        // one is heard.
        using var game = new WholeGame();
        game.Settle();
        var file = (MultiAssetSaveFile)CustomSongs.Create()!.customFile!;
        file.GetAsset<ClipInfo>("Clip")!.clipAssetReference = new AudioClipAssetReference { assetName = "Ours" };
        file.MarkDirty();
        Assert.True(file.WriteToDiskIfDirty(force: true));
        Export(seconds: 5);
        game.StepUntil(static () => Own.Count == 1);
        ZuSelectionListMenu.Instance!.ScrollToTrack(Own[0]);
        GameStates.LevelSelect.BecomeActive();
        game.Settle();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Agree(game);
        StepUntilHeard(seconds: 5);

        Export(seconds: 6);
        SongOpener.Edit(Own[0], TrackData.DifficultyType.Normal, TrackEditorGUI.EditorMode.NoteEditor);
        game.StepUntil(static () => GameStates.EditingTrack.IsActive());
        StepUntilHeard(seconds: 6);
        var track = TrackEditorGUI.Instance!.frameInfo.trackData!;
        // Stepped until all raw clip data is there, so that the hash below belongs to the finished
        // waveform of the 6 second export.
        game.StepUntil(track.LoadAllRawClipInfo);
        var waveform = track.RawAudioDataHash;
        Export(seconds: 7);
        // This loads the track anew, while the file may still be written.
        TrackEditorGUI.Instance.ChangeDifficulty();
        StepUntilHeard(seconds: 7);
        // Loading is asked for in each step and the hash compared only once it is complete. A new
        // hash means that the waveform was built from the new file.
        game.StepUntil(() => track.LoadAllRawClipInfo() && track.RawAudioDataHash != waveform);
        // The chart has followed its music.
        game.Host.Step(3);
        TrackEditorGUI.Instance!.SaveChanges();

        GameStates.LevelSelect.BecomeActive();
        Export(seconds: 8);
        Play(game, Own[0]);
        StepUntilHeard(seconds: 8);

        // Writes over the same file each time, so neither name nor path tells the game about the
        // change.
        void Export(double seconds) => File.WriteAllBytes(
            Path.Combine(Directory.CreateDirectory(Path.Combine(game.Host.DataFolder, "AudioClips")).FullName, "Ours.ogg"),
            TestSignals.ToOgg(TestSignals.Tones(seconds)));

        // The comparison is exact on purpose: 6 must not pass while 5 is still loaded. The clip is
        // fetched from the file anew in each step.
        void StepUntilHeard(double seconds) => game.StepUntil(() => file.GetAsset<ClipInfo>("Clip")!.ClipLength == seconds);
    }

    [Fact]
    public void A_song_is_handed_on_by_copying_its_files()
    {
        string kept;
        using (var game = new WholeGame())
        {
            var file = (MultiAssetSaveFile)CustomSongs.Create()!.customFile!;
            file.GetAsset<ClipInfo>("Clip")!.clipAssetReference = new AudioClipAssetReference { assetName = "Über Grün" };
            file.GetAsset<TrackInfo>("Info")!.albumArtReference = new Texture2DAssetReference { assetName = "Us" };
            file.MarkDirty();
            Assert.True(file.WriteToDiskIfDirty(force: true));
            // The new name holds a way out of the folder and signs that some systems forbid in
            // file names.
            file.Rename("../../Ours/<b>");
            kept = Directory.CreateTempSubdirectory("zelk-friend-").FullName;
            // No name leads out of the folder.
            var only = Assert.Single(Directory.GetFiles(CustomSongs.Folder));
            Hand(only, "Songs", Path.GetFileName(only));
        }
        // The friend has a Mac.
        var music = "Über Grün.ogg".Normalize(NormalizationForm.FormD);
        Hand(Directory.GetFiles(Paths.Content, "*.ogg")[0], "AudioClips", music);
        Hand(Path.Combine(Paths.Content, "t_songs", "NewSong.png"), "AlbumArt", "Us.png");

        using var friend = new WholeGame(saved: kept);
        friend.Settle();
        friend.StepUntil(static () => Own.Count == 1);
        var scope = new AssetScope();
        // The scope takes hold of the album art, so that it gets loaded and can be awaited.
        scope.ChangeReference(Own[0].albumArtRef);
        friend.StepUntil(static () => Own[0].albumArtRef!.IsLoaded);
        // The default texture would mean that the picture was not found.
        Assert.NotSame(ExternalTexture2DAsset.DefaultTexture, Own[0].albumArtRef.GetLoadedAsset());
        // The first entry is skipped, and the other two are the names as they are on disk. The
        // music is therefore expected in its split form, not as the song spells it.
        Assert.Equal([music, "Us.png"], CustomSongs.FindFilesOf(Own[0]).Skip(1).Select(Path.GetFileName));
        Play(friend, Own[0]);
        friend.StepUntil(static () => PlayState.Active!.TrackData!.TrackDataList[0].GetClipInfoRefForIndex(0)!.Asset!.ClipLength > 20);

        void Hand(string file, string folder, string name) =>
            File.Copy(file, Path.Combine(Directory.CreateDirectory(Path.Combine(kept, folder)).FullName, name));
    }

    [Fact]
    public void A_full_disk_is_told_and_the_next_save_works()
    {
        using var game = new WholeGame();
        game.Host.ExpectErrors();
        game.Settle();
        // Saving writes to this file beside the song first, so whatever blocks it makes the save
        // fail before there is a song file.
        var beside = Path.Combine(Directory.CreateDirectory(CustomSongs.Folder).FullName, "New song.song.tmp");
        // Takes everything, and says that there is no room for it.
        if (OperatingSystem.IsLinux()) File.CreateSymbolicLink(beside, "/dev/full");
        else Directory.CreateDirectory(beside);
        Assert.Null(CustomSongs.Create());
        game.StepUntil(static () => ModalMessageDialog.Instance!.CurrentMessage != null);
        Assert.Contains("The disk may be full", ModalMessageDialog.Instance!.CurrentMessage!.message);
        if (OperatingSystem.IsLinux()) File.Delete(beside);
        else Directory.Delete(beside);
        // The second try must get the plain name "New song", so the failed one may not have used
        // it up.
        var song = CustomSongs.Create();
        Assert.Equal("New song.song", Path.GetFileName(song?.customFile!.FilePath));
        Assert.True(File.Exists(song!.customFile!.FilePath));
    }

    /// <summary>
    /// The unit changes above half of the next one: 512 bytes stay bytes, while 513 / 1024 gives
    /// 0.50KB. Likewise 525,312 bytes are 513 KB and thus 0.50MB.
    /// </summary>
    [Theory]
    [InlineData(0, "0.00B")]
    [InlineData(512, "512.00B")]
    [InlineData(513, "0.50KB")]
    [InlineData(1536, "1.50KB")]
    [InlineData(525_312, "0.50MB")]
    public void Sizes_are_short(long bytes, string text) => Assert.Equal($" ({text})", MobileCustomSetter.FormatBytes(bytes));

    /// <summary>
    /// Asked anew at each use, because songs come and go while the tests step. It is empty until
    /// the first song has been found.
    /// </summary>
    private static IReadOnlyList<MetadataHandle> Own => TrackListSystem.Instance!.CustomTrackList!.Handles;

    /// <returns>The folder of a game in which a song was made, saved and played.</returns>
    private static string MakeSong()
    {
        using var game = new WholeGame();
        game.Settle();
        var file = (MultiAssetSaveFile)CustomSongs.Create()!.customFile!;
        file.GetAsset<TrackData>("Normal")!.SetNotes(ChartNotes.Parse("400:m 500:m 600:m"));
        file.MarkDirty();
        // Forced, so the notes are on disk at once and the song is listed with them. The result
        // tells whether the write succeeded.
        Assert.True(file.WriteToDiskIfDirty(force: true));
        game.StepUntil(static () => Own.Count == 1);
        Play(game, Own[0]);
        return game.EndAndKeep();
    }

    private static void Play(WholeGame game, MetadataHandle song)
    {
        ZuSelectionListMenu.Instance!.ScrollToTrack(song);
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        // The setup is null until the chart's metadata has been read, so loading any sooner would
        // pass null on.
        game.StepUntil(() => song.GetSetupForDifficulty(TrackData.DifficultyType.Normal) != null);
        // Not marked as a player's request, so the load goes on without the dialogs that such a
        // request can bring first.
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(TrackData.DifficultyType.Normal), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
    }
}
