namespace Zelk.Chart;

/// <summary>
/// Counts the steps of one track's history. Undo restores the count with everything else, and the count tells which
/// state the editor was in.
/// </summary>
public sealed class TrackEditorUndoRedoStore : DataAsset
{
    public int undoRedoCount;

    /// <summary>By count. It survives every undo.</summary>
    [NotStored] public readonly List<EditorStateForUndo> EditorStateForUndos = [];

    /// <summary>Keeps the editor's state of now for the current count.</summary>
    public EditorStateForUndo SetStateForUndo(PlayableTrackData trackData, double trackTime)
    {
        while (EditorStateForUndos.Count <= undoRedoCount) EditorStateForUndos.Add(new EditorStateForUndo());
        var state = EditorStateForUndos[undoRedoCount];
        UpdateSelectionRanges(trackData.NoteIsSelected, state.selectedNotes);
        UpdateSelectionRanges(trackData.TrackTurnIsSelected, state.selectedTrackTurns);
        UpdateSelectionRanges(trackData.LyricEventIsSelected, state.selectedLyricEvents);
        state.trackTime = trackTime;
        return state;
    }

    /// <summary>Copies a selection. An empty one leaves what was kept before.</summary>
    public static void UpdateSelectionRanges(SelectionRanges selectionRanges, List<IntRange> selectionState)
    {
        var selected = selectionRanges.selectedRanges;
        if (selected.Count == 0 || selected.EqualsList(selectionState)) return;
        selectionState.Clear();
        selectionState.AddRange(selected);
    }

    public sealed class EditorStateForUndo
    {
        /// <summary>The editor's own number for it.</summary>
        public int editorMode;

        /// <summary>What the player has pressed for the last change, if it was a key.</summary>
        public ZelkCommands? usedCommand;
        public double trackTime;
        public readonly List<IntRange> selectedNotes = [];
        public readonly List<IntRange> selectedTrackTurns = [];
        public readonly List<IntRange> selectedLyricEvents = [];
    }
}
