/*
 * Brings a TrackListSystem up from its settings and checks when it lets the game go on, which
 * songs it shows to menus and which one stands in when none was chosen. The constructor installs
 * the build settings before InitSettings, hands over three lists and waits for players' own songs.
 * After that, loading moves on only when a test calls LoadAll or TestSongs.LoadLate, so each test
 * decides how much is known at the time of a check.
 */
namespace Zelk.Tests.Chart;

public sealed class TrackListSystemTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly TrackLoadingSystem _loading = new();
    private readonly TrackListSystem _system = new();
    private readonly ClipInfo _clip = TestSongs.Clip();
    private readonly TrackInfoAssetReference _lateSong;

    public TrackListSystemTests()
    {
        ChartNotes.UseTuning();
        var build = new SceneObject("build settings").Add<BuildSettingsAsset>();
        build.gameplayVariables = GameplayVariables.Instance;
        BuildSettingsAsset.SetInstance(build);
        // The song's chart and clip are loaded already, but its own data is not, so the main list
        // stays incomplete until somebody asks for this song and a frame passes.
        _lateSong = TestSongs.ReferLate<TrackInfoAssetReference>(Song("late"));
        _system.InitSettings(new TrackListSystemSettings
        {
            primaryTrackList = List("main", _lateSong, Refer("a")),
            utilityTrackList = List("utility", Refer("empty")),
            tutorialTrackList = List("tutorial", Refer("first steps")),
        });
        TestSongs.OpenPlayers(_system);
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void The_game_waits_until_it_knows_its_songs()
    {
        Assert.True(_system.BlockSubsequentSystemsFromInitialising);
        TestSongs.LoadLate(_host);
        Assert.True(_system.BlockSubsequentSystemsFromInitialising);
        // With the flag off the system counts as initialised although songs are still missing. It
        // is turned on again below, so that the last check depends on the loading itself.
        BuildSettingsAsset.Instance!.waitForTrackMetaDataBeforeGameStart = false;
        Assert.True(_system.IsInitialized);
        BuildSettingsAsset.Instance.waitForTrackMetaDataBeforeGameStart = true;

        LoadAll();
        Assert.False(_system.BlockSubsequentSystemsFromInitialising);
        Assert.Equal("first steps", TrackListSystem.TutorialTrack?.Title);
    }

    [Fact]
    public void Menus_see_the_songs_of_the_lists_that_their_settings_admit()
    {
        LoadAll();
        // Null settings let all songs of the main and tutorial lists through; the utility list's
        // song is not among them. Default settings leave out the tutorial too.
        Assert.Equal(["a", "first steps", "late"], Titles(null));
        Assert.Equal(["a", "late"], Titles(new TrackSorterSettings { SortMethod = TrackListSortingType.Title }));
        Assert.Empty(Titles(new TrackSorterSettings { CustomTracks = 2 }));
        Assert.Equal(3, TrackListSystem.AllTracks.GetTrackCount());

        // A pack is offered while it is loaded.
        var hash = TrackListSystem.AllTracks.GetTracksHash();
        // The hash stays the same while the songs do, and changes once a pack adds one, so it can
        // tell that a list built earlier is out of date.
        Assert.Equal(hash, TrackListSystem.AllTracks.GetTracksHash());
        var pack = new AssetScope();
        // The scope is the pack's only holder here. Setting its reference to null lets the pack
        // go, and its song leaves the menus after the next rounds of loading.
        pack.ChangeReference(List("pack", Refer("new")));
        LoadAll();
        Assert.Equal(["a", "first steps", "late", "new"], Titles(null));
        Assert.NotEqual(hash, TrackListSystem.AllTracks.GetTracksHash());
        pack.ChangeReference(null);
        LoadAll();
        Assert.Equal(["a", "first steps", "late"], Titles(null));
    }

    [Fact]
    public void An_empty_song_stands_in_where_none_was_chosen()
    {
        LoadAll();
        for (var frame = 0; frame < 3; frame++) _system.UpdateInitialised();
        Assert.True(_system.IsEmptyTrackDataSegmentAvailable);
        var segment = _system.GetEmptyTrackDataSegment();
        // The segment is marked Easy although the only chart of this song is Hard, so its
        // difficulty does not come from the chart.
        Assert.Equal(("empty", TrackData.DifficultyType.Easy), (segment.metadata!.Title, segment.difficulty));
        // Once by the system, once by the list.
        Assert.Equal(2, segment.metadata.RefCount);
    }

    /// <summary>
    /// Sorts the titles by name, so the tests compare which songs are offered and not the order of
    /// the lists.
    /// </summary>
    private static IEnumerable<string?> Titles(TrackSorterSettings? settings)
    {
        var titles = new List<string?>();
        foreach (var song in new TrackListSystem.AllTracksEnumerator(TrackListSystem.Instance, settings)) titles.Add(song.Title);
        return titles.Order();
    }

    /// <summary>
    /// One round is not enough: a list must be loaded before its songs can be asked for, and those
    /// need a frame of their own. Within a round the assets come first, then the track loading that
    /// uses them, then the system that looks at the outcome.
    /// </summary>
    private void LoadAll()
    {
        for (var frame = 0; frame < 4; frame++)
        {
            TestSongs.LoadLate(_host);
            _loading.Update();
            _system.UpdateInitialising();
        }
    }

    private TrackInfo Song(string title) => TestSongs.Song(title, TestSongs.Chart("0:m", _clip));

    private TrackInfoAssetReference Refer(string title) => TestSongs.Refer<TrackInfoAssetReference>(Song(title));

    private static TrackListAssetReference List(string name, params TrackInfoAssetReference[] songs)
    {
        var list = DataAsset.Create<TrackList>(name);
        list.tracks.AddRange(songs);
        // Only this list gets a nickname, which marks it as a pack; the system finds it without
        // having it in its settings.
        if (name == "pack") list.dlcNickname = name;
        return TestSongs.ReferLate<TrackListAssetReference>(list);
    }
}
