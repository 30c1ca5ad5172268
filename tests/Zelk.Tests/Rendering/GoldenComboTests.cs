/*
 * Plays a row of taps and checks the number and colour of the combo just before, just after and
 * well after the fiftieth hit.
 */
using Zelk.Scenes;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Rendering;

public sealed class GoldenComboTests
{
    [Theory]
    [InlineData(60)]
    [InlineData(24)]
    public void Each_fiftieth_hit_in_a_row_turns_the_combo_to_gold_for_a_moment(double framesPerSecond)
    {
        var host = new TestHost(graphics: true);
        using var stage = new PlayStage { IsSeen = false };
        var notes = string.Join(' ', Enumerable.Range(0, 52).Select(static i => $"{2000 + i * 150}:t"));
        using var run = new SongRun(TestSongs.Chart(notes, TestSongs.Clip()), host, framesPerSecond);
        var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
        // Tap n falls at 2 + (n - 1) * 0.15 s, so 48.5 lies between taps 49 and 50. The last look
        // is 0.9 s after the fiftieth, when all 52 are hit and the gold must be gone.
        run.Run(player, until: 2 + 48.5 * 0.15);
        Assert.Equal((49, MenuColor.White), Shown());
        run.Run(player, until: 2 + 49.5 * 0.15);
        Assert.Equal((50, MenuColor.Warm), Shown());
        run.Run(player, until: 2 + 49 * 0.15 + 0.9);
        Assert.Equal((52, MenuColor.White), Shown());

        static (int, float) Shown() => (SongRun.Play.Hud!.streak!.desiredNumber, SongRun.Play.Hud.streak.ColorIndex);
    }
}
