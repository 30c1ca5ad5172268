using GameSystems.TrackPlayback;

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
        var keyboard = rig.Service<KeyboardInputService>().DefaultController;
        Assert.Equal(300, keyboard.GetTimeOffsetInTicks());
        _ = new TrackPlaybackSystem();
        Assert.Equal(700, keyboard.GetTimeOffsetInTicks());
        keyboard.GetTimeOffsetInTicksPlayerValue()!.Value = 500;
        Assert.Equal(500, new KeyboardGameController().GetTimeOffsetInTicks());
        Assert.Equal(0, new MouseGameController().GetTimeOffsetInTicks());
        Assert.Equal(0, default(IGameController).GetTimeOffsetInTicks());
    }
}
