namespace Zelk.Input;

/// <summary>The mouse as it is now, without bindings. Without one everything is zero.</summary>
public static class MouseWrapper
{
    public const int ButtonCount = 7;

    /// <summary>The number of no button, but of the left and the right one together: touchpads have no others.</summary>
    public const int BothButtons = 7;

    /// <summary>Makes one unit of what a hand does at ease.</summary>
    private const float DeltaScale = 0.05f;

    /// <summary>Whether there is a mouse to play with. Everybody who wants to know asks here.</summary>
    public static bool MousePresent => InputDevices.Mouse is not null;

    /// <summary>In pixels from the lower left corner. In a headset it is where a hand points.</summary>
    public static Vector2 MousePosition => XRPlayerRig.PointedPosition ?? InputDevices.Mouse?.Position ?? Vector2.Zero;

    /// <summary>The movement of this frame in units of 20 pixels.</summary>
    public static Vector2 MouseDelta => (InputDevices.Mouse?.Motion.Value ?? Vector2.Zero) * DeltaScale;

    /// <summary>One notch is 1, away from the player is up.</summary>
    public static Vector2 MouseScrollDelta =>
        MouseWrapperHelper.MouseIsInScreenBounds ? InputDevices.Mouse?.Wheel.Value ?? Vector2.Zero : Vector2.Zero;

    /// <summary>0 is the left, 1 the right, 2 the middle one, 3 back, 4 forward.</summary>
    public static ButtonControl? GetButton(int buttonId) => InputDevices.Mouse?.Buttons.GetElementOrDefault(buttonId);

    public static bool GetMouseButton(int buttonId) => GetButton(buttonId) is { IsPressed: true };

    public static bool GetMouseButtonDown(int buttonId) => GetButton(buttonId) is { WentDown: true };

    public static bool GetMouseButtonUp(int buttonId) => GetButton(buttonId) is { WentUp: true };

    public static void SetMousePosition(Vector2 position) => InputDevices.Mouse?.MoveTo(position);
}
