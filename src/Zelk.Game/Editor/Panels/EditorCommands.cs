namespace Zelk.Editor;

/// <summary>Which commands the modes have a use for, and what they are called there.</summary>
internal static class EditorCommands
{
    /// <summary>Nobody can bind these, but who edits sections has to know them.</summary>
    public static readonly ZelkCommands[] OfClipSections =
    [
        ZelkCommands.InsertClipSection,
        ZelkCommands.AddBarToBeginningOfClipSection, ZelkCommands.RemoveBarFromBeginningOfClipSection,
        ZelkCommands.AddBarToEndOfClipSection, ZelkCommands.RemoveBarFromEndOfClipSection,
        ZelkCommands.IncreaseBeginningClipSectionFade, ZelkCommands.DecreaseBeginningClipSectionFade, ZelkCommands.ChangeBeginningClipSectionFadeType,
        ZelkCommands.IncreaseEndClipSectionFade, ZelkCommands.DecreaseEndClipSectionFade, ZelkCommands.ChangeEndClipSectionFadeType,
    ];

    /// <summary>Whoever knows these can begin.</summary>
    public static readonly ZelkCommands[] First =
    [
        ZelkCommands.EditorForward, ZelkCommands.EditorBackward, ZelkCommands.EditorTogglePlayback, ZelkCommands.ReturnToCuePoint,
        ZelkCommands.EditorDelete, ZelkCommands.EditorCopy, ZelkCommands.EditorUndo, ZelkCommands.EditorSave, ZelkCommands.ToggleEditor,
        ZelkCommands.ZoomTimelineIn, ZelkCommands.ZoomTimelineOut,
    ];

    private static readonly HashSet<ZelkCommands> OfNotes =
    [
        ZelkCommands.AddMatchNoteColorA, ZelkCommands.AddMatchNoteColorB, ZelkCommands.AddTapNoteColorA, ZelkCommands.AddTapNoteColorB,
        ZelkCommands.AddBeatNote, ZelkCommands.AddBeatTail, ZelkCommands.AddSlideNoteStart, ZelkCommands.AddNoteTail,
        ZelkCommands.AddSpinnerLeft, ZelkCommands.AddSpinnerRight, ZelkCommands.AddScratchSection,
        ZelkCommands.EditorMoveNoteLeft, ZelkCommands.EditorMoveNoteRight, ZelkCommands.EditorNextNoteOfType, ZelkCommands.EditorPrevNoteOfType,
        ZelkCommands.ChangeSelectedNoteColor, ZelkCommands.MirrorSelectedNotePosition, ZelkCommands.EvenlySpaceSelectedNotes,
        ZelkCommands.SelectOnlyBeats, ZelkCommands.RemoveBeatsFromSelection, ZelkCommands.EditorQuantize, ZelkCommands.EditorSelectAll,
        ZelkCommands.EditorCut, ZelkCommands.EditorCopy, ZelkCommands.EditorPaste, ZelkCommands.EditorDelete,
        ZelkCommands.EditorNextNote, ZelkCommands.EditorSmallMovement,
    ];

    private static readonly HashSet<ZelkCommands> OfTurns =
    [
        ZelkCommands.ExtendFlightPath, ZelkCommands.ReduceFlightPath,
        ZelkCommands.EditorCut, ZelkCommands.EditorCopy, ZelkCommands.EditorPaste, ZelkCommands.EditorDelete,
        ZelkCommands.EditorNextNote, ZelkCommands.EditorSmallMovement,
    ];

    /// <summary>Keys that set notes elsewhere set syllables here.</summary>
    private static readonly Dictionary<ZelkCommands, string?> OfLyrics = new()
    {
        [ZelkCommands.AddMatchNoteColorA] = "TrackEditor_BeginSyllable",
        [ZelkCommands.AddTapNoteColorA] = "TrackEditor_EndSyllable",
        [ZelkCommands.SearchShortcut] = "TrackEditor_WriteAtCursor",
        [ZelkCommands.EditorQuantize] = null, [ZelkCommands.EditorSelectAll] = null, [ZelkCommands.EditorCopy] = null,
        [ZelkCommands.EditorPaste] = null, [ZelkCommands.EditorDelete] = null, [ZelkCommands.EditorNextNote] = null,
        [ZelkCommands.EditorSmallMovement] = null,
    };

    /// <summary>Everybody knows these from elsewhere.</summary>
    public static bool IsOfClipboard(ZelkCommands command) =>
        command is ZelkCommands.EditorCut or ZelkCommands.EditorCopy or ZelkCommands.EditorPaste;

    public static bool IsUsedInAll(ZelkCommands command) =>
        (int)command is >= 1000 and < 2000 && !OfNotes.Contains(command) && !OfTurns.Contains(command);

    public static bool IsUsedIn(TrackEditorGUI.EditorMode mode, ZelkCommands command) => mode switch
    {
        TrackEditorGUI.EditorMode.NoteEditor when OfNotes.Contains(command) => true,
        TrackEditorGUI.EditorMode.TrackTurnEditor when OfTurns.Contains(command) => true,
        TrackEditorGUI.EditorMode.LyricEditor when OfLyrics.ContainsKey(command) => true,
        TrackEditorGUI.EditorMode.ClipSectionEditor when OfClipSections.Contains(command) => true,
        _ => IsUsedInAll(command),
    };

    public static string GetName(TrackEditorGUI.EditorMode mode, ZelkCommands command) =>
        mode == TrackEditorGUI.EditorMode.LyricEditor && OfLyrics.GetValueOrDefault(command) is { } key
            ? TranslationSystem.Instance?.GetTranslationOrKey(key) ?? key
            : InteractiveInputBindingMenu.GetUserFriendlyStringForCommand(command);
}
