namespace Brenko.Engine;

/// <summary>
/// A gamepad with the controls that nearly all have. Buttons go by their place: "buttonSouth" is the lowest of the four
/// under the right thumb, whatever is written on it.
/// </summary>
public sealed class Gamepad : InputDevice
{
    public Gamepad(string name = "Gamepad") : base(name)
    {
        South = new ButtonControl(this, "buttonSouth");
        East = new ButtonControl(this, "buttonEast");
        West = new ButtonControl(this, "buttonWest");
        North = new ButtonControl(this, "buttonNorth");
        LeftShoulder = new ButtonControl(this, "leftShoulder");
        RightShoulder = new ButtonControl(this, "rightShoulder");
        LeftTrigger = new ButtonControl(this, "leftTrigger");
        RightTrigger = new ButtonControl(this, "rightTrigger");
        LeftStick = new StickControl(this, "leftStick");
        RightStick = new StickControl(this, "rightStick");
        LeftStickPress = new ButtonControl(this, "leftStickPress");
        RightStickPress = new ButtonControl(this, "rightStickPress");
        Dpad = new StickControl(this, "dpad");
        Start = new ButtonControl(this, "start");
        Select = new ButtonControl(this, "select");
    }

    public ButtonControl South { get; }
    public ButtonControl East { get; }
    public ButtonControl West { get; }
    public ButtonControl North { get; }
    public ButtonControl LeftShoulder { get; }
    public ButtonControl RightShoulder { get; }
    public ButtonControl LeftTrigger { get; }
    public ButtonControl RightTrigger { get; }
    public StickControl LeftStick { get; }
    public StickControl RightStick { get; }
    public ButtonControl LeftStickPress { get; }
    public ButtonControl RightStickPress { get; }
    public StickControl Dpad { get; }
    public ButtonControl Start { get; }
    public ButtonControl Select { get; }

    /// <summary>Radians a second about x, y and z; null on a pad that cannot feel its motion.</summary>
    public Vector3Control? AngularVelocity { get; private set; }

    /// <summary>Metres a second squared, gravity included; null on a pad that cannot feel its motion.</summary>
    public Vector3Control? Acceleration { get; private set; }

    /// <summary>How strongly the slow and the fast motor run, from 0 to 1.</summary>
    public Vector2 Rumble { get; private set; }

    public bool HasRumble => SendRumble is not null;

    /// <summary>What drives the motors; null on a pad without them.</summary>
    public Action<Vector2>? SendRumble { get; init; }

    /// <summary>The motors go on like this until they are told otherwise.</summary>
    public void SetRumble(float slow, float fast)
    {
        Rumble = new Vector2(Numbers.Clamp01(slow), Numbers.Clamp01(fast));
        SendRumble?.Invoke(Rumble);
    }

    /// <summary>Says that the pad feels its motion. Called before it is added.</summary>
    public void AddMotionSensors()
    {
        AngularVelocity = new Vector3Control(this, "angularVelocity");
        Acceleration = new Vector3Control(this, "acceleration");
    }
}
