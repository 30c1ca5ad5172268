namespace Zelk.Input;

/// <summary>A button of a turntable, the place of an axis, or how fast its platter turns.</summary>
public sealed class DJHeroKey(KeyCode buttonCode, string axis, float sensitivity, bool useAxisDelta) : IKey
{
    private const float SmallestMovement = 0.001f;
    private const float RestAfter = 0.3f;
    private const float RestingZeroStep = 0.1f;

    public KeyCode buttonCode = buttonCode;
    public string axis = axis;
    public readonly float sensitivity = sensitivity;

    /// <summary>The value is the change of the axis since the last frame, not its place.</summary>
    public readonly bool useAxisDelta = useAxisDelta;

    private float rawAxisValueLastFrame, lastGotNewValueAtTime, axisDelta, newRestingZero;

    public bool IsPressed => buttonCode != KeyCode.None && LegacyJoysticks.Current.GetKey(buttonCode);

    public bool IsPressedThisFrame => buttonCode != KeyCode.None && LegacyJoysticks.Current.GetKeyDown(buttonCode);

    public bool IsReleasedThisFrame => buttonCode != KeyCode.None && LegacyJoysticks.Current.GetKeyUp(buttonCode);

    public float Value
    {
        get
        {
            if (useAxisDelta) return axisDelta * sensitivity;
            if (buttonCode != KeyCode.None) return IsPressed ? 1f : 0f;
            return axis == "" ? 0f : (LegacyJoysticks.Current.GetAxisRaw(axis) - newRestingZero) * sensitivity;
        }
    }

    public Vector2 GetJoystick() => Vector2.Zero;

    public Vector2 GetMouseDelta() => axis == "" ? Vector2.Zero : new Vector2(Value, 0f);

    public Vector2 GetMouseAbsolute() => Vector2.Zero;

    public string GetName() => axis != "" ? axis : buttonCode.ToString();

    public void Update()
    {
        if (axis == "") return;
        var value = LegacyJoysticks.Current.GetAxisRaw(axis);
        if (MathF.Abs(value - rawAxisValueLastFrame) > SmallestMovement) lastGotNewValueAtTime = Clock.UnscaledTime;
        // Where a platter comes to rest is its new zero.
        if (Clock.UnscaledTime - lastGotNewValueAtTime > RestAfter)
            newRestingZero += (value - newRestingZero) * RestingZeroStep;
        // The axis goes round: past its end it begins anew on the other side.
        var change = MathUtils.Repeat(value - rawAxisValueLastFrame, 2f);
        axisDelta = change > 1f ? change - 2f : change;
        rawAxisValueLastFrame = value;
    }
}
