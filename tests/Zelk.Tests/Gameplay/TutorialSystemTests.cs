/*
 * Checks that TutorialSystem finishes its start-up both with a tutorial song and when the
 * reference leads nowhere. Start gives the track list system its two lists and opens the players.
 * Step then runs one frame and updates the loading systems before the track list and the tutorial
 * system, which build on their results.
 */
using Zelk.Tests.Chart;

namespace Zelk.Tests.Gameplay;

public sealed class TutorialSystemTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly AssetLoadingSystem _assets = new();
    private readonly TrackLoadingSystem _loading = new();
    private readonly TrackListSystem _songs = new();
    private readonly TutorialSystem _system = new();

    public TutorialSystemTests()
    {
        // The tuning must be in place first, because the build settings take
        // GameplayVariables.Instance as it is at that moment.
        ChartNotes.UseTuning();
        var build = new SceneObject("build settings").Add<BuildSettingsAsset>();
        build.gameplayVariables = GameplayVariables.Instance;
        build.waitForTrackMetaDataBeforeGameStart = false;
        BuildSettingsAsset.SetInstance(build);
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void The_game_starts_with_the_whole_tutorial_loaded()
    {
        var chart = TestSongs.ReferLate<TrackDataAssetReference>(TestSongs.Chart("0:m", TestSongs.Clip()));
        var song = TestSongs.Song("first steps");
        // The second difficulty refers to nothing, and this must not keep the system from becoming
        // ready.
        song.difficulties = [chart, new TrackDataAssetReference()];
        Start(TestSongs.ReferLate<TrackInfoAssetReference>(song));

        Assert.False(_system.IsInitialized);
        // Loading is spread over frames, so the system is not ready at once but has to be within
        // six.
        for (var frame = 0; frame < 6 && !_system.IsInitialized; frame++) Step();
        Assert.True(_system.IsInitialized);
        Assert.True(chart.TryGetLoadedAsset(out _));
        Assert.Equal("first steps", _system.TutorialTrackInfo?.title);
        // Two reads must give the same object, so the property may not build a new one each time.
        Assert.Same(_system.TutorialMetadata, _system.TutorialMetadata);
    }

    [Fact]
    public void The_game_starts_without_a_tutorial_too()
    {
        // A well-formed id without any asset behind it. The system must still become ready, with
        // no track info, instead of waiting for it.
        Start(new TrackInfoAssetReference { m_guid = "0123456789abcdef0123456789abcdef" });
        for (var frame = 0; frame < 6; frame++) Step();
        Assert.True(_system.IsInitialized);
        Assert.Null(_system.TutorialTrackInfo);
    }

    private void Start(TrackInfoAssetReference tutorial)
    {
        _songs.InitSettings(new TrackListSystemSettings { primaryTrackList = List(), tutorialTrackList = List(tutorial) });
        TestSongs.OpenPlayers(_songs);
    }

    private static TrackListAssetReference List(params TrackInfoAssetReference[] songs)
    {
        var list = DataAsset.Create<TrackList>("list");
        list.tracks.AddRange(songs);
        return TestSongs.ReferLate<TrackListAssetReference>(list);
    }

    private void Step()
    {
        _host.Step();
        _assets.Update();
        _loading.Update();
        _songs.UpdateInitialising();
        _system.UpdateInitialising();
    }
}
