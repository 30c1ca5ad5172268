using Zelk.Framework;
using Zelk.Rendering;
using Zelk.Services;
using Zelk.Tests.Input;

namespace Zelk.Tests.Rendering;

public class GraphicsSystemTests
{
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
}
