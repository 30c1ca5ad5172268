namespace Zelk.Input;

/// <summary>A row of <see cref="InputMapping.CommandTable"/>: all that those know of a command who bind, hear or list keys.</summary>
/// <param name="Keys">Who can change them.</param>
/// <param name="Modifiers">What Shift, Control and Alt mean for its keys.</param>
public sealed record CommandInfo(ZelkCommands Command, CommandInfo.Place Places, CommandInfo.KeyChange Keys, KeyboardKey.ModifierFlags Modifiers)
{
    /// <summary>Where a command does something. The modes of the editor stand at their own numbers.</summary>
    [Flags]
    public enum Place
    {
        Anywhere = 0,
        Notes = 1 << TrackEditorGUI.EditorMode.NoteEditor,
        Turns = 1 << TrackEditorGUI.EditorMode.TrackTurnEditor,
        Sections = 1 << TrackEditorGUI.EditorMode.ClipSectionEditor,
        Timing = 1 << TrackEditorGUI.EditorMode.ClipInfoEditor,
        Lyrics = 1 << TrackEditorGUI.EditorMode.LyricEditor,
        AllModes = Notes | Turns | Sections | Timing | Lyrics,
        Menus = 1 << 8,
        Debugging = 1 << 9,
    }

    /// <summary>Whether the page of the controls offers a command for the keyboard.</summary>
    public enum KeyChange
    {
        /// <summary>It does not: the keys are those of the game.</summary>
        Fixed,
        Free,

        /// <summary>Also to who shares the first player's keyboard. They play with it, and leave the menus to the first.</summary>
        FreeForAll,
    }

    /// <summary>The key of its text, where that is no "TrackEditor_" or "Command_" with the name of the command.</summary>
    public string? Name { get; init; }

    /// <summary>The same for who edits lyrics: keys that set notes elsewhere set syllables there.</summary>
    public string? NameForLyrics { get; init; }

    /// <summary>What it does with a modifier, where that is something else.</summary>
    public (KeyboardKey.ModifierFlags Modifier, string Name)[] Modified { get; init; } = [];

    /// <summary>From 1 on, the place among those that nobody can do without: they head the page of the controls, and the legend of the editor.</summary>
    public int First { get; init; }

    /// <summary>Everybody knows it from elsewhere: the legend needs it least.</summary>
    public bool IsLast { get; init; }

    /// <summary>The legend leaves room above it.</summary>
    public bool StartsGroup { get; init; }

    public bool HeedsModifiers => (Modifiers & KeyboardKey.ModifierFlags.DontCare) == 0;

    public bool IsOfEditor => (Places & Place.AllModes) != 0;

    /// <summary>On the page of the controls, or in the legend of the editor.</summary>
    public bool IsListed => Keys != KeyChange.Fixed || IsOfEditor;

    public bool IsUsedIn(TrackEditorGUI.EditorMode mode) => ((int)Places & 1 << (int)mode) != 0;
}
