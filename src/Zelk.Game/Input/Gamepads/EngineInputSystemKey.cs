/*
 * Reads one control of its controller's device. Each question goes through Control, which searches
 * with FindControl on first use and keeps the result until it finds the device gone or disabled.
 * Buttons tell themselves whether they are pressed, while for other controls the value is compared
 * with a press point. The key stores no input, so answers follow the device.
 */
namespace Zelk.Input;

/// <summary>A control of a gamepad, by its path.</summary>
public sealed partial class EngineInputSystemKey(string path, EngineInputSystemController? parent) : IKey, IKeyWithGlyphs
{
    private const string Submit = "/Submit";
    private const string Cancel = "/Cancel";
    private const string buttonSouth = "/buttonSouth";
    private const string buttonEast = "/buttonEast";
    /// <summary>
    /// Only for controls that aren't buttons. Exactly 0.3 already counts as pressed.
    /// </summary>
    private const float s_GlobalDefaultButtonPressPoint = 0.3f;

    public readonly string path = path;
    public readonly EngineInputSystemController? parent = parent;

    private InputControl? _control;
    /// <summary>
    /// Tells "not searched yet" from "searched and not found", so that a missing control isn't
    /// searched for on every read.
    /// </summary>
    private bool _hasLookedForControl;

    public bool IsPressed => Control is ButtonControl button ? button.IsPressed : IsBeyondPressPoint(Value);

    /// <summary>
    /// An axis that goes from 0.2 to 0.4 is pressed in this frame; from 0.35 to 0.4 it was pressed
    /// before.
    /// </summary>
    public bool IsPressedThisFrame => Control is ButtonControl button
        ? button.WentDown
        : IsBeyondPressPoint(Value) && !IsBeyondPressPoint(PreviousValue);

    public bool IsReleasedThisFrame => Control is ButtonControl button
        ? button.WentUp
        : !IsBeyondPressPoint(Value) && IsBeyondPressPoint(PreviousValue);

    /// <summary>
    /// Only buttons know this. For axes, sticks and missing controls it is 0.
    /// </summary>
    public float PressedBefore => (Control as ButtonControl)?.WentDownBefore ?? 0f;

    public float ReleasedBefore => (Control as ButtonControl)?.WentUpBefore ?? 0f;

    /// <summary>
    /// A stick counts by its X alone, and so do the presses derived from this. GetJoystick gives
    /// both axes.
    /// </summary>
    public float Value => Control switch
    {
        AxisControl axis => axis.Value,
        StickControl stick => stick.Value.X,
        _ => 0f,
    };

    /// <summary>
    /// The first letters are left out so that "leftShoulder" fits as well as "shoulder".
    /// </summary>
    public bool IsShoulder => path.Contains("oulder") || path.Contains("rigger");

    /// <summary>"Submit" and "Cancel" stand for the buttons that do that on every pad.</summary>
    private string PathToUse => path switch
    {
        Submit => buttonSouth,
        Cancel => buttonEast,
        _ => path,
    };

    private float PreviousValue => Control switch
    {
        AxisControl axis => axis.PreviousValue,
        StickControl stick => stick.PreviousValue.X,
        _ => 0f,
    };

    private InputControl? Control
    {
        get
        {
            // Forgets the control along with the search, so that a device that is enabled again is
            // searched anew.
            if (parent?.Device is not { Enabled: true } device)
            {
                _control = null;
                _hasLookedForControl = false;
                return null;
            }
            if (_hasLookedForControl) return _control;
            _hasLookedForControl = true;
            return _control = FindControl(device);
        }
    }

    /// <summary>Whatever name either has for it.</summary>
    internal bool Reads(InputControl control) => Control == control;

    public Vector2 GetJoystick() => Control switch
    {
        StickControl stick => stick.Value,
        AxisControl axis => new Vector2(axis.Value, 0f),
        _ => Vector2.Zero,
    };

    public Vector2 GetMouseDelta() => Vector2.Zero;

    public Vector2 GetMouseAbsolute() => Vector2.Zero;

    private static bool IsBeyondPressPoint(float value) => value >= s_GlobalDefaultButtonPressPoint;

    /// <summary>The control that fits best: devices name the same thing in several ways.</summary>
    private InputControl? FindControl(InputDevice device)
    {
        var wanted = PathToUse;
        InputControl? best = null;
        var bestScore = 0;
        // The path itself gets 12 points if the control's own path ends with it, else 2. The other
        // candidates get 11 or 1. So "/trigger" wins if the device has it under that path, but if
        // Find answers with a control of another path, a real "/triggerpressed" beats it.
        Try(wanted, extra: 1);
        Try(wanted + "pressed");
        Try(wanted + "button");
        // Makes "/thumbstickClick" find "/thumbstickClicked".
        if (wanted.EndsWith("click", StringComparison.OrdinalIgnoreCase)) Try(wanted + "ed");
        // A menu button may go by any of these names. The path itself, tried earlier, still wins
        // with its 12 points.
        if (wanted.EndsWith("menu", StringComparison.Ordinal))
        {
            Try("/start");
            Try("/system");
            Try("/select");
        }
        return best;

        void Try(string candidate, int extra = 0)
        {
            if (device.Find(candidate) is not { } found) return;
            var score = extra + 1;
            if (found.Path.EndsWith(candidate, StringComparison.OrdinalIgnoreCase)) score += 10;
            // On a tie the earlier candidate stays, so the order of the calls matters.
            if (score <= bestScore) return;
            best = found;
            bestScore = score;
        }
    }
}
