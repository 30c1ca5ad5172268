/*
 * Writes one line of text for the mouse and for each of four gamepad layouts, made of the names of
 * the keys bound to six commands, and measures in the saved picture how much of each line is lit.
 */
using Zelk.UI;

namespace Zelk.Tests.Input;

public class ButtonPictureTests
{
    /// <summary>The picture lies in "pictures" beside the tests.</summary>
    [Fact]
    public void Texts_show_the_buttons_of_the_device_in_hand()
    {
        using var rig = new InputRig(host: new TestHost(graphics: true));
        GameLook.Load();
        var canvas = UiBuilder.Canvas();
        string[] layouts = ["XboxGamepad", "PlayStationGamepad", "SwitchGamepad", "Gamepad"];
        var lines = new List<string> { Line("Mouse", rig.Service<MouseInputService>().MouseGameControllers[0]) };
        foreach (var layout in layouts)
        {
            var pad = rig.PlugInGamepad(new Gamepad { LayoutName = layout });
            lines.Add(Line("Gamepad", rig.Service<EngineInputSystemService>().Controllers.Single(c => c.Device == pad)));
        }
        for (var i = 0; i < lines.Count; i++)
        {
            var text = canvas.Add<SdfUiText>("line", 20f, 290f - i * 62f, 620f, 50f);
            (text.Text, text.FontSize, text.Alignment) = (lines[i], 24f, TextAlignment.Left);
        }
        // The first step brings the texts to the atlas, FinishNow completes their glyphs, and the
        // second step draws with them.
        rig.Host.Step();
        GlyphAtlas.FinishNow();
        rig.Host.Step();
        var picture = new Picture().Save("button-pictures");
        for (var i = 0; i < lines.Count; i++) Assert.InRange(picture.LitIn(140, 290 - i * 62, 250, 50), 0.03f, 0.6f);
    }

    private static string Line(string device, IGameController controller)
    {
        ZelkCommands[] commands =
        [
            ZelkCommands.CursorWheelDelta, ZelkCommands.CursorGrabWheel, ZelkCommands.ControllerWheelDelta,
            ZelkCommands.TapWheelButton, ZelkCommands.TapDrumButton, ZelkCommands.Pause,
        ];
        // A command without keys on this device may give null and then adds nothing.
        var keys = commands.SelectMany(c => controller.GetKeyHandles(ActionSets.Gameplay, c) ?? []);
        return $"{device} " + string.Join(" ", keys.Select(k => k.GetName()));
    }
}
