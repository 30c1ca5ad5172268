namespace Zelk.Input;

/// <summary>A control of a gamepad that is bound to a command, as it is stored.</summary>
public sealed class SerializedControl : ISerializableControl
{
    public ZelkCommands command;

    /// <summary>Below the device, such as "/buttonSouth".</summary>
    public string path = "";

    public string Name => path;

    public string ShortName => path;

    public ZelkCommands Command
    {
        get => command;
        set => command = value;
    }

    public IKey Deserialize(IMappableGameController controller) =>
        new EngineInputSystemKey(path, controller as EngineInputSystemController);

    public bool IsTheSameMapping(ISerializableControl other) => other is SerializedControl o && IsTheSame(o.path);

    public bool IsTheSameAsKey(IKey key) => key is EngineInputSystemKey k && IsTheSame(k.path);

    private bool IsTheSame(string other) => string.Equals(path, other, StringComparison.OrdinalIgnoreCase);
}
