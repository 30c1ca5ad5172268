/*
 * Draws two to four tracks at once in wide, tall and nearly square windows, in the midst of a
 * dense song, and saves each picture for a person to judge; nothing is asserted. The song is
 * started three seconds before the moment of the picture, and the wheels are steered by the
 * computer until then. The song panel of the real menu is added so that its place among the tracks
 * is seen too.
 */
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Scenes;
using Zelk.Tests.Backgrounds;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;
using Zelk.UI;
using ZuMenuPlay;

namespace Zelk.Tests.Rendering;

/// <summary>Friends at one screen, each of whom must be able to read their own track.</summary>
public class SeveralTracksTests
{
    private const string World = "6f1c2a90e3b74d51a8c0b1d2e3f40001";

    /// <summary>Pictures for a person to look at.</summary>
    [Theory(Explicit = true)]
    [InlineData(2, 1280, 720), InlineData(3, 1280, 720), InlineData(4, 1280, 720)]
    [InlineData(2, 720, 1280), InlineData(3, 720, 1280), InlineData(4, 720, 1280)]
    [InlineData(2, 800, 600), InlineData(3, 800, 600), InlineData(4, 800, 600)]
    public void In_the_middle_of_a_dense_song(int players, int width, int height)
    {
        const double At = 61.3;
        var host = new TestHost(graphics: true);
        Window.Close();
        Window.OpenOffscreen(new Int2(width, height));
        BuildCondition.CheckNewBuildFlags();
        using var world = new WorldStage(host);
        world.Stage.IsSeen = false;
        var chart = ContentSongs.ChartsOf(ContentStore.Load<TrackInfo>("t_songs", "SkylarkEngine/SkylarkEngine")!).ElementAt(3);
        ContentSongs.LoadClip(chart);
        // The players are entered before the run is made with the same number of them.
        new LocalMultiplayerSystem().EnterLevelSelectWhenPlayerCountReached(players);
        using var run = new SongRun(world.Prepare(chart, World), host, players: players);
        FrameLoop.Add(FramePhase.Update, PlayByThemselves);
        _ = SceneObject.Instantiate(ContentStore.Load<SceneObject>("menus", "Play")!.Transform.FindChild("Song panel")!.SceneObject);
        run.Start(At - 3);
        // Notes before the late start were not played; clearing their states keeps them from
        // weighing on the picture.
        foreach (var play in Track.PlayStates) play.ClearNoteStatesUntilTick((At - 3).ToTrackTick());
        run.Run(null, until: At);
        // Letters still waiting to be put into the atlas would be missing from the picture.
        GlyphAtlas.FinishNow();
        world.Stage.Show(host);
        new Picture().Save($"several-{players}-{width}x{height}");

        // Control by the computer lasts for one frame, so it is asked for again in each update.
        static void PlayByThemselves()
        {
            foreach (var play in Track.PlayStates) play.wheelState.MakeCpuControlledThisFrame();
        }
    }
}
