/*
 * Checks the summaries of a song's charts, their stored byte records, the ranks and saved scores,
 * and the lifetime of shared song handles. Songs are built in memory and borrowed from a loading
 * system; Load borrows and loads in one go, which completes at once when the assets and tuning
 * values are there. Songs or charts that cannot be read have to end as empty or inactive summaries
 * instead of failing the whole song.
 */
using static Zelk.Chart.TrackData.DifficultyType;

namespace Zelk.Tests.Chart;

public sealed class SongMetadataTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly TrackLoadingSystem _loading = new();
    private readonly ClipInfo _clip = TestSongs.Clip();

    public SongMetadataTests() => ChartNotes.UseTuning();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_chart_is_summed_up_and_comes_back_from_its_record()
    {
        var chart = TestSongs.Chart("0:d 2000:e 3000:d 4000:t 5000:h 6000:. 7000:< 8000:m", _clip, endBar: 8);
        var summary = new TrackDataMetadata(chart);
        // Eight bars of two seconds give the 16 seconds, whatever the time of the last note.
        Assert.Equal((16f, 120f, "120"), (summary.Duration, summary.LowestBpm, summary.BPMString));
        Assert.Equal((1, 3f), (summary.NoteStats.beatNotes, summary.NoteStats.beatHoldWeights));
        // The single tap note is divided by the 16 seconds of duration.
        Assert.Equal(1f / 16, summary.NoteStats.tapPerMin);
        Assert.Equal((7, 5), (summary.MaxCombo, summary.MaxTieBreaker));

        var record = TrackDataMetadata.Serialize(summary);
        // The record has a fixed length, and its last five bytes stay zero. A change of layout
        // shows up here before it makes stored records unreadable.
        Assert.Equal(107, record.Length);
        Assert.All(record[102..], static b => Assert.Equal(0, b));
        Assert.Equivalent(summary, new TrackDataMetadata(record), strict: true);
        // A record that is one byte short gives an inactive summary, not an exception.
        Assert.False(new TrackDataMetadata(new byte[106]).IsActive);
    }

    [Fact]
    public void The_summaries_of_a_song_are_one_record()
    {
        var bytes = new MetadataCache(Load(TestSongs.Song("abc", TestSongs.Chart("0:m", _clip)))).ToBytes();
        var entry = Assert.Single(new MetadataCache(bytes, 0).TrackDataMetadataCaches!);
        Assert.Equal(("Hard", 16), (entry.trackDataName, new TrackDataMetadata(entry.rawData).MaxScore));
        // The bytes are only accepted with the matching number, and a single missing byte makes
        // the whole record invalid.
        Assert.False(new MetadataCache(bytes, 1).IsValid);
        Assert.False(new MetadataCache(bytes[..^1], 0).IsValid);
    }

    /// <summary>
    /// Ranks go by the share of the maximum, and a limit belongs to the better rank: 499 of 1000
    /// has none, 500 is a D.
    /// </summary>
    [Theory]
    [InlineData(0, "-")]
    [InlineData(499, "-")]
    [InlineData(500, "D")]
    [InlineData(866, "B+")]
    [InlineData(975, "S")]
    [InlineData(1000, "S+")]
    public void A_score_has_a_rank(int score, string rank) => Assert.Equal(rank, TrackDataMetadata.GetRank(score, 1000));

    [Theory]
    [InlineData(700, 3, 1000, 7003, 700, 3)]
    [InlineData(50000, 3, 100000, 50000, 50000, 0)]
    [InlineData(2000, -1, 1000, 10000, 1000, 0)]
    [InlineData(100000, 9, 100000, 95904 + 40969, 100000, 9)]
    public void A_score_keeps_its_tie_breaker_near_the_top(
        int score, int tieBreaker, int maxScore, int saved, int savedScore, int savedTieBreaker)
    {
        // With tie breakers up to 9, a score in the top 4096 points takes ten numbers instead of
        // one. For a maximum of 100000 that range starts at 95904: the full score is saved as
        // 95904 + 4096 * 10 + 9. Below it the score is saved plainly and the tie breaker is lost,
        // as with 50000. A maximum of 1000 lies wholly inside the range, so 700 with 3 becomes
        // 7003. Scores above the maximum and negative tie breakers are clamped first.
        Assert.Equal(saved, TrackDataMetadata.GetSaveIntForScore(score, tieBreaker, maxScore, 9));
        Assert.Equal(savedScore, TrackDataMetadata.GetScoreForSaveInt(saved, maxScore, 9));
        Assert.Equal(savedTieBreaker, TrackDataMetadata.GetTieBreakerForSaveInt(saved, maxScore, 9));
    }

    [Fact]
    public void A_song_is_shared_until_nobody_holds_it()
    {
        var reference = Refer(TestSongs.Song("abc", TestSongs.Chart("0:m", _clip)));
        var song = _loading.BorrowHandle(reference)!;
        // Borrowing twice counts two references on one handle, so it takes two returns to let it
        // go.
        Assert.Same(song, _loading.BorrowHandle(reference));
        // Borrowing alone loads nothing.
        Assert.Null(song.TrackInfoMetadata);
        song.LoadIfNeeded();
        Assert.Equal("abc", song.Title);
        Assert.Equal("DI3_abc_Hard_4", song.GetLeaderboardAndStatsKey(Hard, null));
        Assert.Null(song.GetLeaderboardAndStatsKey(Easy, null));

        _loading.ReturnHandle(song);
        _loading.Update();
        // Peek finds the handle while one reference is left; after the second return and Update a
        // borrow makes a new one.
        Assert.Same(song, _loading.PeekMetadataHandle(reference.GetReferenceKey()));
        _loading.ReturnHandle(song);
        _loading.Update();
        Assert.NotSame(song, _loading.BorrowHandle(reference));
        // An empty reference names no song, so there is no handle for it.
        Assert.Null(_loading.BorrowHandle(new TrackInfoAssetReference()));
    }

    [Fact]
    public void A_song_that_cannot_be_read_is_an_empty_one()
    {
        _ = new AssetLoadingSystem();
        var song = _loading.BorrowHandle(new TrackInfoAssetReference { m_guid = "gone" })!;
        song.LoadIfNeeded();
        // The handle still reaches Loaded, so nobody waits forever for a song that is gone.
        Assert.Equal(HandleState.Loaded, song.State);
        Assert.Equal(0, song.TrackDataMetadata!.RawCount);
    }

    [Fact]
    public void A_difficulty_that_cannot_be_read_costs_only_itself()
    {
        var broken = TestSongs.Chart("0:m", _clip, difficulty: Normal);
        broken.clipData[0].endBar = int.MaxValue;
        // The bar was changed directly in the data, so the chart has to be told that what it
        // derived from it is out of date.
        broken.SetDirty();
        var info = TestSongs.Song("abc", broken, TestSongs.Chart("0:m", _clip));
        var song = Load(info);
        Assert.Equal((2, 1), (song.TrackDataMetadata!.RawCount, song.TrackDataMetadata.ActiveCount));
        // The broken chart keeps its raw place 0, so active index 0 leads to raw index 1. The two
        // kinds of index must not be mixed.
        Assert.Equal(1, song.TrackDataMetadata.ActiveIndexToRawIndex(0));
        Assert.Equal(Hard, song.TrackDataMetadata.GetMetadataForActiveIndex(0)!.DifficultyType);
    }

    [Fact]
    public void Summaries_wait_for_the_scoring_values()
    {
        // The constructor has set the tuning values; they are taken away again before anything is
        // loaded.
        GameplayVariables.SetInstance(null);
        var song = Load(TestSongs.Song("abc", TestSongs.Chart("0:m", _clip)));
        // Title and other song info are ready without them, but the chart summaries hold the state
        // at Loading.
        Assert.Equal((HandleState.Loading, MetadataType.TrackInfo), (song.State, song.LoadedMetadataTypes));
        ChartNotes.UseTuning();
        // No new request is needed: the next Update finds the values and finishes the summaries.
        _loading.Update();
        Assert.Equal(16, song.TrackDataMetadata!.GetMetadataForDifficulty(Hard)!.MaxScore);
    }

    private MetadataHandle Load(TrackInfo info)
    {
        var song = _loading.BorrowHandle(Refer(info))!;
        song.LoadIfNeeded();
        return song;
    }

    private static TrackInfoAssetReference Refer(TrackInfo info) => TestSongs.Refer<TrackInfoAssetReference>(info);
}
