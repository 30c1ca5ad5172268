/*
 * Checks how worlds come, go and are rebuilt while a song runs through its backgrounds. Each test
 * loads charts into a WorldStage and works with a PlayState; UpdateBackgroundChunks then brings
 * the layers to its time. One layer is MainActive, while another can hold the next or the last
 * world. How many objects exist is read from the static CurrentCreationCount.
 */
using Zelk.Backgrounds;
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Tests.Chart;

namespace Zelk.Tests.Backgrounds;

public class JourneyTests
{
    /// <summary>
    /// These guids differ in their last digit only, so the tests reach the other worlds by
    /// replacing it.
    /// </summary>
    private const string Harbour = "6f1c2a90e3b74d51a8c0b1d2e3f40001", Still = "6f1c2a90e3b74d51a8c0b1d2e3f40006";
    private const int SecondsEach = 32;

    private readonly TestHost _host = new(graphics: true);

    /// <summary>The 16 bars of each chart take 32 seconds.</summary>
    [Fact]
    public void A_song_through_all_worlds_keeps_as_many_objects_as_it_needs()
    {
        using var world = new WorldStage(_host);
        world.Stage.IsSeen = false;
        (TrackData, string)[] parts =
            [.. Enumerable.Range(1, 6).Select(i => (TestSongs.Chart("3000:t 4000:tr", TestSongs.Clip()),
                Harbour[..^1] + i))];
        var handle = world.Load(parts);
        var play = new PlayState(handle, 0);
        Assert.Equal(6, handle.Data!.BackgroundsAtTime.Count);

        var names = new HashSet<string>();
        for (var part = 0; part < parts.Length; part++)
        {
            var counts = new List<int>();
            // The quarter second is also the length of the step in Show, so song time and host
            // time go together.
            for (var second = 0.0; second < SecondsEach; second += 0.25)
            {
                Show(handle, play, part * SecondsEach + second);
                // The next world comes 15 seconds before it shows, the last one stays 4.
                if (second is > 6 and < 15) counts.Add(BackgroundAssetInstance.CurrentCreationCount);
            }
            // The count may waver by three objects at most, or else chunks would be piling up or
            // running out.
            Assert.InRange(counts.Max() - counts.Min(), 0, 3);
            names.Add(BackgroundActiveLayer.MainActive!.Background!.Name);
        }
        Assert.Equal(6, names.Count);
    }

    [Fact]
    public void Nothing_of_one_song_is_left_in_the_next()
    {
        using var world = new WorldStage(_host);
        world.Stage.IsSeen = false;
        var first = world.Load((TestSongs.Chart("3000:t", TestSongs.Clip()), Harbour));
        var second = world.Load((TestSongs.Chart("3000:t", TestSongs.Clip()), Still));
        var play = new PlayState(first, 0);
        Show(first, play, 5);
        // Makes sure that there is something to be left behind.
        Assert.True(BackgroundAssetInstance.CurrentCreationCount > 10);

        play = new PlayState(second, 0);
        Show(second, play, 5);
        Show(second, play, 5.1);
        var layer = BackgroundActiveLayer.MainActive!;
        Assert.Equal("Still", layer.Background!.Name);
        // The words of a song have their place in every world.
        Assert.Equal(1, layer.InstancesContainer!.ChildCount);
        Assert.Equal(1, BackgroundAssetInstance.CurrentCreationCount);
    }

    /// <summary>
    /// The second world starts at 32 s. At 10 s it is 22 s away and not there yet, at 18 s only 14
    /// s away; at 34 s the first one is still kept, at 40 s it is gone.
    /// </summary>
    [Theory]
    [InlineData(10, null)]
    [InlineData(18, "Canyon")]
    [InlineData(34, "Harbour")]
    [InlineData(40, null)]
    public void The_next_world_is_there_before_it_shows_and_the_last_one_stays_a_while(double time, string? expected)
    {
        using var world = new WorldStage(_host);
        world.Stage.IsSeen = false;
        var handle = world.Load(
            (TestSongs.Chart("3000:t", TestSongs.Clip()), Harbour),
            (TestSongs.Chart("3000:t", TestSongs.Clip()), Harbour[..^1] + 2));
        Show(handle, new PlayState(handle, 0), time);
        var layers = BackgroundManager.Instance!.ActiveLayers;
        Assert.Equal(time < SecondsEach ? layers[0] : layers[1], BackgroundActiveLayer.MainActive);
        Assert.Equal(expected, (time < SecondsEach ? layers[1] : layers[0]).Background?.Name);
    }

    [Fact]
    public void A_world_waits_until_its_path_has_settled()
    {
        using var world = new WorldStage(_host);
        world.Stage.IsSeen = false;
        var handle = world.Load((TestSongs.Chart("3000:t", TestSongs.Clip()), Harbour));
        var play = new PlayState(handle, 0);
        var builds = new List<int>();
        for (var frame = 0; frame < 120; frame++)
        {
            // The path changes in frames 41 to 99. Frame 105 still has the first build and the end
            // has exactly one more, so the rebuild waits for quiet instead of following every
            // change.
            if (frame is > 40 and < 100) handle.Data!.Spline!.cacheIndex++;
            BackgroundManager.Instance!.UpdateBackgroundChunks(handle, play);
            var first = BackgroundActiveLayer.MainActive!.InstancesContainer!.GetChild(0).SceneObject.InstanceId;
            if (builds.Count == 0 || builds[^1] != first) builds.Add(first);
            if (frame == 105) Assert.Single(builds);
            _host.Step();
        }
        Assert.Equal(2, builds.Count);
    }

    /// <summary>
    /// The tick has to be set before the update, which gets its time from play; the step then lets
    /// the host work on what was changed.
    /// </summary>
    private void Show(PlayableTrackDataHandle handle, PlayState play, double time)
    {
        play.CurrentTrackTick = time.ToTrackTick();
        BackgroundManager.Instance!.UpdateBackgroundChunks(handle, play);
        _host.Step(1, 0.25);
    }
}
