/*
 * Checks how graphics settings reach the window and the app, how choices on the settings screen
 * become text and stored numbers, and when two screen settings count as equal.
 */
using Zelk.Framework;
using Zelk.Rendering;
using Zelk.Services;
using Zelk.Tests.Input;
using Zelk.UI;

namespace Zelk.Tests.Rendering;

public class GraphicsSystemTests
{
    /// <summary>
    /// A wish for one frame per second comes out as 60, while 144 is kept: a limit that is too low
    /// is replaced, not obeyed.
    /// </summary>
    [Theory]
    [InlineData(1, 60), InlineData(144, 144)]
    public void Players_limit_the_frames_and_how_many_of_them_wait(int wanted, int limit)
    {
        using var rig = new InputRig(values: typeof(Player_Offline));
        var system = new GraphicsSystem();
        system.InitSettings(null);
        var store = GraphicsSettingsDataStore.Instance!;
        (store.TargetFrameRate!.Value, store.BufferingFrameCount!.Value, store.Vsync!.Value) = (wanted, 2, 0);
        system.UpdateInitialised();
        system.UpdateInitialised();
        Assert.Equal((limit, 2, 0), (App.TargetFrameRate, Window.MaxQueuedFrames, Window.VSyncCount));
    }

    [Fact]
    public void Choices_of_the_screen_have_names_and_are_stored()
    {
        using var rig = new InputRig(values: typeof(Player_Offline));
        Assert.Equal(["ScreenWindowModeExclusiveFullscreen", "ScreenWindowModeBorderlessWindow", "ScreenWindowModeWindowed"],
            Enumerable.Range(0, 3).Select(GraphicsSettingsChangeHandler.GetScreenModeText));
        var store = GraphicsSettingsDataStore.Instance!;
        // The index is a place in the list of choices, not a rate. The one after 1000 means no
        // limit and is stored as 0.
        foreach (var (index, text, stored) in (ReadOnlySpan<(int, string, int)>)[(0, "30", 30), (11, "1000", 1000), (12, "Unlimited", 0)])
        {
            Assert.Equal(text, GraphicsSettingsChangeHandler.GetFramerateLimitText(index));
            GraphicsSettingsChangeHandler.SetFramerateLimit(index);
            Assert.Equal(stored, store.TargetFrameRate!.Value);
        }
    }

    /// <summary>
    /// 120/2 is 60/1, but 60000/1001 is about 59.94. The rate 0/0 needs care: multiplying crosswise
    /// gives 0 * 1 = 60 * 0, which would make it equal to any rate.
    /// </summary>
    [Theory]
    [InlineData(60, 1, 120, 2, true), InlineData(60, 1, 60000, 1001, false), InlineData(0, 0, 60, 1, false)]
    public void The_same_rate_may_be_told_in_two_ways(uint a, uint b, uint c, uint d, bool areSame) => Assert.Equal(areSame,
        new GraphicsSettingsChangeHandler.ScreenSettings(WindowMode.Windowed, new(800, 600, new(a, b))) ==
        new GraphicsSettingsChangeHandler.ScreenSettings(WindowMode.Windowed, new(800, 600, new(c, d))));
}
