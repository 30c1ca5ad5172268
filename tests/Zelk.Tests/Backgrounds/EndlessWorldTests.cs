/*
 * Plays an endless run of four songs and checks the world and landmark of each piece, and at the
 * end the cover on the screens. For each piece the run goes on to four moments around its start,
 * keeps a picture of each, and notes the names after the last one.
 */
using Zelk.Backgrounds;
using Zelk.Chart;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Backgrounds;

public class EndlessWorldTests
{
    [Fact]
    public void Each_piece_of_endless_play_brings_its_own_world_and_landmark()
    {
        var host = new TestHost(graphics: true);
        Window.Close();
        Window.OpenOffscreen(new Int2(480, 270));
        using var world = new WorldStage(host);
        world.Stage.IsSeen = false;
        using var run = new SongRun(world.Load(PlayType.Endless, "FirstRoad", "TwoMoons", "VelvetStatic", "NeonHarbour"), host);
        var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
        var track = SongRun.Play.TrackData!;
        var seen = new List<string>();
        for (var piece = 0; piece < 4; piece++)
        {
            var start = track.TrackDataSections[piece].StartTick.ToSeconds();
            // Seconds from the start of the piece, in rising order since each Run goes on until a
            // later time. The names are read after the last, well past the change.
            foreach (var after in (double[])[-3, -0.3, 0.3, 6])
            {
                run.Run(player, until: start + after);
                world.Stage.Show(host);
                Picture.Keep($"endless-{piece}-{after}");
                world.Stage.IsSeen = false;
            }
            seen.Add($"{BackgroundActiveLayer.MainActive!.Background!.Name}, {GetLandmark()}");
        }
        // The first two songs share the Canyon, so only the landmark tells them apart.
        Assert.Equal(
            ["Canyon, Canyon sunset landmark", "Canyon, Canyon moons landmark", "Orbit, Orbit velvet landmark", "Harbour, Harbour neon landmark"], seen);
        var screens = BackgroundActiveLayer.MainActive!.SceneObject.FindInDescendants<BackgroundAlbumArtLoader>()!;
        Assert.Same(ContentStore.Load<Texture>("t_songs", "NeonHarbour/NeonHarbour_Art"), SongLookTests.GetShown(screens));
    }

    private static string GetLandmark()
    {
        var all = new List<Transform>();
        BackgroundActiveLayer.MainActive!.InstancesContainer!.SceneObject.GetAllInDescendants(all);
        return all.First(static t => t.Name == "Landmark").GetChild(0).Name;
    }
}
