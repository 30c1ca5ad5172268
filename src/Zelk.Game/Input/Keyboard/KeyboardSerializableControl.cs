/*
 * Holds one binding in its stored form and turns it into the live key that a controller asks. The
 * command decides whether the stored modifiers reach that key, and comparisons go by key code and
 * modifiers alone, whatever the command or sign.
 */
namespace Zelk.Input;

/// <summary>A key that is bound to a command, as it is stored.</summary>
public sealed class KeyboardSerializableControl : ISerializableControl
{
    /// <summary>
    /// Leaves DontCare out of comparisons: a control stored with None equals a live key that
    /// carries only DontCare.
    /// </summary>
    private const KeyboardKey.ModifierFlags Modifiers = ~KeyboardKey.ModifierFlags.DontCare;

    public ZelkCommands command;
    public KeyCode keyCode;
    public bool negateValue;
    public KeyboardKey.ModifierFlags modifierFlags;

    public string Name => keyCode.ToString();

    public string ShortName => Name;

    public ZelkCommands Command
    {
        get => command;
        set => command = value;
    }

    /// <summary>
    /// For a command that ignores modifiers the key gets DontCare, so it acts whatever is held; the
    /// stored flags stay as they are.
    /// </summary>
    public IKey Deserialize(IMappableGameController controller) => new KeyboardKey(
        keyCode,
        negateValue,
        KeyboardKey.DoesCommandAllowingModifiers(command) ? modifierFlags : KeyboardKey.ModifierFlags.DontCare);

    public bool IsTheSameMapping(ISerializableControl other) =>
        other is KeyboardSerializableControl o && IsTheSame(o.keyCode, o.modifierFlags);

    public bool IsTheSameAsKey(IKey key) => key is KeyboardKey k && IsTheSame(k.keyCode, k.modifierFlags);

    private bool IsTheSame(KeyCode code, KeyboardKey.ModifierFlags flags) =>
        keyCode == code && (modifierFlags & Modifiers) == (flags & Modifiers);
}
