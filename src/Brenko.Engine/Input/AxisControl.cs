/*
 * Holds reported numbers back until Freeze, so that Value stays the same between two calls.
 */
namespace Brenko.Engine;

/// <summary>An input with one number, from -1 or 0 to 1.</summary>
public class AxisControl(InputControl parent, string name) : InputControl(parent, name)
{
    private float _reported;

    public float Value { get; private set; }

    public float PreviousValue { get; private set; }

    public virtual void Report(float value) => _reported = value;

    internal override void Freeze()
    {
        base.Freeze();
        // Must precede the next line; of two reports between freezes only the later counts.
        PreviousValue = Value;
        Value = _reported;
    }
}
