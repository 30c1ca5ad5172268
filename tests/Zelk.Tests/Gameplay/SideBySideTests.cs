using Zelk.Input;
using Zelk.Tests.Chart;

namespace Zelk.Tests.Gameplay;

public class SideBySideTests
{
    [Fact]
    public void Two_play_the_same_song_each_with_their_own_pad_and_the_better_one_wins()
    {
        var host = new TestHost();
        GameTuning.Load();
        var system = new LocalMultiplayerSystem();
        var chart = TestSongs.Chart("3000:t 3500:tr 4000:d 5000:h 6000:.", TestSongs.Clip());
        using var run = new SongRun(chart, host, players: 2);
        run.Rig.PlugInGamepad();
        var second = run.Rig.PlugInGamepad();
        system.EnterLevelSelectWhenPlayerCountReached(2);
        host.Step();
        system.UpdateInitialised();

        run.Run(new ScriptedPlayer.WithGamepad(second) { Player = 1 });
        var (idle, busy) = (Track.PlayStates[0], Track.PlayStates[1]);
        Assert.Same(idle.PlaybackHandle, busy.PlaybackHandle);
        Assert.Equal((0, 4), (idle.Combo, busy.Combo));
        Assert.Same(busy, Track.HighestScoringPlayState);
        Assert.Equal((PlayStateStatus.Success, PlayStateStatus.Success), (idle.playStateStatus, busy.playStateStatus));
        idle.ProcessSongComplete();
        Assert.Equal([0, 1], system.ActivePlayers!.Select(static player => player.totalWins));
    }
}
