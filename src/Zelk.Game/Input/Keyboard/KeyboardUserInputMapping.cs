namespace Zelk.Input;

public sealed class KeyboardUserInputMapping : UserInputMapping<
    KeyboardMappingAsset, KeyboardSerializableControl, KeyboardUserInputMapping, KeyboardGameController, KeyboardKey>
{
    protected override string UserInputSaveMappingName => "KeyboardUserInputMappingV2";

    protected override KeyboardSerializableControl CreateControlFromKey(ZelkCommands command, KeyboardKey key) => new()
    {
        command = command,
        keyCode = key.keyCode,
        negateValue = key.negateValue,
        modifierFlags = key.modifierFlags,
    };

    protected override KeyboardMappingAsset? GetMappingForControllerFromList(
        KeyboardGameController? controller, IReadOnlyList<KeyboardMappingAsset> mappings) =>
        controller?.InitialPlayerId is { } player ? mappings.FirstOrDefault(m => m.defaultPlayerId == player) : null;
}
