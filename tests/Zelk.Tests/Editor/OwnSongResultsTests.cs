/*
 * Plays and edits a player's own song in a whole game and checks that best score, play count,
 * favourite mark and experience survive. The first test goes from play to edit to play in one
 * game; the second blocks a backup, damages the song file and starts another game from the kept
 * data. Play, Edit and OpenList end in the song list, where the results are read through Own.
 * Stats are found by the file's name and hash, and leaderboards by a hash of the notes, so each is
 * looked up afresh after a change.
 */
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Chart;
using Zelk.Tests.Menus;
using Zelk.UI;
using static Zelk.Chart.TrackData.DifficultyType;

namespace Zelk.Tests.Editor;

/// <summary>Players go on working at songs that they have long been playing.</summary>
public sealed class OwnSongResultsTests
{
    /// <summary>
    /// Changes to texts, name or bars keep the best score, but other notes have none until the old
    /// ones return. The play count and the favourite mark stay throughout. The values of best and
    /// paid carry over from step to step, so the order matters.
    /// </summary>
    [Fact]
    public void What_was_done_with_a_song_stays_with_it_whatever_is_corrected()
    {
        using var game = new WholeGame();
        game.Settle();
        var file = (MultiAssetSaveFile)CustomSongs.Create()!.customFile!;
        file.GetAsset<TrackData>("Normal")!.SetNotes(Notes(60));
        // The bar before the first beat is as long as all others.
        file.GetAsset<ClipInfo>("Clip")!.bpmMarkers = [new ClipInfo.BPMMarker(CustomSongs.DefaultBeatLength, 0.3)];
        file.MarkDirty();
        Assert.True(file.WriteToDiskIfDirty(force: true));
        game.StepUntil(static () => Own.Count == 1);

        Play(game);
        Own[0].Stats!.IsFavourite = true;
        var (best, paid) = (Best(Own[0]), Experience);
        // A best score of 0 would prove nothing later, since 0 is also what is known of changed
        // notes.
        Assert.InRange(best, 1, int.MaxValue);
        AssertKnown(best, plays: 1);

        Edit(game, panel => panel.subtitleField!, "Corrected", isSaved: true);
        AssertKnown(best, plays: 1);

        // Without a save, leaving the editor drops the new title, and the file keeps its name too.
        Edit(game, panel => panel.trackNameField!, "Thrown away", isSaved: false);
        Assert.Equal(("New song", "New song"), (Own[0].Title, file.FileNameNoExtension));
        Edit(game, panel => panel.trackNameField!, "Another name", isSaved: true);
        Assert.Equal(("Another name", "Another name"), (Own[0].Title, file.FileNameNoExtension));
        AssertKnown(best, plays: 1);

        Assert.Equal(1, CountBestPlays());

        // Three beats in a bar.
        OpenEditor(game);
        var panel = TrackEditorGUI.Instance!.ClipInfoEditorPanel!;
        panel.SelectTimeSignatureMarker(0);
        game.Host.Step(3);
        new EditorHand(game.Host).Write(panel.timeSignatureTicksPerBarField, "3");
        Save(game);
        OpenList(game);
        Assert.Equal(3, file.GetAsset<ClipInfo>("Clip")!.timeSignatureMarkers[0].ticksPerBar);
        AssertKnown(best, plays: 1);
        Assert.Equal(1, CountBestPlays());

        // The same points again bring only what every play does.
        Play(game);
        AssertKnown(best, plays: 2);
        // This is whole-number division: a play of 3000 points would add 60.
        Assert.Equal(paid + best / 50, Experience);
        paid = Experience;

        OpenEditor(game);
        // Copies the notes, because the full list is needed again to restore them further down.
        List<Note> notes = [.. TrackEditorGUI.Instance!.frameInfo.trackData!.TrackDataList[0].Notes];
        TrackEditorGUI.Instance.frameInfo.trackData.TrackDataList[0].SetNotes(notes[1..]);
        Save(game);
        OpenList(game);
        AssertKnown(best: 0, plays: 2);
        Play(game);
        Assert.InRange(Best(Own[0]), 1, best);
        // This is the third play of the song but the first with these notes, and still it pays no
        // more than the usual fiftieth.
        Assert.Equal((3, paid + Best(Own[0]) / 50), (Own[0].Stats!.GetTimesCompletedDifficulty(Normal), Experience));

        // The note is back, and so is what was reached with it.
        OpenEditor(game);
        TrackEditorGUI.Instance!.frameInfo.trackData!.TrackDataList[0].SetNotes(notes);
        TrackEditorGUI.Instance.frameInfo.trackInfo!.subtitle = "With all notes";
        TrackEditorGUI.Instance.frameInfo.trackInfo.SetDirty();
        Save(game);
        OpenList(game);
        AssertKnown(best, plays: 3);
    }

