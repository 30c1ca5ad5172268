/*
 * Runs one song with all kinds of notes twice, first with a scripted player and then with none,
 * and keeps pictures of each kind far away, near, hit and missed. The local Play sets up window,
 * stage and song for one run, and the local Show moves the song on and takes a picture. The checks
 * are light: the pictures are for looking at, and only the combo is asserted.
 */
using Zelk.Gameplay;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Rendering;

/// <summary>Pictures for a person to look at. Those of a large screen take long: "-explicit on" makes them too.</summary>
public class NotePictureTests
{
    /// <summary>
    /// Seconds from a kind's time at which it is looked at before it is hit.
    /// </summary>
    private const double FarAway = -1.8, HalfASecondBefore = -0.5;

    /// <summary>What comes at which time, and when it is looked at after that.</summary>
    private static readonly (string Name, double Time, string Notes, double HitAfter)[] Kinds =
    [
        ("match", 3, "2000:m 3000:mr1 3200:m-1 3400:m2", 0.02),
        ("tap", 6, "6000:t 6250:tr", 0.02),
        ("beat", 9, "9000:d 9300:d 9300:tr 9600:d 9600:m-2", 0.02),
        ("held-beat", 12, "12000:d 13000:e", 0.5),
        ("hold", 15, "15000:hr 15700:.2 16400:.-1~2", 0.5),
        ("spin-left", 18, "18000:> 19300:t", 0.5),
        ("spin-right", 21, "21000:< 22300:tr", 0.5),
        ("scratch", 24, "24000:s 25300:t", 0.5),
    ];

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(2560, 1440, Explicit = true)]
    public void Each_kind_of_note_is_seen_far_and_near_and_hit_and_missed(int width, int height)
    {
        PlayStage stage = null!;
        Play(run =>
        {
            var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
            // The song only runs forward, so the moments must rise from picture to picture. Kinds
            // are 3 seconds apart: the last look is at most 0.5 after one kind, and the next
            // begins 1.8 before the following one, which is 1.2 after the first.
            foreach (var kind in Kinds)
            {
                Show(run, player, kind.Time + FarAway, kind.Name + "-far");
                Show(run, player, kind.Time + HalfASecondBefore, kind.Name + "-near");
                Show(run, player, kind.Time + kind.HitAfter, kind.Name + "-hit");
            }
            // Without this, pictures named as hits could show misses.
            Assert.True(SongRun.Play.Combo > 10);
        });
        Play(run =>
        {
            foreach (var kind in Kinds) Show(run, null, kind.Time + kind.HitAfter + 0.05, kind.Name + "-missed");
        });

        void Play(Action<SongRun> act)
        {
            var host = new TestHost(graphics: true) { DrawsAll = false };
            Window.Close();
            Window.OpenOffscreen(new Int2(width, height));
            // The outer variable lets Show reach the stage, while the using disposes it when this
            // run ends.
            using var seen = stage = new PlayStage { IsSeen = false };
            using var run = new SongRun(TestSongs.Chart(string.Join(' ', Kinds.Select(static k => k.Notes)), TestSongs.Clip()), host);
            act(run);
        }

        void Show(SongRun run, ScriptedPlayer? player, double time, string name)
        {
            run.Run(player, until: time);
            stage.Show(run.Rig.Host);
            Picture.Keep($"note-{height}-{name}");
            // Showing turns the camera on. It is turned off again so that the way to the next
            // picture is not drawn.
            stage.IsSeen = false;
        }
    }
}
