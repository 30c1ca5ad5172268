/*
 * Tells for each key which of Shift, Control and Alt its bindings use, as one combined value
 * gathered from the bindable commands of the keyboard controllers. The result is kept in a static
 * dictionary that the getter refills only while it is empty, so changed bindings show up only
 * after ResetBindingModifierUsage has run again.
 */
namespace Zelk.Input;

public sealed partial class KeyboardInputService
{
    private const KeyboardKey.ModifierFlags AnyModifier =
        KeyboardKey.ModifierFlags.Shift | KeyboardKey.ModifierFlags.Control | KeyboardKey.ModifierFlags.Alt;

    private static Dictionary<KeyCode, KeyboardKey.ModifierFlags>? _modifierFlagsBoundOnType;

    /// <summary>The modifiers that a command understands by itself, besides those of its bindings.</summary>
    public Dictionary<ZelkCommands, KeyboardKey.ModifierFlags> DefaultModifiersForCommand { get; } =
        InputMapping.CommandTable.Rows.Where(static row => (row.Modifiers & AnyModifier) != 0)
            .ToDictionary(static row => row.Command, static row => row.Modifiers & AnyModifier);

    /// <summary>For each key the modifiers that any of its bindings uses.</summary>
    public static IReadOnlyDictionary<KeyCode, KeyboardKey.ModifierFlags> ModifierFlagsBoundOnType
    {
        get
        {
            if (_modifierFlagsBoundOnType is { Count: 0 }) Instance?.ResetBindingModifierUsage();
            return _modifierFlagsBoundOnType ??= [];
        }
    }

    public void ResetBindingModifierUsage()
    {
        var used = _modifierFlagsBoundOnType ??= [];
        used.Clear();
        foreach (var controller in keyboardGameControllers)
            foreach (var command in controller.BindableCommands)
                foreach (var key in controller.GetKeysForZelkCommand(command))
                {
                    if (key is not KeyboardKey { modifierFlags: var flags, Place: var place } ||
                        (flags & KeyboardKey.ModifierFlags.DontCare) != 0) continue;
                    flags |= DefaultModifiersForCommand.GetValueOrDefault(command);
                    // Flags add up over the bindings: a key bound with Shift for one command and
                    // Control for another ends with both. A key bound without modifiers still gets
                    // an entry, with no flags.
                    used[place] = used.GetValueOrDefault(place) | (flags & AnyModifier);
                }
    }
}
