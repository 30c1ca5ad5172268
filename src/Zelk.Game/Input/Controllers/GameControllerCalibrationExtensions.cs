namespace Zelk.Input;

/// <summary>How late each kind of controller tells of a press: the player measures it once on each device.</summary>
public static class GameControllerCalibrationExtensions
{
    private const string Key = "InputOffset";
    private static readonly Dictionary<(string Device, string Mode), IIntValue?> _ControllerKeyToDeviceValue = [];

    static GameControllerCalibrationExtensions() => StaticState.OnReset(_ControllerKeyToDeviceValue.Clear);

    /// <summary>The stored value itself, for the menus that measure it.</summary>
    public static IIntValue? GetTimeOffsetInTicksPlayerValue(this IGameController? controller)
    {
        if (controller is null) return null;
        var device = controller.GetDeviceKey();
        if (device.IsNullOrEmpty()) device = GetTypeName(controller.GetType());
        var mode = Mode;
        if (_ControllerKeyToDeviceValue.TryGetValue((device, mode), out var known)) return known;
        var services = PlayerServiceManager.Instance;
        IIntValue? value = services?.GetDeviceSpecificValue(Key + "_" + device.JoinWithSeparator("_", mode));
        if (services?.HasDeviceValueForKey(SharedKey) == true) value.SetValue(services.GetDeviceSpecificValue(SharedKey).GetValue());
        _ControllerKeyToDeviceValue.Add((device, mode), value);
        return value;
    }

    /// <summary>One offset for all devices: those that are known now, and each that comes later, when it is first used.</summary>
    public static void ShareTimeOffsetInTicks(int offset)
    {
        var mode = Mode;
        (PlayerServiceManager.Instance?.GetDeviceSpecificValue(SharedKey)).SetValue(offset);
        foreach (var ((_, valueMode), value) in _ControllerKeyToDeviceValue)
            if (valueMode == mode) value.SetValue(offset);
    }

    /// <summary>In ticks of the track.</summary>
    public static int GetTimeOffsetInTicks(this IGameController? controller) =>
        controller.GetTimeOffsetInTicksPlayerValue()?.Value ?? 0;

    private static string Mode => TrackPlaybackSystem.Instance?.CurrentDeviceModeName ?? "";

    private static string SharedKey => Key.JoinWithSeparator("_", Mode);

    /// <summary>Part of stored keys: controller classes keep their names.</summary>
    public static string GetTypeName(Type type) => type.Name;
}
