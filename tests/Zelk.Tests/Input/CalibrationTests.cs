/*
 * Checks which time offset a controller gets from the stored values: one for its kind, another for
 * its kind in a headset, or one shared by all. Passing the same dictionary to a second rig plays a
 * later start.
 */
using GameSystems.TrackPlayback;
using Zelk.XR;

namespace Zelk.Tests.Input;

public class CalibrationTests
{
    [Fact]
    public void A_measured_offset_belongs_to_a_kind_of_controller_and_a_way_to_play()
    {
        using var rig = new InputRig(new Dictionary<string, string?>
        {
            ["InputOffset_KeyboardGameController_XR"] = "700",
            ["InputOffset_KeyboardGameController"] = "300",
        });
        _ = new TrackPlaybackSystem();
        var keyboard = rig.Service<KeyboardInputService>().DefaultController;
        Assert.Equal(300, keyboard.GetTimeOffsetInTicks());
        // One that lies on the table changes nothing.
        _ = new Zelk.XR.XRSystem();
        Assert.Equal(300, keyboard.GetTimeOffsetInTicks());
        Wearing.Headset();
        Assert.Equal(700, keyboard.GetTimeOffsetInTicks());
        // Written while the headset is on, so it replaces the 700 and not the 300. A new
        // controller of the same kind reads it, too, as the value does not belong to the object.
        keyboard.GetTimeOffsetInTicksPlayerValue()!.Value = 500;
        Assert.Equal(500, new KeyboardGameController().GetTimeOffsetInTicks());
        Assert.Equal(0, new MouseGameController().GetTimeOffsetInTicks());
        // This is null; the extension method accepts it and answers 0.
        Assert.Equal(0, default(IGameController).GetTimeOffsetInTicks());
    }

    [Fact]
    public void A_shared_offset_reaches_every_device_whenever_it_comes()
    {
        var stored = new Dictionary<string, string?> { ["InputOffset_MouseGameController"] = "100" };
        using (var rig = new InputRig(stored))
        {
            var keyboard = rig.Service<KeyboardInputService>().DefaultController;
            Assert.Equal(0, keyboard.GetTimeOffsetInTicks());
            GameControllerCalibrationExtensions.ShareTimeOffsetInTicks(-4000);
            Assert.Equal(-4000, keyboard.GetTimeOffsetInTicks());
        }

        // Another day, with a device that has a value of its own and one that has none.
        using var later = new InputRig(stored);
        later.PlugInGamepad();
        // The mouse had 100 of its own, which the shared value overrules.
        Assert.All(InputMapping.AllControllers, static controller => Assert.Equal(-4000, controller.GetTimeOffsetInTicks()));
        Assert.Equal(-4000, new MouseGameController().GetTimeOffsetInTicks());
    }
}
