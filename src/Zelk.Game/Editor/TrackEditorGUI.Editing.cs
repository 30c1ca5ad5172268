using System.Diagnostics.CodeAnalysis;

namespace Zelk.Editor;

/// <summary>Whatever changes the track, its charts, clips or song stands between an opening and a closing of these.</summary>
public sealed partial class TrackEditorGUI
{
    [NotStored] private bool _savesFromPanel;

    /// <summary>Opens an edit of the charts and clips, for undo. Within one that is open it does nothing.</summary>
    public void BeginEditing()
    {
        if (!TryOpen(out var track)) return;
        track.BeginEditing(frameInfo.currentTimeNoLatency);
    }

    /// <summary>The same for a change of one object alone.</summary>
    public void BeginEditingJustObject(EngineObject? edited)
    {
        if (!TryOpen(out var track)) return;
        track.BeginEditingJustObject(frameInfo.currentTimeNoLatency, edited);
    }

    public void EndEditing()
    {
        if (_trackDataCurrentlyEditing is not { } track) return;
        track.EndEditing(frameInfo.currentTimeNoLatency);
        if (editorMode == EditorMode.TrackTurnEditor) track.UpdateSplineData();
        if (editorMode == EditorMode.LyricEditor) track.CreateLyricData();
        _trackDataCurrentlyEditing = null;
        updateUndoTimingAtEndOfFrame = true;
    }

    /// <summary>
    /// A panel has the keys, but Control-S means the song everywhere: with the text that is being written, and all that was
    /// typed in the same frame.
    /// </summary>
    private void SaveFromPanel()
    {
        var isTyping = ZuNavigableInputField.IsAnInputFieldActive;
        if (!_savesFromPanel)
            _savesFromPanel = (isTyping || PanelsHaveKeys) &&
                KeyboardInputService.Instance?.DefaultController?.GetKeyDownInText(ZelkCommands.EditorSave) == true;
        else if (isTyping) UIUtils.SelectedObject?.Get<ZuNavigableInputField>()?.StopEditing();
        else
        {
            _savesFromPanel = false;
            SaveChanges();
        }
    }

    /// <summary>A track that can't be loaded says so.</summary>
    public void SaveChanges() => frameInfo.playState?.TrackData?.SaveChanges();

    private void GoThroughHistory()
    {
        var isRedo = CheckCommand(ZelkCommands.EditorRedo);
        if (!isRedo && !CheckCommand(ZelkCommands.EditorUndo)) return;
        // A text field would write its old text over what comes back.
        UIUtils.SelectedObject = null;
        if (isRedo) UndoRedoStack.PerformRedo();
        else UndoRedoStack.PerformUndo();
        ShowRestoredChart();
    }

    /// <summary>The edit may lie in another chart than the one that is shown, where notes would come and go unseen.</summary>
    private void ShowRestoredChart()
    {
        if (frameInfo is not { trackData: { } track, trackInfo.difficulties: { } charts } || track.TrackDataList.Exists(UndoRedoStack.HasRestored)) return;
        foreach (var reference in charts)
            if (reference.TryGetLoadedAsset(out var chart) && UndoRedoStack.HasRestored(chart)) ShowChart(chart.difficultyType);
    }

    private bool TryOpen([NotNullWhen(true)] out PlayableTrackData? track)
    {
        track = _trackDataCurrentlyEditing == null ? frameInfo.trackData : null;
        if (track != null) _trackDataCurrentlyEditing = track;
        return track != null;
    }
}
