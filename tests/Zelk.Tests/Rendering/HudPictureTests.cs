using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Rendering;

public class HudPictureTests
{
    private const string Notes =
        "3000:t 3500:tr 4000:m 4250:mr2 4500:m-1 5000:d 5500:d 6500:e 7000:h 7500:.2 8000:.-1~2 8500:> 9500:t 10000:< 11000:> 12000:mr";

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(2560, 1440)]
    public void The_display_stands_round_the_track(int width, int height)
    {
        var host = new TestHost(graphics: true);
        Window.Close();
        Window.OpenOffscreen(new Int2(width, height));
        using var stage = new PlayStage();
        using var run = new SongRun(TestSongs.Chart(Notes, TestSongs.Clip()), host);
        var player = new ScriptedPlayer.WithMouse(run.Rig) { Late = TrackTick.FromMilliseconds(30) };
        stage.IsSeen = false;
        run.Run(player, until: 4.6);
        GlyphAtlas.FinishNow();
        stage.Show(host);
        stage.Show(host);
        new Picture().Save($"hud-{height}");
    }
}