    [Fact]
    public void Neither_a_file_that_is_held_nor_a_damaged_one_costs_results()
    {
        string kept;
        using (var game = new WholeGame())
        {
            game.Settle();
            var file = (MultiAssetSaveFile)CustomSongs.Create()!.customFile!;
            Correct(file, static song => song.subtitle = "There is a version before");
            game.StepUntil(static () => Own.Count == 1);
            var tables = PlayerServiceManager.Instance!.GetPreferredSignedInServiceProvider<ILeaderboardsService>()!;
            for (var i = 0; i < 2; i++)
            {
                // The stats count two attempts, and the table gets the scores 3000 and 3001, so
                // the later one ranks first.
                StatsOf(file).AttemptDifficulty(Normal);
                tables.SetLeaderboardValue(new LeaderboardSubmission { key = FindTable(), score = 3000 + i });
            }

            // Nothing can be put where a folder lies.
            var folder = Directory.CreateDirectory(Path.Combine(Path.GetDirectoryName(file.BackupFilePath)!, "Another name" + CustomSongs.FileEnding));
            // The folder blocks the new name for the backup. That may log errors, but the save
            // must succeed and the stats must follow the song.
            game.Host.ExpectErrors();
            Correct(file, static song => song.title = "Another name");
            Assert.Equal(("Another name", 2), (file.FileNameNoExtension, StatsOf(file).GetTimesAttemptedDifficulty(Normal)));
            // The last play is still the best one.
            Assert.Equal((2, 0), (CountBestPlays(), FindBestPlays().playerEntryIndex));

            // Only an empty folder can be deleted this way, so this also fails if something was
            // put into it.
            folder.Delete();
            Correct(file, static song => song.title = "A third one");
            StatsOf(file).AttemptDifficulty(Normal);
            // The song file loses its last 50 characters after the third attempt, and the next
            // game has to know of all three nonetheless.
            File.WriteAllText(file.FilePath, File.ReadAllText(file.FilePath)[..^50]);
            kept = game.EndAndKeep();
        }
        using var next = new WholeGame(saved: kept);
        Directory.Delete(kept, recursive: true);
        next.StepUntil(static () => Own.Count == 1);
        Assert.Equal(3, StatsOf((MultiAssetSaveFile)Own[0].TrackInfoRef.customFile!).GetTimesAttemptedDifficulty(Normal));

        static void Correct(MultiAssetSaveFile file, Action<TrackInfo> change)
        {
            change(file.GetAsset<TrackInfo>("Info")!);
            file.GetAsset<TrackInfo>("Info")!.SetDirty();
            Assert.True(CustomSongs.Save(file));
        }

        // A save may change both the name and the hash in the key, so the key is built anew for
        // each look-up.
        static TrackInfoPlayerStats StatsOf(MultiAssetSaveFile file) => TrackInfoPlayerStats.GetStatsForKey(
            MetadataHandle.GetCustomUniqueName(file.FileNameNoExtension, file.FileHash) + TrackInfoPlayerStats.KeyEnding);
    }

    /// <summary>
    /// Notes lie 50 ms apart from 400 ms on, so 60 of them end at 3350 ms.
    /// </summary>
    private static List<Note> Notes(int count) => ChartNotes.Parse(string.Join(' ', Enumerable.Range(0, count).Select(static i => $"{400 + i * 50}:m")));

    private static IReadOnlyList<MetadataHandle> Own => TrackListSystem.Instance!.CustomTrackList!.Handles;

    private static long Experience => PlayerSettingsData.Instance!.Exp.Value;

    private static int Best(MetadataHandle song) => song.Stats!.GetBestScoreForDifficulty(song.TrackDataMetadata!.GetMetadataForDifficulty(Normal));

    /// <summary>
    /// The favourite mark is set once, after the first play, and has to be there at each later
    /// check.
    /// </summary>
    private static void AssertKnown(int best, int plays) => Assert.Equal(
        (best, plays, true), (Best(Own[0]), Own[0].Stats!.GetTimesCompletedDifficulty(Normal), Own[0].Stats!.IsFavourite));

