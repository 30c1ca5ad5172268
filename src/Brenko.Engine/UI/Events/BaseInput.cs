/*
 * Answers an input module's questions about mouse, touch, move axes and buttons by reading
 * InputDevices at the moment of the call. It keeps no state of its own, and a missing device gives
 * a neutral answer such as zero or false, except in GetTouch. Axes and buttons are asked for by
 * name and combine the keyboard with the enabled gamepads.
 */
namespace Brenko.Engine;

/// <summary>
/// What an input module asks of the devices. A game that reads them in another way puts its own answers here.
/// </summary>
public class BaseInput : Behaviour
{
    public const string HorizontalAxis = "Horizontal";
    public const string VerticalAxis = "Vertical";
    public const string SubmitButton = "Submit";
    public const string CancelButton = "Cancel";

    public virtual bool MousePresent => InputDevices.Mouse is { Enabled: true };

    /// <summary>
    /// Zero is also a real position; MousePresent tells whether there is a mouse behind it.
    /// </summary>
    public virtual Vector2 MousePosition => InputDevices.Mouse?.Position ?? Vector2.Zero;

    /// <summary>1 for each notch, up is away from the hand.</summary>
    public virtual Vector2 MouseScrollDelta => InputDevices.Mouse?.Wheel.Value ?? Vector2.Zero;

    public virtual bool TouchSupported => InputDevices.TouchScreen is { Enabled: true };

    public virtual int TouchCount => InputDevices.TouchScreen?.Touches.Count ?? 0;

    /// <param name="button">0 left, 1 right, 2 middle.</param>
    public virtual bool GetMouseButtonDown(int button) => InputDevices.Mouse?.Buttons[button].WentDown ?? false;

    public virtual bool GetMouseButtonUp(int button) => InputDevices.Mouse?.Buttons[button].WentUp ?? false;

    public virtual bool GetMouseButton(int button) => InputDevices.Mouse?.Buttons[button].IsPressed ?? false;

    /// <summary>
    /// The index must be below TouchCount. That is 0 without a touch screen, so a loop up to it
    /// never gets here, while a direct call would fail.
    /// </summary>
    public virtual Touch GetTouch(int index) => InputDevices.TouchScreen!.Touches[index];

    /// <summary>
    /// Names must match the constants exactly; others read as 0.
    /// </summary>
    public virtual float GetAxisRaw(string axisName) => axisName switch
    {
        HorizontalAxis => ReadMove().X,
        VerticalAxis => ReadMove().Y,
        _ => 0f,
    };

    public virtual bool GetButtonDown(string buttonName) => buttonName switch
    {
        SubmitButton => KeyWentDown(KeyCode.Return) || KeyWentDown(KeyCode.KeypadEnter) || AnyPadWentDown(static p => p.South),
        CancelButton => KeyWentDown(KeyCode.Escape) || AnyPadWentDown(static p => p.East),
        _ => false,
    };

    private static Vector2 ReadMove()
    {
        // Opposite keys cancel out: left and right held together give 0.
        var move = new Vector2(
            Held(KeyCode.RightArrow) - Held(KeyCode.LeftArrow), Held(KeyCode.UpArrow) - Held(KeyCode.DownArrow));
        var devices = InputDevices.All;
        for (var i = 0; i < devices.Count; i++)
            if (devices[i] is Gamepad { Enabled: true } pad) move += pad.Dpad.Value + pad.LeftStick.Value;
        // Keys, pads and sticks are summed, so each component is cut to -1 to 1: the right arrow
        // with a stick at 0.5 gives 1.5 and then 1. A diagonal of (1, 1) stays as it is and is
        // longer than 1.
        return Vector2.Clamp(move, -Vector2.One, Vector2.One);
    }

    private static float Held(KeyCode key) => InputDevices.Keyboard?[key] is { IsPressed: true } ? 1f : 0f;

    private static bool KeyWentDown(KeyCode key) => InputDevices.Keyboard?[key] is { WentDown: true };

    private static bool AnyPadWentDown(Func<Gamepad, ButtonControl> button)
    {
        var devices = InputDevices.All;
        // One enabled pad is enough, whichever player holds it.
        for (var i = 0; i < devices.Count; i++)
            if (devices[i] is Gamepad { Enabled: true } pad && button(pad).WentDown) return true;
        return false;
    }
}
