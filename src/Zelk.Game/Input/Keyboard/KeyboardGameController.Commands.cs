namespace Zelk.Input;

public sealed partial class KeyboardGameController
{
    /// <summary>Who shares the first player's keyboard plays with it, and leaves the menus to them.</summary>
    private static readonly ZelkCommands[] s_gameplayOnlyBindables =
    [
        ZelkCommands.ControllerWheelDelta_Left, ZelkCommands.ControllerWheelDelta_Right, ZelkCommands.TapWheelButton,
        ZelkCommands.TapDrumButton,
    ];

    private static readonly ZelkCommands[] s_bindableCommands =
    [
        ZelkCommands.ControllerWheelDelta_Left, ZelkCommands.ControllerWheelDelta_Right, ZelkCommands.CursorGrabWheel,
        ZelkCommands.TapWheelButton, ZelkCommands.TapDrumButton, ZelkCommands.Pause, ZelkCommands.Submit, ZelkCommands.Cancel,
        ZelkCommands.Context, ZelkCommands.MenuTabLeft, ZelkCommands.MenuTabRight, ZelkCommands.RestartSong,
        ZelkCommands.Exit, ZelkCommands.SearchShortcut, ZelkCommands.LikeShortcut, ZelkCommands.ToggleEditor,
        ZelkCommands.CycleEditorMode, ZelkCommands.EditorTogglePlayback, ZelkCommands.ChangePlaybackSpeed,
        ZelkCommands.EditorSave, ZelkCommands.EditorUndo, ZelkCommands.EditorRedo, ZelkCommands.EditorCut,
        ZelkCommands.EditorCopy, ZelkCommands.EditorPaste, ZelkCommands.EditorCycleDifficulty,
        ZelkCommands.EditorCycleDifficultyBackward, ZelkCommands.AddMatchNoteColorA, ZelkCommands.AddMatchNoteColorB,
        ZelkCommands.AddTapNoteColorA, ZelkCommands.AddTapNoteColorB, ZelkCommands.AddBeatNote,
        ZelkCommands.AddBeatTail, ZelkCommands.AddSlideNoteStart, ZelkCommands.AddNoteTail,
        ZelkCommands.AddSpinnerLeft, ZelkCommands.AddSpinnerRight, ZelkCommands.AddScratchSection,
        ZelkCommands.EditorForward, ZelkCommands.EditorBackward, ZelkCommands.EditorNextNote,
        ZelkCommands.EditorSmallMovement, ZelkCommands.EditorMoveNoteLeft, ZelkCommands.EditorMoveNoteRight,
        ZelkCommands.EditorNextNoteOfType, ZelkCommands.EditorPrevNoteOfType, ZelkCommands.ChangeSelectedNoteColor,
        ZelkCommands.MirrorSelectedNotePosition, ZelkCommands.EditorQuantize, ZelkCommands.EvenlySpaceSelectedNotes,
        ZelkCommands.SelectOnlyBeats, ZelkCommands.RemoveBeatsFromSelection, ZelkCommands.EditorSelectAll,
        ZelkCommands.EditorDelete, ZelkCommands.ZoomTimelineIn, ZelkCommands.ZoomTimelineOut,
        ZelkCommands.AddCuePoint, ZelkCommands.RemoveCuePoint, ZelkCommands.GotoNextCue, ZelkCommands.GotoPrevCue,
        ZelkCommands.ReturnToCuePoint, ZelkCommands.EditorToggleClapNotes, ZelkCommands.EditorToggleWaveform,
        ZelkCommands.DecreaseTimelineSubDiv, ZelkCommands.IncreaseTimelineSubDiv, ZelkCommands.ExtendFlightPath,
        ZelkCommands.ReduceFlightPath,
    ];

    public override IReadOnlyList<ZelkCommands> BindableCommands =>
        InitialPlayerId > 0 ? s_gameplayOnlyBindables : s_bindableCommands;
}
