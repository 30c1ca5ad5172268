namespace Zelk.Input;

public static partial class InputMapping
{
    private const int FramesUntilForgotten = 3;

    private static readonly List<VirtualPress> _virtualPresses = [];

    /// <summary>A command that code pressed.</summary>
    private struct VirtualPress
    {
        public ZelkCommands command;

        /// <summary>The frame in which somebody first asked for it; 0 until then.</summary>
        public int pressedOnFrame;
        public int queuedOnFrame;
    }

    /// <summary>Presses the command for the whole frame in which it is next asked for.</summary>
    public static void AddVirtualPress(ZelkCommands command) =>
        _virtualPresses.Add(new VirtualPress { command = command, queuedOnFrame = Clock.Frame });

    public static bool CheckVirtualPressForCommand(ZelkCommands command)
    {
        for (var i = 0; i < _virtualPresses.Count; i++)
        {
            var press = _virtualPresses[i];
            if (press.command != command) continue;
            if (press.pressedOnFrame < 1) press.pressedOnFrame = Clock.Frame;
            _virtualPresses[i] = press;
            return press.pressedOnFrame == Clock.Frame;
        }
        return false;
    }

    private static void UpdateVirtualPresses()
    {
        for (var i = _virtualPresses.Count - 1; i >= 0; i--)
        {
            var press = _virtualPresses[i];
            var wasSeen = press.pressedOnFrame >= 1 && press.pressedOnFrame < Clock.Frame;
            if (wasSeen || Clock.Frame >= press.queuedOnFrame + FramesUntilForgotten) _virtualPresses.RemoveAt(i);
        }
    }
}
