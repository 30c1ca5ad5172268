using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Backgrounds;

public class WorldPictureTests
{
    private const string Notes =
        "3000:t 3500:tr 4000:m 4250:mr2 4500:m-1 5000:d 5500:d 6500:e 7000:h 7500:.2 8000:.-1~2 8500:> 9500:t 10000:< 11000:> 12000:mr " +
        "12500:s 14000:t 14500:hr 15500:. 15000:d 16000:t 16000:d 16300:tr 16600:t 16900:tr 17500:d 19000:e 18000:t 18500:mr 20000:s 21500:>";

    [Theory]
    [InlineData("harbour", "6f1c2a90e3b74d51a8c0b1d2e3f40001")]
    [InlineData("canyon", "6f1c2a90e3b74d51a8c0b1d2e3f40002")]
    [InlineData("reef", "6f1c2a90e3b74d51a8c0b1d2e3f40003")]
    [InlineData("orbit", "6f1c2a90e3b74d51a8c0b1d2e3f40004")]
    [InlineData("still", "6f1c2a90e3b74d51a8c0b1d2e3f40006")]
    public void A_world_lies_round_the_track(string name, string guid)
    {
        var host = new TestHost(graphics: true);
        Window.Close();
        Window.OpenOffscreen(new Int2(1280, 720));
        using var world = new WorldStage(host);
        using var run = new SongRun(world.Prepare(TestSongs.Chart(Notes, TestSongs.Clip()), guid), host);
        var player = new ScriptedPlayer.WithMouse(run.Rig);
        foreach (var time in (double[])[2.7, 9.6, 16.8])
        {
            world.Stage.IsSeen = false;
            run.Run(player, until: time);
            world.Stage.Show(host);
            new Picture().Save($"world-{name}-{time}");
        }
    }
}
