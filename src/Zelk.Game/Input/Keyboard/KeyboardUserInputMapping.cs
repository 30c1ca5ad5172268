/*
 * Connects the general handling of user bindings with the keyboard: it turns a live key back into
 * a stored control and picks the asset that belongs to a controller's player. It can also check
 * the inbuilt bindings against the command table and the texts of the binding menu.
 */
namespace Zelk.Input;

public sealed class KeyboardUserInputMapping : UserInputMapping<
    KeyboardMappingAsset, KeyboardSerializableControl, KeyboardUserInputMapping, KeyboardGameController, KeyboardKey>
{
    protected override string UserInputSaveMappingName => "KeyboardUserInputMappingV2";

    /// <summary>What was forgotten of the game's own keys.</summary>
    public IEnumerable<string> FindFaults()
    {
        // Runs only as the result is enumerated, and yields at most one fault for a control, since
        // the checks exclude each other: Control on a command without a row reports just the
        // missing row.
        foreach (var control in InbuiltMappingAssets.SelectMany(static asset => asset.serializableControls))
        {
            var command = control.command;
            if (InputMapping.CommandTable.Rows.FirstOrDefault(row => row.Command == command) is not { } row)
                yield return $"{command} has a key, but no row in {nameof(InputMapping.CommandTable)}.";
            else if (control.modifierFlags != KeyboardKey.ModifierFlags.None && row is not { HeedsModifiers: true, Keys: not CommandInfo.KeyChange.Fixed })
                yield return $"{command} has the key {control.modifierFlags} + {control.keyCode}, but its row has the modifiers ignored, or the keys fixed.";
            else if (row.IsListed && !InteractiveInputBindingMenu.HasName(command))
                yield return $"{command} has a key, but no table has the text TrackEditor_{command} or Command_{command}.";
        }
    }

    /// <summary>
    /// Takes the flags as the live key has them, so DontCare is stored too where the key carries
    /// it; comparisons of stored controls leave it out.
    /// </summary>
    protected override KeyboardSerializableControl CreateControlFromKey(ZelkCommands command, KeyboardKey key) => new()
    {
        command = command,
        keyCode = key.keyCode,
        negateValue = key.negateValue,
        modifierFlags = key.modifierFlags,
    };

    /// <summary>
    /// A controller without a player id gets no asset, not that of the first player.
    /// </summary>
    protected override KeyboardMappingAsset? GetMappingForControllerFromList(
        KeyboardGameController? controller, IReadOnlyList<KeyboardMappingAsset> mappings) =>
        controller?.InitialPlayerId is { } player ? mappings.FirstOrDefault(m => m.defaultPlayerId == player) : null;
}
