/*
 * Runs a scripted song to a chosen time and then looks at the track, either in the pixels of an
 * offscreen window or in the values handed to its renderers. Each test makes a TestHost with
 * graphics first, then a PlayStage, then a SongRun, and the using declarations dispose the run
 * before the stage. SongRun.Play is the play of that run and is read once the song has been
 * started. The stage stays unseen while the song runs and is shown just before a picture or a
 * count is taken.
 */
using Zelk.Gameplay;
using Zelk.Rendering;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Rendering;

public class TrackPictureTests
{
    /// <summary>
    /// Each entry is a time in milliseconds, a colon and a note, so "3000:t" comes at 3 s. The
    /// entries are not sorted by time: 15500 stands before 15000, right after the hold at 14500.
    /// </summary>
    private const string AllKinds =
        "3000:t 3500:tr 4000:m 4250:mr2 4500:m-1 5000:d 5500:d 6500:e 7000:h 7500:.2 8000:.-1~2 8500:> 9500:t 10000:< 11000:> 12000:mr " +
        "12500:s 14000:t 14500:hr 15500:. 15000:d 16000:t 16000:d 16300:tr 16600:t 16900:tr 17500:d 19000:e 18000:t 18500:mr 20000:s 21500:>";

    /// <summary>
    /// Being explicit, it runs only when somebody asks for it. It asserts nothing and leaves two
    /// pictures to look at.
    /// </summary>
    [Fact(Explicit = true)]
    public void Notes_ride_down_the_track()
    {
        var host = new TestHost(graphics: true);
        Window.Close();
        Window.OpenOffscreen(new Int2(1280, 720));
        using var stage = new PlayStage();
        using var run = new SongRun(TestSongs.Chart(AllKinds, TestSongs.Clip()), host);
        var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
        foreach (var time in (double[])[2.7, 3.2])
        {
            // Hidden again in each pass, since the pass before ended with the stage shown.
            stage.IsSeen = false;
            run.Run(player, until: time);
            stage.Show(host);
            new Picture().Save($"track-{time}");
        }
    }

    [Fact]
    public void The_pattern_of_the_skin_is_as_fast_as_the_notes()
    {
        var host = new TestHost(graphics: true);
        using var stage = new PlayStage { IsSeen = false };
        using var run = new SongRun(TestSongs.Chart("60000:t", TestSongs.Clip()), host);
        run.Run(player: null, until: 0.5);
        var play = SongRun.Play;
        var track = play.Container!.SplineRenderer!;
        // The two offsets are taken exactly 0.1 s apart by setting the tick by hand. UpdateSpline
        // has to follow each change, as it refills the property block that is read here.
        var start = GetPattern(1.0);
        var passed = GetPattern(1.1).W - start.W;
        // A note crosses the track in LeadInTicks, so in 0.1 s the pattern moves 0.1 / lead-in of
        // its Y repeats. The offset W wraps at 1: from 0.95 to 0.05 gives -0.9, and adding 1
        // restores the true 0.1.
        Assert.Equal(0.1f * start.Y / play.LeadInTicks.ToSecondsFloat(), passed < 0f ? passed + 1f : passed, 0.002f);

        Vector4 GetPattern(double time)
        {
            play.CurrentTrackTick = time.ToTrackTick();
            track.UpdateSpline(play);
            var shown = new PropertyBlock();
            track.bonedMesheStrip!.skinnedMeshRenderer!.GetBlock(shown);
            return shown.GetVector(ShaderIds.Of("_PatternMap_ST"));
        }
    }

    [Fact]
    public void A_colour_lights_the_track_only_while_a_note_of_it_is_near()
    {
        // The wheel rests with red in the middle and blue on both sides.
        const int WithoutBeams = 8;
        var host = new TestHost(graphics: true);
        using var stage = new PlayStage { IsSeen = false };
        using var run = new SongRun(TestSongs.Chart("2000:tr 6000:t 9000:t", TestSongs.Clip()), host);
        // At 4.0 s the red note is long gone and the blue one 2 s away; at 5.4 s blue is 0.6 s
        // away and lights its two sides; at 7.0 s it has passed and the next is again 2 s off. The
        // times rise because the song only runs on.
        Assert.Equal([WithoutBeams, WithoutBeams + 2, WithoutBeams], new[] { 4.0, 5.4, 7.0 }.Select(CountLights));

        int CountLights(double time)
        {
            run.Run(player: null, until: time);
            stage.Show(host);
            stage.IsSeen = false;
            return SongRun.Play.Container!.TrackRenderingState.WheelLineInstances.Count;
        }
    }

    [Fact]
    public void The_track_is_as_bright_whichever_of_its_parts_joined_last()
    {
        var host = new TestHost(graphics: true);
        Window.Close();
        Window.OpenOffscreen(new Int2(320, 180));
        using var stage = new PlayStage { IsSeen = false };
        using var run = new SongRun(TestSongs.Chart("20000:t", TestSongs.Clip()), host);
        run.Run(player: null, until: 1);
        stage.Show(host);
        var track = SongRun.Play.Container!.SplineRenderer!;
        Assert.Equal(Rejoin(track.bonedMesheStrip!.skinnedMeshRenderer!), Rejoin(track.splineBackingDarkenerRenderer!));

        Color32 Rejoin(Renderer part)
        {
            // The music is set back to 1 s before each picture, so the two pixels can differ only
            // by which part was switched off.
            part.Enabled = false;
            SongRun.Play.PlaybackHandle.SetMusicPlaybackTime(1);
            stage.Show(host);
            return new Picture()[161, 111];
        }
    }

    /// <summary>Rows stand upon the lower edge, and above them is a line for what concerns everybody.</summary>
    [Theory]
    [InlineData(2, 1, 1280, 720, 720), InlineData(2, 2, 1280, 720, 345)]
    [InlineData(1, 2, 720, 1280, 620), InlineData(1, 3, 720, 1280, 416), InlineData(2, 2, 720, 1280, 576)]
    public void Players_share_the_screen(int columns, int rows, int width, int height, int up)
    {
        // The value of up is the height of one row in pixels. Two rows of 345 fill 690 of 720 and
        // leave 30 for the line above; a single row of 720 leaves none.
        var host = new TestHost(graphics: true);
        Window.Close();
        Window.OpenOffscreen(new Int2(width, height));
        using var stage = new PlayStage();
        using var run = new SongRun(TestSongs.Chart(AllKinds, TestSongs.Clip()), host, players: columns * rows);
        stage.IsSeen = false;
        run.Run(null, until: 3.2);
        stage.Show(host);

        var picture = new Picture().Save($"players-{columns}x{rows}-{width}");
        var across = width / columns;
        // The share of lit pixels must be neither near nothing nor near everything, or equal
        // shares would prove little.
        var first = picture.LitIn(0, 0, across, up);
        Assert.InRange(first, 0.1f, 0.9f);
        for (var i = 1; i < columns * rows; i++)
            Assert.Equal(first, picture.LitIn(i % columns * across, i / columns * up, across, up), 0.01f);
        // Nobody reaches into the place of another.
        for (var i = 1; i < columns; i++) Assert.Equal(0f, picture.LitIn(i * across - 1, 0, 2, height));
        // A strip two pixels high lies across each border between rows: with up = 345 it covers
        // rows 344 and 345, one on either side.
        for (var i = 1; i < rows; i++) Assert.Equal(0f, picture.LitIn(0, i * up - 1, width, 2));
    }
}
