namespace Brenko.Engine;

/// <summary>
/// One input of a device, or a group of them. What a device reports counts from the next frame on, and then stays as
/// it is for the whole frame.
/// </summary>
public abstract class InputControl
{
    private readonly List<InputControl> _children = [];

    protected InputControl(InputControl? parent, string name)
    {
        Parent = parent;
        Name = DisplayName = name;
        Path = $"{parent?.Path}/{name}";
        parent?._children.Add(this);
    }

    public string Name { get; }

    /// <summary>From the device on, as in "/Gamepad/leftStick/up".</summary>
    public string Path { get; }

    public InputControl? Parent { get; }

    public IReadOnlyList<InputControl> Children => _children;

    /// <summary>What is written on the control, or what people call it.</summary>
    public string DisplayName { get; set; }

    /// <summary>A letter or a few, or nothing.</summary>
    public string ShortDisplayName { get; set; } = "";

    /// <summary>The control below this one at a path such as "leftStick/up", without regard to case; or null.</summary>
    public InputControl? Find(string path)
    {
        var rest = path.AsSpan().Trim('/');
        var found = this;
        while (rest.Length > 0 && found is not null)
        {
            var end = rest.IndexOf('/');
            var name = end < 0 ? rest : rest[..end];
            rest = end < 0 ? default : rest[(end + 1)..];
            found = found.Child(name);
        }
        return found == this ? null : found;
    }

    internal virtual void Freeze()
    {
        foreach (var child in _children) child.Freeze();
    }

    private InputControl? Child(ReadOnlySpan<char> name)
    {
        foreach (var child in _children)
            if (name.Equals(child.Name, StringComparison.OrdinalIgnoreCase)) return child;
        return null;
    }
}
