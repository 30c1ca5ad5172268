/*
 * Checks how the program ends and what it tells its scene: a listener can put off the end,
 * components hear of the end and of lost focus, and a data folder is held by one claim at a time.
 * Each test opens a TestHost before it touches the static App, FrameLoop or OnlyRun, and the host
 * is disposed when the test ends. Listener counts the calls that reach a component.
 */
namespace Zelk.Tests.Engine;

public class AppTests
{
    private sealed class Listener : Component
    {
        public int Quits, FocusLosses;

        protected override void OnApplicationQuit() => Quits++;

        protected override void OnApplicationFocus(bool focused) => FocusLosses += focused ? 0 : 1;
    }

    [Fact]
    public void The_program_runs_until_nobody_objects_to_its_end()
    {
        using var host = new TestHost();
        var asked = 0;
        App.QuitRequested += () => ++asked == 3;
        FrameLoop.Add(FramePhase.Update, () =>
        {
            if (Clock.Frame % 2 == 0) App.Quit();
        });
        App.Run();
        // Quit is called in frames 2, 4 and 6. The first two answers are false, so the third, in
        // frame 6, lets Run return.
        Assert.Equal((3, 6), (asked, Clock.Frame));
    }

    [Fact]
    public void Everybody_hears_of_the_end_even_after_somebody_failed()
    {
        using var host = new TestHost();
        host.ExpectErrors();
        var listener = new SceneObject("listener").Add<Listener>();
        var saved = 0;
        App.Quitting += () => throw new InvalidOperationException("broken");
        App.Quitting += () => saved++;
        // Set while the end is under way, so the save that makes the file below must not come
        // before these handlers.
        App.Quitting += static () => Preferences.Set("late", 1);
        App.Quit();
        App.Run();
        Assert.Equal((1, 1), (saved, listener.Quits));
        Assert.True(File.Exists(Path.Combine(host.DataFolder, "preferences.json")));
    }

    [Fact]
    public void Player_data_belongs_to_one_run_at_a_time()
    {
        using var host = new TestHost();
        Assert.True(OnlyRun.Claim(host.DataFolder));
        var heard = "";
        App.ArgumentsReceived += line => heard = line;
        Assert.False(OnlyRun.Claim(host.DataFolder, "showid 7"));
        Assert.True(OnlyRun.OtherHasHeard);
        host.StepWhileLoading(() => heard == "showid 7");
        OnlyRun.End();
        Assert.True(OnlyRun.Claim(host.DataFolder));
        OnlyRun.End();
        // Where nothing can be written, nothing keeps the player from playing.
        Assert.True(OnlyRun.Claim(Path.Combine(host.DataFolder, "running", "x")));
    }

    [Fact]
    public void Losing_the_focus_is_told_once()
    {
        using var host = new TestHost();
        var listener = new SceneObject("listener").Add<Listener>();
        App.ReportFocus(false);
        App.ReportFocus(false);
        Assert.Equal(1, listener.FocusLosses);
        Assert.False(App.HasFocus);
    }
}
