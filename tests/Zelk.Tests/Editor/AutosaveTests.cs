/*
 * Checks what survives of an edited song when the game is killed, ended in order, or cannot write
 * its autosave. Most tests edit in an EditorGame, step its clock until the copy lies on the disk,
 * and then look at the files. A kill is played by copying the files while that game still runs,
 * since ending it in order may write more. A second WholeGame started on such a copy opens the
 * song and answers the question about unsaved changes. Steps of 0.25 s let minutes of play pass in
 * few frames.
 */
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;

namespace Zelk.Tests.Editor;

/// <summary>The game ends while a song is edited, and nobody has saved it.</summary>
public sealed class AutosaveTests
{
    private const double Minute = 60.0;

    [Fact]
    public void Each_of_two_hundred_kills_costs_at_most_the_last_minute()
    {
        // The seed is fixed, so a failure comes again with the same edits and kills.
        using var own = new EditorGame();
        var (random, edits) = (new Random(32), new[] { "UpArrow Alpha1", "UpArrow UpArrow Alpha4", "DownArrow Delete", "Control-Z", "Control-Y", "Control-S" });
        own.Press("Space");
        // Each entry holds the notes and the time from which they were seen. The first one is the
        // song before any edit, so a kill that loses all edits still finds its state.
        var states = new List<(double From, Note[] Notes)> { (Clock.UnscaledNow, [.. own.Track.NoteData.notes]) };
        var lost = 0;
        for (var kill = 0; kill < 200; kill++)
        {
            for (var left = random.Next(1, 5); left > 0; left--)
            {
                own.Press(edits[random.Next(edits.Length)]);
                states.Add((Clock.UnscaledNow, [.. own.Track.NoteData.notes]));
                // Between 0.25 and 9.75 s pass after an edit. With one to four edits before a
                // kill, unsaved work has to build up over several kills before it can be a minute
                // old.
                own.Game.Host.Step(random.Next(1, 40), seconds: 0.25);
            }
            // What lies on the disk now is all that is left.
            var found = Recover(own.File.FilePath, Path.Combine(own.Game.Host.DataFolder, $"kill {kill}"));
            // Undo and redo can bring the same notes back, so the search runs from the end and
            // takes the latest state that fits.
            var state = states.FindLastIndex(state => state.Notes.AsSpan().SequenceEqual(found));
            Assert.True(state >= 0, "A state that never was.");
            if (state == states.Count - 1) continue;
            lost++;
            // The first edit that is missing is the one after the state found, and its age is the
            // loss. If it was made at 100 s, a kill at 150 s loses 50 s and passes, while one at
            // 161 s fails.
            Assert.True(states[state + 1].From > Clock.UnscaledNow - Minute, $"{Clock.UnscaledNow - states[state + 1].From} s are lost.");
        }
        // With no loss at all the check above would never have run, and with 200 losses no kill
        // would have found the newest state.
        Assert.InRange(lost, 1, 199);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, true)]
    [InlineData(true, false)]
    public void Whoever_opens_the_song_again_is_asked_once_whether_to_go_on(bool isEndedInOrder, bool goesOn)
    {
        string kept;
        int saved, edited;
        using (var own = new EditorGame())
        {
            saved = own.Track.NoteData.noteCount;
            own.Press("Space UpArrow UpArrow Alpha4");
            edited = own.Track.NoteData.noteCount;
            Assert.Equal(saved + 1, edited);
            // A killed game needs time to write its copy, so 25 s pass and then the file is
            // awaited. A game that ends in order gets no such time: the copy has to come from the
            // ending itself.
            if (!isEndedInOrder)
            {
                own.Game.Host.Step(100, seconds: 0.25);
                own.Game.StepUntil(() => File.Exists(own.File.AutoSaveFilePath));
            }
            // Both ways run before the using block disposes the game, or the kill would be an
            // orderly end as well.
            kept = isEndedInOrder ? own.Game.EndAndKeep() : CopyOf(own.Game.Host.DataFolder);
        }
        // Only the killed case saves a picture, so only that one asks for a window size.
        using var game = new WholeGame(isEndedInOrder ? null : new Int2(1280, 720), kept);
        Directory.Delete(kept, recursive: true);
        game.Settle();
        Open(game);
        game.StepUntil(static () => ModalMessageDialog.Instance is { IsActive: true });
        game.Settle();
        if (!isEndedInOrder) new Picture().Save("autosave question");
        // Whoever does not want to say finds it again.
        game.Press(KeyCode.Escape);
        game.StepUntil(static () => !ModalMessageDialog.Instance!.IsActive);
        game.Settle();
        // Escape chose neither answer, so the second opening must bring the dialog up again;
        // otherwise the answer below has nothing to press.
        Open(game);
        game.Settle();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Use(ModalMessageDialog.Instance!, goesOn ? "Affirmative" : "Alternative", staysInMenus: false);
        game.StepUntil(static () => GameStates.EditingTrack.IsActive());
        game.Settle();
        var track = TrackEditorGUI.Instance!.frameInfo.trackData!;
        // Going on gives the edited notes, still unsaved. Declining gives the saved notes and
        // nothing to save.
        Assert.Equal((goesOn ? edited : saved, goesOn), (track.NoteData.noteCount, track.HasUnsavedChanges()));

        track.SaveChanges();
        // After saving, no copy may be left to ask about, whichever answer was given.
        Assert.False(((MultiAssetSaveFile)track.TrackDataList[0].CustomFile!).HasAutosave());
    }

    [Fact]
    public void Changes_that_are_thrown_away_leave_no_copy()
    {
        using var own = new EditorGame();
        var (copy, saved) = (own.File.AutoSaveFilePath, own.Track.NoteData.noteCount);
        own.Press("Space UpArrow UpArrow Alpha4");
        own.Game.Host.Step(100, seconds: 0.25);
        own.Game.StepUntil(() => File.Exists(copy));
        // Leaving with unsaved changes raises a question first, and the state changes only after
        // the answer. InAmount is awaited too, so that the dialog is fully in before it is used.
        GameStates.LevelSelect.BecomeActive();
        own.Game.StepUntil(static () => ModalMessageDialog.Instance is { IsActive: true, InAmount: 1f });
        MenuPlayer.With(MenuPlayer.Device.Keyboard, own.Game).Use(ModalMessageDialog.Instance!, "Affirmative", staysInMenus: false);
        own.Game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        // The asset in memory must be back at the saved notes as well. Deleting the file alone
        // would leave the discarded note in the song.
        Assert.Equal((saved, false), (own.File.GetAsset<TrackData>("Normal")!.NoteCount, File.Exists(copy)));
    }

    /// <summary>What is wrong with the folder of a game that was killed, whose player goes on with what was not saved.</summary>
    [Theory]
    [InlineData("a clock set back")]
    [InlineData("a damaged song")]
    [InlineData("a damaged song, and no version before")]
    [InlineData("a first beat after seven hours")]
    [InlineData("bars of an hour")]
    public void A_whole_copy_always_opens(string trouble)
    {
        string kept;
        int edited;
        using (var own = new EditorGame())
        {
            own.Press("Space UpArrow UpArrow Alpha4");
            edited = own.Track.NoteData.noteCount;
            own.Game.Host.Step(100, seconds: 0.25);
            own.Game.StepUntil(() => File.Exists(own.File.AutoSaveFilePath));
            kept = CopyOf(own.Game.Host.DataFolder);
            // Both paths lie in the copied folder, so the damage below does not touch the files of
            // the running game.
            var song = Path.Combine(kept, CustomSongs.FolderName, "Mine.song");
            var copy = Path.Combine(kept, CustomSongs.FolderName, "Autosave", "Mine.song");
            // The copy now looks ten hours older than the song, and must be offered all the same.
            if (trouble == "a clock set back") File.SetLastWriteTimeUtc(copy, File.GetLastWriteTimeUtc(song).AddHours(-10));
            // Losing its last 1000 characters makes the song unreadable as a whole. Both damaged
            // cases pass here, and only one of them gets an earlier version on the next line.
            if (trouble.StartsWith("a damaged song", StringComparison.Ordinal)) File.WriteAllText(song, File.ReadAllText(song)[..^1000]);
            // The text comes from the running game's file, because the one in the copied folder
            // has just been cut.
            if (trouble == "a damaged song") SafeFile.Write(Path.Combine(kept, CustomSongs.FolderName, "Previous Saves", "Mine.song"), File.ReadAllText(own.File.FilePath));
            // The first beat is put at 25000 s, which is 6.94 hours.
            if (trouble == "a first beat after seven hours") Retime(copy, static clip => clip.bpmMarkers = [new ClipInfo.BPMMarker(0.5, 25000)]);
            if (trouble == "bars of an hour") Retime(copy, static clip => clip.timeSignatureMarkers = [new ClipInfo.TimeSignatureMarker(0, 1024, 4)]);
        }
        using var game = new WholeGame(saved: kept);
        Directory.Delete(kept, recursive: true);
        game.Settle();
        Open(game);
        game.StepUntil(static () => ModalMessageDialog.Instance is { IsActive: true });
        game.Settle();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Use(ModalMessageDialog.Instance!, "Affirmative", staysInMenus: false);
        game.StepUntil(static () => GameStates.EditingTrack.IsActive());
        game.Settle();
        var track = TrackEditorGUI.Instance!.frameInfo.trackData!;
        Assert.Equal(edited, track.NoteData.noteCount);
        // The last note has to lie within the audio, and the length has to stay that of a song, so
        // the odd markers may stretch neither.
        Assert.InRange(track.NoteData.notes[^1].tick.ToSeconds(), 60.0, track.SoundEndTime);
        Assert.InRange(track.SoundEndTime, 60.0, 600.0);
        track.SaveChanges();
        Assert.False(track.HasUnsavedChanges());

        // The editor of before left the notes and the charts' places when the song became too long.
        static void Retime(string copy, Action<ClipInfo> change)
        {
            var file = new MultiAssetSaveFile(copy, create: false);
            var clip = file.GetAsset<ClipInfo>("Clip")!;
            change(clip);
            clip.SetDirty();
            // The first section of each chart is moved to the bar that holds time 0 under the new
            // markers, so that the charts fit the changed clip.
            foreach (var asset in file.AllEngineObjects)
                if (asset.Value is TrackData chart) chart.clipData[0].startBar = clip.GetBarAtTime(0).FloorToInt();
            file.MarkDirty();
            // Without a successful write the test would go on with the unchanged copy and prove
            // nothing.
            Assert.True(file.WriteToDiskIfDirty(force: true));
        }
    }

    [Fact]
    public void A_copy_that_cannot_be_written_is_told_and_tried_again()
    {
        using var own = new EditorGame();
        var copy = own.File.AutoSaveFilePath;
        // Nobody can write where a folder lies.
        Directory.CreateDirectory(copy + ".tmp");
        own.Press("Space UpArrow UpArrow Alpha4");
        own.Game.Host.Step(100, seconds: 0.25);
        own.Game.StepUntil(static () => ModalMessageDialog.Instance is { IsActive: true });
        Assert.Contains("backed up", ModalMessageDialog.Instance!.CurrentMessage!.message);
        MenuPlayer.With(MenuPlayer.Device.Keyboard, own.Game).Use(ModalMessageDialog.Instance, "Affirmative", staysInMenus: false);
        Directory.Delete(copy + ".tmp");
        // No further edit is made: the one that failed to be written must be tried again within
        // the next frames.
        own.Game.Host.Step(100, seconds: 0.25);
        own.Game.StepUntil(() => File.Exists(copy));
    }

    /// <summary>
    /// Returns once editing has been asked for, not once the editor is open, because the question
    /// about the autosave may come in between. Callers wait for the dialog or for the state.
    /// </summary>
    private static void Open(WholeGame game)
    {
        game.StepUntil(static () => TrackListSystem.Instance!.CustomTrackList!.Handles.Count > 0);
        var song = TrackListSystem.Instance!.CustomTrackList!.Handles[0];
        song.LoadIfNeeded();
        game.StepUntil(() => song.IsMetadataReady(MetadataHandle.AlwaysRequired));
        SongOpener.Edit(song, TrackData.DifficultyType.Normal, TrackEditorGUI.EditorMode.NoteEditor);
    }

    /// <summary>
    /// Reads what a restart would find, on copies, so that taking the autosave does not change the
    /// files of the running game. The folder must be new for each call, because File.Copy throws
    /// when the target exists.
    /// </summary>
    private static Note[] Recover(string song, string folder)
    {
        Directory.CreateDirectory(Path.Combine(folder, "Autosave"));
        var copy = Path.Combine(folder, Path.GetFileName(song));
        File.Copy(song, copy);
        var autosave = Path.Combine(Path.GetDirectoryName(song)!, "Autosave", Path.GetFileName(song));
        if (File.Exists(autosave)) File.Copy(autosave, Path.Combine(folder, "Autosave", Path.GetFileName(song)));
        var file = new MultiAssetSaveFile(copy, create: false);
        // Without an autosave to take, the notes are those of the song file itself.
        if (file.HasAutosave()) Assert.True(file.TakeAutosave());
        return [.. file.GetAsset<TrackData>("Normal")!.Notes];
    }

    /// <summary>
    /// The caller owns the new folder and has to delete it. Only files are listed, so empty folders
    /// are not carried over.
    /// </summary>
    internal static string CopyOf(string folder)
    {
        var copy = Directory.CreateTempSubdirectory("zelk-killed-").FullName;
        foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
        {
            var to = Path.Combine(copy, Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Copy(file, to);
        }
        return copy;
    }
}
