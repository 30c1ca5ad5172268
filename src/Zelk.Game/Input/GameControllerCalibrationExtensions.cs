namespace Zelk.Input;

/// <summary>How late each kind of controller tells of a press: the player measures it once on each device.</summary>
public static class GameControllerCalibrationExtensions
{
    private static readonly Dictionary<(string Device, string Mode), IIntValue?> _ControllerKeyToDeviceValue = [];

    static GameControllerCalibrationExtensions() => StaticState.OnReset(_ControllerKeyToDeviceValue.Clear);

    /// <summary>The stored value itself, for the menus that measure it.</summary>
    public static IIntValue? GetTimeOffsetInTicksPlayerValue(this IGameController? controller)
    {
        if (controller is null) return null;
        var device = controller.GetDeviceKey();
        if (device.IsNullOrEmpty()) device = GetTypeName(controller.GetType());
        var mode = TrackPlaybackSystem.Instance?.CurrentDeviceModeName ?? "";
        if (_ControllerKeyToDeviceValue.TryGetValue((device, mode), out var known)) return known;
        var value = PlayerServiceManager.Instance?.GetDeviceSpecificValue(
            "InputOffset_" + device.JoinWithSeparator("_", mode));
        _ControllerKeyToDeviceValue.Add((device, mode), value);
        return value;
    }

    /// <summary>In ticks of the track.</summary>
    public static int GetTimeOffsetInTicks(this IGameController? controller) =>
        controller.GetTimeOffsetInTicksPlayerValue()?.Value ?? 0;

    /// <summary>Part of stored keys: controller classes keep their names.</summary>
    public static string GetTypeName(Type type) => type.Name;
}
