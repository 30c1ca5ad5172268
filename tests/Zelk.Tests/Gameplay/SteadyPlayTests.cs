/*
 * Plays a dense chart for 10 s to warm up, then demands a stretch of 5 s in which updating play
 * allocates nothing.
 */
using Zelk.Tests.Chart;

namespace Zelk.Tests.Gameplay;

public class SteadyPlayTests
{
    [Fact]
    public void A_frame_of_play_allocates_nothing()
    {
        var host = new TestHost();
        GameTuning.Load();
        // Notes 66 ms apart, from 2970:t and 3036:tr to 29304 ms.
        var notes = string.Join(
            ' ', Enumerable.Range(45, 400).Select(static i => $"{i * 66}:{"t.d.m"[i % 5]}".Replace(":.", ":tr")));
        using var run = new SongRun(TestSongs.Chart(notes, TestSongs.Clip()), host);
        var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
        run.Run(player, until: 10);
        Assert.Equal(0, run.GetSteadyAllocation(player, seconds: 5));
        Assert.True(SongRun.Play.TotalScore > 0);
    }
}
