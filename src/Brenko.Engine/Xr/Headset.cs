namespace Brenko.Engine;

/// <summary>What the player wears: it knows how the head is held.</summary>
public sealed class Headset : InputDevice
{
    public Headset(string name = "Headset") : base(name)
    {
        IsTracked = new ButtonControl(this, "isTracked");
        Position = new Vector3Control(this, "centerEyePosition");
        Rotation = new QuaternionControl(this, "centerEyeRotation");
    }

    /// <summary>Held while the headset is worn and knows its place.</summary>
    public ButtonControl IsTracked { get; }

    /// <summary>In the tracked room, in metres.</summary>
    public Vector3Control Position { get; }

    public QuaternionControl Rotation { get; }

    public void Report(in Pose pose, bool isTracked = true)
    {
        IsTracked.Report(isTracked ? 1f : 0f);
        if (!isTracked) return;
        Position.Report(pose.position);
        Rotation.Report(pose.rotation);
    }
}
