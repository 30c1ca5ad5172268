namespace Brenko.Engine;

/// <summary>What a motion sensor measures along three axes.</summary>
public sealed class Vector3Control(InputControl parent, string name) : InputControl(parent, name)
{
    private Vector3 _reported;

    public Vector3 Value { get; private set; }

    public void Report(Vector3 value) => _reported = value;

    internal override void Freeze()
    {
        base.Freeze();
        Value = _reported;
    }
}
