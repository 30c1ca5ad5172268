namespace Brenko.Engine;

/// <summary>Movement since the last frame, added up from all that the device reported.</summary>
public sealed class MotionControl(InputControl parent, string name) : InputControl(parent, name)
{
    private Vector2 _reported;

    public Vector2 Value { get; private set; }

    public void Report(Vector2 movement) => _reported += movement;

    internal override void Freeze()
    {
        base.Freeze();
        Value = _reported;
        _reported = Vector2.Zero;
    }
}
