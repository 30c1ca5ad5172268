/*
 * Turns live turntable keys back into bindings that can be stored, and picks the mapping for a
 * turntable.
 */
namespace Zelk.Input;

public sealed class DJHeroUserInputMapping : UserInputMapping<
    DJHeroMappingAsset, DJHeroSerializableControl, DJHeroUserInputMapping, DJHeroGameController, DJHeroKey>
{
    protected override string UserInputSaveMappingName => "DJHeroUserInputMapping";

    /// <summary>
    /// Copies what DJHeroSerializableControl.Deserialize gives to a key. The action set keeps its
    /// default, since a key does not carry one.
    /// </summary>
    protected override DJHeroSerializableControl CreateControlFromKey(ZelkCommands command, DJHeroKey key) => new()
    {
        command = command,
        buttonCode = key.buttonCode,
        axis = key.axis,
        sensitivity = key.sensitivity,
        useAxisDelta = key.useAxisDelta,
    };

    /// <summary>
    /// The first mapping is taken, whichever controller asks.
    /// </summary>
    protected override DJHeroMappingAsset? GetMappingForControllerFromList(
        DJHeroGameController? controller, IReadOnlyList<DJHeroMappingAsset> mappings) => mappings.GetElementOrDefault(0);
}
