/*
 * Draws the play screen offscreen and compares pictures pixel by pixel, to learn whether the
 * display, prompts and a line can be seen and leave the notes free. A test runs the song unseen to
 * a chosen moment, finishes the glyphs, shows the stage and reads a Picture. It then changes one
 * thing, draws again and counts the pixels that differ within a rectangle. The last test needs no
 * picture and measures the text itself.
 */
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Services;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;
using Zelk.UI;

namespace Zelk.Tests.Rendering;

public class HudPictureTests
{
    private const string Notes =
        "2500:t 2750:m1 3000:tr 3250:m-1 3500:t1 3750:tr 4000:m 4250:t2 4500:d 4750:t 5000:tr 5250:m " +
        "5500:d 6500:e 7000:h 7500:.2 8000:.-1~2 8500:> 9500:t";

    [Fact]
    public void The_display_stands_round_the_track_and_hides_no_note()
    {
        var host = new TestHost(graphics: true) { DrawsAll = false };
        Window.Close();
        // The rectangles below are given in pixels of this size and would miss their targets at
        // another.
        Window.OpenOffscreen(new Int2(1280, 720));
        using var stage = new PlayStage();
        using var run = new SongRun(TestSongs.Chart(Notes, TestSongs.Clip()), host);
        PlayerSettingsProfileStore.Instance!.PerfectPlusStyle.SetValue(3);
        var scene = ContentStore.Load<SceneObject>("menus", "Play")!.Transform;
        SceneObject.Instantiate(scene.FindChild("Song panel")!.SceneObject);
        var player = new ScriptedPlayer.WithMouse(run.Rig.Host) { Late = TrackTick.FromMilliseconds(16) };

        var full = Show(until: 2.3);
        SongRun.Play.Hud!.SceneObject.SetActive(false);
        // Time 0 has long passed, so the song does not move on, and the two pictures differ by the
        // display alone.
        var bare = Show(until: 0);
        SongRun.Play.Hud.SceneObject.SetActive(true);
        Assert.True(CountChanges(bare, full, new RectInt(860, 390, 280, 110)) > 2000);
        // The middle of the screen, where the notes come along the track: not one pixel of the
        // display may lie there.
        Assert.Equal(0, CountChanges(bare, full, new RectInt(520, 250, 240, 230)));

        Show(until: 4.4).Save("hud-full-combo");
        // Takes away all but 90.
        SongRun.Play.SubtractHealth(SongRun.Play.Health - 90);
        // The local function reads this variable at each call, so from here on nobody plays, and
        // the notes at 4500 and 4750 ms go by without a hit.
        player = null;
        Show(until: 4.85).Save("hud-low-health");

        Picture Show(double until)
        {
            // Unseen while the song runs; only the moment that is reached gets drawn.
            stage.IsSeen = false;
            run.Run(player, until);
            // Without this, letters whose glyphs are not ready yet could be missing from the
            // picture.
            GlyphAtlas.FinishNow();
            SongRun.Play.PlaybackHandle.SetMusicPlaybackTime(run.Time);
            stage.Show(host);
            return new Picture();
        }
    }

    /// <summary>The track itself grows a little brighter from frame to frame.</summary>
    private static int CountChanges(Picture a, Picture b, RectInt part)
    {
        const int Letters = 150;
        var changes = 0;
        for (var y = part.y; y < part.y + part.height; y++)
            for (var x = part.x; x < part.x + part.width; x++)
                if (Math.Abs(a[x, y].r - b[x, y].r) + Math.Abs(a[x, y].g - b[x, y].g) > Letters) changes++;
        return changes;
    }

