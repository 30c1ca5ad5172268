namespace Brenko.Engine;

/// <summary>A stick that the player holds in one hand, and whose place is known.</summary>
public sealed class HandController : InputDevice
{
    public HandController(HandSide side) : base($"{side}Hand")
    {
        Side = side;
        Trigger = new ButtonControl(this, "trigger");
        Grip = new ButtonControl(this, "grip");
        Primary = new ButtonControl(this, "primaryButton");
        Secondary = new ButtonControl(this, "secondaryButton");
        Menu = new ButtonControl(this, "menu");
        Thumbstick = new StickControl(this, "thumbstick");
        ThumbstickPress = new ButtonControl(this, "thumbstickClicked");
        IsTracked = new ButtonControl(this, "isTracked");
        Position = new Vector3Control(this, "devicePosition");
        Rotation = new QuaternionControl(this, "deviceRotation");
    }

    public HandSide Side { get; }

    /// <summary>No other device has the same number.</summary>
    public int Id => (int)Side + 1;

    public ButtonControl Trigger { get; }
    public ButtonControl Grip { get; }

    /// <summary>The lower one under the thumb, then the upper one.</summary>
    public ButtonControl Primary { get; }
    public ButtonControl Secondary { get; }
    public ButtonControl Menu { get; }
    public StickControl Thumbstick { get; }
    public ButtonControl ThumbstickPress { get; }

    /// <summary>Held while the headset knows where the hand is.</summary>
    public ButtonControl IsTracked { get; }

    /// <summary>In the tracked room, in metres.</summary>
    public Vector3Control Position { get; }

    /// <summary>Forward is where the hand points.</summary>
    public QuaternionControl Rotation { get; }

    public bool HasRumble => SendPulse is not null;

    /// <summary>Takes strength, from 0 to 1, and seconds; null for a stick that can't be felt.</summary>
    public Action<float, float>? SendPulse { get; init; }

    public void Pulse(float strength, float seconds)
    {
        if (strength > 0f && seconds > 0f) SendPulse?.Invoke(Numbers.Clamp01(strength), seconds);
    }

    /// <summary>Nobody holds it any more, or holds it for another program.</summary>
    public void LetGo()
    {
        foreach (var control in Controls)
            if (control is ButtonControl button) button.Release();
        Thumbstick.Report(Vector2.Zero);
    }

    public void Report(in Pose pose, bool isTracked = true)
    {
        IsTracked.Report(isTracked ? 1f : 0f);
        if (!isTracked) return;
        Position.Report(pose.position);
        Rotation.Report(pose.rotation);
    }
}
