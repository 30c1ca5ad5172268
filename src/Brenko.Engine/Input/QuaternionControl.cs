/*
 * Keeps the latest reported rotation aside until Freeze publishes it, so Value holds still between
 * freezes and is identity before any report.
 */
namespace Brenko.Engine;

/// <summary>How a device is held.</summary>
public sealed class QuaternionControl(InputControl parent, string name) : InputControl(parent, name)
{
    private Quaternion _reported = Quaternion.Identity;

    public Quaternion Value { get; private set; } = Quaternion.Identity;

    public void Report(Quaternion value) => _reported = value;

    internal override void Freeze()
    {
        base.Freeze();
        Value = _reported;
    }
}
