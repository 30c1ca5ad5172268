/*
 * Sorts rows of the command table into lists, filled once when the class is initialised, and names
 * a command for the mode it is shown in. A row with First above 0 stays out of the two other
 * lists, so that nothing is listed twice.
 */
namespace Zelk.Editor;

/// <summary>The commands of the editor as its legend lists them.</summary>
internal static class EditorCommands
{
    /// <summary>Whoever knows these can begin.</summary>
    public static readonly CommandInfo[] First =
        [.. InputMapping.CommandTable.Rows.Where(static row => row is { First: > 0, IsOfEditor: true }).OrderBy(static row => row.First)];

    /// <summary>What makes some modes special.</summary>
    public static readonly CommandInfo[] OfSomeModes = [.. InputMapping.CommandTable.Rows
        .Where(static row => row is { First: 0, IsOfEditor: true } && !IsUsedInAll(row)).OrderBy(static row => row.IsLast)];

    /// <summary>
    /// Keeps the order of the table.
    /// </summary>
    public static readonly CommandInfo[] OfAllModes = [.. InputMapping.CommandTable.Rows.Where(static row => row.First == 0 && IsUsedInAll(row))];

    public static string GetName(TrackEditorGUI.EditorMode mode, CommandInfo command) =>
        mode == TrackEditorGUI.EditorMode.LyricEditor && command.NameForLyrics is { } key
            ? TranslationSystem.Instance?.GetTranslationOrKey(key) ?? key
            : InteractiveInputBindingMenu.GetUserFriendlyStringForCommand(command.Command);

    /// <summary>
    /// Each bit of AllModes must be set; a single missing one makes the command special to some
    /// modes.
    /// </summary>
    private static bool IsUsedInAll(CommandInfo command) => (command.Places & CommandInfo.Place.AllModes) == CommandInfo.Place.AllModes;
}
