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

    public bool IsPressed { get; private set; }

    /// <summary>Pressed since the last frame.</summary>
    public bool WentDown { get; private set; }

    /// <summary>Released since the last frame.</summary>
    public bool WentUp { get; private set; }

    public void Press() => Report(1f);

    public void Release() => Report(0f);

    public override void Report(float value)
    {
        base.Report(value);
        var isDown = value >= (_isDown ? ReleasePoint : PressPoint);
        if (isDown == _isDown) return;
        _isDown = isDown;
        if (isDown) _wentDown = true;
        else _wentUp = true;
    }

    internal override void Freeze()
    {
        base.Freeze();
        IsPressed = _isDown;
        WentDown = _wentDown;
        WentUp = _wentUp;
        _wentDown = _wentUp = false;
    }
}
