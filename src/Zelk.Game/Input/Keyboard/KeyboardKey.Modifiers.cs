namespace Zelk.Input;

public sealed partial class KeyboardKey
{
    private static readonly HashSet<ZelkCommands> _commandsAllowingModifiers =
    [
        ZelkCommands.EditorPaste, ZelkCommands.EditorCopy, ZelkCommands.EditorCut, ZelkCommands.EditorToggleClapNotes,
        ZelkCommands.EditorSelectAll, ZelkCommands.EditorSave, ZelkCommands.EditorUndo, ZelkCommands.EditorRedo,
        ZelkCommands.ToggleEditor, ZelkCommands.ReturnToCuePoint, ZelkCommands.EditorTogglePlayback,
        ZelkCommands.EditorDelete, ZelkCommands.EditorQuantize, ZelkCommands.EvenlySpaceSelectedNotes,
        ZelkCommands.AddTapNoteColorA, ZelkCommands.AddTapNoteColorB, ZelkCommands.AddMatchNoteColorA,
        ZelkCommands.AddMatchNoteColorB, ZelkCommands.AddBeatNote, ZelkCommands.AddBeatTail,
        ZelkCommands.AddSpinnerLeft, ZelkCommands.AddSpinnerRight, ZelkCommands.AddSlideNoteStart,
        ZelkCommands.AddNoteTail, ZelkCommands.MirrorSelectedNotePosition, ZelkCommands.AddCuePoint,
        ZelkCommands.RemoveCuePoint, ZelkCommands.GotoNextCue, ZelkCommands.GotoPrevCue, ZelkCommands.ZoomTimelineIn,
        ZelkCommands.ZoomTimelineOut, ZelkCommands.ChangeSelectedNoteColor, ZelkCommands.CycleEditorMode,
        ZelkCommands.EditorToggleWaveform, ZelkCommands.AddScratchSection, ZelkCommands.EditorCycleDifficulty,
        ZelkCommands.EditorCycleDifficultyBackward, ZelkCommands.SelectOnlyBeats,
        ZelkCommands.RemoveBeatsFromSelection, ZelkCommands.SearchShortcut, ZelkCommands.LikeShortcut,
        ZelkCommands.MenuTabLeft, ZelkCommands.MenuTabRight, ZelkCommands.ExtendFlightPath,
        ZelkCommands.ReduceFlightPath, ZelkCommands.DecreaseTimelineSubDiv, ZelkCommands.IncreaseTimelineSubDiv,
    ];

    /// <summary>Whether a binding of the command may ask for modifiers. Play and menus work whatever is held.</summary>
    public static bool DoesCommandAllowingModifiers(ZelkCommands command) =>
        _commandsAllowingModifiers.Contains(command) || InputMapping.IsDebugCommand(command);
}
