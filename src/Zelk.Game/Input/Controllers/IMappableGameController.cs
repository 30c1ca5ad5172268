namespace Zelk.Input;

/// <summary>A device whose bindings the player can change. Changes are kept when they happen between begin and end.</summary>
public interface IMappableGameController
{
    bool MappingExists(ISerializableControl control);

    bool AddMapping(ISerializableControl control);

    bool RemoveMapping(ZelkCommands command, IKey key);

    /// <summary>Keeps what was changed of the key itself, such as its sensitivity.</summary>
    bool ModifyMapping(ZelkCommands command, IKey key);

    void RemoveAllMappings();

    void BeginModifyingMapping();

    void EndModifyingMapping();

    void ResetMappingsToDefaults();

    IReadOnlyList<ZelkCommands> BindableCommands { get; }

    /// <summary>Answers whether the bindings had changed.</summary>
    bool RebuildKeysIfNeeded();
}
