namespace Brenko.Engine;

/// <summary>
/// A device and its controls. It does not know who feeds it: the window does for real devices, a test or a replay for
/// others, through the same methods.
/// </summary>
public abstract class InputDevice(string name) : InputControl(null, name)
{
    /// <summary>The family of devices that look alike to the player, as in "Gamepad:Xbox".</summary>
    public string LayoutName { get; init; } = name;

    /// <summary>What no other device has, so that this one is known when it comes back; null where it says nothing.</summary>
    public string? Serial { get; init; }

    /// <summary>A device that is switched off stays in the list and is not read.</summary>
    public bool Enabled { get; set; } = true;

    /// <summary>Every control of the device, depth first, children in order.</summary>
    public IReadOnlyList<InputControl> Controls => field ??= Flatten();

    private List<InputControl> Flatten()
    {
        var all = new List<InputControl>();
        Add(this);
        return all;

        void Add(InputControl parent)
        {
            foreach (var child in parent.Children)
            {
                all.Add(child);
                Add(child);
            }
        }
    }
}
