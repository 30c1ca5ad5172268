namespace Brenko.Engine;

/// <summary>The headset of this computer, if there is one. Without one nothing here costs anything.</summary>
public static class Xr
{
    private static bool _hasDevices, _setsPace;

    static Xr() => StaticState.OnReset(static () =>
    {
        Runtime?.Stop();
        Runtime = null;
        _hasDevices = _setsPace = false;
    });

    /// <summary>None where no headset is set up.</summary>
    public static IXrRuntime? Runtime { get; set; }

    /// <summary>The headset sets the pace of frames then, and nobody waits for the screen.</summary>
    public static bool IsRunning => Runtime is { State: XrState.Running };

    /// <summary>The player has a headset for this game, even if they have taken it off for a moment.</summary>
    public static bool IsInUse => Runtime is { State: XrState.Running or XrState.Resting };

    /// <summary>Head and hands are devices like others, as long as the headset is in use.</summary>
    internal static void BeginFrame()
    {
        if (Runtime is not { } runtime) return;
        if (runtime.State != XrState.Off) runtime.BeginFrame();
        App.CheckFocus();
        if (_setsPace != IsRunning)
        {
            _setsPace = IsRunning;
            Window.ApplyVSync();
        }
        if (IsInUse == _hasDevices) return;
        _hasDevices = IsInUse;
        foreach (var device in (ReadOnlySpan<InputDevice>)[runtime.Headset, runtime.LeftHand, runtime.RightHand])
        {
            if (_hasDevices) InputDevices.Add(device);
            else InputDevices.Remove(device);
        }
    }
}
