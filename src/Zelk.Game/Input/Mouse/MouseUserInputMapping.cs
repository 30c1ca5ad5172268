/*
 * Turns live mouse keys back into bindings that can be stored, and picks the mapping for the
 * mouse.
 */
namespace Zelk.Input;

public sealed class MouseUserInputMapping : UserInputMapping<
    MouseMappingAsset, MouseSerializableControl, MouseUserInputMapping, MouseGameController, MouseKey>
{
    protected override string UserInputSaveMappingName => "MouseUserInputMapping";

    /// <summary>
    /// The reverse of MouseSerializableControl.Deserialize: a field left out here would be stored
    /// with its default.
    /// </summary>
    protected override MouseSerializableControl CreateControlFromKey(ZelkCommands command, MouseKey key) => new()
    {
        command = command,
        buttonId = key.buttonId,
        mouseKeyType = key.mouseKeyType,
        mouseWheelAxis = key.mouseWheelAxis,
        sensitivity = key.Sensitivity,
    };

    /// <summary>
    /// The controller plays no part in the choice: the first mapping serves.
    /// </summary>
    protected override MouseMappingAsset? GetMappingForControllerFromList(
        MouseGameController? controller, IReadOnlyList<MouseMappingAsset> mappings) => mappings.GetElementOrDefault(0);
}
