namespace Brenko.Engine;

/// <summary>Pixels of the window from its lower left corner, y up; one notch of the wheel is 1, up is away from the hand.</summary>
public sealed class Mouse : InputDevice
{
    private Vector2 _reported;

    public Mouse(string name = "Mouse") : base(name)
    {
        Motion = new MotionControl(this, "delta");
        Wheel = new MotionControl(this, "scroll");
        Buttons =
        [
            new ButtonControl(this, "leftButton"),
            new ButtonControl(this, "rightButton"),
            new ButtonControl(this, "middleButton"),
            new ButtonControl(this, "backButton"),
            new ButtonControl(this, "forwardButton"),
        ];
    }

    public Vector2 Position { get; private set; }

    /// <summary>Movement since the last frame. It goes on while the cursor is held or stands at the screen's edge.</summary>
    public MotionControl Motion { get; }

    public MotionControl Wheel { get; }

    /// <summary>Left, right, middle, back, forward.</summary>
    public IReadOnlyList<ButtonControl> Buttons { get; }

    public void Report(Vector2 position, Vector2 movement)
    {
        _reported = position;
        Motion.Report(movement);
    }

    /// <summary>Moves the cursor there: the position reads back at once.</summary>
    public void MoveTo(Vector2 position)
    {
        Window.Driver.MoveCursor(position);
        Position = _reported = position;
    }

    internal override void Freeze()
    {
        base.Freeze();
        Position = _reported;
    }
}
