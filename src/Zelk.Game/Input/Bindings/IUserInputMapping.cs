namespace Zelk.Input;

/// <summary>Where the player's own bindings for one kind of device are kept.</summary>
public interface IUserInputMapping
{
    Type MappingAssetType { get; }

    List<string> UserMappingAssetsJson { get; }

    void SaveUserMappings();
}

/// <typeparam name="M">A set of bindings as it is stored.</typeparam>
/// <typeparam name="U">A binding as it is stored.</typeparam>
/// <typeparam name="C">The controllers.</typeparam>
/// <typeparam name="K">Their keys.</typeparam>
public interface IUserInputMapping<M, U, C, K> : IUserInputMapping
    where M : class
    where U : class
{
    /// <summary>False when the player had changed nothing.</summary>
    bool ResetMappingsToDefaults(C controller);

    /// <summary>Answers the binding that was removed.</summary>
    U? RemoveMapping(C controller, ZelkCommands command, K key);

    /// <summary>False when the binding exists.</summary>
    bool AddMapping(C controller, U control);

    bool ModifyMapping(C controller, ZelkCommands command, K key);

    M? GetActiveMappingForController(C controller);
}