    [Fact]
    public void Each_of_four_players_reads_their_own_display()
    {
        const int Players = 4, Width = 1280;
        var host = new TestHost(graphics: true) { DrawsAll = false };
        Window.Close();
        Window.OpenOffscreen(new Int2(Width, 720));
        using var stage = new PlayStage { IsSeen = false };
        using var run = new SongRun(TestSongs.Chart("2500:t 3000:tr", TestSongs.Clip()), host, players: Players);
        run.Run(null, until: 2.3);
        GlyphAtlas.FinishNow();
        stage.Show(host);
        var full = new Picture();
        full.Save("hud-four-players");
        foreach (var play in Track.PlayStates) play.Hud!.SceneObject.SetActive(false);
        stage.Show(host);
        var bare = new Picture();
        var view = new RectInt(0, 400, Width / Players, 300);
        // The view moves by its own width of 320 pixels, to 0, 320, 640 and 960, so each player's
        // quarter has to show a display of its own.
        for (; view.x < Width; view.x += view.width) Assert.True(CountChanges(bare, full, view) > 300);
    }

    [Fact]
    public void Prompts_tell_how_notes_are_played()
    {
        var host = new TestHost(graphics: true) { DrawsAll = false };
        Window.Close();
        Window.OpenOffscreen(new Int2(1280, 720));
        using var stage = new PlayStage();
        var chart = TestSongs.Chart("2500:m 3000:t 3400:d 3700:h 4100:.2 4500:.", TestSongs.Clip());
        // Set before the run is made from the chart.
        chart.isTutorial = true;
        using var run = new SongRun(chart, host);
        run.Run(new ScriptedPlayer.WithMouse(run.Rig.Host), until: 2.7);
        GlyphAtlas.FinishNow();
        stage.Show(host);
        stage.Show(host);
        // Also the picture without the line, for the comparison at the end.
        var prompts = new Picture().Save("hud-prompts");

        // A line to what lies behind the track, which would hide it.
        var line = new SceneObject("Line", SongRun.Play.Container!.Transform) { Layer = Layers.UI_Player0 }.Add<LineRenderer>();
        line.SharedMaterial = ContentStore.Load<Material>("materials", "hud/Line");
        (line.Width, line.RenderingLayerMask) = (Curve.Constant(0.08f), 1);
        var wheel = SongRun.Play.Container.wheelContainer!;
        // Both ends are given in the wheel's own space and turned into world space, so the line
        // stays at the wheel wherever the track stands.
        line.SetPosition(0, wheel.PointToWorld(new Vector3(-0.1f, -0.2f, 1f)));
        line.SetPosition(1, wheel.PointToWorld(new Vector3(0.1f, -0.2f, 1f)));
        stage.Show(host);
        // If the track hid the line, the two pictures would be nearly the same here.
        Assert.True(CountChanges(prompts, new Picture().Save("hud-line"), new RectInt(480, 200, 320, 320)) > 200);
    }

    [Fact]
    public void The_words_of_a_prompt_stay_inside_it_in_every_language()
    {
        var host = new TestHost(graphics: true) { DrawsAll = false };
        using var stage = new PlayStage { IsSeen = false };
        var chart = TestSongs.Chart("2500:m", TestSongs.Clip());
        chart.isTutorial = true;
        using var run = new SongRun(chart, host);
        run.Run(new ScriptedPlayer.WithMouse(run.Rig.Host), until: 1.9);
        var container = SongRun.Play.Container!;
        // Has to succeed, or there would be no prompt whose words could be measured.
        Assert.True(container.ShowTutorialPrompt(0));
        var words = container.TutorialNoteVisuals[0].translatedText!.SceneObject.Get<CustomUIText>()!;
        for (var language = 0; language < TranslationSystem.NumSupportedLanguages; language++)
        {
            TranslationSystem.CurrentLanguage = (SupportedLanguage)language;
            // Tells texts that what they translated before is out of date; the prompt is then
            // shown anew and gets a frame to take up its words.
            TranslationSystem.IncreaseGenerationId();
            container.ShowMatchDontTap(0);
            run.Run(null, until: run.Time + 0.02);
            GlyphAtlas.FinishNow();
            // The rendered size is read right after this, so the mesh must already be that of the
            // new words.
            words.ForceMeshUpdate();
            // A tenth of a unit is allowed for rounding.
            var room = words.RectTransform.Rect.Size + new Vector2(0.1f);
            Assert.True(words.RenderedWidth <= room.X && words.RenderedHeight <= room.Y, words.Text);
        }
    }
}
