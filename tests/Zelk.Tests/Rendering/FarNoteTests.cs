/*
 * Measures how large a coming note appears on the track, in pixels, for one player and for four.
 * MeasureNote takes two pictures of the same moment, with and without the note, and FindBlue
 * returns the box around the pixels that the note turned blue. The song must therefore hold a
 * single note and have reached the wanted time before measuring. A last test, run only on request,
 * saves pictures of a real song.
 */
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Tests.Backgrounds;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Rendering;

/// <summary>Who reads the track looks far ahead.</summary>
public class FarNoteTests
{
    /// <summary>The smallest note there is, in pixels.</summary>
    [Theory]
    [InlineData(1280, 720, 28, 22)]
    [InlineData(720, 1280, 28, 22)]
    [InlineData(800, 600, 22, 18)]
    public void Colour_and_kind_of_a_note_are_plain_two_beats_ahead(int screenWidth, int screenHeight, int width, int height)
    {
        // NoteAt repeats the 4000 ms of the chart below, and Beat gives its clip 60 / 0.5 = 120
        // beats a minute. Change them together.
        const double NoteAt = 4, Beat = 0.5;
        var host = new TestHost(graphics: true);
        Window.Close();
        Window.OpenOffscreen(new Int2(screenWidth, screenHeight));
        using var stage = new PlayStage { IsSeen = false };
        using var run = new SongRun(TestSongs.Chart("4000:m", TestSongs.Clip(bpm: 60 / Beat)), host);
        // The display could cover the note or change between the pictures, so it is hidden.
        SongRun.Play.Hud!.SceneObject.SetActive(false);
        var sizes = new List<RectInt>();
        // From far to near, as the run goes forward: the note is measured at 3, 3.5 and 3.75
        // seconds.
        foreach (var beats in (double[])[2, 1, 0.5])
        {
            run.Run(null, until: NoteAt - beats * Beat);
            sizes.Add(MeasureNote(host, stage, run));
        }
        Assert.True(sizes[0].width >= width && sizes[0].height >= height, $"{sizes[0].width} x {sizes[0].height}");
        // It still comes nearer.
        Assert.True(sizes[0].width < sizes[1].width && sizes[1].width < sizes[2].width);
    }

    [Theory]
    [InlineData(1280, 720, 22)]
    [InlineData(720, 1280, 18)]
    [InlineData(800, 600, 18)]
    public void Each_of_four_players_reads_a_note_half_a_second_ahead(int screenWidth, int screenHeight, int width)
    {
        var host = new TestHost(graphics: true);
        Window.Close();
        Window.OpenOffscreen(new Int2(screenWidth, screenHeight));
        using var stage = new PlayStage { IsSeen = false };
        using var run = new SongRun(TestSongs.Chart("1500:m", TestSongs.Clip()), host, players: 4);
        foreach (var play in Track.PlayStates) play.Hud!.SceneObject.SetActive(false);
        // The note comes at 1.5 seconds, so half a second is left.
        run.Run(null, until: 1);
        var note = MeasureNote(host, stage, run);
        Assert.True(note.width >= width, $"{note.width} x {note.height}");
    }

    /// <summary>The only note of the first player.</summary>
    private static RectInt MeasureNote(TestHost host, PlayStage stage, SongRun run)
    {
        // The picture with the note must come first, as arguments are evaluated in order. The
        // second call leaves the notes ended at tick zero, and the first call of the next
        // measurement lifts that again.
        return FindBlue(Show(isNoteDrawn: true), Show(isNoteDrawn: false));

        Picture Show(bool isNoteDrawn)
        {
            SongRun.Play.EndNotesAt(isNoteDrawn ? null : TrackTick.Zero);
            // Both pictures are set to the same time; if the track moved between them, the
            // difference would hold more than the note.
            SongRun.Play.PlaybackHandle.SetMusicPlaybackTime(run.Time);
            stage.Show(host);
            stage.IsSeen = false;
            return new Picture();
        }
    }

    /// <summary>Pictures for a person to look at.</summary>
    [Theory(Explicit = true)]
    [InlineData(1280, 720), InlineData(720, 1280), InlineData(800, 600), InlineData(1920, 800)]
    public void The_track_in_windows_of_all_shapes(int width, int height)
    {
        var host = new TestHost(graphics: true);
        Window.Close();
        Window.OpenOffscreen(new Int2(width, height));
        using var world = new WorldStage(host);
        world.Stage.IsSeen = false;
        var chart = ContentSongs.ChartsOf(ContentStore.Load<TrackInfo>("t_songs", "NeonHarbour/NeonHarbour")!).ElementAt(1);
        ContentSongs.LoadClip(chart);
        using var run = new SongRun(world.Prepare(chart, "6f1c2a90e3b74d51a8c0b1d2e3f40001"), host);
        var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
        // The times must rise, since one run plays on from each to the next.
        foreach (var time in (double[])[13, 24.2, 37.9])
        {
            run.Run(player, until: time);
            world.Stage.Show(host);
            new Picture().Save($"far-{width}-{time}");
            world.Stage.IsSeen = false;
        }
    }

    /// <summary>
    /// The box around all pixels where the first picture is plainly bluer than the second.
    /// </summary>
    private static RectInt FindBlue(Picture with, Picture without)
    {
        const int Plain = 90;
        // Starting values that any pixel replaces. If none is found, the width comes out negative
        // and fails the callers' minimum.
        var (left, right, low, high) = (int.MaxValue, -1, int.MaxValue, -1);
        for (var y = 0; y < with.Height; y++)
            for (var x = 0; x < with.Width; x++)
            {
                var (p, q) = (with[x, y], without[x, y]);
                // Blue must exceed the empty picture's blue by 90 and the pixel's own red by 90.
                // Blue 200 over 60 with red 80 counts; with red 120 it does not, which leaves out
                // white and pale glare.
                if (p.b - q.b < Plain || p.b < p.r + Plain) continue;
                (left, right, low, high) = (Math.Min(left, x), Math.Max(right, x), Math.Min(low, y), Math.Max(high, y));
            }
        // Both edges belong to the box, hence the one: from 10 to 31 is 22 wide.
        return new RectInt(left, low, right - left + 1, high - low + 1);
    }
}
