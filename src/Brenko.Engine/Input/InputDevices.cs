namespace Brenko.Engine;

/// <summary>All devices that are plugged in, in the order in which they came.</summary>
public static class InputDevices
{
    private static readonly List<InputDevice> Connected = [];

    static InputDevices() => StaticState.OnReset(static () =>
    {
        Connected.Clear();
        Changed = null;
        ReportedAt = null;
        Keyboard = null;
        Mouse = null;
        TouchScreen = null;
        Pen = null;
    });

    /// <summary>Raised on the main thread, before anything of the frame is updated.</summary>
    public static event Action<InputDevice, DeviceChange>? Changed;

    public static IReadOnlyList<InputDevice> All => Connected;

    /// <summary>
    /// When that happened which is being reported, in the seconds of <see cref="Clock.RealNow"/>. Null where nobody
    /// knows: then it counts from the frame that sees it.
    /// </summary>
    public static double? ReportedAt { get; set; }

    /// <summary>The keyboard in use, or null; several at one computer act as one.</summary>
    public static Keyboard? Keyboard { get; private set; }
    public static Mouse? Mouse { get; private set; }
    public static TouchScreen? TouchScreen { get; private set; }
    public static Pen? Pen { get; private set; }

    public static void Add(InputDevice device)
    {
        if (Connected.Contains(device)) return;
        Connected.Add(device);
        FindCurrent();
        Changed?.Invoke(device, DeviceChange.Added);
    }

    public static void Remove(InputDevice device)
    {
        if (!Connected.Remove(device)) return;
        FindCurrent();
        Changed?.Invoke(device, DeviceChange.Removed);
    }

    /// <summary>What was reported since the last frame is what this frame sees.</summary>
    internal static void Freeze()
    {
        foreach (var device in Connected) device.Freeze();
    }

    private static void FindCurrent()
    {
        Keyboard = First<Keyboard>();
        Mouse = First<Mouse>();
        TouchScreen = First<TouchScreen>();
        Pen = First<Pen>();
    }

    private static T? First<T>() where T : InputDevice
    {
        foreach (var device in Connected)
            if (device is T found) return found;
        return null;
    }
}
