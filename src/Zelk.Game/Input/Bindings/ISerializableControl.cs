namespace Zelk.Input;

/// <summary>A binding as it is stored: which input gives which command.</summary>
public interface ISerializableControl
{
    string Name { get; }

    string ShortName { get; }

    ZelkCommands Command { get; set; }

    /// <summary>Makes the key that acts in the game.</summary>
    IKey? Deserialize(IMappableGameController controller);

    /// <summary>The same input, whatever it does.</summary>
    bool IsTheSameMapping(ISerializableControl other);

    bool IsTheSameAsKey(IKey key);
}
