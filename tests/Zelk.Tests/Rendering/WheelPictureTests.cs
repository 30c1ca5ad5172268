/*
 * Looks at the wheel through the pixels of an offscreen window and checks that hits combine, that
 * play allocates nothing, that a press lights up at once and that notes meet the rim on time. Play
 * builds the host, the window, the hidden stage and the song and passes them to each test.
 * GetBrightnessUnderTrack and ToPixels turn what is drawn into numbers, both relying on the window
 * size set there.
 */
using System.Numerics;
using Zelk.Gameplay;
using Zelk.Rendering;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Rendering;

public class WheelPictureTests
{
    private const string AllKinds =
        "3000:t 3500:tr 4000:m 4250:mr2 4500:m-1 5000:d 5500:d 6500:e 7000:h 7500:.2 8000:.-1~2 8500:> 9500:t 10000:< 11000:> 12000:mr " +
        "12500:s 14000:t 14500:hr 15500:. 15000:d 16000:t 16000:d 16300:tr 16600:t 16900:tr 17500:d 19000:e 18000:t 18500:mr 20000:s 21500:>";

    private const int Width = 1280, Height = 720;

    /// <summary>Pictures for a person to look at: each kind of note, just after it was hit.</summary>
    [Fact]
    public void Every_hit_shows() => Play(AllKinds, static (stage, run, host) =>
    {
        var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
        // Most times lie shortly after a note, such as 3.03 for the tap at 3.0, while 2.5 shows
        // the wheel before the first. The combo is checked at the end because the pictures are of
        // use only if the player really hit.
        foreach (var time in (double[])[2.5, 3.03, 3.1, 4.03, 5.03, 6.0, 7.4, 8.55, 9.2, 10.3, 13.2, 15.2])
        {
            run.Run(player, until: time);
            stage.Show(host);
            Picture.Keep($"wheel-{time:00.00}");
            stage.IsSeen = false;
        }
        Assert.True(SongRun.Play.Combo > 10);
    });

    /// <summary>
    /// The chart has a note every 66 ms from 2.97 s (45 * 66) to 22.7 s. The dots in "t.d.m" are
    /// only placeholders which Replace turns into "tr", giving t, tr, d, tr, m over and over.
    /// </summary>
    [Fact]
    public void A_wheel_in_play_allocates_nothing() => Play(
        string.Join(' ', Enumerable.Range(45, 300).Select(
        static i => $"{i * 66}:{"t.d.m"[i % 5]}".Replace(":.", ":tr"))),
        static (_, run, _) =>
        {
            var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
            // Twelve seconds of play come first, so that what is allocated once is not measured.
            // The measured 2.5 s still end well before the last note.
            run.Run(player, until: 12);
            Assert.Equal(0, run.GetSteadyAllocation(player, seconds: 2.5));
        });

    [Fact]
    public void A_press_lights_the_wheel_in_its_own_frame() => Play("9000:t", static (stage, run, host) =>
    {
        run.Run(player: null, until: 3);
        stage.Show(host);
        var before = GetBrightnessUnderTrack();
        // There is no Run between the two pictures, and the only note is six seconds away, so the
        // added light can come only from the press.
        run.Rig.Host.Mouse.Buttons[0].Press();
        stage.Show(host);
        Assert.True(GetBrightnessUnderTrack() > before * 1.3f);
    });

    [Fact]
    public void At_its_tick_a_note_is_on_the_rim() =>
        Play("4000:m 4500:m-3 5000:mr4 6000:t2", static (stage, run, host) =>
    {
        for (var note = 0; note < SongRun.Play.NoteData!.noteCount; note++)
        {
            var play = SongRun.Play;
            var time = play.NoteData!.GetNote(note).tick.ToSeconds();
            // The song stops 0.1 s early and the music is then set to the exact time of the note,
            // so the length of a frame cannot add an error. The transforms must be updated by hand
            // after that.
            run.Run(player: null, until: time - 0.1);
            play.PlaybackHandle.SetMusicPlaybackTime(time);
            play.Container!.UpdateTransforms();
            stage.LookAtTrack();

            var (sin, cos) = MathF.SinCos(-play.GetCenterAngleOfNote(note) * MathUtils.DegreesToRadians);
            // A note has its origin at the top of the circle, hence cos - 1: at angle 0 the point
            // is the origin itself. The tilt then lays it into the plane of the wheel.
            var inNote = Vector3.Transform(new Vector3(sin, cos - 1, 0), Wheel.TiltRotation);
            var drawn = ToPixels(play.GetNoteTransformForSpline(note).MultiplyPoint(inNote));
            var rim = ToPixels(play.WheelVisuals!.Transform.PointToWorld(new Vector3(sin, cos, 0)));
            Assert.True(Vector2.Distance(drawn, rim) < 1, $"Note {note} is drawn at {drawn}, and the rim at {rim}.");
        }
    });

    private static void Play(string notes, Action<PlayStage, SongRun, TestHost> act)
    {
        var host = new TestHost(graphics: true) { DrawsAll = false };
        Window.Close();
        Window.OpenOffscreen(new Int2(Width, Height));
        using var stage = new PlayStage { IsSeen = false };
        using var run = new SongRun(TestSongs.Chart(notes, TestSongs.Clip()), host);
        act(stage, run, host);
    }

    private static float GetBrightnessUnderTrack()
    {
        var picture = new Picture();
        var sum = 0f;
        // Adds up the three channels of 40 by 20 pixels around the middle column. The sum has no
        // unit and is fit only for comparing pictures of the same size.
        for (var x = Width / 2 - 20; x < Width / 2 + 20; x++)
            for (var y = 215; y < 235; y++) sum += picture[x, y].r + picture[x, y].g + picture[x, y].b;
        return sum;
    }

    private static Vector2 ToPixels(Vector3 world)
    {
        var screen = MainCamera.Instance!.CurrentCamera!.WorldToScreen(world);
        return new Vector2(screen.X, screen.Y);
    }
}
