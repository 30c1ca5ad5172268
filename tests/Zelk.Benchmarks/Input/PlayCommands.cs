/*
 * Measures what input costs in one frame of play. Start resets the static state, adds the devices,
 * starts the services and leaves a key held down, so that the queries have something to find.
 * Frame then runs the frame loop, updates the services and after them InputMapping, and only then
 * puts its questions to each command.
 */
using Zelk.Input;
using Zelk.Services;
using ZelkCommands = Zelk.Input.InputMapping.ZelkCommands;

namespace Zelk.Benchmarks.Input;

/// <summary>
/// What a frame of play asks of the input, with a keyboard, a mouse and a gamepad in use: the services' own update,
/// the front end's, and each command with all that can be asked about it.
/// </summary>
[MemoryDiagnoser]
public class PlayCommands
{
    private static readonly ZelkCommands[] Commands =
    [
        ZelkCommands.ControllerWheelDelta, ZelkCommands.ControllerWheelDelta_Alt, ZelkCommands.ControllerWheelDelta_Left,
        ZelkCommands.ControllerWheelDelta_Right, ZelkCommands.CursorWheelDelta, ZelkCommands.CursorGrabWheel,
        ZelkCommands.MotionGrabWheel, ZelkCommands.MotionReleaseWheel, ZelkCommands.AlternatePress,
        ZelkCommands.TapWheelButton, ZelkCommands.TapDrumButton, ZelkCommands.Pause, ZelkCommands.Cancel,
        ZelkCommands.Exit, ZelkCommands.RestartSong, ZelkCommands.LoopPracticeSection, ZelkCommands.Submit,
    ];

    /// <summary>
    /// Made together with the instance, so the services are ready before the benchmark first runs,
    /// without a global setup.
    /// </summary>
    private readonly PlayerServiceManager _manager = Start();

    [Benchmark]
    public float Frame()
    {
        FrameLoop.RunFrame();
        _manager.UpdateServices();
        InputMapping.Update(isInGame: true);
        // Whatever is read goes into the sum that is returned, so no query can be dropped as
        // unused.
        var sum = InputMapping.GetScrollDelta().Y;
        foreach (var command in Commands)
        {
            if (InputMapping.GetKeyDown(command)) sum++;
            if (InputMapping.GetKey(command)) sum++;
            if (InputMapping.GetKeyUp(command)) sum++;
            sum += InputMapping.GetKeyValue(command) + InputMapping.GetJoystick(command).X +
                InputMapping.GetMouseDelta(command).X;
        }
        return sum;
    }

    private static PlayerServiceManager Start()
    {
        StaticState.ResetAll();
        var keyboard = new Keyboard();
        InputDevice[] devices = [keyboard, new Mouse(), new Gamepad()];
        foreach (var device in devices) InputDevices.Add(device);
        keyboard.Press(KeyCode.LeftArrow);
        var manager = new PlayerServiceManager();
        manager.InitServices([typeof(KeyboardInputService), typeof(MouseInputService), typeof(EngineInputSystemService)]);
        FrameLoop.RunFrame();
        manager.UpdateServices();
        // Three controllers, one for each device added, and the held left arrow read as a turn to
        // the left show that devices, services and bindings have found each other. The frame and
        // the update above must come first, or there would be nothing to read yet.
        if (InputMapping.AllControllers.Count != 3 || !InputMapping.GetKey(ZelkCommands.ControllerWheelDelta_Left))
            throw new InvalidOperationException("The bindings of the game were not found.");
        return manager;
    }
}
