/*
 * Checks how a TrackList loads and orders its songs, how TrackSorterSettings and TrackSorter
 * filter and sort them, and how endless play draws its segments from a list. The Song and List
 * helpers build the data, and List runs one Update so that the handles are there on return. Later
 * changes to a list's tracks show only after another Update, and songs that load late also need a
 * frame and a call to _loading.Update.
 */
using Zelk.Services;

namespace Zelk.Tests.Chart;

public sealed class TrackListTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly TrackLoadingSystem _loading = new();
    private readonly ClipInfo _clip = TestSongs.Clip();

    public TrackListTests() => ChartNotes.UseTuning();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Songs_are_shown_once_all_are_loaded()
    {
        // Its order of 0 puts it before the others, so the list must be sorted anew when it
        // arrives, not just added to.
        var late = TestSongs.ReferLate<TrackInfoAssetReference>(Song("c", 0));
        var list = List(Song("b", 2), Song("a", 1));
        Assert.Equal(["a", "b"], Titles(list));

        list.tracks.Add(late);
        list.Update();
        Assert.False(list.IsDoneLoading());
        // While one song is missing the list goes on showing the former two in their order, never
        // a partly loaded set.
        Assert.Equal(["a", "b"], Titles(list));

        TestSongs.LoadLate(_host);
        _loading.Update();
        Assert.True(list.IsDoneLoading());
        Assert.Equal(["c", "a", "b"], Titles(list));
        // Indices are given out again after sorting: c takes 0 and moves a and b up by one.
        Assert.Equal([0, 1, 2], list.Handles.Select(song => song.IndexInList));
        Assert.All(list.Handles, static song => Assert.Equal(1, song.RefCount));
        Assert.Equal(3, list.ChangeCount);
    }

    [Fact]
    public void A_reference_to_nothing_is_passed_over()
    {
        var list = List(Song("a", 1));
        list.tracks.Add(new TrackInfoAssetReference());
        list.Update();
        // The empty reference yields no handle. A list that compared its count of tracks with its
        // count of handles would see a change at each Update, hence the second call, which must
        // count none.
        var changes = list.ChangeCount;
        list.Update();
        Assert.Equal((1, changes), (list.Handles.Count, list.ChangeCount));

        list.tracks.Clear();
        list.Update();
        Assert.Empty(list.Handles);
    }

    [Fact]
    public void A_song_that_cant_be_read_is_not_offered()
    {
        var list = List(Song("a", 1));
        // No asset was ever added under this guid, so loading fails. A failed song counts as done
        // and does not hold up the list; the filter is what keeps it from being offered.
        list.tracks.Add(new TrackInfoAssetReference { m_guid = "gone" });
        list.Update();
        _loading.Update();
        Assert.True(list.IsDoneLoading());
        Assert.Equal(["a"], list.Handles.Where(static song => new TrackSorterSettings().AllowTrack(song)).Select(static song => song.Title));
    }

    /// <summary>
    /// Titles sort without regard to case, as B between a and c shows. Artists x and X belong to B
    /// and c, and B comes first although c has the lower track number. Song d has no chart and so
    /// comes before the lowest rating.
    /// </summary>
    [Theory]
    [InlineData(TrackListSortingType.TrackNumber, "c b a d")]
    [InlineData(TrackListSortingType.Title, "a b c d")]
    [InlineData(TrackListSortingType.Artist, "d b c a")]
    [InlineData(TrackListSortingType.DifficultyRating, "d c a b")]
    public void Songs_can_be_sorted(TrackListSortingType method, string titles)
    {
        // ToList copies the handles, so sorting them leaves the list's own order alone.
        var songs = List(
            Song("a", 3, "z", 7), Song("B", 2, "x", 9), Song("c", 1, "X", 5), Song("d", 4, "w")).Handles.ToList();
        songs.StableSort(new TrackSorter(new TrackSorterSettings { SortMethod = method }).Compare);
        Assert.Equal(titles, string.Join(' ', songs.Select(song => song.Title!.ToLowerInvariant())));
    }

    [Fact]
    public void The_player_chooses_order_and_filter()
    {
        new PlayerServiceManager().InitServices([typeof(Player_Offline)]);
        Assert.True(TrackSorterSettings.CurrentValuesAreDefault);
        Assert.False(TrackSorterSettings.CurrentValues.HasActiveDifficultyRange);
        Assert.True(TrackSorterSettings.CurrentValues.EnableTutorial);

        PlayerSettingsData.Instance!.PreferredSortModeArcade!.Value = (int)TrackListSortingType.BPM;
        Assert.Equal(TrackListSortingType.BPM, TrackSorterSettings.CurrentValues.SortMethod);
        Assert.False(TrackSorterSettings.CurrentValuesAreDefault);

        // The current values take in the unlocked tracks too, so a copy kept from before differs
        // after an unlock even though no sort setting was touched.
        var before = TrackSorterSettings.CurrentValues;
        PlayerSettingsData.Instance.UnlockedTracks!.InsertInOrder(3);
        Assert.NotEqual(before, TrackSorterSettings.CurrentValues);
    }

    /// <summary>
    /// The song is rated 7. Two zeros set no limit, but a minimum of 0 with a maximum of 6 still
    /// shuts it out; a maximum of 7 lets it in, so the bound itself is allowed.
    /// </summary>
    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(1, 99, true)]
    [InlineData(3, 5, false)]
    [InlineData(3, 7, true)]
    [InlineData(0, 6, false)]
    public void Songs_are_filtered_by_rating(int minimum, int maximum, bool allowed)
    {
        var song = List(Song("a", 0, rating: 7)).Handles[0];
        var settings = new TrackSorterSettings { MinimumDifficulty = minimum, MaximumDifficulty = maximum };
        Assert.Equal(allowed, settings.AllowTrack(song));
        Assert.False((settings with { FavouritesOnly = true }).AllowTrack(song));
    }

    [Fact]
    public void Endless_play_is_the_same_for_all_who_start_in_one_minute()
    {
        // Titles of different length give the songs different track ids, 101 to 106, by which the
        // segments name them.
        var list = List([.. Enumerable.Range(1, 6).Select(i => Song(new string('s', i), i))]);
        list.endlessTrackSegmentCollection = new EndlessTrackSegmentCollection
        {
            segments = [.. list.Handles.Select(song => new EndlessTrackSegment
            {
                trackId = song.TrackInfoMetadata!.trackId,
                difficulty = TrackData.DifficultyType.Hard,
                bars = new IntRange(4, 12),
            })],
        };
        // Times are in seconds and only the whole minute counts: 600 and 659 both fall into minute
        // 10, while 660 begins minute 11 and gives another draw.
        var setup = Draw(600);
        Assert.True(PlayableTrackDataSetup.SetupsMatch(setup, Draw(659)));
        Assert.False(PlayableTrackDataSetup.SetupsMatch(setup, Draw(660)));
        Assert.Equal(40, setup!.TrackDataSegments.Count);
        for (var i = 0; i + 5 <= 40; i++)
            Assert.Equal(5, setup.TrackDataSegments.Skip(i).Take(5).Select(segment => segment.metadata).Distinct().Count());
        // The tempo scale falls from just under 1 to below a half at the last segment. The first
        // is rounded to eight places, since four would turn it into 1.
        Assert.Equal(
            [0.99999998, 0.8996, 0.7426, 0.4572],
            new[] { 0, 1, 4, 39 }.Select(i => Math.Round(setup.TrackDataSegments[i].bpmScaleOverride!.Value, i == 0 ? 8 : 4)));
        Assert.Null(EndlessPlayableTrackDataSetup.CreateSetup(list, TrackData.DifficultyType.Easy, 600));

        // Five songs come in any order, and so do four, but none at once again; one alone follows itself.
        for (var open = 5; open >= 4; open--)
        {
            list.endlessTrackSegmentCollection.segments.RemoveAt(0);
            var songs = Draw(600)!.TrackDataSegments.ConvertAll(static segment => segment.metadata);
            for (var i = 0; i + 3 <= 40; i++) Assert.Equal(3, songs.Skip(i).Take(3).Distinct().Count());
            // Were the songs merely dealt in a fixed cycle, each would equal the one as many
            // places on as there are songs. A single difference proves that the order varies.
            Assert.Contains(Enumerable.Range(0, 40 - open), i => songs[i] != songs[i + open]);
        }
        list.endlessTrackSegmentCollection.segments.RemoveRange(1, 3);
        Assert.Equal(40, Draw(600)!.TrackDataSegments.Count);

        // Reads the list's segments anew at each call, so removing some of them affects the next
        // draw.
        PlayableTrackDataSetup? Draw(ulong time) =>
            EndlessPlayableTrackDataSetup.CreateSetup(list, TrackData.DifficultyType.Hard, time);
    }

    /// <summary>
    /// The lower bound falls from 1 at tick 0 to 0.5 at 500000, with 0.75 halfway. A tick before
    /// zero gives the same as its positive counterpart.
    /// </summary>
    [Theory]
    [InlineData(0, 1f)]
    [InlineData(250000, 0.75f)]
    [InlineData(500000, 0.5f)]
    [InlineData(-250000, 0.75f)]
    public void Endless_play_covers_the_track_in_waves(long tick, float min) =>
        Assert.Equal(min, EndlessModeModifiers.GetObstructorRange(new TrackTick(tick)).min, 5);

    private TrackInfo Song(string title, int order, string artist = "", int rating = 0)
    {
        // An artist without a rating yields a song with no charts, as the sorting test needs for
        // d. Without either, the chart keeps its rating of 5 from TestSongs.
        var song = rating == 0 && artist != "" ? TestSongs.Song(title) : TestSongs.Song(title, TestSongs.Chart("0:m", _clip));
        song.trackOrder = order;
        song.artistName = artist;
        // The chart was loaded when the song was made, so its asset is there at once and can be
        // changed in place.
        if (rating != 0) song.difficulties![0].GetLoadedAsset()!.difficultyRating = rating;
        return song;
    }

    /// <summary>
    /// Handles come back sorted by trackOrder, not in the order of the arguments.
    /// </summary>
    private static TrackList List(params TrackInfo[] songs)
    {
        var list = new TrackList { tracks = [.. songs.Select(song => TestSongs.Refer<TrackInfoAssetReference>(song))] };
        list.Update();
        return list;
    }

    private static IEnumerable<string?> Titles(TrackList list) => list.Handles.Select(song => song.Title);
}
