/*
 * Runs the turntable service against fake joysticks and a mapping written below the host's data
 * folder. Mapping and joysticks are in place before InitService, the controller appears once a
 * name matches, and a further UpdateService turns two axis readings into a movement. Paths.Content
 * is static, so Dispose puts the former value back.
 */
namespace Zelk.Tests.Input;

public sealed class TurntableTests : IDisposable
{
    private readonly string _delivered = Paths.Content;

    public void Dispose() => Paths.Content = _delivered;

    private sealed class Joysticks : ILegacyJoysticks
    {
        public float Axis;

        public IReadOnlyList<string> Names { get; set; } = [];

        /// <summary>
        /// Only joystick 2 answers, though the mapping names Joystick1Button1, so the button must
        /// be moved to the joystick's own number.
        /// </summary>
        public float GetAxisRaw(string axis) => axis == "joystick 2 analog 3" ? Axis : 0f;

        public bool GetKey(KeyCode button) => button == KeyCode.Joystick2Button1;

        public bool GetKeyDown(KeyCode button) => false;

        public bool GetKeyUp(KeyCode button) => false;
    }

    [Fact]
    public void The_platter_goes_round_and_each_turntable_reads_its_own_joystick()
    {
        using var host = new TestHost();
        Paths.Content = Path.Combine(host.DataFolder, "content");
        var folder = Directory.CreateDirectory(Path.Combine(Paths.Content, "resources", "Mappings DJHeroMappingAsset"));
        File.WriteAllText(Path.Combine(folder.FullName, "Turntable.json"), """
            {"type": "DJHeroMappingAsset", "guid": "00000000000000000000000000000001", "data": {
                "serializableControls": [
                    {"command": "MidiWheelDelta", "axis": "analog 3", "useAxisDelta": true},
                    {"command": "TapWheelButton", "buttonCode": "Joystick1Button1"}],
                "acceptableJoystickNames": ["Turntable"]}}
            """);
        var joysticks = new Joysticks { Axis = 0.95f };
        LegacyJoysticks.Current = joysticks;
        var service = new DJHeroInputService();
        service.InitService();
        var found = new List<IGameController>();
        service.GetAllGameControllers(found);
        Assert.Empty(found);
        // The match is at index 1, which makes it joystick 2, and the name need only contain
        // "Turntable".
        joysticks.Names = ["Keyboard", "Old Turntable"];
        service.UpdateService();
        service.GetAllGameControllers(found);
        joysticks.Axis = -0.95f;
        service.UpdateService();
        // From 0.95 to -0.95 is -1.9, and going round the end adds 2, which leaves 0.1.
        Assert.Equal(0.1f, found.Single().GetKeyValue(ZelkCommands.MidiWheelDelta), 4);
        Assert.True(found.Single().GetKey(ZelkCommands.TapWheelButton));
    }
}
