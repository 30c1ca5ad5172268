namespace Brenko.Engine;

/// <summary>The pen of a tablet. It also moves the mouse cursor, as people who draw expect it.</summary>
public sealed class Pen : InputDevice
{
    private Vector2 _reported;

    public Pen(string name = "Pen") : base(name)
    {
        Tip = new ButtonControl(this, "tip");
        Pressure = new AxisControl(this, "pressure");
        Buttons = [new ButtonControl(this, "barrel1"), new ButtonControl(this, "barrel2")];
    }

    /// <summary>In pixels of the window from its lower left corner.</summary>
    public Vector2 Position { get; private set; }

    public ButtonControl Tip { get; }
    public AxisControl Pressure { get; }
    public IReadOnlyList<ButtonControl> Buttons { get; }

    public void Report(Vector2 position) => _reported = position;

    internal override void Freeze()
    {
        base.Freeze();
        Position = _reported;
    }
}
