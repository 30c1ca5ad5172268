/*
 * Answers for one bound mouse control whether it is pressed, how far it moved and what it is
 * called, with the kind of key choosing the source. Buttons ask MouseWrapper at the moment of the
 * question. Wheel and cursor keys, and the long hold of both buttons, rest on fields that
 * MouseGameController writes in its update, so they are only as recent as that. Cursor keys never
 * count as pressed and report through GetMouseDelta alone.
 */
namespace Zelk.Input;

/// <summary>A button of the mouse, the movement of the cursor along one axis, or one axis of the wheel.</summary>
public sealed class MouseKey(int buttonId, MouseKeyType mouseKeyType, MouseWheelAxis mouseWheelAxis, float sensitivity)
    : IKey, IKeyWithSensitivity, IKeyWithGlyphs
{
    public readonly int buttonId = buttonId;
    public readonly MouseKeyType mouseKeyType = mouseKeyType;
    public readonly MouseWheelAxis mouseWheelAxis = mouseWheelAxis;

    /// <summary>What its controller has seen; buttons are asked directly.</summary>
    public Vector2 mouseCursorDelta, previousMouseWheelDelta, currentMouseWheelDelta;

    /// <summary>Both buttons are held long enough to mean it, in the frame before and in this one.</summary>
    public bool wereBothHeld, areBothHeld;

    private string? _name;

    public float Sensitivity { get; set; } = sensitivity;

    public bool CanSetSensitivity => mouseKeyType != MouseKeyType.Button;

    public bool IsShoulder => false;

    /// <summary>
    /// The controller sets areBothHeld only on the key for both buttons, so for a single button
    /// MouseWrapper alone decides.
    /// </summary>
    public bool IsPressed => mouseKeyType switch
    {
        MouseKeyType.Button => areBothHeld || MouseWrapper.GetMouseButton(buttonId),
        MouseKeyType.MouseWheel => Value != 0f,
        _ => false,
    };

    /// <summary>
    /// A wheel key is pressed when its axis leaves zero: 0 to 1 is a press, 1 to 2 is none, and 2
    /// to 0 is the release.
    /// </summary>
    public bool IsPressedThisFrame => mouseKeyType switch
    {
        MouseKeyType.Button => (areBothHeld && !wereBothHeld) || MouseWrapper.GetMouseButtonDown(buttonId),
        MouseKeyType.MouseWheel => OnAxis(previousMouseWheelDelta) == 0f && IsPressed,
        _ => false,
    };

    public bool IsReleasedThisFrame => mouseKeyType switch
    {
        MouseKeyType.Button => (wereBothHeld && !areBothHeld) || MouseWrapper.GetMouseButtonUp(buttonId),
        MouseKeyType.MouseWheel => OnAxis(previousMouseWheelDelta) != 0f && !IsPressed,
        _ => false,
    };

    /// <summary>
    /// Wheel and cursor keys have no button behind them and give 0.
    /// </summary>
    public float PressedBefore => Button?.WentDownBefore ?? 0f;

    public float ReleasedBefore => Button?.WentUpBefore ?? 0f;

    /// <summary>
    /// Cursor keys give 0 here, as their movement is a delta and not a state. The sign of the wheel
    /// is kept, so callers that want only the strength must take the absolute value.
    /// </summary>
    public float Value => mouseKeyType == MouseKeyType.MouseWheel ? OnAxis(currentMouseWheelDelta) * Sensitivity : 0f;

    public string PathToGlyphImage => mouseKeyType switch
    {
        MouseKeyType.Button when buttonId is >= 0 and <= 4 => $"mouse_{buttonId}",
        MouseKeyType.Button when buttonId == MouseWrapper.BothButtons => "mouse_both",
        MouseKeyType.CursorPosition => mouseWheelAxis == MouseWheelAxis.Y ? "mouse_vertical" : "mouse_horizontal",
        MouseKeyType.MouseWheel => mouseWheelAxis == MouseWheelAxis.Y ? "mouse_wheel" : "mouse_wheel_tilt",
        _ => "",
    };

    public Vector2 GetJoystick() => Vector2.Zero;

    private ButtonControl? Button =>
        mouseKeyType == MouseKeyType.Button ? MouseWrapper.GetButton(buttonId) : null;

    /// <summary>The axis of the key always comes out as x.</summary>
    public Vector2 GetMouseDelta() => mouseKeyType switch
    {
        MouseKeyType.CursorPosition when mouseWheelAxis == MouseWheelAxis.Y =>
            new Vector2(mouseCursorDelta.Y, mouseCursorDelta.X) * Sensitivity,
        MouseKeyType.CursorPosition => mouseCursorDelta * Sensitivity,
        MouseKeyType.MouseWheel => new Vector2(Value),
        _ => Vector2.Zero,
    };

    /// <summary>
    /// The same for every key: neither axis nor sensitivity is applied.
    /// </summary>
    public Vector2 GetMouseAbsolute() => MouseWrapper.MousePosition;

    /// <summary>
    /// The name can be kept because it is made from readonly fields only; a new Sensitivity does
    /// not change it.
    /// </summary>
    public string GetName() => _name ??= MakeName();

    private string MakeName()
    {
        // Wheel and cursor keys have a glyph, so the plain text is mainly for buttons above 4 that
        // are not the pair.
        var glyph = PathToGlyphImage;
        if (glyph != "") return $"<sprite=\"Glyph{glyph}\" index=0 tint=1/>";
        return mouseKeyType switch
        {
            MouseKeyType.Button => $"Mouse Button {buttonId}",
            MouseKeyType.MouseWheel => $"Mouse Wheel Axis {mouseWheelAxis}",
            _ => $"Unknown Mouse Key type {mouseKeyType}",
        };
    }

    /// <summary>
    /// Without sensitivity, which Value multiplies in afterwards. An axis other than X reads as Y.
    /// </summary>
    private float OnAxis(Vector2 delta) => mouseWheelAxis == MouseWheelAxis.X ? delta.X : delta.Y;
}
