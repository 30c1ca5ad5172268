using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Services;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Rendering;

public class HudPictureTests
{
    private const string Notes =
        "2500:t 2750:m1 3000:tr 3250:m-1 3500:t1 3750:tr 4000:m 4250:t2 4500:d 4750:t 5000:tr 5250:m 5500:d 6500:e 7000:h 7500:.2 8000:.-1~2 8500:> 9500:t";

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(2560, 1440)]
    [InlineData(720, 1280)]
    public void The_display_stands_round_the_track(int width, int height)
    {
        var host = new TestHost(graphics: true);
        Window.Close();
        Window.OpenOffscreen(new Int2(width, height));
        using var stage = new PlayStage();
        using var run = new SongRun(TestSongs.Chart(Notes, TestSongs.Clip()), host);
        PlayerSettingsProfileStore.Instance!.PerfectPlusStyle.SetValue(3);
        var player = new ScriptedPlayer.WithMouse(run.Rig) { Late = TrackTick.FromMilliseconds(16) };
        Play(until: 4.4);
        Save("full-combo");

        SongRun.Play.SubtractHealth(SongRun.Play.Health - 90);
        player = null;
        Play(until: 4.85);
        Save("low-health");

        void Play(double until)
        {
            stage.IsSeen = false;
            run.Run(player, until);
            GlyphAtlas.FinishNow();
            stage.Show(host);
        }

        void Save(string name) => new Picture().Save($"hud-{name}-{height}");
    }

    [Fact]
    public void Prompts_tell_how_notes_are_played()
    {
        var host = new TestHost(graphics: true);
        Window.Close();
        Window.OpenOffscreen(new Int2(1280, 720));
        using var stage = new PlayStage();
        var chart = TestSongs.Chart("2500:m 3000:t 3400:d 3700:h 4100:.2 4500:.", TestSongs.Clip());
        chart.isTutorial = true;
        using var run = new SongRun(chart, host);
        run.Run(new ScriptedPlayer.WithMouse(run.Rig), until: 2.7);
        GlyphAtlas.FinishNow();
        stage.Show(host);
        stage.Show(host);
        new Picture().Save("hud-prompts");
    }
}
