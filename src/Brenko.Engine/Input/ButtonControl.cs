namespace Brenko.Engine;

/// <summary>
/// An input that is held or not. When it goes down and up between two frames, the next frame sees both edges.
/// </summary>
public sealed class ButtonControl(InputControl parent, string name) : AxisControl(parent, name)
{
    /// <summary>How far a trigger or a stick must go to count as pressed.</summary>
    public const float PressPoint = 0.3f;

    // A finger that rests near the press point must not press again and again.
    private const float ReleasePoint = PressPoint * 0.75f;

    private bool _isDown, _wentDown, _wentUp;
    private double? _downAt, _upAt;

    public bool IsPressed { get; private set; }

    /// <summary>What the device said last, within the frame too: a key that is typed asks which others are held.</summary>
    internal bool IsDown => _isDown;

    /// <summary>Pressed since the last frame.</summary>
    public bool WentDown { get; private set; }

    /// <summary>Released since the last frame.</summary>
    public bool WentUp { get; private set; }

    /// <summary>
    /// Seconds from the first press since the last frame to this one; 0 for a device that does not tell the time.
    /// </summary>
    public float WentDownBefore { get; private set; }

    /// <summary>The same for the last release.</summary>
    public float WentUpBefore { get; private set; }

    public void Press() => Report(1f);

    public void Release() => Report(0f);

    public override void Report(float value)
    {
        base.Report(value);
        var isDown = value >= (_isDown ? ReleasePoint : PressPoint);
        if (isDown == _isDown) return;
        _isDown = isDown;
        if (!isDown) (_wentUp, _upAt) = (true, InputDevices.ReportedAt);
        else if (!_wentDown) (_wentDown, _downAt) = (true, InputDevices.ReportedAt);
    }

    internal override void Freeze()
    {
        base.Freeze();
        IsPressed = _isDown;
        WentDown = _wentDown;
        WentUp = _wentUp;
        WentDownBefore = _wentDown ? GetAge(_downAt) : 0f;
        WentUpBefore = _wentUp ? GetAge(_upAt) : 0f;
        _wentDown = _wentUp = false;
    }

    private static float GetAge(double? time) => (float)(Clock.UnscaledNow - (time ?? Clock.UnscaledNow));
}
