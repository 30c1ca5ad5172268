namespace Zelk.Tests.Chart;

public sealed class ContentSongTests : IDisposable
{
    private readonly TestHost _host = new();

    public ContentSongTests()
    {
        ChartNotes.UseTuning();
        ClipInfo.ClipLengths = new FileLengths();
    }

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData("MainSongs")]
    [InlineData("UtilitySongs")]
    [InlineData("TutorialSongs")]
    public void Every_song_can_be_played(string list)
    {
        var songs = ContentSongs.In(list).ToList();
        Assert.NotEmpty(songs);
        foreach (var song in songs)
        {
            Assert.NotEqual("", song.title);
            Assert.NotNull(ContentStore.Load<Texture>(song.albumArtReference!.Guid));
            foreach (var chart in ContentSongs.ChartsOf(song))
            {
                ContentSongs.LoadClip(chart);
                var track = TestSongs.Build(new SetupParameters { editMode = true }, (chart, default));
                Assert.NotEmpty(chart.Notes);
                Assert.True(chart.Notes[^1].tick.ToSeconds() < track.SoundEndTime);
                Assert.Empty(new PlayableNoteData(chart.Notes, chart.isTutorial, true).invalidNotes);
            }
        }
    }

    [Fact]
    public void A_song_goes_from_the_list_into_a_play()
    {
        var assets = new AssetLoadingSystem();
        var loading = new TrackLoadingSystem();
        var lists = new TrackListSystem();
        lists.InitSettings(ContentStore.Load<TrackListSystemSettings>("settings", nameof(TrackListSystem)));
        _host.StepUntil(() =>
        {
            Update();
            return TrackListSystem.PrimaryTrackList.FilteredCount() > 0 && lists.IsEmptyTrackDataSegmentAvailable;
        });

        var song = TrackListSystem.PrimaryTrackList!.Handles[0];
        _host.StepUntil(() =>
        {
            Update();
            return song.HasValidTrackData();
        });
        var play = loading.BorrowHandle(song.GetSetupForDifficulty(song.GetClosestDifficulty(default, default))!);
        play.LoadIfNeeded();
        _host.StepUntil(() =>
        {
            Update();
            return play.Data != null;
        });
        Assert.NotEmpty(play.Data!.NoteData.notes);

        void Update()
        {
            assets.Update();
            loading.Update();
            lists.UpdateInitialised();
        }
    }

    private sealed class FileLengths : IClipLengths
    {
        public double GetLength(AudioClipAssetReference clip)
        {
            using var sound = AudioDecoder.Open(File.ReadAllBytes(Path.Combine(Paths.Content, clip.Guid + ".ogg")));
            return (double)sound.Frames / sound.SampleRate;
        }
    }
}
