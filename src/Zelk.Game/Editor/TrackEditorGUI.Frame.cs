namespace Zelk.Editor;

/// <summary>What the editor does in a frame, and in which order.</summary>
public sealed partial class TrackEditorGUI
{
    /// <summary>Nobody else wants the keys of play.</summary>
    public static bool AllowPracticeInput => !CalibrationMenu.IsOpen && (Track.IsPlaying || Track.IsEditing ||
        (Track.IsPaused && InputMapping.LastControllerType != GameControllerType.Controller));

    /// <summary>While the player edits, and while they play what they have edited.</summary>
    public void UpdateEditor()
    {
        UpdateFrameInfo();
        UpdateCursorToSelectedLyricText();
        if (InfoPanel is { PreventInput: true } || frameInfo.trackData == null) return;
        if (CheckCommand(ZelkCommands.EditorRedo)) UndoRedoStack.PerformRedo();
        if (CheckCommand(ZelkCommands.EditorUndo)) UndoRedoStack.PerformUndo();
        if (Track.IsEditing && CheckCommand(ZelkCommands.Cancel)) Track.SwitchToPlayModeFromRecording();
        if (CheckCommand(ZelkCommands.ToggleEditor)) ToggleEditor();
        if (CheckCommand(ZelkCommands.EditorSave)) SaveChanges();
        if (Track.IsEditing) UpdateMode();
        if (!updateUndoTimingAtEndOfFrame) return;
        updateUndoTimingAtEndOfFrame = false;
        frameInfo.trackData.RememberEditor(frameInfo.currentTimeNoLatency);
    }

    /// <summary>Every frame, once the play knows its time.</summary>
    public void UpdateEditorRendering()
    {
        if (frameInfo.trackData == null || !Track.IsEditing) return;
        if (DetailedTimelineUI is { } detailed)
        {
            detailed.UpdateState(this);
            detailed.RebuildVertexUIVertexStream();
        }
        if (FullTimelineUI is { } full)
        {
            full.UpdateState(this);
            full.RebuildVertexUIVertexStream();
        }
        UpdateTrackInfoDetailsPanel();
        UpdateLengendPanel();
        foreach (var playState in Track.PlayStates) playState.UpdateCountdownStartTime();
        UpdateClipSectionButtons();
    }

    private static void ToggleEditor()
    {
        if (Track.IsEditing) Track.SwitchToPlayModeFromRecording();
        else if (Track.IsPlaying) Track.SwitchToRecording();
    }

    private void UpdateMode()
    {
        ShowPanels(editorMode);
        if (CheckCommand(ZelkCommands.CycleEditorMode)) CycleEditorMode();
        switch (editorMode)
        {
            case EditorMode.ClipInfoEditor: ClipInfoEditorPanel.Alive()?.UpdateState(this); break;
            case EditorMode.TrackTurnEditor: HandleTrackTurnEditorInput(); break;
            case EditorMode.ClipSectionEditor: HandleClipSectionEditorInput(); break;
            case EditorMode.LyricEditor: HandleLyricEditorInput(); break;
        }
    }

    private void ShowPanels(EditorMode mode)
    {
        var isTimingSong = mode == EditorMode.ClipInfoEditor;
        Show(FullTimelineUI, !isTimingSong);
        Show(DetailedTimelineUI, !isTimingSong);
        Show(InfoPanel, !isTimingSong);
        Show(LegendPanel, !isTimingSong && !BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive());
        Show(ClipInfoEditorPanel, isTimingSong);

        static void Show(Component? panel, bool isShown) => panel.Alive()?.SceneObject.SetActiveIfNeeded(isShown);
    }
}
