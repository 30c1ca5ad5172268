/*
 * Loads real songs into a world stage and checks what the background shows at chosen moments.
 * Nothing is played: each test sets the tick of a PlayState by hand or leaves it at the start,
 * lets the BackgroundManager update its chunks for it, and steps the host so that the layer takes
 * on the new state. Only then are colours, directions or textures read from the main active layer,
 * so this order has to be kept. The stage itself stays hidden throughout.
 */
using Zelk.Backgrounds;
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Rendering;

namespace Zelk.Tests.Backgrounds;

public class SongLookTests
{
    [Theory]
    [InlineData("FirstRoad")]
    [InlineData("FollowMe")]
    [InlineData("GlassCarousel")]
    [InlineData("HoldTheLight")]
    [InlineData("IronGarden")]
    [InlineData("NeonHarbour")]
    [InlineData("PaperLanterns")]
    [InlineData("SkylarkEngine")]
    [InlineData("TwoMoons")]
    [InlineData("VelvetStatic")]
    public void The_colours_written_for_a_song_are_seen_from_its_first_moment_to_its_end_and_after(string song)
    {
        var host = new TestHost(graphics: true);
        using var world = new WorldStage(host);
        world.Stage.IsSeen = false;
        var handle = world.Load(song);
        var (track, play) = (handle.Data!, new PlayState(handle, 0));
        // The expected colours come from the song's own data, so a song may be recoloured without
        // touching this test. It needs more than three entries, or the checks between them would
        // prove little.
        var form = track.TrackDataSections[0].facetedGroundSettings!;
        Assert.True(form.Count > 3);
        var end = track.TrackDataSections[0].EndTick.ToSeconds();
        // Nobody has changed a setting: the world answers to the play as it usually does.
        Assert.NotEmpty(BackgroundSystem.Instance!.GetCurrentTrackActivityCurveProfile()!.curves);
        // It lends the world another light.
        LookAt(0);
        // The override would replace the colours under test, so the object above it is switched
        // off. This has to follow a first LookAt, which brings the layer up to date, and a song
        // without an override passes through unchanged.
        BackgroundActiveLayer.MainActive!.SceneObject.FindInDescendants<BackgroundColouringOverride>(inactiveToo: true)
            ?.Transform.Parent!.SceneObject.SetActive(false);
        // The first entry also holds before its own tick, even at two seconds before the song.
        foreach (var time in (double[])[-2, 0, form[0].Tick.ToSeconds() + 0.01]) Assert.Equal(form[0].alternateDark!.lighting.fogColor, LookAt(time));
        // Looks 0.01 s before each following entry: by then entry i must be fully reached, and the
        // next one must not have begun to show.
        for (var i = 0; i < form.Count - 1; i++)
            Assert.Equal(form[i].alternateDark!.lighting.fogColor, LookAt(form[i + 1].Tick.ToSeconds() - 0.01));
        // After the end of the section there is no further entry to turn to, so the last colour
        // has to stay.
        foreach (var time in (double[])[end - 0.3, end - 0.01, end + 0.5, end + 3])
            Assert.Equal(form[^1].alternateDark!.lighting.fogColor, LookAt(time));

        // Moves to any time, also backwards, and reads side a of the blend rather than the
        // mixture, which is why the colours can be compared exactly.
        Color LookAt(double time)
        {
            play.CurrentTrackTick = time.ToTrackTick();
            BackgroundManager.Instance!.UpdateBackgroundChunks(handle, play);
            host.Step();
            return BackgroundActiveLayer.MainActive!.CurrentVisualBlend.a.lighting.fogColor;
        }
    }

    [Fact]
    public void In_endless_play_the_colours_of_a_song_glide_into_those_of_the_next()
    {
        var host = new TestHost(graphics: true);
        using var world = new WorldStage(host);
        world.Stage.IsSeen = false;
        var handle = world.Load(PlayType.Endless, "FirstRoad", "TwoMoons");
        var play = new PlayState(handle, 0);
        var sections = handle.Data!.TrackDataSections;
        var change = sections[1].StartTick.ToSeconds();
        var seen = new List<Color>();
        // Covers four seconds around the change at 60 frames a second, about 240 colours. The
        // glide has to lie wholly inside them, as both ends are compared with unmixed colours.
        for (var time = change - 3; time < change + 1; time += 1 / 60.0)
        {
            play.CurrentTrackTick = time.ToTrackTick();
            BackgroundManager.Instance!.UpdateBackgroundChunks(handle, play);
            host.Step();
            seen.Add(BackgroundActiveLayer.MainActive!.CurrentLightingSettings.fogColor);
        }
        // The last of its entries leads to the next song.
        Assert.Equal(sections[0].facetedGroundSettings![^2].alternateDark!.lighting.fogColor, seen[0]);
        Assert.Equal(sections[1].facetedGroundSettings![0].alternateDark!.lighting.fogColor, seen[^1]);
        // Limits the step between neighbouring frames, alpha included. A colour that moves by 0.3
        // in one channel therefore needs at least ten frames, and a sudden change fails.
        Assert.All(seen.Zip(seen.Skip(1)), static step => Assert.InRange(((Vector4)(step.First - step.Second)).Length(), 0f, 0.03f));
    }

    [Fact]
    public void The_words_of_a_song_face_the_player_in_every_turn()
    {
        var host = new TestHost(graphics: true);
        using var world = new WorldStage(host);
        world.Stage.IsSeen = false;
        var handle = world.Load("HoldTheLight");
        var play = new PlayState(handle, 0);
        var camera = MainCamera.MainCameraObject!.Transform;
        foreach (var time in (float[])[17f, 44f, 46f])
        {
            play.CurrentTrackTick = ((double)time).ToTrackTick();
            // The time serves as the turn in degrees too, so the camera faces another way at each
            // of the three moments and words that kept an old turn would be found out.
            camera.LocalEuler = new Vector3(35f, time, 0f);
            BackgroundManager.Instance!.UpdateBackgroundChunks(handle, play);
            host.Step(2);
            var layer = BackgroundActiveLayer.MainActive!.SceneObject;
            var words = layer.FindInDescendants<BackgroundLyricLineDisplay>()!.textRenderer!.Transform;
            Assert.True(words.Up.IsAbout(camera.Up) && words.Forward.IsAbout(camera.Forward));
        }
    }

    [Fact]
    public void Screens_in_the_harbour_show_the_cover_of_the_song()
    {
        var host = new TestHost(graphics: true);
        using var world = new WorldStage(host);
        world.Stage.IsSeen = false;
        var handle = world.Load("HoldTheLight");
        BackgroundManager.Instance!.UpdateBackgroundChunks(handle, new PlayState(handle, 0));
        host.Step(2);
        var screens = BackgroundActiveLayer.MainActive!.SceneObject.FindInDescendants<BackgroundAlbumArtLoader>()!;
        var cover = BackgroundAlbumArtLoader.GetAlbumArt(handle).GetLoadedAsset();
        // Two nulls would count as the same object, so the cover must be known to exist before it
        // is compared.
        Assert.NotNull(cover);
        Assert.Same(cover, GetShown(screens));
    }

    /// <summary>
    /// Reads the texture from the property block of the first renderer's slot 0. A picture set on
    /// the material alone would not be found here, and the list must hold at least one renderer.
    /// </summary>
    internal static Texture? GetShown(BackgroundAlbumArtLoader screens)
    {
        var shown = new PropertyBlock();
        screens.renderers[0].renderer!.GetBlock(shown, 0);
        return shown.GetTexture(ShaderIds.Of("_MainTex"));
    }
}
