/*
 * Follows a custom song from its save file through asset loading to a playable track and its
 * leaderboard key. The constructor writes an info asset and a Hard chart into one file and reads
 * it back; Refer makes references that find assets in that file by name. Loading takes several
 * steps, so the tests call Update through StepUntil until the wanted state is there.
 */
using static Zelk.Chart.TrackData.DifficultyType;

namespace Zelk.Tests.Chart;

/// <summary>A song that the player has made, from its file into a play.</summary>
public sealed class PlayerSongTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly AssetLoadingSystem _assets = new();
    private readonly TrackLoadingSystem _loading = new();
    private readonly MultiAssetSaveFile _file;

    public PlayerSongTests()
    {
        // Tuning, asset system and save system are in place before the file is made and anything
        // is loaded from it.
        ChartNotes.UseTuning();
        _assets.Init(null);
        _ = new SaveDataSystem();
        _file = new MultiAssetSaveFile(Path.Combine(_host.DataFolder, "mine.song"), create: true);
        _file.SetAsset("Info", new TrackInfo { title = "abc", difficulties = [Refer<TrackDataAssetReference>("Hard")] });
        // The key needs more than 20 notes, so 21 is the smallest chart that gets one.
        _file.SetAsset("Hard", TestSongs.Chart(Notes(21), TestSongs.Clip()));
        _file.WriteToDiskIfDirty(force: true);
        _file.ReadFromDisk();
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void It_has_a_leaderboard_for_each_version_of_its_notes()
    {
        var play = _loading.BorrowHandle(new PlayableTrackDataSetup(Load(), Hard));
        play.LoadIfNeeded();
        var first = WaitForKey(null);
        Assert.StartsWith("DI3_CSTM_abc_Hard_", first);

        // A change counts once it is saved. Who uses the song hears of it.
        play.Data!.TrackDataList[0].SetNotes(ChartNotes.Parse(Notes(22)));
        // Saving makes the open handle load the chart again, without a new borrow; play.Data has
        // to be read afresh afterwards.
        play.Data.SaveChanges();
        Assert.StartsWith("DI3_CSTM_abc_Hard_", WaitForKey(first));
        Assert.Equal(22, play.Data!.NoteData.noteCount);

        string WaitForKey(string? old)
        {
            // The key arrives later than the track, and Data may be missing meanwhile. Waiting for
            // a key other than the old one keeps the outdated key from ending the wait.
            _host.StepUntil(() =>
            {
                Update();
                return play.Data?.GetLeaderboardKey() is { } key && key != old;
            });
            return play.Data!.GetLeaderboardKey()!;
        }
    }

    [Fact]
    public void A_few_notes_are_no_chart_to_compete_in()
    {
        // The changed chart is taken from the open file, so it need not be written to disk first.
        _file.SetAsset("Hard", TestSongs.Chart(Notes(20), TestSongs.Clip()));
        var play = _loading.BorrowHandle(new PlayableTrackDataSetup(Load(), Hard));
        play.LoadIfNeeded();
        _host.StepUntil(() =>
        {
            Update();
            return play.Data != null;
        });
        // The track itself loads and can be played; only the key is missing.
        Assert.Null(play.Data!.GetLeaderboardKey());
    }

    [Fact]
    public void A_difficulty_can_be_switched_off()
    {
        var song = Load();
        Assert.Equal((1, "CUSTOM_mine_" + _file.FileHash), (song.TrackDataMetadata!.ActiveCount, song.UniqueName));
        // The handle must be returned and destroyed by Update first, or the next Load would get
        // the shared one with its old summary.
        _loading.ReturnHandle(song);
        _loading.Update();

        var reference = Refer<TrackDataAssetReference>("Hard");
        reference.Active = false;
        _file.SetAsset("Info", new TrackInfo { title = "abc", difficulties = [reference] });
        Assert.Equal(0, Load().TrackDataMetadata!.ActiveCount);
    }

    /// <summary>
    /// One match note each 100 milliseconds: a count of 3 gives "0:m 100:m 200:m".
    /// </summary>
    private static string Notes(int count) => string.Join(' ', Enumerable.Range(0, count).Select(i => $"{i * 100}:m"));

    private MetadataHandle Load()
    {
        var song = _loading.BorrowHandle(Refer<TrackInfoAssetReference>("Info"))!;
        song.LoadIfNeeded();
        _host.StepUntil(() =>
        {
            Update();
            return song.IsMetadataReady(MetadataHandle.AlwaysRequired);
        });
        return song;
    }

    private void Update()
    {
        // Assets go first, so that one finished in this step can be taken up by the waiting
        // handles at once.
        _assets.Update();
        _loading.Update();
    }

    private T Refer<T>(string name) where T : AssetReference, new() =>
        new() { bundle = AssetReference.CustomBundleName, assetName = name, customFile = _file };
}