    /// <summary>
    /// The key comes from the stored notes, the song's info and the difficulty, so a change of
    /// notes leads to another table.
    /// </summary>
    private static string FindTable()
    {
        var song = (MultiAssetSaveFile)Own[0].TrackInfoRef.customFile!;
        var notes = NoteHash.Compute(song.GetEngineObject("Normal", typeof(TrackData))!.StoredText!)!;
        return MetadataHandle.GetCustomLeaderboardKey(new TrackInfoMetadata(song.GetAsset<TrackInfo>("Info")!), Normal, notes);
    }

    private static int CountBestPlays() => FindBestPlays().totalLeaderboardEntries;

    /// <summary>
    /// The result is read as soon as the call returns, so the service has to fill the table within
    /// it.
    /// </summary>
    private static ZelkLeaderboardResult FindBestPlays()
    {
        var table = new ZelkLeaderboardResult(LeaderboardGameType.Track, FindTable(), 10, LeaderboardRequestType.GlobalTop);
        PlayerServiceManager.Instance!.DownloadLeaderboard(table);
        return table;
    }

    /// <summary>And whoever kills the game right after that has both the song and what they did with it.</summary>
    private static void Save(WholeGame game)
    {
        new EditorHand(game.Host).Tap(KeyCode.S, KeyCode.LeftControl);
        var killed = AutosaveTests.CopyOf(game.Host.DataFolder);
        // Exactly one song file may be there, so a rename must not leave the old one behind.
        var song = new MultiAssetSaveFile(Assert.Single(Directory.GetFiles(Path.Combine(killed, CustomSongs.FolderName))), create: false);
        // The stats must already be stored under the name and hash of the copied file, not under
        // those from before the edit.
        Assert.Contains($$"""
            "CUSTOM_{{song.FileNameNoExtension}}_{{song.FileHash}}_Stats","val":"{
            """, File.ReadAllText(Path.Combine(killed, Player_Offline.SaveFile)));
        Directory.Delete(killed, recursive: true);
    }

    /// <summary>
    /// Computer control lasts for one frame only, so it is renewed before each step until the track
    /// ends.
    /// </summary>
    private static void Play(WholeGame game)
    {
        game.StepUntil(static () => Own[0].GetSetupForDifficulty(Normal) != null);
        LoadIntoPlayingGameState.LoadTrack(Own[0].GetSetupForDifficulty(Normal), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        while (GameStates.PlayingTrack.IsActive())
        {
            PlayState.Active!.wheelState.MakeCpuControlledThisFrame();
            game.Host.Step();
        }
        game.StepToResults();
        OpenList(game);
    }

    /// <summary>
    /// The field is passed as a function because the panel is looked up only after the editor has
    /// opened.
    /// </summary>
    private static void Edit(WholeGame game, Func<ClipInfoEditorPanel, ZuInputField> field, string text, bool isSaved)
    {
        OpenEditor(game);
        new EditorHand(game.Host).Write(field(TrackEditorGUI.Instance!.ClipInfoEditorPanel!), text);
        if (isSaved) Save(game);
        OpenList(game);
    }

    private static void OpenEditor(WholeGame game)
    {
        SongOpener.Edit(Own[0], Normal, TrackEditorGUI.EditorMode.ClipInfoEditor);
        game.StepUntil(static () => GameStates.EditingTrack.IsActive() && TrackEditorGUI.IsClipInfoMode);
        game.Host.Step(30);
    }

    /// <summary>
    /// Leaving with unsaved changes brings up a dialog, and Affirmative leaves without them; this
    /// is how Edit drops a text when isSaved is false. The wait for the first song's metadata lets
    /// callers read its results at once.
    /// </summary>
    private static void OpenList(WholeGame game)
    {
        game.Settle();
        GameStates.LevelSelect.BecomeActive();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive() || ModalMessageDialog.Instance!.IsActive);
        game.Settle();
        if (!GameStates.LevelSelect.IsActive())
            MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Use(ModalMessageDialog.Instance!, "Affirmative", staysInMenus: false);
        game.StepPastQuestionsUntil(static () => GameStates.LevelSelect.IsActive());
        game.StepUntil(static () => Own[0].IsMetadataReady(MetadataHandle.AlwaysRequired));
        game.Settle();
    }
}
