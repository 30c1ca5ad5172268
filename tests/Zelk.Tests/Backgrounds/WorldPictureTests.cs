/*
 * Plays charts inside a background world with a scripted player and saves pictures of what is
 * drawn offscreen. WorldStage prepares the chart and its world, SongRun moves the song on, and the
 * stage is shown only when a picture is due. The theory also checks that hits give off particles
 * and that a colouring override changes the fog. The two explicit tests assert nothing: they save
 * pictures to be looked at and run only on request.
 */
using Zelk.Backgrounds;
using Zelk.Chart;
using Zelk.Rendering;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Backgrounds;

public class WorldPictureTests
{
    private const string Notes =
        "3000:t 3500:tr 4000:m 4250:mr2 4500:m-1 5000:d 5500:d 6500:e 7000:h 7500:.2 8000:.-1~2 8500:> 9500:t 10000:< 11000:> 12000:mr " +
        "12500:s 14000:t 14500:hr 15500:. 15000:d 16000:t 16000:d 16300:tr 16600:t 16900:tr 17500:d 19000:e 18000:t 18500:mr 20000:s 21500:>";

    /// <summary>Each at three places of a song, flown as the song flies.</summary>
    [Theory]
    [InlineData("Harbour", 1, "NeonHarbour", "lamp")]
    [InlineData("Canyon", 2, "SkylarkEngine", "day")]
    [InlineData("Reef", 3, "PaperLanterns", "lanterns")]
    [InlineData("Orbit", 4, "GlassCarousel", "glass")]
    public void A_world_lies_round_the_track(string name, int number, string songName, string otherColours)
    {
        var host = new TestHost(graphics: true) { DrawsAll = false };
        // The window is closed and opened again offscreen so that the pictures are 1280 by 720.
        Window.Close();
        Window.OpenOffscreen(new Int2(1280, 720));
        using var world = new WorldStage(host);
        world.Stage.IsSeen = false;
        var song = ContentStore.Load<TrackInfo>("t_songs", $"{songName}/{songName}")!;
        var chart = ContentSongs.ChartsOf(song).Last();
        ContentSongs.LoadClip(chart);
        // The number of the row becomes the last digit of the world's id, so each row asks for
        // another world.
        using var run = new SongRun(world.Prepare(chart, $"6f1c2a90e3b74d51a8c0b1d2e3f4000{number}"), host);
        var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
        // One run is carried on from place to place, so the times must rise: 8, then 20, then 32
        // seconds.
        foreach (var (place, time) in (ReadOnlySpan<(string, double)>)[("early", 8), ("middle", 20), ("late", 32)])
        {
            run.Run(player, until: time);
            world.Stage.Show(host);
            Picture.Keep($"world-{name}-{place}");
            world.Stage.IsSeen = false;
        }
        // Of what the player has just hit, beside the track.
        var sparks = BackgroundActiveLayer.MainActive!.SceneObject.FindInDescendants<PositionRelativeToWorldObject>()!;
        Assert.NotEqual(0, sparks.SceneObject.FindInDescendants<ParticleSystem>()!.ParticleCount);

        // The fog colour is read before the override is registered, because afterwards the layer
        // answers with the lent colours.
        var own = BackgroundActiveLayer.MainActive!.CurrentLightingSettings.fogColor;
        var lent = new SceneObject("Colours").Add<BackgroundColouringOverride>();
        var colours = ContentStore.FindBundle("t_worlds")!.Find($"{name} {otherColours}", typeof(FacetedGroundSettings))!;
        lent.groundSettingsAsset = new() { Guid = colours.Guid };
        // The settings are held and loaded before the override is registered, so that the layer
        // has colours to take when the stage is next shown.
        TestSongs.Hold(lent.groundSettingsAsset);
        TestSongs.LoadLate(host);
        BackgroundActiveLayer.MainActive!.RegisterColouringOverride(lent);
        world.Stage.Show(host);
        Assert.False(own.IsAbout(BackgroundActiveLayer.MainActive!.CurrentLightingSettings.fogColor));
        Picture.Keep($"world-{name}-{otherColours}");
    }

    [Fact(Explicit = true)]
    public void Words_light_up_over_the_track()
    {
        var host = new TestHost(graphics: true) { DrawsAll = false };
        Window.Close();
        Window.OpenOffscreen(new Int2(1280, 720));
        using var world = new WorldStage(host);
        var clip = TestSongs.Clip();
        clip.lyrics = new SerializedLyricData { fullLyricsString = "hold the light and let it go@all the way a- round" };
        // Twelve words, 400 ms apart and 350 ms long. The first line has seven, so from word 7 on
        // 1500 ms are added: word 6 starts at 6400 ms and word 7 at 8300 ms.
        for (var word = 0; word < 12; word++)
        {
            var start = 4000 + word * 400 + (word > 6 ? 1500 : 0);
            clip.lyrics.events.Add(new()
            {
                Tick = TrackTick.FromMilliseconds(start),
                type = SerializedLyricData.ClipEvent.EventType.Syllable
            });
            clip.lyrics.events.Add(new()
            {
                Tick = TrackTick.FromMilliseconds(start + 350),
                type = SerializedLyricData.ClipEvent.EventType.SyllableEnd
            });
        }
        using var run = new SongRun(world.Prepare(TestSongs.Chart(Notes, clip), "6f1c2a90e3b74d51a8c0b1d2e3f40001"),
            host);
        var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
        // Before the first word at 4.0 s, within the fourth (5.2 to 5.55 s), and in the pause
        // between the lines (6.75 to 8.3 s).
        foreach (var time in (double[])[3.5, 5.3, 7.2])
        {
            world.Stage.IsSeen = false;
            run.Run(player, until: time);
            world.Stage.Show(host);
            new Picture().Save($"words-{time}");
        }
    }

    [Fact(Explicit = true)]
    public void Menus_float_in_a_world_of_their_own()
    {
        var host = new TestHost(graphics: true) { DrawsAll = false };
        Window.Close();
        Window.OpenOffscreen(new Int2(1280, 720));
        using var world = new WorldStage(host);
        var handle = world.Load((TestSongs.Chart("3000:t", TestSongs.Clip()), "6f1c2a90e3b74d51a8c0b1d2e3f40005"));
        MainCamera.MainCameraObject!.Transform.SetPose(new Vector3(0f, 1.2f, 0f), Rotation.Euler(8f, 0f, 0f));
        // The world gets 120 frames to build up and move, and only the last, number 119, is drawn.
        for (var frame = 0; frame < 120; frame++)
        {
            BackgroundManager.Instance!.UpdateBackgroundChunks(handle, null);
            world.Stage.IsSeen = frame == 119;
            host.Step();
        }
        new Picture().Save("world-lounge");
    }
}
