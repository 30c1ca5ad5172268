/*
 * Turns a raw direction into a vector, two axes and four one-sided buttons, all fed from the same
 * cleaned value. Report may come several times before Freeze, which publishes only the latest as
 * Value.
 */
namespace Brenko.Engine;

/// <summary>A stick or a cross of four buttons: a direction of at most length 1, y up, and each side as a button.</summary>
public sealed class StickControl : InputControl
{
    // What worn sticks report at rest.
    private const float DeadZone = 0.1f;

    private Vector2 _reported;

    public StickControl(InputControl parent, string name) : base(parent, name)
    {
        Up = new ButtonControl(this, "up");
        Down = new ButtonControl(this, "down");
        Left = new ButtonControl(this, "left");
        Right = new ButtonControl(this, "right");
        X = new AxisControl(this, "x");
        Y = new AxisControl(this, "y");
    }

    public Vector2 Value { get; private set; }

    public Vector2 PreviousValue { get; private set; }

    public ButtonControl Up { get; }
    public ButtonControl Down { get; }
    public ButtonControl Left { get; }
    public ButtonControl Right { get; }
    public AxisControl X { get; }
    public AxisControl Y { get; }

    public void Report(Vector2 raw)
    {
        _reported = WithoutDeadZone(raw);
        X.Report(_reported.X);
        Y.Report(_reported.Y);
        // Each side gets its own half: an x of -0.5 gives Left 0.5 and Right 0.
        Right.Report(MathF.Max(_reported.X, 0f));
        Left.Report(MathF.Max(-_reported.X, 0f));
        Up.Report(MathF.Max(_reported.Y, 0f));
        Down.Report(MathF.Max(-_reported.Y, 0f));
    }

    internal override void Freeze()
    {
        base.Freeze();
        // Must come before Value is overwritten, or both would be equal.
        PreviousValue = Value;
        Value = _reported;
    }

    private static Vector2 WithoutDeadZone(Vector2 raw)
    {
        var length = raw.Length();
        // Also keeps a zero length out of the division below.
        if (length <= DeadZone) return Vector2.Zero;
        // Strength grows from 0 at the zone's edge without a jump: length 0.55 becomes 0.45 / 0.9
        // = 0.5. A raw (1, 1) is cut to length 1, about 0.71 on each axis.
        return raw * (MathF.Min((length - DeadZone) / (1f - DeadZone), 1f) / length);
    }
}
