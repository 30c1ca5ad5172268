/*
 * Lists keys and what they do, in rows from one pool. Rows are to be asked for between
 * StartPlacingText and EndPlacingText. AddBoundMappings walks through the command lists, and
 * AddCommand leaves out what the mode does not use and what has no keyboard key. The rows are
 * written by AddRow, for text that is ready, or by AddTranslatedRow, for a translation key.
 */
namespace Zelk.Editor;

/// <summary>Which key does what. It lists what the keyboard is bound to, as far as the mode has a use for it.</summary>
public sealed class TrackEditorLegendPanel : EditorSidePanel
{
    private readonly RowPool<TrackEditorLegendPanelElement> _infoElements;

    public TrackEditorLegendPanel() => _infoElements = new RowPool<TrackEditorLegendPanelElement>(this);

    protected override float ArrowWhenShown => 1f;

    public void StartPlacingText() => _infoElements.StartPlacing();

    public void EndPlacingText() => _infoElements.EndPlacing();

    /// <summary>
    /// A row may come back with what it last showed. AddRow writes the appended text and
    /// AddTranslatedRow the translation, so both are emptied here; otherwise an old heading would
    /// stand beside the new one.
    /// </summary>
    public TrackEditorLegendPanelElement? GetNewText()
    {
        var row = _infoElements.Take();
        row?.HeadingTranslation.SetTranslation(TranslationReference.Empty);
        row?.HeadingTranslation?.TextToAppend = "";
        return row;
    }

    public void AddBoundMappings(TrackEditorGUI.EditorMode mode)
    {
        // Without a keyboard nothing is listed, not even the gaps.
        if (KeyboardInputService.Instance?.DefaultController is not { } keyboard) return;
        if (keyboard.GetKeyHandles(ActionSets.Menu, ZelkCommands.Submit).GetFirstElementOrDefault() is KeyboardKey submit)
            AddTranslatedRow("TrackEditor_PanelKeys", submit.GetName());
        // First what nobody can do without, then what is special about the mode: not all of it fits on the screen at once.
        foreach (var command in EditorCommands.First) AddCommand(keyboard, command, mode);
        foreach (var command in EditorCommands.OfSomeModes) AddCommand(keyboard, command, mode);
        AddRow("", "");
        foreach (var command in EditorCommands.OfAllModes) AddCommand(keyboard, command, mode);
    }

    private void AddCommand(KeyboardGameController keyboard, CommandInfo info, TrackEditorGUI.EditorMode mode)
    {
        // Checked before anything is added, so a command the mode does not use leaves no gap
        // behind.
        if (!info.IsUsedIn(mode)) return;
        if (info.StartsGroup)
        {
            AddRow("", "");
            AddRow("", "");
        }
        var command = info.Command;
        // These keys are written out here and not looked up from a binding. Their row stands above
        // the command's own and does not depend on its having a key.
        if (command == ZelkCommands.ExtendFlightPath)
            AddTranslatedRow("TrackEditor_AdjustShipPath", $"{GetNames(KeyCode.W, KeyCode.A, KeyCode.S, KeyCode.D)} / {GetNames(KeyCode.Q, KeyCode.E)}");
        // Only the first handle is looked at: if it is not a keyboard key, the command gets no row
        // of its own and none for its modifiers.
        if (keyboard.GetKeyHandles(ActionSets.None, command).GetFirstElementOrDefault() is not KeyboardKey key) return;

        AddRow(EditorCommands.GetName(mode, info), key.GetName());
        // Each modifier is shown with the same key as the command, so these rows follow a changed
        // binding. Without a translation system the name itself is the heading.
        foreach (var (modifier, name) in info.Modified)
            AddRow(TranslationSystem.Instance?.GetTranslationOrKey(name) ?? name, KeyboardKey.GetPrettyStringForKeyCode(modifier, key.keyCode));
        // The modifier alone, with no key, since it goes together with others.
        if (command == ZelkCommands.EditorBackward)
            AddTranslatedRow("TrackEditor_LargeMovement", KeyboardKey.GetPrettyStringForKeyCode(KeyboardKey.ModifierFlags.Alt, KeyCode.None));
    }

    private static string GetNames(params ReadOnlySpan<KeyCode> keys)
    {
        var names = "";
        foreach (var key in keys) names += KeyboardKey.GetPrettyStringForKeyCode(KeyboardKey.ModifierFlags.None, key);
        return names;
    }

    /// <summary>
    /// The heading goes in as appended text behind an empty translation. An empty heading makes the
    /// row a gap, and IsSpacing is set in both cases because the row may have been a gap before.
    /// </summary>
    private void AddRow(string heading, string value)
    {
        var row = GetNewText();
        row?.HeadingTranslation?.TextToAppend = heading;
        row?.SetValue(value.TrimEnd());
        row?.IsSpacing = heading == "";
    }

    private void AddTranslatedRow(string headingKey, string value)
    {
        var row = GetNewText();
        row?.HeadingTranslation.SetTranslationKey(headingKey);
        row?.SetValue(value);
        row?.IsSpacing = false;
    }
}
