namespace Zelk.Input;

public sealed partial class KeyboardKey
{
    private static readonly HashSet<ZelkCommands> _commandsAllowingModifiers =
        [.. InputMapping.CommandTable.FindCommands(static row => row.HeedsModifiers)];

    /// <summary>Whether a binding of the command may ask for modifiers. Play and menus work whatever is held.</summary>
    public static bool DoesCommandAllowingModifiers(ZelkCommands command) => _commandsAllowingModifiers.Contains(command);
}
